import { defineStore } from 'pinia'
import { getEnvelope, getPage } from '@/core/http'
import type { DinnerArea, DinnerTable } from './types'

/** Where guests sit. */
export const useAreaAndTableStore = defineStore('areaAndTable', {
  actions: {
    queryAreaList: getEnvelope<void, DinnerArea[]>('/api/dinner/queryAreaList'),
    queryTableListByPage: getPage<{ areaId: string }, DinnerTable>('/api/dinner/queryTableListByPage'),
    statAreaAndTableCount: getEnvelope<void, { areaCount: number; tableCount: number }>(
      '/api/dinner/statAreaAndTableCount',
    ),
  },
})

/*
 * Gathers the requests for areas, tables and their codes, and keeps one piece of shared state, the
 * list of areas. The requests are built by the helpers of `@/core/http` from a path and their
 * types, so a change of a payload belongs in `./types`. No request is written to fill `areaList`;
 * whoever has fetched the areas passes them to `setAreaList`.
 */
import { defineStore } from 'pinia'
import { get, getList, getPage, post, postId } from '@/core/http'
import type {
  AreaTableCount,
  DinnerArea,
  DinnerTable,
  DinnerTableBatch,
  DinnerTableDetail,
  DinnerTableForm,
  QrCodeExportQuery,
} from './types'

/** Where guests sit. */
export const useAreaAndTableStore = defineStore('areaAndTable', {
  state: () => ({
    /** The areas as the table list has last shown them. */
    areaList: [] as DinnerArea[],
  }),
  actions: {
    queryAreaList: getList<void, DinnerArea>('/api/dinner/queryAreaList'),
    /** An empty `id` creates an area. */
    addArea: post<{ id: string; areaName: string }>('/api/dinner/addArea'),
    delArea: postId('/api/dinner/delArea/'),
    /** An empty `areaId` is all of them. */
    queryTableListByPage: getPage<{ areaId: string }, DinnerTable>('/api/dinner/queryTableListByPage'),
    queryDinnerTableDetail: get<{ tableId: string }, DinnerTableDetail>('/api/dinner/queryDinnerTableDetail'),
    addSingleDinnerTable: post<DinnerTableForm>('/api/dinner/addSingleDinnerTable'),
    editDinnerTable: post<DinnerTableForm>('/api/dinner/editDinnerTable'),
    delDinnerTable: post<{ list: string[] }>('/api/dinner/delDinnerTable'),
    addBatchDinnerTable: post<DinnerTableBatch>('/api/dinner/addBatchDinnerTable'),
    downloadQrCodes: get<QrCodeExportQuery>('/api/dinner/downloadQrCodes'),
    statAreaAndTableCount: get<void, AreaTableCount | undefined>('/api/dinner/statAreaAndTableCount'),

    // Replaces the whole list. Called without an argument, it empties it.
    setAreaList(areas: DinnerArea[] = []) {
      this.areaList = areas
    },
  },
})

/*
 * Gathers the calls about lotteries, from the list and the form to the figures and the winners.
 * Calls whose path ends in an id are put together at the moment they are made.
 */
import { defineStore } from 'pinia'
import { getEnvelope, getPage, postEnvelope, postIdEnvelope } from '@/core/http'
import type { DrawConfig, DrawForm, DrawRow, DrawStats, WinningRow } from './types'

/**
 * The id is encoded so that a slash or question mark in it cannot change the path.
 */
const ofDraw =
  <Answer>(path: string) =>
  (id: string) =>
    getEnvelope<void, Answer>(`/api/lucky/${path}/${encodeURIComponent(id)}`)()

/** Lotteries: whoever pays enough turns a wheel with coupons on it. */
export const useDrawStore = defineStore('draw', {
  state: () => ({
    winningEnum: { 1: '每次抽奖都有机会中奖', 2: '一次消费最多能中1次' } as Record<string, string>,
  }),
  actions: {
    queryDrawConfigList: getPage<object, DrawRow>('/api/lucky/queryDrawConfigList'),
    // Answers just the envelope's code, so the caller has to compare it to learn whether saving
    // worked.
    saveDrawConfig: async (form: DrawForm) => (await postEnvelope<DrawForm>('/api/lucky/saveDrawConfig')(form)).code,
    queryDrawConfigDetail: ofDraw<DrawConfig>('queryDrawConfigDetail'),
    deleteDrawConfig: async (id: string) => (await postIdEnvelope('/api/lucky/deleteDrawConfig/')(id)).code,
    statDrawData: ofDraw<DrawStats>('statDrawData'),
    // The id goes into the path and also stays in the query, next to page and size.
    winningList: (query: { id: string; page?: number; size?: number }) =>
      getPage<{ id: string }, WinningRow>(`/api/lucky/winningList/${encodeURIComponent(query.id)}`)(query),
  },
})

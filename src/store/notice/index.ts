/*
 * Saves which users of a shop receive notices of one type of order; nothing is kept in the store.
 */
import { defineStore } from 'pinia'
import { post } from '@/core/http'

interface OrderNoticeReceivers {
  /** "SCAN_CODE" for scan-to-order. */
  type: string
  tenantId: string
  shopId: string
  userIds: string[]
}

export const useNoticeStore = defineStore('notice', {
  actions: { saveNoticeReceivers: post<OrderNoticeReceivers>('/api/saveNoticeReceivers') },
})

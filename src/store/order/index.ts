import { defineStore } from 'pinia'
import { getList, post } from '@/core/http'
import type { BagOrderState, RefundState } from '@/store/coupon/types'
import type { ChosenTable } from './types'

export const useOrderStore = defineStore('order', {
  state: () => ({
    /** The table of the bill in progress. */
    cacheChooseTable: null as ChosenTable | null,
  }),
  actions: {
    queryTables: getList<{ orderId: string }, { tableId: string; tableName: string }>('/api/order/queryTables'),
    /** Answers the new states of the order and of its application. */
    orderRefundAudit: post<
      { bizMode: string; orderId: string; state: 'PASS' | 'REFUSE' },
      { recordDetailState: BagOrderState; refundState?: RefundState }
    >('/api/order/refundAudit'),
    saveShopRemark: post<{ id: string; bizMode: string; remark: string }>('/api/order/saveShopRemark'),

    setChooseTable(table: ChosenTable | null) {
      this.cacheChooseTable = table
    },
  },
})

import { defineStore } from 'pinia'
import { getPage, post } from '@/core/http'
import type { MealOrder, MealOrderQuery, RefundLine, TableOrderQuery } from './types'

/** Orders that customers place by themselves: takeaways, and those from a table. */
export const useSaleOrderListStore = defineStore('saleOrderList', {
  actions: {
    /** Takeaways. */
    queryMealOrderList: getPage<MealOrderQuery, MealOrder>('/api/queryMealOrderList'),
    /** From tables. Its header also has the matching orders' `sumMoney`. */
    queryOrderList: getPage<TableOrderQuery, MealOrder>('/api/meal/queryOrderList'),
    /** Takes a takeaway one step on; `type` is that of its `kitchenStep`. */
    makeMeal: post<{ type: string; orderId: string }>('/api/takeOutMeal/makeMeal'),
    /** Answers the newest application. What a table's order gives back, its `payList` tells. */
    refundAudit: post<{ state: 'PASS' | 'REFUSE'; orderId: string; payList?: RefundLine[] }>('/api/order/refundAudit'),
    /** Without a `printerSn` the service chooses the printer. */
    patchReceipt: post<{ orderId: string } & ({ printerSn: string } | { printType: 'kitchen' | 'cashier' })>(
      '/api/takeOutMeal/patchReceipt',
    ),
  },
})

import { defineStore } from 'pinia'
import { get, getEnvelope, getPage, post, postEnvelope } from '@/core/http'
import type { MealOrderDetail } from '@/store/saleOrderList/types'
import type {
  BillPayRequest,
  BillPayResult,
  BillSaveRequest,
  BillSaveResult,
  BizFlowQuery,
  BizRecord,
  BookBillInfo,
  ManualClearRequest,
  OpenBillRequest,
  OrderMemberAndGoods,
  PayStateResult,
  PreferentialChoice,
  PreferentialQuery,
  RefundDetail,
  RefundRequest,
  ShownOrder,
} from './types'

/** Bills: from the open order to the refund. */
export const useBizStore = defineStore('biz', {
  state: () => ({
    /** Names the bill that is prepared, whatever is changed in it. */
    draft: '',
    /** The open order that is extended or settled, as it was shown. */
    shownOrder: null as ShownOrder | null,
  }),
  actions: {
    /** Its header also has the matching bills' `sumMoney` and `total-num`. */
    bizFlow: getPage<BizFlowQuery, BizRecord>('/api/bizFlowV2'),
    /** Orders that customers have placed by themselves have more to tell. */
    queryBizDetail: get<{ id: string }, MealOrderDetail>('/api/queryBizDetail'),
    addBizFlow: post<BillSaveRequest, BillSaveResult>('/api/addBillsDetail'),
    openBill: postEnvelope<OpenBillRequest>('/api/openBill'),
    /** Clears a table. */
    manualOperation: post<ManualClearRequest, BillSaveResult>('/api/meal/manualOperation'),
    /** The service's own choice of card, coupon and points. */
    calcBillPreferential: get<PreferentialQuery, PreferentialChoice | undefined>('/api/calcBillPreferential'),
    doBillPay: post<BillPayRequest, BillPayResult>('/api/doBillPay'),
    queryBillPayState: get<{ outTradeNo: string }, PayStateResult>('/api/queryBillPayState', { quiet: true }),
    /** Before it is paid; what was paid goes back. */
    cancelBill: post<{ bizId: string }>('/api/cancelBill'),
    /** After it was paid. */
    reverseBill: post<{ bizId: string }>('/api/reverseBill'),
    /** By the order's id. */
    queryOrderForRefund: get<{ id: string }, RefundDetail | undefined>('/api/queryOrderForRefund'),
    refundBill: post<RefundRequest>('/api/refundBill'),
    queryBookInfoForBill: get<{ bookId: string }, BookBillInfo>('/api/queryBookInfoForBill'),
    queryOrderMemberAndGoodsForBill: get<{ orderId: string }, OrderMemberAndGoods>(
      '/api/queryOrderMemberAndGoodsForBill',
    ),
    /** The service mails the list. */
    exportOrders: getEnvelope<BizFlowQuery & { email: string }>('/api/export/orders'),
  },
})

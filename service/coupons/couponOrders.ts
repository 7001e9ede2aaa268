import type { BagOrderState, RefundState } from '@/store/coupon/types'
import { table } from '../core/data'

/** A customer's purchase of a bag. Customers buy in an app of their own: here orders are only looked after. */
export interface BagOrder {
  id: string
  tenantId: string
  memberId: string
  couponBagId: string
  /** The set that the order delivered. */
  receiptId?: string
  state: Exclude<BagOrderState, 'VERIFICATION'>
  application?: { state: RefundState; refundReason: string; refundImg: string }
  payMoney: number
  outTradeNo: string
  createdDate: number
  payDate?: number
  refundDate?: number
  shopRemark?: string
}

export const bagOrders = table<BagOrder>('couponBagOrders')

import { isEmpty } from '@/core/text'
import type { Badge } from '@/store/common/badge'
import type { BagOrderState } from '@/store/coupon/types'
import type { VideoCouponOrder, VideoCouponOrderDetail } from './types'

type States = Pick<VideoCouponOrder, 'state' | 'delPreState'>

/** An order that was deleted since may be in two states: which of them counts depends on what is asked. */
const firstOf = ({ state, delPreState }: States, ...wanted: BagOrderState[]) =>
  wanted.find(one => one === state || (one === delPreState && (one === 'CANCEL' || one === 'REFUND')))

const TEXTS: Record<BagOrderState, string> = {
  UN_PAID: '待支付',
  PAID: '已支付',
  REFUNDING: '申请退款',
  REFUND: '已退款',
  CANCEL: '已取消',
  VERIFICATION: '已核销',
}

const TONES: Partial<Record<BagOrderState, Badge['tone']>> = {
  UN_PAID: 'warning',
  PAID: 'success',
  REFUNDING: 'accent',
}

/* A row of the list */

export function orderLabel(order: States): Badge | undefined {
  const state = firstOf(order, 'REFUNDING', 'PAID', 'UN_PAID', 'CANCEL', 'REFUND', 'VERIFICATION')
  return state && { text: state === 'REFUNDING' ? '待退款' : TEXTS[state], tone: TONES[state] ?? 'quiet' }
}

export const isFree = ({ money = 0 }: Pick<VideoCouponOrder, 'money'>) => money <= 0

/** What became of the money. */
export function moneyWord(order: States) {
  if (firstOf(order, 'REFUNDING', 'PAID', 'VERIFICATION')) return '已支付'
  if (order.state === 'UN_PAID') return '需支付'
  return firstOf(order, 'REFUND') && '已退款'
}

/** The moment that matters now, in ms; nothing in a state that nobody knows. */
export function orderTime(order: VideoCouponOrder): [label: string, time?: number] | undefined {
  if (isFree(order)) return ['领取时间', order.createdDate]
  if (firstOf(order, 'UN_PAID', 'CANCEL')) return ['下单时间', order.createdDate]
  if (firstOf(order, 'REFUNDING', 'PAID', 'VERIFICATION')) return ['支付时间', order.payDate]
  return firstOf(order, 'REFUND') && ['退款时间', order.refundDate]
}

/* Its own screen */

export function orderTitle(order: States & Pick<VideoCouponOrderDetail, 'payMoney'>) {
  if (!isEmpty(order.payMoney) && order.payMoney! <= 0) return '已领取'
  const state = firstOf(order, 'VERIFICATION', 'PAID', 'REFUND', 'CANCEL', 'UN_PAID', 'REFUNDING')
  return state && TEXTS[state]
}

export const orderStatus = (order: States) =>
  TEXTS[firstOf(order, 'REFUNDING', 'PAID', 'UN_PAID', 'VERIFICATION', 'CANCEL') ?? 'REFUND']

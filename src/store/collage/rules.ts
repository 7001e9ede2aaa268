import type { Badge } from '@/store/common/badge'
import type { BagOrderState } from '@/store/coupon/types'
import type { CollageOrder, GroupState, ShelfState } from './types'

/* Goods */

const SHELF_STATES: Partial<Record<ShelfState, Badge>> = {
  RACKING: { text: '上架中', tone: 'success' },
  SOLD_OUT: { text: '下架中', tone: 'quiet' },
}
export const shelfLabel = (state: ShelfState): Badge => SHELF_STATES[state] ?? { text: '已售罄', tone: 'quiet' }

/** What is on the shelf stays, and so does what is sold out while one looks at nothing else. */
export const canDelete = (tab: ShelfState | 'All', state: ShelfState) =>
  tab === 'SOLD_OUT' || (tab === 'All' && state !== 'RACKING')

/* Orders. Each of these has an order of tests of its own: an order that was deleted may bear two states. */

type States = Pick<CollageOrder, 'state' | 'delPreState' | 'recordState'>

const isEither = ({ state, delPreState }: States, wanted: BagOrderState) => state === wanted || delPreState === wanted
const isWaiting = ({ state, recordState }: States) => state === 'PAID' && recordState === 'WAIT_JOIN'
const isUnpaid = (order: States) => isEither(order, 'CANCEL') || order.state === 'UN_PAID'

/** As its row in the list says. */
export function orderLabel(order: States) {
  if (order.state === 'REFUNDING') return '退款中'
  if (isEither(order, 'CANCEL')) return '已取消'
  if (order.state === 'UN_PAID') return '待支付'
  if (isEither(order, 'REFUND')) return '退款成功'
  return isWaiting(order) ? '待拼成' : '已拼成'
}

const TONES: Partial<Record<BagOrderState, Badge['tone']>> = {
  REFUNDING: 'accent',
  CANCEL: 'quiet',
  REFUND: 'quiet',
  UN_PAID: 'warning',
}
export const orderTone = ({ state, delPreState, recordState }: States) =>
  recordState === 'WAIT_JOIN' ? 'warning' : (TONES[delPreState || state] ?? 'success')

export function moneyLabel(order: States) {
  if (isUnpaid(order)) return '需支付'
  return isEither(order, 'REFUND') ? '已退款' : '已支付'
}

/** The moment that matters now, in ms. */
export function orderTime(order: CollageOrder): [label: string, time?: number] {
  if (order.state === 'REFUNDING') return ['申请退款时间', Number(order.refundApply?.slice(0, 13)) || undefined]
  if (isUnpaid(order)) return ['下单时间', order.createdDate]
  if (isEither(order, 'REFUND')) return ['退款时间', order.outTime]
  return isWaiting(order) ? ['付款时间', order.payDate] : ['拼成时间', order.accedeTime]
}

/** As its own screen is titled. */
export function orderTitle(order: States) {
  if (order.state === 'VERIFICATION') return '已核销'
  if (order.state === 'PAID') return '已支付'
  if (isEither(order, 'REFUND')) return '已退款'
  if (isEither(order, 'CANCEL')) return '已取消'
  if (order.state === 'UN_PAID') return '待支付'
  return order.state === 'REFUNDING' ? '申请退款' : ''
}

/* Groups */

/** In the list, where what nobody knows has failed; on its own screen it is still under way. */
export function groupLabel(state: GroupState): Badge {
  if (state === 'WAIT_JOIN' || state === 'WAIT_PAY') return { text: '进行中', tone: 'danger' }
  return state === 'ACCEDE' ? { text: '已拼成', tone: 'success' } : { text: '已失败', tone: 'quiet' }
}

export function groupTitle(state?: GroupState): Badge {
  if (state === 'UN_JOIN') return { text: '已失败', tone: 'quiet' }
  return state === 'ACCEDE' ? { text: '已完成', tone: 'success' } : { text: '进行中', tone: 'danger' }
}

/** What somebody has done to a group, at that place of its record. */
export const joinLabel = (rdType: string, at: number) => (rdType !== 'join' ? '离团' : at ? '参团' : '开团')

import { endOfDay, getDateTime } from '@/core/date'
import type { IconName } from '@/icons'
import type { Badge } from '@/store/common/badge'
import type { BagOrderState, OrderSearch, RefundState } from './types'

/** How the state of a bag order shows. Those that are over are stamped on it. */
export const ORDER_STATES: Record<BagOrderState, Badge & { icon: IconName; isOver?: boolean }> = {
  UN_PAID: { text: '待支付', icon: 'orderWait', tone: 'warning' },
  PAID: { text: '已支付', icon: 'orderFinish', tone: 'success' },
  // Its first coupon has been used.
  VERIFICATION: { text: '已支付', icon: 'orderFinish', tone: 'success' },
  REFUNDING: { text: '待退款', icon: 'orderWait', tone: 'warning' },
  REFUND: { text: '已退款', icon: 'orderFinish', tone: 'success', isOver: true },
  CANCEL: { text: '已取消', icon: 'orderFinish', tone: 'quiet', isOver: true },
}

/** An order that was over stays so, whatever became of it since. */
export const shownState = (state: BagOrderState, earlier?: BagOrderState) =>
  ORDER_STATES[earlier && ORDER_STATES[earlier]?.isOver ? earlier : state]

interface Refundable {
  payMoney: number
  state: BagOrderState
  refundState?: RefundState
}

export const canRefund = ({ payMoney, state, refundState }: Refundable) =>
  payMoney > 0 && (refundState === 'AUDIT' || state === 'PAID' || state === 'VERIFICATION')

/** What became of an order's coupons, from "total-expired-passed on-used"; nothing without a total. */
export function couponCounts(couponState = '') {
  const [total, expired = 0, passedOn = 0, used = 0] = couponState.split('-').map(part => Number(part) || 0)
  return total > 0 ? { total, expired, passedOn, used } : undefined
}

/** What the clerk must know before an order is refunded whose coupons are no longer all there. */
export function refundWarning(couponState?: string) {
  const counts = couponCounts(couponState)
  if (!counts || !(counts.passedOn || counts.used)) return
  const { total, expired, passedOn, used } = counts
  if (passedOn + used >= total) return '当前订单中的优惠券已用完，\n是否确认退款？'
  const lines = Object.entries({ 已使用: used, 已转赠: passedOn, 已过期: expired })
    .filter(([, count]) => count)
    .map(([fate, count]) => `${fate}：${count}张`)
  return ['当前订单中的优惠券状态异常：', ...lines, '是否确认退款？'].join('\n')
}

/** What is stamped on the bag of a paid order. */
export function bagStamp(state: BagOrderState, couponState?: string) {
  const { total, passedOn, used } = couponCounts(couponState) ?? { total: 0, passedOn: 0, used: 0 }
  const isPaid = state === 'PAID' || state === 'VERIFICATION'
  if (isPaid && total && passedOn + used >= total) return '已用完'
  if (state === 'VERIFICATION' || passedOn) return '已使用'
  return state === 'PAID' ? '未使用' : undefined
}

/** "[id, id]" as ids. */
export const refundPictures = (text = '') =>
  text
    .replace(/[[\]]/g, '')
    .split(',')
    .map(id => id.trim())
    .filter(Boolean)

/* The filter of the list */

export const noOrderFilter = () => ({
  /** The last 1, 3 or 6 months; 0 leaves it to the two days, "yyyy-MM-dd". */
  months: 0,
  start: '',
  end: '',
  memberTxt: '',
  goodsTxt: '',
})
export type OrderFilter = ReturnType<typeof noOrderFilter>

/** A month back from the 31st may end in the month after: that day is asked for as it comes. */
const monthsBefore = (months: number, now: Date) =>
  new Date(now.getFullYear(), now.getMonth() - months, now.getDate()).getTime()

export function orderQuery({ months, start, end, memberTxt, goodsTxt }: OrderFilter, now: Date): OrderSearch {
  const from = months ? monthsBefore(months, now) : start && getDateTime(start)
  return {
    startTime: from || undefined,
    endTime: !months && end ? endOfDay(end) : undefined,
    memberTxt: memberTxt || undefined,
    goodsTxt: goodsTxt || undefined,
  }
}

import { DAY } from '@/core/date'
import type { CommissionState, IssueWay } from '@/store/videoCoupon/types'
import { add, table } from '../core/data'
import type { Activity } from './activities'
import { bagOrders, delivered, orderState, type BagOrder } from '../coupons/couponOrders'

/** An order that came through somebody who had shared the activity, under the terms of that time. */
export interface Promotion {
  id: string
  tenantId: string
  orderId: string
  /** The member who shared, and gets the money. */
  promoterId: string
  /** Yuan; 0 where sharing earns nothing. */
  rewardMoney: number
  rewardDateType: 'writeOff' | 'buy'
  rewardDays: number
  /** When and how often the buyer had looked at the activity. */
  viewsDate: number
  views: number
  rewardIssueTime?: number
  rewardIssueType?: IssueWay
}

export const promotions = table<Promotion>('videoPromotions')

export const orderOf = ({ orderId }: Promotion) => bagOrders.find(({ id }) => id === orderId)!

/** When the first of its coupons was used. */
export function writeDateOf(order: BagOrder) {
  const times = delivered(order).flatMap(({ usedDate }) => usedDate ?? [])
  return times.length ? Math.min(...times) : undefined
}

/** When the commission falls due; nothing while that is open. */
export function planOf(promotion: Promotion) {
  const order = orderOf(promotion)
  const from = promotion.rewardDateType === 'buy' ? order.payDate : writeDateOf(order)
  return from && from + promotion.rewardDays * DAY
}

export function commissionState(promotion: Promotion): CommissionState {
  if (promotion.rewardIssueTime) return 'issued'
  if (!promotion.rewardMoney) return 'none'
  const order = orderOf(promotion)
  if (order.state === 'REFUND' || order.state === 'CANCEL') return 'refund_none'
  // Money that may be asked back is not paid out.
  return orderState(order) !== 'REFUNDING' && planOf(promotion) ? 'not_issue' : 'route'
}

/** Notes who brought a buyer. */
export const promote = (activity: Activity, order: BagOrder, promoterId: string, rest: Partial<Promotion> = {}) =>
  add<Promotion>(promotions, {
    tenantId: activity.tenantId,
    orderId: order.id,
    promoterId,
    rewardMoney: activity.openReward ? Number(activity.userRewardMoney) : 0,
    rewardDateType: activity.rewardDateType,
    rewardDays: Number(activity.rewardDays),
    viewsDate: order.createdDate,
    views: 1,
    ...rest,
  })

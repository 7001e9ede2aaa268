import { sameId } from '@/core/ids'
import type { CouponDefine, MemberCoupon, PickedCoupon } from './types'

/** How many of which coupon were picked, by id. An emptied stepper is none. */
export type Counts = Record<string, number | ''>

const countOf = (counts: Counts, { id }: CouponDefine) => Number(counts[id] || 0)

export const countsOf = (picked: PickedCoupon[]): Counts =>
  Object.fromEntries(picked.map(({ id, receiveNum }) => [id, receiveNum]))

/** What a picker lists: what is picked comes first, also from pages that are still to come. */
export function pickerRows(loaded: readonly CouponDefine[], earlier: PickedCoupon[], counts: Counts) {
  const ids = new Set<string>()
  return [...loaded, ...earlier]
    .filter(({ id }) => !ids.has(id) && ids.add(id))
    .sort((one, other) => countOf(counts, other) - countOf(counts, one))
}

export const pickedOf = (rows: CouponDefine[], counts: Counts): PickedCoupon[] =>
  rows.map(coupon => ({ ...coupon, receiveNum: countOf(counts, coupon) })).filter(({ receiveNum }) => receiveNum > 0)

type Held = Partial<MemberCoupon>

/** Why this post cannot write a coupon off; an empty text where nobody needs to be told. */
export function postRefusal({ provideTenantId, shops }: Held, tenantId?: string, shopId?: string) {
  if (provideTenantId && provideTenantId !== tenantId) return '联盟券只有制券方可以核销！'
  if (!shopId) return ''
  if (!shops) return '该优惠券无法在此门店使用！'
  return shops.some(id => sameId(id, shopId)) ? undefined : ''
}

const ENDED = new Set<string | undefined>(['del', 'expire'])

/** Still there to be used. An end of 0 or -1 is none. */
export const isOpen = ({ writeOffState, detailState, state, useEndTime = 0 }: Held, now: number) =>
  !writeOffState && !ENDED.has(detailState) && !ENDED.has(state) && (useEndTime <= 0 || useEndTime >= now)

/** What is stamped on the face of a coupon that can no longer be used as it was meant; `buyer` is who got it first. */
export function stampOf({ writeOffState, detailState, useEndTime = 0, memberId }: Held, now: number, buyer?: string) {
  if (writeOffState) return '已核销'
  if (detailState === 'expire' || (useEndTime > 0 && useEndTime < now)) return '已过期'
  if (detailState === 'frozen') return '已冻结'
  if (buyer && memberId !== buyer) return '已转赠'
  return detailState === 'del' ? '已删除' : undefined
}

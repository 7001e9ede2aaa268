import type { CouponDefine, PickedCoupon } from './types'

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

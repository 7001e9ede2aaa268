/*
 * Checks the rules around picking and using coupons: how a picker orders and counts its rows,
 * whether a post may write a coupon off, and whether a held coupon is still open or gets a stamp.
 * Counts are kept by id, apart from the rows, and the time is passed in as a plain number.
 */
import { expect, it } from 'vitest'
import { countsOf, isOpen, pickedOf, pickerRows, postRefusal, stampOf, type Counts } from './rules'
import type { CouponDefine, MemberCoupon, PickedCoupon } from './types'

const coupon = (id: string) => ({ id }) as CouponDefine
const picked = (id: string, receiveNum: number) => ({ id, receiveNum }) as PickedCoupon

// Each letter is the id of one coupon. With C at 2, D at 1 and B emptied, which counts as 0, "BCD"
// becomes "CDB"; rows with equal counts keep their order.
it.each<[string, string, PickedCoupon[], Counts, string]>([
  ['the earlier pick stands first, from whatever page', 'BC', [picked('A', 3)], {}, 'ABC'],
  ['its own page does not repeat it', 'BCDA', [picked('A', 3)], {}, 'ABCD'],
  ['a new page is sorted in by what was picked since', 'BCD', [], { D: 1, C: 2, B: '' }, 'CDB'],
])('lists: %s', (_, loaded, earlier, changes, order) => {
  const rows = pickerRows([...loaded].map(coupon), earlier, { ...countsOf(earlier), ...changes })
  expect(rows.map(({ id }) => id).join('')).toBe(order)
})

it('answers only what was counted, and leaves the rows as they are', () => {
  const rows = [picked('A', 3), coupon('B'), coupon('C')]
  // The counts decide, not the rows: A was picked three times before, but its emptied count drops
  // it.
  expect(pickedOf(rows, { A: '', B: 2, C: 0 })).toEqual([{ id: 'B', receiveNum: 2 }])
  expect(rows[0]).toEqual({ id: 'A', receiveNum: 3 })
})

// Undefined means that the post may write the coupon off; an empty text refuses without a message.
// The issuer is checked before the shops, so an ally's coupon is refused even in a listed shop.
it.each<[string, Partial<MemberCoupon>, string | undefined, string | undefined]>([
  ['in a shop that takes it', { shops: ['1', '2'] }, '2', undefined],
  ['in a shop that the service counts', { shops: [2 as never] }, '2', undefined],
  ['in another shop', { shops: ['1'] }, '2', ''],
  ['in no shop at all', { shops: [] }, '2', ''],
  ['without a word on shops', {}, '2', '该优惠券无法在此门店使用！'],
  ['at the enterprise', { shops: ['1'] }, undefined, ''],
  ['issued by an ally', { provideTenantId: 'b', shops: ['2'] }, '2', '联盟券只有制券方可以核销！'],
  ['issued here, handed out by an ally', { provideTenantId: 'a', shops: ['2'] }, '2', undefined],
])('write-off %s', (_, held, shopId, refusal) => expect(postRefusal(held, 'a', shopId)).toBe(refusal))

// The present is 1000, and an end at exactly that moment is still open.
it.each<[string, Partial<MemberCoupon>, boolean]>([
  ['without an end', { useEndTime: -1 }, true],
  ['to the last moment', { useEndTime: 1000 }, true],
  ['no longer', { useEndTime: 999 }, false],
  ['not twice', { writeOffState: true }, false],
  ['not when either state says so', { state: 'normal', detailState: 'expire' }, false],
])('open %s', (_, held, open) => expect(isOpen(held, 1000)).toBe(open))

// The order of the checks shows where two apply: use comes before expiry, and frozen before passed
// on. The holder is the buyer unless a case says otherwise.
it.each<[string, Partial<MemberCoupon>, string | undefined]>([
  ['used before it ended', { writeOffState: true, useEndTime: 5 }, '已核销'],
  ['ended', { useEndTime: 5 }, '已过期'],
  ['without an end', { useEndTime: -1 }, undefined],
  ['frozen in other hands', { detailState: 'frozen', memberId: 'friend' }, '已冻结'],
  ['in other hands', { memberId: 'friend' }, '已转赠'],
  ['taken back', { detailState: 'del' }, '已删除'],
])('stamp: %s', (_, held, stamp) => expect(stampOf({ memberId: 'buyer', ...held }, 1000, 'buyer')).toBe(stamp))

import { expect, it } from 'vitest'
import { countsOf, pickedOf, pickerRows, type Counts } from './rules'
import type { CouponDefine, PickedCoupon } from './types'

const coupon = (id: string) => ({ id }) as CouponDefine
const picked = (id: string, receiveNum: number) => ({ id, receiveNum }) as PickedCoupon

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
  expect(pickedOf(rows, { A: '', B: 2, C: 0 })).toEqual([{ id: 'B', receiveNum: 2 }])
  expect(rows[0]).toEqual({ id: 'A', receiveNum: 3 })
})

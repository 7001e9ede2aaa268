/*
 * Covers the form of an invitation first, then the state of a settlement and the query for a list
 * of them. The rules are pure functions, so each case is just an input and its answer.
 */
import { expect, it } from 'vitest'
import type { PickedCoupon } from '@/store/coupon/types'
import { invitationFault, kickbackQuery, newLine, noFilter, pickedFor, stateSince } from './rules'
import type { PartnerCouponLine } from './types'

/**
 * A complete batch, in which a kickback of 0 is valid; each case spoils only what it names.
 */
const line = (rest: Partial<PartnerCouponLine> = {}): PartnerCouponLine => ({
  ...newLine([]),
  couponName: '代金券',
  num: '5',
  oldKickback: '0',
  newKickback: '2.5',
  ...rest,
})

// Numbers follow the highest one, not the count: with 1 and 3 there, counting would give 3 again.
it('a new batch never takes the number of one that is there', () =>
  expect(newLine([line({ cooperationId: 1 }), line({ cooperationId: 3 })]).cooperationId).toBe(4))

it('a number that was typed outlives the choice of a coupon', () => {
  const picked = { id: '7', couponName: '五折', receiveNum: 1 } as PickedCoupon
  expect(pickedFor(line({ num: '500' }), picked)).toMatchObject({ couponId: '7', num: '500' })
  expect(pickedFor(newLine([]), picked)).toMatchObject({ num: 1 })
})

// The faulty batch stands second, so the messages say 2; when name and stock are both missing, the
// name is reported.
it.each<[Partial<PartnerCouponLine>, string | undefined]>([
  [{}, undefined],
  [{ couponName: '', num: '' }, '请选择联盟券2的优惠券'],
  [{ num: '' }, '请填写联盟券2的库存数量'],
  [{ num: '0' }, '请填写联盟券2的库存数量不能小于0'],
  [{ oldKickback: '', newKickback: '' }, '请填写联盟券2的老客核销返佣'],
  [{ newKickback: '-1' }, '请填写联盟券2的新客核销返佣'],
])('a batch like %o: %s', (rest, fault) => expect(invitationFault([line(), line(rest)])).toBe(fault))

it.each([
  ['un_settle', { payTime: 1 }, 'un_confirm'],
  ['un_settle', { payTime: 1, confirmTime: 2 }, 'complete'],
  ['un_confirm', {}, 'un_confirm'],
  ['complete', { payTime: 1 }, 'complete'],
] as const)('a settlement that is %s, and now has %o, is %s', (known, times, state) =>
  expect(stateSince(known, times)).toBe(state),
)

// An empty day skips the conversion and stays an empty string.
it('days are asked for in full, and empty ones as empty', () =>
  expect(kickbackQuery('pay', { ...noFilter(), payEndTime: '2025-03-01' })).toEqual({
    type: 'pay',
    payStartTime: '',
    payEndTime: new Date('2025-03-01T23:59:59.999').getTime(),
    confirmStartTime: '',
    confirmEndTime: '',
    tenantName: '',
  }))

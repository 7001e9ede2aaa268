/*
 * Checks the rules for orders of coupon bags: what the clerk is warned of, which stamp and state
 * show, when a refund is offered, and how the list's filter becomes a query. Coupon states are
 * written "total-expired-passed on-used".
 */
import { expect, it } from 'vitest'
import {
  bagStamp,
  canRefund,
  couponCounts,
  noOrderFilter,
  orderQuery,
  refundPictures,
  refundWarning,
  shownState,
  type OrderFilter,
} from './order'
import type { BagOrderState } from './types'

// Expired coupons alone raise no warning, but are listed once one was used or passed on. In
// "3-0-1-2" passed on and used make 3 of 3, so the order counts as used up.
it.each([
  ['untouched', '3-0-0-0', undefined],
  ['only expired', '3-2-0-0', undefined],
  ['without figures', undefined, undefined],
  ['one passed on', '3-0-1-0', '当前订单中的优惠券状态异常：\n已转赠：1张\n是否确认退款？'],
  ['some of each', '5-1-2-1', '当前订单中的优惠券状态异常：\n已使用：1张\n已转赠：2张\n已过期：1张\n是否确认退款？'],
  ['none left', '3-0-1-2', '当前订单中的优惠券已用完，\n是否确认退款？'],
])('warns before a refund: %s', (_, state, warning) => expect(refundWarning(state)).toBe(warning))

it('has no figures without a total', () => {
  expect(couponCounts('0-0-1-0')).toBeUndefined()
  // Parts that are left out count as 0.
  expect(couponCounts('2')).toEqual({ total: 2, expired: 0, passedOn: 0, used: 0 })
})

// Coupons passed on count like used ones: 2 of 2 is used up, 1 of 3 is in use. VERIFICATION says
// so even without figures.
it.each<[BagOrderState, string | undefined, string | undefined]>([
  ['PAID', '2-0-2-0', '已用完'],
  ['PAID', '3-0-1-0', '已使用'],
  ['PAID', '3-0-0-0', '未使用'],
  ['VERIFICATION', undefined, '已使用'],
  ['REFUND', '3-0-0-0', undefined],
])('%s with %s is stamped %s', (state, couponState, stamp) => expect(bagStamp(state, couponState)).toBe(stamp))

// A refund under AUDIT is offered whatever the order's state, but never where nothing was paid.
it.each<[string, Parameters<typeof canRefund>[0], boolean]>([
  ['paid', { payMoney: 5, state: 'PAID' }, true],
  ['in use', { payMoney: 5, state: 'VERIFICATION' }, true],
  ['asked for', { payMoney: 5, state: 'REFUNDING', refundState: 'AUDIT' }, true],
  ['nothing was paid', { payMoney: 0, state: 'REFUNDING', refundState: 'AUDIT' }, false],
  ['under way', { payMoney: 5, state: 'REFUNDING', refundState: 'PASS' }, false],
  ['given back before', { payMoney: 5, state: 'REFUND', refundState: 'PASS' }, false],
])('refund %s', (_, order, offered) => expect(canRefund(order)).toBe(offered))

// The second argument is the earlier state, and it wins only if it is one that is over; PAID is
// not.
it('shows an order as refunded also when it was deleted since', () => {
  expect(shownState('PAID', 'REFUND').text).toBe('已退款')
  expect(shownState('REFUNDING', 'PAID').text).toBe('待退款')
})

it.each([
  ['[a, b]', ['a', 'b']],
  ['[]', []],
  [undefined, []],
])('pictures of %s', (text, ids) => expect(refundPictures(text)).toEqual(ids))

const at = (text: string) => new Date(text).getTime()

// One month before 31 March is 31 February, which Date rolls over to 3 March 2025. Fields left
// undefined in the query are ignored by toEqual, so an empty filter equals {}.
it.each<[string, Partial<OrderFilter>, object]>([
  ['nothing', {}, {}],
  ['a month back from the 31st', { months: 1 }, { startTime: at('2025-03-03T00:00:00') }],
  ['up to a day', { end: '2025-03-10' }, { endTime: at('2025-03-10T23:59:59.999') }],
])('asks for %s', (_, filter, query) =>
  expect(orderQuery({ ...noOrderFilter(), ...filter }, new Date('2025-03-31T15:00:00'))).toEqual({ ...query }),
)

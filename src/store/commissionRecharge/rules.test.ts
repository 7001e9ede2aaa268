/*
 * Tables of amounts and states pin down the rounding of the fee, the limits of a refund and the
 * wording used for states.
 */
import { expect, it } from 'vitest'
import { feeOf, netOf, refundRefusal, stateText } from './rules'

// 0.5 yuan costs nothing, since a fee of 0.003 rounds to 0.
it.each([
  ['100', 99.4],
  ['1', 0.99],
  ['0.5', 0.5],
  [2000, 1988],
  // Half a cent goes up.
  ['2.5', 2.48],
  ['47.5', 47.21],
  ['', 0],
])('of %s yuan %s reach the balance', (money, net) => expect(netOf(money)).toBe(net))

it('a fee is known with both amounts', () => {
  expect(feeOf({ money: 100, deductServiceMoney: 99.4 })).toBe(0.6)
  expect(feeOf({ money: 100 })).toBe(0)
})

// 5000 itself passes; 6000 out of 5500 breaks both limits, and the balance is reported first.
it.each([
  [5000, 6000, undefined],
  [5000.01, 6000, '余额退款不能多于5000或大于0元'],
  [6000, 5500, '余额不足,请重新输入！'],
  [0, 10, '余额退款不能多于5000或大于0元'],
])('a refund of %s out of %s: %s', (money, balance, refusal) => expect(refundRefusal(money, balance)).toBe(refusal))

it.each([
  ['FAIL', '退款中'],
  ['REJECT', '审核驳回'],
  ['SOMETHING', '退款中'],
])('state %s reads %s', (state, text) => expect(stateText(state)).toBe(text))

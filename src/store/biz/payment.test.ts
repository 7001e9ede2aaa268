/*
 * Checks the payment helpers on plain values, without a store or a service. A payment sheet's
 * choice goes through the fault check and then becomes lines. A priced bill becomes the payment
 * that is sent. Customers' codes, money that comes in by parts, and tapped keys are each checked
 * in a table whose rows hold the input beside the expected answer.
 */
import { expect, it } from 'vitest'
import { codeFault, formatterAmount, leftToCollect, payFault, payLines, paymentOf, type PayChoice } from './payment'
import { priceBill } from './pricing'

const one = (payMode: string): PayChoice => ({ payCheckMode: 'radio-mode', payMode, payMoneyList: [] })
/**
 * Ways are named A, B and C by position, so a fourth share would have no way. `payMode` stays
 * filled to show that it is ignored once several ways pay.
 */
const several = (...shares: (number | string)[]): PayChoice => ({
  payCheckMode: 'checkbox-mode-input',
  payMode: 'CASH',
  payMoneyList: shares.map((payMoney, at) => ({ payMode: 'ABC'[at], payModeName: '', payMoney })),
})

it.each<[string, PayChoice, number, string | [string, number | string][]]>([
  ['one way', one('CASH'), 90, [['CASH', 90]]],
  ['no way yet', one(''), 90, '请选择支付方式'],
  [
    'shares as they were typed; none is no line',
    several('60', 0, '40.00'),
    100,
    [
      ['A', '60'],
      ['C', '40.00'],
    ],
  ],
  ['a cent is missing', several('60', '39.99'), 100, '支付金额不正确'],
  [
    'no cent is lost in adding',
    several('0.1', '0.2'),
    0.3,
    [
      ['A', '0.1'],
      ['B', '0.2'],
    ],
  ],
])('%s', (_, choice, payAmount, lines) => {
  // A fault is undefined when the choice is fine, so one expected value serves both outcomes.
  // Shares keep the type they were typed in: '60' stays a string, while a single way gets the
  // number 90.
  const answer = payFault(choice, payAmount) ?? payLines(choice, payAmount).map(line => [line.payMode, line.payMoney])
  expect(answer).toEqual(lines)
})

it('a coupon goes apart from the other lines, and a bill that is covered collects nothing', () => {
  const coupon = { id: 'c1', discountType: 'FULL', money: 10 } as never
  // The coupon takes min(10, 10) = 10, which leaves 0 to pay. No discount line is above 0 either,
  // so `payModes` stays empty.
  const price = priceBill({ plain: 10, coupon })
  expect(paymentOf(price, { coupon }, [])).toMatchObject({
    memberId: '',
    realMoney: 0,
    payModes: [],
    coupon: { couponId: 'c1', payMode: 'coupon', payMoney: 10 },
  })
  // The key must be absent altogether, not present with an undefined value.
  expect(paymentOf(priceBill({ plain: 10 }), {}, [])).not.toHaveProperty('coupon')
})

const digits = (start: string, length: number) => start.padEnd(length, '0')
// The fault is negated because undefined means that the code fits. A way without a rule of its own
// accepts even 'x'.
it.each<[string, string | undefined, string, boolean]>([
  ['a WeChat code', 'wechat_micropay', digits('13', 18), true],
  ['16 begins none', 'wechat_micropay', digits('16', 18), false],
  ['too short', 'wechat_micropay', digits('13', 17), false],
  ['a short Alipay code', 'ali_micropay', digits('25', 16), true],
  ['a long one', 'ali_micropay', digits('30', 20), true],
  ['31 begins none', 'ali_micropay', digits('31', 18), false],
  ['nobody knows how others look', 'other', 'x', true],
])('payment code: %s', (_, thirdType, code, fits) => expect(!codeFault(thirdType, code)).toBe(fits))

// 45 by B uses up its 30, and the other 15 lowers A from 20 to 5. 55 by A takes 20, then 30 from
// B, then 5 of C's 10.
it.each<[string, string, number, Record<string, number>]>([
  ['a whole line', 'A', 20, { B: 30, C: 10 }],
  ['a part of one', 'B', 12.5, { A: 20, B: 17.5, C: 10 }],
  ['more than its line: the rest comes off the first', 'B', 45, { A: 5, C: 10 }],
  ['and then off the next', 'A', 55, { C: 5 }],
  ['a way that nothing was asked of', 'D', 5, {}],
])('left to collect after %s', (_, payMode, payMoney, left) => {
  const lines = Object.entries({ A: 20, B: 30, C: 10 }).map(([payMode, payMoney]) => ({ payMode, payMoney }))
  const found = leftToCollect(lines, payMode, payMoney).map(line => [line.payMode, line.payMoney])
  // Lines that reach 0 are dropped, so they are missing here instead of showing 0.
  expect(Object.fromEntries(found)).toEqual(left)
})

// Other characters go first, then a leading point gets its 0, then 7 characters are kept. The
// pattern stops at a second point or after two decimals, so it also accepts a half-typed '12.'.
it.each([
  ['12.345', '12.34'],
  ['1.2.', '1.2'],
  ['12.', '12.'],
  ['007', '007'],
  ['.', '0.'],
  ['12345678', '1234567'],
  ['1,5元', '15'],
  ['', ''],
])('the keys %s are the amount %s', (keys, amount) => expect(formatterAmount(keys)).toBe(amount))

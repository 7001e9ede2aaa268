/*
 * Checks how an order placed from a table is presented and handled: the words and actions of its
 * row and its detail, the answer to a customer's application, and the grouping and filtering of
 * the list. Most cases are tables of partial orders, since the functions only derive values from
 * what they are given. Many cases carry two competing facts at once, so they also fix which check
 * comes first.
 */
import { expect, it } from 'vitest'
import type { PayDetailLine } from '@/store/biz/types'
import {
  agreedRefund,
  answerTo,
  byDay,
  detailState,
  dishCount,
  orderActions,
  orderAmount,
  pickDay,
  rowActions,
  tableOrderState,
  withAll,
} from './tableOrder'
import type { MealOrder, MealOrderDetail, RefundApplication } from './types'

const paidBy = (...modes: [string, number][]) =>
  modes.map(([payMode, money]) => ({ payMode, payModeName: payMode, money })) as PayDetailLine[]
const applied = { orderStatus: 'refund_applying' } as const

// The order of checks matters: a full refund beats SKIPPER, and STAND_CHECKOUT on an unpaid order
// reads as unpaid instead of showing the clean type's own text. While a refund is applied for, a
// missing `refundMoney` still shows the note, but an exact 0 leaves the row without a state.
it.each<[string, Partial<MealOrder>]>([
  ['已退款', { allRefund: true, cleanType: 'SKIPPER' }],
  ['未支付', { orderStatus: 'unpaid', cleanType: 'STAND_CHECKOUT' }],
  ['跑单', { orderStatus: 'paid', cleanType: 'SKIPPER' }],
  ['未支付', { orderStatus: 'unpaid' }],
  ['已支付', { orderStatus: 'paid' }],
  ['未支付 申请取消订单', { ...applied, payDetail: [] }],
  ['已支付 申请退菜', { ...applied, payDetail: paidBy(['CASH', 1]) }],
  ['', { ...applied, payDetail: paidBy(['CASH', 1]), refundMoney: 0 }],
  ['', { orderStatus: 'cancel' }],
])('the row says "%s" of %o', (words, order) => {
  // An order without a state gives undefined; the empty object turns that into '' below.
  const { text, note } = tableOrderState(order as MealOrder) ?? {}
  expect([text, note].filter(Boolean).join(' ')).toBe(words)
})

// Only an unpaid pay-first order differs by place: the home holds back "print" until it is paid. A
// clean type or a reversal closes the order, which removes "refund" and "clear" but keeps "print".
it.each<[Partial<MealOrder>, home: string, list: string]>([
  [applied, 'audit', 'audit'],
  [{ orderStatus: 'unpaid', payType: 'pay-first' }, 'clear', 'print clear'],
  [{ orderStatus: 'unpaid', payType: 'eat-first' }, 'print clear', 'print clear'],
  [{ orderStatus: 'paid', payType: 'pay-first' }, 'refund print', 'refund print'],
  [{ orderStatus: 'paid', payType: 'eat-first', cleanType: 'SKIPPER' }, 'print', 'print'],
  [{ orderStatus: 'paid', payType: 'eat-first', beReversed: true }, 'print', 'print'],
])('%o offers on the home "%s" and in the list "%s"', (order, home, list) => {
  expect(rowActions(order as MealOrder, 'home').join(' ')).toBe(home)
  expect(rowActions(order as MealOrder, 'list').join(' ')).toBe(list)
})

it('home and list count dishes and money each in their way', () => {
  // The home takes the 3 of the goods. The list drops the sign of each SKU before adding, so 2 and
  // -2 make 4 and not 0.
  const goods = [{ goodsName: '面', amount: 3, skus: [{ amount: 2 }, { amount: -2 }] }] as MealOrder['goods']
  expect([dishCount({ goods }, 'home'), dishCount({ goods }, 'list')]).toEqual([3, 4])
  // Without goods the home still counts one, while the list has no SKUs to add and gives 0.
  expect([dishCount({}, 'home'), dishCount({}, 'list')]).toEqual([1, 0])
  // An empty `payDetail` counts as not yet paid: the home falls back to the order's 50, the list
  // adds up payments and finds 0.
  const unpaid = { amount: 50, payDetail: [] } as unknown as MealOrder
  expect([orderAmount(unpaid, 'home'), orderAmount(unpaid, 'list')]).toEqual([50, 0])
  // Once there are payments both places agree, and the 30 from the card balance stays out.
  const paid = { ...unpaid, payDetail: paidBy(['CASH', 20], ['CARD_BALANCE', 30]) }
  expect([orderAmount(paid, 'home'), orderAmount(paid, 'list')]).toEqual([20, 20])
})

const refund: RefundApplication = { applyType: 'order_refund', refParams: { refundMoney: 5 } }
const cancel: RefundApplication = { applyType: 'order_cancel', refParams: { refundMoney: 30 } }
/**
 * `agreedRefund` counts only "PASS"; the two applications above have no state and so add nothing.
 */
const agreed: RefundApplication = { ...refund, state: 'PASS' }

// Any sign of an earlier refund, be it `beRefund` or a `refundMoney` of 3, takes away "cancel" but
// leaves "refund". A clean type on an unpaid order takes away "add" but leaves "settle". Reversal
// is allowed throughout, so a missing "cancel" comes from the order itself.
it.each<[string, string, Partial<MealOrderDetail>]>([
  ['免单', 'print', { orderStatus: 'paid', cleanType: 'FREE_OF_CHARGE' }],
  ['全部退款', 'print', { orderStatus: 'paid', beReversed: true }],
  ['申请退菜', 'refuse agree', { ...applied, refApply: [refund] }],
  ['申请取消订单', 'refuse agree', { ...applied, refApply: [cancel] }],
  ['待支付', 'add settle print', { orderStatus: 'unpaid' }],
  ['待支付', 'settle print', { orderStatus: 'unpaid', cleanType: 'STAND_CHECKOUT' }],
  ['已取消', 'print', { orderStatus: 'cancel' }],
  ['部分退款', 'refund print', { orderStatus: 'paid', beRefund: true, refApply: [agreed] }],
  ['已收款', 'cancel refund print', { orderStatus: 'paid' }],
  ['已收款', 'refund print', { orderStatus: 'paid', refundMoney: 3 }],
])('the detail says %s and offers "%s" for %o', (state, actions, order) => {
  expect(detailState(order as MealOrderDetail)).toBe(state)
  expect(orderActions(order as MealOrderDetail, true).join(' ')).toBe(actions)
})

// Two agreed refunds of 5 make 10, and the open one is left out. No agreement, or a cancelled
// order, gives undefined rather than 0.
it.each<[Partial<MealOrderDetail>, number | undefined]>([
  [{ refApply: [refund] }, undefined],
  [{ refApply: [refund, agreed, agreed] }, 10],
  [{ refApply: [agreed], orderStatus: 'cancel' }, undefined],
])('%o has agreed to give back %s', (order, money) => expect(agreedRefund(order as MealOrderDetail)).toBe(money))

/**
 * Stands before the application under test in every case. Were it taken as the current claim, its
 * type would send everything back, 30 in cash instead of the 5 asked for.
 */
const answered: RefundApplication = { ...cancel, state: 'REFUSE' }
// The shape of the last value names the expected kind of answer: a record for a finished pay list,
// a number for an amount the clerk has to divide, a text for a fault. With no payments a
// cancellation still gets an empty list, because its type is checked before the lack of lines.
it.each<[string, RefundApplication, 'PASS' | 'REFUSE', [string, number][], unknown]>([
  ['one way gives the sum', refund, 'PASS', [['CASH', 30]], { CASH: 5 }],
  [
    'of several the clerk chooses',
    refund,
    'PASS',
    [
      ['CASH', 30],
      ['WECHAT', 9],
    ],
    5,
  ],
  [
    'a refusal lists all there is',
    refund,
    'REFUSE',
    [
      ['CASH', 30],
      ['WECHAT', 9],
    ],
    { CASH: 30, WECHAT: 9 },
  ],
  [
    'so does a full refund',
    { ...refund, refParams: { refundMoney: 39, allRefund: true } },
    'PASS',
    [
      ['CASH', 30],
      ['WECHAT', 9],
    ],
    { CASH: 30, WECHAT: 9 },
  ],
  ['and a cancellation', cancel, 'PASS', [['CASH', 30]], { CASH: 30 }],
  ['of an unpaid order too', cancel, 'PASS', [], {}],
  ['without a way nothing can be answered', refund, 'REFUSE', [], '数据异常-未找到可退款方式'],
])('%s', (_, application, state, paid, sent) => {
  const order = { payDetail: paidBy(...paid), refApply: [answered, application] } as MealOrderDetail
  const answer = answerTo(order, state)
  if ('fault' in answer) expect(answer.fault).toBe(sent)
  else if ('amount' in answer) expect(answer.amount).toBe(sent)
  else expect(Object.fromEntries(answer.payList.map(({ payMode, refMoney }) => [payMode, refMoney]))).toEqual(sent)
})

it('a day that goes on on the next page is one day', () => {
  const row = (id: string, day: number) => ({ id, createdDate: new Date(2026, 4, day, 9).getTime() }) as MealOrder
  // Row d comes after the rows of another day, yet joins a. The map keeps a day where it was first
  // seen, so 2 May stays ahead of 1 May.
  const days = byDay([row('a', 2), row('b', 1), row('c', 1), row('d', 2)])
  expect(days.map(([day, rows]) => [day, rows.map(({ id }) => id).join()])).toEqual([
    ['2026-05-02', 'a,d'],
    ['2026-05-01', 'b,c'],
  ])
})

// The empty text means "all". Newly tapped it clears the others; if it was there before, tapping
// another key drops it. Removing the last key leaves an empty group, not "all".
it.each([
  [[''], ['', 'CASH'], ['CASH']],
  [['CASH'], ['CASH', 'WECHAT'], ['CASH', 'WECHAT']],
  [['CASH', 'WECHAT'], ['', 'CASH', 'WECHAT'], ['']],
  [['CASH'], [], []],
])('of %o a tap that makes it %o leaves %o', (before, after, left) => expect(withAll(before, after)).toEqual(left))

it('picked days are whole, and change places when they are the wrong way round', () => {
  // Months count from 0, so 4 is May; without a time the result is midnight.
  const at = (day: number, ...time: number[]) => new Date(2026, 4, day, ...(time as [])).getTime()
  const days = { startTime: '', endTime: at(3, 23, 59, 59, 999) } as const
  expect(pickDay(days, 'startTime', at(2, 10))).toEqual({ ...days, startTime: at(2) })
  // A picked end stops at 23:59:59 with 0 milliseconds, unlike the swapped end below, which runs
  // to 999.
  expect(pickDay(days, 'endTime', at(2, 10))).toEqual({ startTime: '', endTime: at(2, 23, 59, 59) })
  // A start on 5 May lies after the end on 3 May, so the days trade places and each is widened
  // again: 3 May from midnight, 5 May to its last millisecond.
  expect(pickDay(days, 'startTime', at(5, 10))).toEqual({ startTime: at(3), endTime: at(5, 23, 59, 59, 999) })
})

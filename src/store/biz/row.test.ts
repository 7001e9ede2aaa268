/*
 * Pins the short texts that describe a bill in a list: its end, the ways it was paid, what it
 * wrote off and the name of its kind. Records are partial and cast to the full type, so each case
 * carries just the fields it is about. Where a text depends on whether goods are shown, both views
 * are compared.
 */
import { expect, it } from 'vitest'
import { billEnd, modeName, paidBy, writtenOff } from './row'
import type { BizRecord, PayDetailLine } from './types'

/**
 * Without a second argument the way's code doubles as its name.
 */
const line = (payMode: string, payModeName = payMode) => ({ payMode, payModeName }) as PayDetailLine
/**
 * Each case is spread over this paid sale, so a field that is set to undefined really clears the
 * base value. `payDetail` holds one line, which is why a merely unpaid case stands for a bill with
 * something already paid, unlike those with an empty list.
 */
const sale = { orderStatus: 'paid', bizMode: 'pay', payAmount: 0, payDetail: [line('cash')] }

/** The end of a row, in the compact view and in that with goods. */
it.each<[string, object, string, string]>([
  ['a sale', { payAmount: 12.5 }, '+12.5', '+¥12.5'],
  ['money given back', { payAmount: -12.5 }, '-12.5', '-¥12.5'],
  ['nothing to pay', { payAmount: undefined }, '0', '¥0'],
  ['a machine gives money back', { bizMode: 'refund-device_pay', payAmount: -3 }, '退货退款-3', '退货退款-¥3'],
  ['a reversal', { bizMode: 'reverse-pay', payAmount: -3 }, '已取消-3', '已取消-¥3'],
  ['an open bill', { orderStatus: 'unpaid', payDetail: [], amount: 88 }, '¥88', '待支付'],
  ['an open bill without a price', { orderStatus: 'unpaid', payDetail: [], amount: undefined }, '¥0', '待支付'],
  ['a remainder to pay', { orderStatus: 'unpaid' }, '待支付', '待支付'],
  ['unpaid, lines unknown', { orderStatus: 'unpaid', payDetail: undefined }, '待支付', '待支付'],
  ['a wish to cancel', { orderStatus: 'refund_applying', refundApplyType: 'order_cancel' }, '未支付 申请取消订单', ''],
  ['a stop without end', { orderStatus: undefined, bizMode: 'stop-card', stopDay: 0 }, '--', '--'],
  ['a stop that counts as paid', { bizMode: 'stop-card', stopDay: 3 }, '', ''],
  ['a card for ever', { orderStatus: undefined, bizMode: 'open-card', useEndTime: -1 }, '', ''],
  [
    'points by hand',
    { orderStatus: undefined, bizMode: 'balance-adjustments', integral: [{ amount: -50 }] },
    '-50 积分',
    '-50 积分',
  ],
])('%s', (_, changes, ...ends) => {
  // The compact view comes first, then the one with goods, in the order of the two expected texts.
  const shown = [false, true].map(withGoods => {
    const { tag = '', changes: texts = [] } = billEnd({ ...sale, ...changes } as BizRecord, withGoods)
    // `join()` puts a comma between texts, so a second text would show up in the comparison. A row
    // with neither tag nor texts gives ''.
    return tag + texts.map(({ text }) => text).join()
  })
  expect(shown).toEqual(ends)
})

// A repeated way keeps its first name, so 微信2 is dropped, and the coupon is not named. With
// deductions only, the card's type name steps in. Any falsy answer passes as nothing.
it.each<[string, Partial<BizRecord>, string | undefined]>([
  [
    'each way once',
    { payDetail: [line('1', '微信'), line('1', '微信2'), line('coupon'), line('2', '现金')] },
    '微信+现金',
  ],
  ['deductions only', { payDetail: [line('integral')], cardInfo: { cardTypeName: '储值卡' } }, '储值卡'],
  ['nothing', { payDetail: [line('CARD_BALANCE')] }, undefined],
])('names how a bill was paid: %s', (_, bill, names) => expect(paidBy(bill as BizRecord) || undefined).toBe(names))

// Counts are summed, 2 + 3 = 5, and the unit shows although only the second service has one.
// Points and their money are summed apart: 150 and 1.5.
it.each<[Partial<BizRecord>, string]>([
  [{ service: [{ num: 2 }, { num: 3, unit: '次' }] }, '5 次'],
  [
    {
      integral: [
        { integral: 100, deductMoney: 1 },
        { integral: 50, deductMoney: 0.5 },
      ],
    },
    '150 抵 1.5',
  ],
  [{}, '0'],
])('%o wrote off %s', (bill, text) => expect(writtenOff(bill as BizRecord)).toBe(text))

// The same record must give its own kind's name by default and the name for its order method once
// the second argument is true.
it('names a refund like its sale only where goods are shown', () => {
  const refund = { bizMode: 'refund-pay', bizModeName: '退货退款', orderMethod: 'TAKE_OUT_FOOD' } as BizRecord
  expect([modeName(refund), modeName(refund, true)]).toEqual(['退货退款', '外卖'])
})

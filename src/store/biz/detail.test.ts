/*
 * Bills built from small overrides run through `accountOf`, and the account it returns goes back
 * in with the same bill to whatever words the headline, lists the facts or offers the actions.
 * Both must come from one bill, since the functions read status and mode from the bill but sums
 * from the account. The remaining tests check discount notes, SKU rows and the limits on
 * collecting money.
 */
import { expect, it } from 'vitest'
import {
  accountOf,
  billActions,
  billFacts,
  collectFault,
  discountNote,
  headline,
  moneyFacts,
  soldSkus,
  stateText,
} from './detail'
import type { BizDetail, PayDetailLine } from './types'

const line = (payMode: string, money: number, rest: Partial<PayDetailLine> = {}): PayDetailLine => ({
  payMode,
  payModeName: payMode,
  money,
  ...rest,
})
/**
 * The default is a paid sale of 100 in shop 1 without payment lines. `rest` is spread last, so
 * even an explicit `undefined` replaces a default.
 */
const bill = (rest: Partial<BizDetail>): BizDetail => ({
  id: '1',
  orderId: 'o1',
  bizMode: 'pay',
  bizModeName: '消费',
  orderStatus: 'paid',
  shopId: '1',
  amount: 100,
  createdDate: 0,
  ...rest,
})
/**
 * Goods without SKUs still make the list non-empty, which is what `billActions` looks at.
 */
const goods = [{ id: 'l1', goodsId: 'g1', goodsName: '茶', amount: 1, money: 100, skus: [] }]

it('counts what came in by each way, apart from what was taken off', () => {
  // `CARD_DISCOUNT` counts as a deduction by its mode alone, the coupon by its flag; the two cash
  // lines merge to 20.1 + 9.9 = 30.
  const payDetail = [
    line('CASH', 20.1),
    line('CARD_DISCOUNT', 15),
    line('CASH', 9.9),
    line('coupon', 5, { isDiscount: true }),
  ]
  const { realPayList, discountList, payMoney } = accountOf(bill({ payDetail }))
  expect(realPayList.map(({ payMode, money }) => [payMode, money])).toEqual([['CASH', 30]])
  // The first cash line must still hold 20.1: merging builds a new line instead of adding to the
  // bill's own.
  expect([discountList.length, payMoney, payDetail[0].money]).toEqual([2, 30, 20.1])
})

// In the first row the card's 20 is added back to the 80 payable before all payments come off: 80
// + 20 - 50 = 50.
it.each<[string, Partial<BizDetail>, number]>([
  [
    'the card has paid besides what is payable',
    { payAmount: 80, payDetail: [line('CARD_BALANCE', 20), line('CASH', 30)] },
    50,
  ],
  ['nothing is known', { payDetail: [] }, 0],
  ['a paid bill owes nothing', { orderStatus: 'paid', payAmount: 80, payDetail: [] }, 0],
])('left to pay: %s', (_, rest, money) =>
  expect(accountOf(bill({ orderStatus: 'unpaid', ...rest })).surplusMoney).toBe(money),
)

const paid = [line('CASH', 88)]
// An unpaid bill without payment lines shows its full amount; with 88 of 100 paid it shows the
// remaining 12. Scan-code orders carry no plus sign even when paid.
it.each<[string, string, Partial<BizDetail>]>([
  ['+88.00', '已收款', { payDetail: paid }],
  ['¥100.00', '待支付', { orderStatus: 'unpaid', payDetail: [] }],
  ['¥12.00', '待支付', { orderStatus: 'unpaid', payAmount: 100, payDetail: paid }],
  ['- 88.00', '已退款', { bizMode: 'refund-pay', payDetail: [line('CASH', -88)] }],
  ['¥0', '免单', { orderMethod: 'SCAN_CODE', cleanType: 'FREE_OF_CHARGE' }],
  ['¥88.00', '已收款', { orderMethod: 'SCAN_CODE', payDetail: paid }],
  ['¥100.00', '申请退菜', { orderStatus: 'refund_applying', refApply: [{ applyType: 'order_refund' }] }],
  ['¥100.00', '申请取消订单', { orderStatus: 'refund_applying', refApply: [{ applyType: 'order_cancel' }] }],
  ['¥100.00', '已取消', { orderStatus: 'cancel' }],
])('%s %s', (amount, state, rest) => {
  const one = bill(rest)
  expect([headline(one, accountOf(one)), stateText(one)]).toEqual([amount, state])
})

// A partial refund of 8 leaves `refund` but rules out `reverse`. When nothing was paid, goods
// decide whether a refund is offered.
it.each<[string, Partial<BizDetail>, string]>([
  ['an open bill', { orderStatus: 'unpaid', payDetail: [], goods }, 'cancel add settle'],
  ['a remainder', { orderStatus: 'unpaid', payAmount: 100, payDetail: paid }, 'cancel collect'],
  ['a paid bill', { payDetail: paid, goods }, 'refund reverse'],
  ['at a vending machine', { payDetail: paid, goods, bizMode: 'device_pay' }, 'refund reverse'],
  ['refunded in part', { payDetail: paid, goods, refundMoney: 8 }, 'refund'],
  ['refunded wholly', { payDetail: paid, goods, refundMoney: 88, allRefund: true }, ''],
  ['reversed', { payDetail: paid, goods, beReversed: true }, ''],
  ['a refund', { payDetail: paid, goods, originalId: '0', bizMode: 'refund-pay' }, ''],
  ['of another shop', { payDetail: paid, goods, shopId: 's2' }, ''],
  ['goods that cost nothing', { payDetail: [], goods }, 'refund reverse'],
  ['nothing for nothing', { payDetail: [] }, 'reverse'],
  ['a card', { payDetail: paid, bizMode: 'card-selling' }, ''],
])('offers for %s', (_, rest, actions) => {
  const one = bill(rest)
  // A session that was stored by an older release may hold a number.
  const rights = { shopId: 1 as unknown as string, canReverse: true, canRefund: true }
  // Joining checks the button order too, and an empty list becomes an empty text.
  expect(billActions(one, accountOf(one), rights).join(' ')).toBe(actions)
})

it('offers nothing without a right', () => {
  const one = bill({ payDetail: paid, goods })
  expect(billActions(one, accountOf(one), { shopId: '1', canReverse: false, canRefund: false })).toEqual([])
})

// A ratio is shown times ten, so 0.85 reads 8.5; a line without one counts as 1 and gets no note.
it.each<[string, PayDetailLine]>([
  ['使用300积分', line('integral', 3, { useIntegral: 300 })],
  ['8.5折优惠', line('ML_DISCOUNT', 3, { discountRatio: 0.85 })],
  ['储值卡专享9.5折优惠', line('CARD_DISCOUNT', 3, { discountRatio: 0.95 })],
  ['', line('coupon', 3)],
])('discount: %s', (note, discount) => expect(discountNote(discount)).toBe(note))

/**
 * Rows are keyed by name, so a later fact replaces an earlier one of the same name, and payment
 * rows become empty texts.
 */
const said = (rest: Partial<BizDetail>) => {
  const one = bill(rest)
  const rows = [...moneyFacts(one, accountOf(one)), ...billFacts(one, accountOf(one))]
  return Object.fromEntries(rows.map(({ name, values }) => [name, values.join(' ')]))
}
it('says of a write-off what was used and what is left', () => {
  // The unit of the adjusted amount comes from the first service with a non-zero `used`. A surplus
  // of -1 means unlimited, and a missing unit falls back to 次.
  const service = [
    { skuName: '剪发', used: 2, unit: '次', surplus: 3 },
    { skuName: '护理', used: 0, surplus: -1 },
  ]
  const facts = said({ bizMode: 'write-off', card: { cardName: '十次卡' }, service, serviceNum: 2 })
  expect(facts).toMatchObject({ 调整金额: '2次', 会员卡名: '十次卡', 剩余额度: '剪发\u20033次 护理\u2003不限' })
})
it('says of a refund what came back, and no more of the sale', () => {
  // Refund lines carry negative money and points, yet the facts show them unsigned.
  const payDetail = [line('CASH', -88), line('integral', -3, { isDiscount: true, useIntegral: -300 })]
  const facts = said({ bizMode: 'refund-pay', payDetail, orderNo: '7', refundReason: '上菜过慢' })
  expect(facts).toMatchObject({ 退款合计: '¥88.00', 使用积分退还: '使用300积分抵¥3 + 300积分', 退单原因: '上菜过慢' })
  expect(facts).not.toHaveProperty('交易时间')
})

it('counts an amount that did not come as 0', () => {
  // The two zero forms differ because only the collected sum is fixed to two decimals.
  const unknown = { amount: undefined, payDetail: [{ payMode: 'coupon', payModeName: '优惠券', isDiscount: true }] }
  const facts = said(unknown as unknown as BizDetail)
  expect(facts).toMatchObject({ 消费总价: '¥0', 优惠券: '- ¥0', 本次实收金额: '¥0.00' })
})

it('names the values of a SKU, but not that there is nothing to choose', () => {
  const attributes = [
    { attributeId: 'default', valueText: '默认' },
    { attributeId: 'a', valueText: '大杯' },
    { attributeId: 'b', valueText: '热' },
  ]
  // The list price is 9.9 × 2 = 19.8, and the attribute with the id `default` stays out of the
  // text.
  const sku = { skuId: 's', amount: 2, price: 9.9, attributes }
  expect(soldSkus(bill({ goods: [{ ...goods[0], skus: [sku] }] }))[0]).toMatchObject({
    attrs: '大杯/热',
    listMoney: 19.8,
  })
})

// The empty text needs its own check first, since it converts to 0 and would get the second
// message. Exactly 50 of 50 is allowed, and the payment method is checked last.
it.each<[string | number, string | undefined, string | undefined]>([
  ['', 'WECHAT', '请输入收款金额！'],
  ['0', 'WECHAT', '收款金额必须大于0'],
  ['50.01', 'WECHAT', '收款金额不能超出剩余应收金额！'],
  [50, undefined, '请选择支付方式！'],
  ['50.00', 'WECHAT', undefined],
])('collects %s by %s of 50: %s', (money, payMode, fault) => expect(collectFault(money, 50, payMode)).toBe(fault))

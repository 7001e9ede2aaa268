/*
 * Pins the rules for money and discounts that order rows and details draw on: what was paid, which
 * packing fee counts, how a discount is worded and what can still be refunded. Tables of cases
 * feed small partial orders, cast to the full types, into pure functions, so a case names only the
 * fields its rule reads.
 */
import { describe, expect, it } from 'vitest'
import type { PayDetailLine } from '@/store/biz/types'
import { discountReason, paidAmount, refundLines, sumsOf } from './rules'
import type { MealOrderDetail } from './types'

/**
 * `rest` is spread last, so a case can replace even the `payMode` passed first, as the discount
 * cases do.
 */
const line = (payMode: string, money: number, rest: Partial<PayDetailLine> = {}) =>
  ({ payMode, payModeName: payMode, money, ...rest }) as PayDetailLine
const order = (rest: Partial<MealOrderDetail>) => rest as MealOrderDetail

// `toBe` wants exact decimals: plain addition would make 0.1 + 0.2 come out as
// 0.30000000000000004. The CARD_DISCOUNT of 5 must not raise 20.1 to 25.1.
it.each<[string, PayDetailLine[] | undefined, number]>([
  ['nothing paid yet', undefined, 0],
  ['only a card balance', [line('CARD_BALANCE', 30)], 0],
  ['a card discount is none, whatever it says', [line('CASH', 20.1), line('CARD_DISCOUNT', 5)], 20.1],
  ['two ways add up exactly', [line('CASH', 0.1), line('WECHAT', 0.2), line('coupon', 5, { isDiscount: true })], 0.3],
])('paid amount: %s', (_, payDetail, amount) => expect(paidAmount({ payDetail })).toBe(amount))

describe('packing fee', () => {
  const goods = (...fees: (number | undefined)[]) =>
    [{ skus: fees.map(packCharge => ({ amount: 1, price: 1, packCharge })) }] as MealOrderDetail['goods']
  // Dish fees of 1 + 1 = 2 beat the order's 5; only when they add up to nothing does the order's
  // own 2 count.
  it.each([
    ['that of the order, when its dishes have none', goods(undefined), 2, 2],
    ['that of the dishes, whatever the order says', goods(1, 1), 5, 2],
  ])('%s', (_, goods, packCharge, fee) => expect(sumsOf(order({ goods, packCharge })).allPackCharge).toBe(fee))
})

it.each<[string, Partial<PayDetailLine>]>([
  ['(使用500积分)', { payMode: 'integral', useIntegral: -500 }],
  ['(使用30积分)', { payMode: 'integral', useIntegral: 0, rudoIntegral: 30 }],
  ['(8.5折)', { payMode: 'CARD_DISCOUNT', discountRatio: 0.85 }],
  ['', { payMode: 'CARD_DISCOUNT', discountRatio: 1 }],
])('discount "%s"', (text, rest) => expect(discountReason(line('', 0, rest))).toBe(text))

// In the last case 12 went back over two lines of 10: the first takes 10 and drops out, the second
// takes the remaining 2 and keeps 8.
it.each<[string, Partial<MealOrderDetail>, [string, number][]]>([
  [
    'what was given back is gone',
    { refPay: [{ payType: 'CASH', refMoney: 10 }] },
    [
      ['CASH', 20],
      ['WECHAT', 5],
    ],
  ],
  ['a way that is used up is none', { refPay: [{ payType: 'WECHAT', refMoney: 5 }] }, [['CASH', 30]]],
  [
    'two lines of one way give back once',
    { payDetail: [line('WECHAT', 10), line('WECHAT', 10)], refPay: [{ payType: 'WECHAT', refMoney: 12 }] },
    [['WECHAT', 8]],
  ],
])('refundable: %s', (_, rest, lines) => {
  // Default payments, replaced when a case brings its own `payDetail`. The coupon is a deduction
  // and must never turn up as refundable.
  const payDetail = [line('CASH', 30), line('WECHAT', 5), line('coupon', 5, { isDiscount: true })]
  const found = refundLines(order({ payDetail, ...rest }))
  expect(found.map(({ payMode, canRefMoney }) => [payMode, canRefMoney])).toEqual(lines)
})

/*
 * Follows a refund from the paid bill to what is sent back. `refundable` works out what is left,
 * `priceRefund` prices the chosen pieces, and the other helpers turn that into goods lines, shares
 * by way of paying, and the texts for fees and deductions. Two bills serve as the base: one
 * untouched, and one of which a tea has already gone back.
 */
import { expect, it } from 'vitest'
import {
  priceRefund,
  refundable,
  refundFault,
  refundShares,
  returnedDeductions,
  returnedFees,
  returnedGoods,
} from './refund'
import type { BizSku, PayDetailLine, RefundDetail } from './types'

const pay = (payMode: string, money: number, rest: Partial<PayDetailLine> = {}): PayDetailLine => ({
  payMode,
  payModeName: payMode,
  money,
  ...rest,
})
/**
 * `amount` counts pieces and `saleMoney` is the whole row's money. The two need not agree to the
 * cent: three teas at 6.67 make 20.01, but the row was sold for 20.
 */
const sku = (skuId: string, amount: number, salePrice: number, saleMoney: number, rest: Partial<BizSku> = {}) => ({
  skuId,
  amount,
  price: salePrice,
  salePrice,
  saleMoney,
  ...rest,
})

/** Three teas for 20 and two cakes for 30, paid by card and twice in cash after a coupon. */
const tea = sku('tea', 3, 6.67, 20, { salePackPrice: 0.5, salePackMoney: 1.5 })
/**
 * CARD_BALANCE is flagged as a discount like the coupon, yet it counts as money that can go back;
 * the coupon does not. The two CASH lines must merge into one way.
 */
const bill = {
  orderId: 'o1',
  goods: [
    { id: 'l1', goodsName: '红茶', skus: [tea] },
    { id: 'l2', goodsName: '蛋糕', skus: [sku('cake', 2, 15, 30)] },
  ],
  payDetail: [
    pay('CASH', 10),
    pay('CARD_BALANCE', 31.5, { isDiscount: true }),
    pay('coupon', 5, { isDiscount: true }),
    pay('CASH', 10),
  ],
  saleDistributionFee: 4,
  salePackCharge: 2,
} as RefundDetail
/** One tea went back for cash. */
const begun = {
  ...bill,
  goods: [{ ...bill.goods![0], skus: [{ ...tea, refAmount: -1 }] }, bill.goods![1]],
  rgoods: [],
  rpayDetail: [pay('CASH', -7.17), pay('coupon', -5, { isDiscount: true })],
  refundMoney: 7.17,
} as RefundDetail

const waysOf = ({ ways }: ReturnType<typeof refundable>) => ways.map(way => [way.payMode, way.canRefundMoney])

it('money goes back by the ways it came, each of them once', () => {
  expect(waysOf(refundable(bill))).toEqual([
    ['CASH', 20],
    ['CARD_BALANCE', 31.5],
  ])
  expect(refundable(bill).surplusMoney).toBe(51.5)
  // The earlier refund of 7.17 is one tea at 6.67 plus 0.5 for packing, so 20 in cash becomes
  // 12.83. It counts only because `rgoods` is present; even an empty list is enough.
  expect(waysOf(refundable(begun))[0]).toEqual(['CASH', 12.83])
  expect(refundable(begun)).toMatchObject({
    surplusMoney: 44.33,
    rows: [{ sku: { max: 2, saleMoney: 13.33, salePackMoney: 1 } }, { sku: { max: 2, saleMoney: 30 } }],
  })
})

// Pieces are matched to rows by position, and a missing or NaN entry counts as 0. Two teas give
// 13.34 + 1 = 14.34, but all three give the row's own 20 + 1.5, not 20.01 + 1.5. With everything
// taken, 21.5 + 30 + 4 for delivery makes 55.5. A pack fee per order replaces the sum by rows:
// 13.33 + 30 + 2 + 4 = 49.33.
it.each<[string, RefundDetail, number[], Partial<ReturnType<typeof priceRefund>>]>([
  ['nothing yet', bill, [], { refundNum: 0, allRef: false, refundMoney: 0 }],
  ['a part of a row by the piece', bill, [2], { refundNum: 2, refPackMoney: 1, refundMoney: 14.34 }],
  ['a whole row to the last cent', bill, [3], { allRef: false, refPackMoney: 1.5, refundMoney: 21.5 }],
  ['what an earlier refund has left of a row', begun, [2], { refPackMoney: 1, refundMoney: 14.33 }],
  ['the last piece brings the delivery fee', bill, [3, 2], { allRef: true, refDistributionFee: 4, refundMoney: 55.5 }],
  [
    "and the whole order's pack fee, once",
    { ...begun, packChargeType: 'PER_ORDER' },
    [2, 2],
    { allRef: true, refPackMoney: 2, refundMoney: 49.33 },
  ],
  [
    'which a piece less does not',
    { ...bill, packChargeType: 'PER_ORDER' },
    [3, 1],
    { allRef: false, refPackMoney: 1.5, refDistributionFee: 0, refundMoney: 36.5 },
  ],
  ['no more than there is, whatever is typed', bill, [35], { refundNum: 3, refundMoney: 21.5 }],
  ['an emptied field takes nothing', bill, [NaN, 1], { refundNum: 1, refundMoney: 15 }],
])('%s', (_, detail, pieces, price) => expect(priceRefund(refundable(detail), pieces)).toMatchObject(price))

it('sends the taken rows by the lines they were sold in', () => {
  // The tea row has 0 pieces, so its line must vanish from the result. `max` still tells how many
  // cakes could have gone back.
  const goods = returnedGoods(priceRefund(refundable(bill), [0, 1]))
  expect(goods).toMatchObject([{ id: 'l2', skus: [{ skuId: 'cake', unum: 1, max: 2, refMoney: 15 }] }])
  expect(goods[0].skus).toHaveLength(1)
})

it.each<[string, number, number[], string | [string, number][] | undefined]>([
  ['one way takes it all', 5, [20], [['0', 5]]],
  ['but no more than came by it', 20.01, [20], '数据异常-退款金额计算异常'],
  ['no way has any left', 5, [], '数据异常-未找到可退款方式'],
  [
    'all that is left goes by all ways',
    51.5,
    [20, 31.5],
    [
      ['0', 20],
      ['1', 31.5],
    ],
  ],
  ['else the clerk divides it', 51.49, [20, 31.5], undefined],
])('%s', (_, amount, left, answer) => {
  // Ways are named by their position, '0' and '1', which keeps the expected pairs short.
  const ways = left.map((canRefundMoney, at) => ({ ...pay(String(at), canRefundMoney), canRefundMoney }))
  const shares = refundShares(ways, amount)?.map(({ payMode, refMoney }) => [payMode, refMoney])
  // The fault has to be asked first: a single way gets the full amount from `refundShares` without
  // a check against its limit. For 51.49 over two ways both answers are undefined, as no split
  // follows from the amount.
  expect(refundFault(ways, amount) ?? shares).toEqual(answer)
})

it('names what goes back besides', () => {
  const points = pay('integral', 3, { isDiscount: true, useIntegral: 300 })
  // A `useIntegral` of 0 falls through to `rudoIntegral`, and the sign is dropped, so -20 reads as
  // 20积分.
  const alliance = pay('rudo_integral', 3, { isDiscount: true, useIntegral: 0, rudoIntegral: -20 })
  const others = [pay('ML_DISCOUNT', 3, { isDiscount: true }), pay('CASH', 3)]
  const payDetail = [...bill.payDetail!, points, alliance, ...others]
  // CARD_BALANCE, ML_DISCOUNT and CASH name nothing here: the first two are no coupon or points,
  // and cash is no deduction.
  expect(returnedDeductions({ payDetail }).map(({ value }) => value)).toEqual(['1张券', '300积分', '20积分'])

  const fees = { refPackMoney: 2, refDistributionFee: 4 }
  // Fees are listed only for TAKE_OUT_FOOD orders. The delivery fee also needs `orderMethodType`
  // to say so; otherwise packing stands alone.
  expect(returnedFees({}, fees)).toEqual([])
  expect(returnedFees({ orderMethod: 'TAKE_OUT_FOOD' }, fees).map(({ value }) => value)).toEqual(['¥2'])
  const delivered = { orderMethod: 'TAKE_OUT_FOOD', orderMethodType: 'TAKE_OUT_FOOD' } as const
  expect(returnedFees(delivered, fees).map(({ value }) => value)).toEqual(['¥2', '¥4'])
})

import { minus, plus, times, toCents } from '@/core/money'
import type { BizSku, PayDetailLine, RefundDetail } from './types'

/* What a refund gives back. */

/** Money that came in, which goes back the way it came. */
const isMoney = ({ payMode, isDiscount }: PayDetailLine) => payMode === 'CARD_BALANCE' || !isDiscount

const moneyBy = (payMode: string, lines: PayDetailLine[]) =>
  plus(...lines.filter(line => isMoney(line) && line.payMode === payMode).map(({ money }) => money))

/** A way by which money can go back. */
export type RefundWay = PayDetailLine & { canRefundMoney: number }

/** A bill with what is left of it after earlier refunds: pieces, their money, and the money by each way it was paid. */
export function refundable(bill: RefundDetail) {
  const { rgoods, rpayDetail, refundMoney } = bill
  const paid = bill.payDetail ?? []
  const modes = [...new Set(paid.filter(isMoney).map(({ payMode }) => payMode))]
  const ways = modes.map((payMode): RefundWay => {
    const money = moneyBy(payMode, paid)
    const canRefundMoney = rgoods ? plus(money, moneyBy(payMode, rpayDetail ?? [])) : money
    return { ...paid.find(line => isMoney(line) && line.payMode === payMode)!, money, canRefundMoney }
  })

  const left = (sku: BizSku) => {
    const returned = rgoods ? Math.abs(sku.refAmount ?? 0) : 0
    const rest = (money = 0, each = 0) => Math.max(0, minus(money, toCents(times(each, returned))))
    return {
      ...sku,
      max: Math.max(0, sku.amount - returned),
      saleMoney: rest(sku.saleMoney, sku.salePrice),
      salePackMoney: rest(sku.salePackMoney, sku.salePackPrice),
    }
  }
  return {
    bill,
    ways,
    rows: (bill.goods ?? []).flatMap(({ id, goodsName, skus = [] }) =>
      skus.map(sku => ({ id, goodsName, sku: left(sku) })),
    ),
    surplusMoney: minus(plus(...ways.map(({ money }) => money)), rgoods ? Math.max(0, refundMoney ?? 0) : 0),
  }
}

export type Refundable = ReturnType<typeof refundable>

/**
 * What so many pieces of each row give back. A row that is taken whole gives all that is left of its money, to the last
 * cent; the fees of the whole order come with its last piece.
 */
export function priceRefund({ rows, bill }: Pick<Refundable, 'rows' | 'bill'>, pieces: number[]) {
  const taken = rows.map(({ sku, ...row }, at) => {
    // While a number is typed it may be larger than what there is.
    const unum = Math.min(pieces[at] || 0, sku.max)
    const share = (left: number, each = 0) =>
      unum && unum === sku.max ? left : Math.min(left, toCents(times(each, unum)))
    const refGoodsMoney = share(sku.saleMoney, sku.salePrice)
    const refPackMoney = share(sku.salePackMoney, sku.salePackPrice)
    return { ...row, sku: { ...sku, unum, refGoodsMoney, refPackMoney, refMoney: plus(refGoodsMoney, refPackMoney) } }
  })
  const sum = (amountOf: (sku: (typeof taken)[number]['sku']) => number) =>
    plus(...taken.map(({ sku }) => amountOf(sku)))

  const refundNum = sum(({ unum }) => unum)
  const allRef = refundNum > 0 && refundNum === sum(({ max }) => max)
  const refPackMoney =
    allRef && bill.packChargeType === 'PER_ORDER' ? (bill.salePackCharge ?? 0) : sum(sku => sku.refPackMoney)
  const refDistributionFee = allRef ? (bill.saleDistributionFee ?? 0) : 0
  return {
    rows: taken,
    refundNum,
    /** Nothing of the bill is left. */
    allRef,
    refPackMoney,
    refDistributionFee,
    refundMoney: plus(
      sum(sku => sku.refGoodsMoney),
      refPackMoney,
      refDistributionFee,
    ),
  }
}

export type RefundPrice = ReturnType<typeof priceRefund>

/** The taken pieces by the goods line that they were sold in. What `more` says goes with each SKU. */
export function returnedGoods<More extends object>({ rows }: Pick<RefundPrice, 'rows'>, more?: More) {
  const taken = rows.filter(({ sku }) => sku.unum > 0)
  return [...new Set(taken.map(({ id }) => id))].map(id => ({
    id,
    skus: taken.filter(row => row.id === id).map(({ sku }) => ({ ...sku, ...more })),
  }))
}

/** Why the money cannot go back; nothing when it can. */
export function refundFault(ways: RefundWay[], amount: number) {
  if (!ways.length) return '数据异常-未找到可退款方式'
  if (ways.length === 1 && amount > ways[0].canRefundMoney) return '数据异常-退款金额计算异常'
}

/** How the money goes back by the `ways` that have some left. Nothing when only the clerk can tell. */
export function refundShares(ways: RefundWay[], amount: number) {
  if (ways.length === 1) return [{ ...ways[0], refMoney: amount }]
  if (amount === plus(...ways.map(({ canRefundMoney }) => canRefundMoney)))
    return ways.map(way => ({ ...way, refMoney: way.canRefundMoney }))
}

/** The fees of an order that was fetched or delivered, as far as they are given back. */
export function returnedFees(
  { orderMethod, orderMethodType }: Pick<RefundDetail, 'orderMethod' | 'orderMethodType'>,
  { refPackMoney, refDistributionFee }: Pick<RefundPrice, 'refPackMoney' | 'refDistributionFee'>,
) {
  if (orderMethod !== 'TAKE_OUT_FOOD') return []
  const packing = { name: '包装费', value: `¥${refPackMoney}` }
  return orderMethodType === 'TAKE_OUT_FOOD'
    ? [packing, { name: '配送费', value: `¥${refDistributionFee}` }]
    : [packing]
}

/** What the customer gets back besides money, once nothing of the bill is left. */
export const returnedDeductions = ({ payDetail }: Pick<RefundDetail, 'payDetail'>) =>
  (payDetail ?? []).flatMap(({ payMode, isDiscount, useIntegral, rudoIntegral }) => {
    if (!isDiscount) return []
    if (payMode === 'coupon') return [{ name: '退优惠券', value: '1张券' }]
    if (payMode !== 'integral' && payMode !== 'rudo_integral') return []
    return [{ name: '退积分', value: `${Math.abs(useIntegral || rudoIntegral || 0)}积分` }]
  })

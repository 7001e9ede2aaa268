import { minus, plus, times, unsigned } from '@/core/money'
import { getAttrText } from '@/store/biz/cart'
import { isDeduction } from '@/store/biz/detail'
import type { BizGoods, PayDetailLine } from '@/store/biz/types'
import type { Badge } from '@/store/common/badge'
import type { MealOrder, MealOrderDetail, RefundApplication, RefundLine } from './types'

/* What both kinds of order say about goods and money. */

export interface StateText {
  /** What stands before it. */
  label?: string
  text: string
  tone: Badge['tone'] | 'plain'
  /** What the customer wants. */
  note?: string
}

const withoutBalance = ({ payMode }: PayDetailLine) => payMode !== 'CARD_BALANCE'
const sum = (lines: PayDetailLine[]) => plus(...lines.map(({ money }) => money))

/** The order was reversed, or all of its money went back. */
export const isTakenBack = ({ beReversed, allRefund }: Pick<MealOrder, 'beReversed' | 'allRefund'>) =>
  !!beReversed || !!allRefund

/** What came in for an order, without what came off a stored-value card. */
export const paidAmount = ({ payDetail }: Pick<MealOrder, 'payDetail'>) =>
  sum((payDetail ?? []).filter(line => !isDeduction(line) && withoutBalance(line)))

export const skusOf = ({ goods }: Pick<MealOrder, 'goods'>) => (goods ?? []).flatMap(({ skus = [] }) => skus)

export const itemCount = (order: Pick<MealOrder, 'goods'>) => plus(...skusOf(order).map(({ amount }) => amount))

/** The SKUs of an order, or of an application, each with what it costs by the list. */
export const dishes = (goods?: Pick<BizGoods, 'goodsName' | 'skus'>[]) =>
  (goods ?? []).flatMap(({ goodsName, skus = [] }) =>
    skus.map(sku => ({
      goodsName,
      attributes: getAttrText(sku, '+'),
      amount: unsigned(sku.amount),
      showMoney: Math.abs(times(sku.amount, sku.price)),
      saleMoney: unsigned(sku.saleMoney),
    })),
  )

export type Dish = ReturnType<typeof dishes>[number]

/** The sums of an order. */
export function sumsOf(order: MealOrderDetail) {
  const lines = order.payDetail ?? []
  const discountList = lines.filter(isDeduction)
  const realPayList = lines.filter(line => !isDeduction(line))
  return {
    discountList,
    realPayList,
    discountMoney: Math.abs(sum(discountList)),
    /** With and without what came off a stored-value card. */
    payMoney: Math.abs(sum(realPayList)),
    cashMoney: Math.abs(sum(realPayList.filter(withoutBalance))),
    skuAmount: Math.abs(itemCount(order)),
    allPackCharge: Math.abs(plus(...skusOf(order).map(({ packCharge }) => packCharge)) || (order.packCharge ?? 0)),
  }
}

/** How a discount came about: the points it took, or its rate. */
export function discountReason({ payMode, useIntegral, rudoIntegral, discountRatio }: PayDetailLine) {
  if (payMode === 'integral') return `(使用${Math.abs(useIntegral || rudoIntegral || 0)}积分)`
  return discountRatio && discountRatio !== 1 ? `(${times(discountRatio, 10)}折)` : ''
}

/** What a customer gives as the reason, and on the next line what was remarked. */
export function refundWords({ reasonKey, refundReason, remark, shopRemark }: RefundApplication) {
  const reason = [reasonKey, refundReason].filter(Boolean).join('-')
  return reason && { reason, remark: `${remark ?? ''}${shopRemark ?? ''}` }
}

/** The payments that still hold money. What a way of paying has given back comes off its lines one after the other. */
export function refundLines({ payDetail, refPay }: MealOrderDetail): RefundLine[] {
  const given = new Map<string, number>()
  for (const { payType, refMoney } of refPay ?? []) given.set(payType, plus(given.get(payType), refMoney))
  return (payDetail ?? [])
    .filter(line => !isDeduction(line))
    .map(line => {
      const back = Math.min(line.money, given.get(line.payMode) ?? 0)
      given.set(line.payMode, minus(given.get(line.payMode), back))
      return { ...line, canRefMoney: minus(line.money, back) }
    })
    .filter(({ canRefMoney }) => canRefMoney > 0)
}

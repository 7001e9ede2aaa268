import { endOfDay, formatDate, startOfDay } from '@/core/date'
import { plus, unsigned } from '@/core/money'
import type { IconName } from '@/icons'
import { cleanTypeOptions, isUnpaidFor } from '@/store/biz/cleanTypes'
import { claimOf, facts, type Fact, type FactRow } from '@/store/biz/detail'
import type { CleanType } from '@/store/biz/types'
import { discountReason, isTakenBack, paidAmount, refundLines, skusOf, sumsOf, type StateText } from './rules'
import type { MealOrder, MealOrderDetail, RefundLine } from './types'

/* What becomes of an order that guests have placed from their table. */

export const cleanTypeText = (type?: CleanType) => cleanTypeOptions.find(({ key }) => key === type)?.val ?? ''

/** The home shows what is going on now, the list every order with less of each. */
export type Place = 'home' | 'list'

/** What a row says of its order. */
export function tableOrderState(order: MealOrder): StateText | undefined {
  const { cleanType, orderStatus, payDetail, refundMoney } = order
  if (isTakenBack(order)) return { text: '已退款', tone: 'plain' }
  // The counter has begun to settle it.
  if (cleanType === 'STAND_CHECKOUT' && orderStatus === 'unpaid') return { text: '未支付', tone: 'warning' }
  if (cleanType) return { text: cleanTypeText(cleanType), tone: 'success' }
  if (orderStatus === 'unpaid') return { text: '未支付', tone: 'warning' }
  if (orderStatus === 'paid') return { text: '已支付', tone: 'success' }
  if (orderStatus !== 'refund_applying') return
  if (!payDetail?.length) return { text: '未支付', tone: 'danger', note: '申请取消订单' }
  // Not known is not 0.
  if (refundMoney !== 0) return { text: '已支付', tone: 'danger', note: '申请退菜' }
}

export const isPartlyRefunded = (order: Pick<MealOrder, 'beRefund' | 'allRefund' | 'beReversed'>) =>
  !!order.beRefund && !isTakenBack(order)

/** The home counts goods, and an order without any as one; the list counts their SKUs. */
export function dishCount(order: Pick<MealOrder, 'goods'>, place: Place) {
  const lines = place === 'list' ? skusOf(order) : order.goods
  return lines ? plus(...lines.map(({ amount }) => unsigned(amount))) : 1
}

/** Before it is paid, the home tells what the order costs. */
export const orderAmount = (order: MealOrder, place: Place) =>
  place === 'home' && !order.payDetail?.length ? order.amount : paidAmount(order)

export type RowAction = 'audit' | 'refund' | 'print' | 'clear'

export function rowActions(order: MealOrder, place: Place): RowAction[] {
  const { orderStatus, cleanType, payType } = order
  if (orderStatus === 'refund_applying') return ['audit']
  const isOpen = !cleanType && !isTakenBack(order)
  // Who pays first has ordered nothing before.
  const isOrdered = payType === 'eat-first' || (payType === 'pay-first' && orderStatus !== 'unpaid')
  const isKitchens = place === 'list' || isOrdered
  return [
    ...(isKitchens && isOpen && orderStatus === 'paid' ? (['refund'] as const) : []),
    ...(isKitchens ? (['print'] as const) : []),
    ...(isOpen && orderStatus !== 'paid' ? (['clear'] as const) : []),
  ]
}

/* The detail */

export function detailIcon({ orderStatus, beRefund, ...order }: MealOrderDetail): IconName {
  if (orderStatus === 'unpaid' || orderStatus === 'refund_applying') return 'orderWait'
  if (orderStatus === 'cancel') return 'orderClose'
  return isTakenBack(order) || beRefund ? 'refunded' : 'orderFinish'
}

export function detailState(order: MealOrderDetail) {
  const { cleanType, orderStatus } = order
  if (isUnpaidFor(cleanType)) return cleanTypeText(cleanType)
  if (isTakenBack(order)) return '全部退款'
  if (orderStatus === 'refund_applying')
    return claimOf(order)?.applyType === 'order_refund' ? '申请退菜' : '申请取消订单'
  if (orderStatus === 'unpaid') return '待支付'
  if (orderStatus === 'cancel') return '已取消'
  return order.beRefund ? '部分退款' : '已收款'
}

/** What agreed applications have given back; nothing without one, or once the order is cancelled. */
export function agreedRefund({ orderStatus, refApply }: MealOrderDetail) {
  const agreed = refApply?.filter(({ state }) => state === 'PASS') ?? []
  if (!agreed.length || orderStatus === 'cancel') return
  return Math.abs(plus(...agreed.map(({ refParams }) => refParams?.refundMoney)))
}

/** The customer would rather not pay. */
const wantsToLeave = (order: MealOrderDetail) => claimOf(order)?.applyType === 'order_cancel'

const isUnpaid = (order: MealOrderDetail) =>
  order.orderStatus === 'unpaid' || (order.orderStatus === 'refund_applying' && wantsToLeave(order))

/** How the price came about. */
export function priceFacts(order: MealOrderDetail): Fact[] {
  const { discountList, discountMoney, payMoney } = sumsOf(order)
  return facts(
    ['预计出餐时间', !!order.maxOutMealTime && formatDate(order.maxOutMealTime, 'MM-dd HH:mm')],
    ['订单金额', `¥ ${order.amount || 0}`],
    ['优惠金额', !!discountMoney && `¥ ${discountMoney}`],
    ...discountList.map((line): FactRow => [line.payModeName, `- ¥${unsigned(line.money)}${discountReason(line)}`]),
    ['实付款', isUnpaid(order) ? '未支付' : `¥${payMoney}`],
  )
}

/** Where, who, how and when. */
export function placeFacts(order: MealOrderDetail): Fact[] {
  const { orderStatus, shopName, memberId } = order
  const payments = sumsOf(order).realPayList
  const isPaid = orderStatus !== 'unpaid' && orderStatus !== 'cancel' && !wantsToLeave(order)
  const time = (at?: number) => !!at && formatDate(at, 'yyyy年MM月dd日 HH:mm')
  return [
    ...facts(['门店名', shopName], ['用户属性', memberId ? '会员' : '散客']),
    ...(isPaid && payments.length ? [{ name: '支付方式', values: [], payments }] : []),
    ...facts(
      ['预定时间', time(order.bookingTime)],
      ['下单时间', time(order.createdDate)],
      ['支付时间', time(order.payTime)],
    ),
  ]
}

export type OrderAction = 'cancel' | 'refund' | 'add' | 'settle' | 'print' | 'refuse' | 'agree'

export function orderActions(order: MealOrderDetail, canReverse: boolean): OrderAction[] {
  const { orderStatus, cleanType } = order
  if (orderStatus === 'refund_applying') return ['refuse', 'agree']
  const isPaid = orderStatus === 'paid' && !isTakenBack(order) && !isUnpaidFor(cleanType)
  const isOwed = orderStatus === 'unpaid' && !isTakenBack(order)
  const isWhole = !order.beRefund && !order.refundMoney
  return [
    ...(isPaid && isWhole && canReverse ? (['cancel'] as const) : []),
    ...(isPaid ? (['refund'] as const) : []),
    ...(isOwed && !cleanType ? (['add'] as const) : []),
    ...(isOwed ? (['settle'] as const) : []),
    'print',
  ]
}

/** What an answer to the customer's application sends, or why it cannot be given. */
export type Answer =
  | { fault: string }
  | { payList: RefundLine[] }
  /** Only the clerk can tell by which of the lines so much goes back. */
  | { lines: RefundLine[]; amount: number }

export function answerTo(order: MealOrderDetail, state: 'PASS' | 'REFUSE'): Answer {
  const lines = refundLines(order)
  const { applyType, refParams } = claimOf(order) ?? {}
  const everything = { payList: lines.map(line => ({ ...line, refMoney: line.canRefMoney })) }
  if (applyType !== 'order_refund') return everything
  if (!lines.length) return { fault: '数据异常-未找到可退款方式' }
  if (state === 'REFUSE' || !refParams || refParams.allRefund) return everything
  const amount = refParams.refundMoney
  return lines.length > 1 ? { lines, amount } : { payList: [{ ...lines[0], refMoney: amount }] }
}

/* The list */

/** Rows under the days on which they were ordered, in the order in which they came. */
export function byDay(rows: readonly MealOrder[]) {
  const days = new Map<string, MealOrder[]>()
  for (const row of rows) {
    const day = formatDate(row.createdDate, 'yyyy-MM-dd')
    days.set(day, [...(days.get(day) ?? []), row])
  }
  return [...days]
}

/** What the list is narrowed to. An empty text among the keys is "all". */
export const noOrderFilter = () => ({
  startTime: '' as number | '',
  endTime: '' as number | '',
  payTypes: [''],
  cleanType: [''],
})
export type OrderFilter = ReturnType<typeof noOrderFilter>

/** The keys of a group after a tap: "all" goes with any other, and takes their place. */
export function withAll(before: readonly string[], after: readonly string[]) {
  const isAll = after.includes('') && !before.includes('')
  return isAll ? [''] : after.filter(Boolean)
}

/** The bounds after one of them was picked: whole days, which change places when they are the wrong way round. */
export function pickDay(
  { startTime, endTime }: Pick<OrderFilter, 'startTime' | 'endTime'>,
  bound: 'startTime' | 'endTime',
  day: number,
) {
  const start = bound === 'startTime' ? startOfDay(day) : startTime
  const end = bound === 'endTime' ? new Date(day).setHours(23, 59, 59, 0) : endTime
  if (start && end && start > end) return { startTime: startOfDay(end), endTime: endOfDay(start) }
  return { startTime: start, endTime: end }
}

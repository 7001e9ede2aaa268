import { floatSum } from '@/core/money'
import type { IconName } from '@/icons'
import type { BizMode, BizRecord } from './types'

/* What a row of a bill list says about its bill. */

const NOT_PAID_WITH = ['ML_DISCOUNT', 'integral', 'rudo_integral', 'CARD_BALANCE', 'CARD_DISCOUNT', 'coupon']

/** How it was paid, each way once; discounts and deductions are none. Without money, the kind of the card. */
export function paidBy({ payDetail = [], cardInfo }: BizRecord) {
  const paid = payDetail.filter(({ payMode }) => !NOT_PAID_WITH.includes(payMode))
  const ways = paid.filter((line, at) => paid.findIndex(({ payMode }) => payMode === line.payMode) === at)
  return ways.map(({ payModeName }) => payModeName).join('+') || cardInfo?.cardTypeName
}

/** The service also writes amounts as texts: "0.00" is nothing. */
const isSet = (money?: number | string) => !!Number(money)

interface BillMark {
  icon: IconName
  meaning: string
}

/** The icons of member prices and of a level's discount, which not every list shows. */
export const MEMBER_PRICE = 'membership_level'
export const LEVEL = 'levelDiscount'

/** What made the bill cheaper, or paid for it. */
export function billMarks({ enjoyMemberPrice, integralDMoney, couponDMoney, cardDMoney, payDetail }: BizRecord) {
  const marks: [applies: unknown, BillMark][] = [
    [enjoyMemberPrice, { icon: MEMBER_PRICE, meaning: '该用户为会员' }],
    [isSet(integralDMoney), { icon: 'integral', meaning: '此订单使用了积分' }],
    [isSet(couponDMoney), { icon: 'coupon', meaning: '此订单使用了优惠券' }],
    [isSet(cardDMoney), { icon: 'member_card', meaning: '此订单使用了储值卡' }],
    [payDetail?.some(({ payMode }) => payMode === 'ML_DISCOUNT'), { icon: LEVEL, meaning: '此订单使用了会员等级折扣' }],
  ]
  return marks.flatMap(([applies, mark]) => (applies ? [mark] : []))
}

/** Open: goods can still be added to it, and nothing has been paid. */
export const isOpen = ({ orderStatus, payDetail }: BizRecord) => orderStatus === 'unpaid' && payDetail?.length === 0

const AT_THE_COUNTER: BizMode[] = ['pay']
const OF_GOODS: BizMode[] = ['pay', 'reverse-pay', 'refund-pay']

/** The goods view names refunds like the sale that they undo. */
export const modeName = ({ bizMode, bizModeName, orderMethod }: BizRecord, withGoods?: boolean) => {
  if (!(withGoods ? OF_GOODS : AT_THE_COUNTER).includes(bizMode)) return bizModeName
  return orderMethod === 'TAKE_OUT_FOOD' ? '外卖' : '店内消费'
}

export function writtenOff({ service = [], integral = [] }: BizRecord) {
  const unit = service.map(({ unit }) => unit).find(Boolean) ?? '次'
  if (service.length) return `${floatSum(service.map(({ num }) => num))} ${unit}`
  if (!integral.length) return '0'
  const points = floatSum(integral.map(entry => entry.integral))
  return `${points} 抵 ${floatSum(integral.map(({ deductMoney }) => deductMoney))}`
}

const UNDONE: Partial<Record<BizMode, string>> = {
  'refund-pay': '退货退款',
  'refund-device_pay': '退货退款',
  'reverse-pay': '已取消',
  'reverse-device-pay': '已取消',
}
const MOVES_MONEY: BizMode[] = ['card-selling', 'pay', 'device_pay', ...(Object.keys(UNDONE) as BizMode[])]

export interface Change {
  text: string
  /** Money or points came in. */
  gain?: boolean
}

/** What ends the first line of a row: the bill's state, or what it changed. */
interface BillEnd {
  tag?: string
  changes?: Change[]
}

function moneyOf({ payAmount }: BizRecord, currency: string): Change {
  const money = Number(payAmount) || 0
  const sign = money > 0 ? '+' : money < 0 ? '-' : ''
  return { text: sign + currency + Math.abs(money), gain: money > 0 }
}

export function billEnd(bill: BizRecord, withGoods?: boolean): BillEnd {
  const { orderStatus, bizMode } = bill
  if (orderStatus === 'paid') {
    if (!MOVES_MONEY.includes(bizMode)) return {}
    return { tag: UNDONE[bizMode], changes: [moneyOf(bill, withGoods ? '¥' : '')] }
  }
  if (isOpen(bill) && !withGoods) return { changes: [{ text: `¥${bill.amount || 0}` }] }
  if (orderStatus === 'unpaid') return { tag: '待支付' }
  if (orderStatus === 'refunding') return { tag: '退款中' }
  if (orderStatus === 'cancel') return { tag: '已取消' }
  if (orderStatus === 'refund_applying' && !withGoods)
    return { tag: bill.refundApplyType === 'order_cancel' ? '未支付 申请取消订单' : '申请退款' }
  return { changes: withoutMoney(bill) }
}

/** What a bill has changed that moves no money. */
export const withoutMoney = (bill: BizRecord): Change[] =>
  bill.bizMode === 'balance-adjustments'
    ? (bill.integral ?? []).map(({ amount = 0 }) => ({ text: `${amount} 积分`, gain: amount > 0 }))
    : [{ text: cardChange(bill) }]

function cardChange(bill: BizRecord) {
  const { bizMode, useEndTime, surplusDay, stopDay = 0 } = bill
  if (bizMode === 'open-card') return useEndTime === -1 ? '' : `${surplusDay}天`
  if (bizMode === 'stop-card') return stopDay > 0 ? `${stopDay}天` : '--'
  if (bizMode === 'recovery-card') return `${stopDay}天`
  return bizMode === 'write-off' ? writtenOff(bill) : ''
}

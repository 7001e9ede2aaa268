import { formatDate } from '@/core/date'
import { dividedBy, minus, plus, times, toCents } from '@/core/money'
import { isUnpaidFor } from '@/store/biz/cleanTypes'
import type { BillSaveRequest, BizMode, BizRecord, BizSku, PayDetailLine, PayModeLine } from '@/store/biz/types'
import type { MealOrderDetail } from '@/store/saleOrderList/types'
import { partnerAccounts, usePartnerPoints } from '../account/partners'
import { onlyShopOf, tenants, type Session } from '../account/people'
import { useDeposit } from '../bookings/bookings'
import { payFromCard } from '../cards/memberCards'
import { newId, table } from '../core/data'
import { refuse } from '../core/refusal'
import { returnCoupon, useCoupon } from '../coupons/coupons'
import { takeStock } from '../goods/goods'
import { changePoints, countVisit, earnPoints, members, takeVisit } from '../members/members'
import { payModeOf } from './payModes'

/*
 * All bills of all areas. Writing a bill takes what it is paid with besides money (a card's balance, points, a coupon, a
 * deposit) and what it sells out of the stock; taking it back gives all that back. A paid bill counts as a visit of its
 * member and earns her points. The area that wrote the bill is told, and sees to what else it gives.
 */

export interface BillLine extends PayDetailLine {
  /** Yuan that an online payment has still to bring; the line's `money` is what it has brought. */
  waiting?: number
  /** The coupon, the stored-value card or the alliance's company that it was paid with. */
  sourceId?: string
  /** Who took the money; absent, whoever made the bill. */
  clerkId?: string
}

export interface Bill extends MealOrderDetail, Pick<BizRecord, 'useEndTime' | 'surplusDay' | 'stopDay'> {
  tenantId: string
  /** Who made it. */
  clerkId: string
  orderNo: string
  /** Yuan that the customer pays, without what comes off a stored-value card. */
  payAmount: number
  payDetail: BillLine[]
  enjoyMemberPrice?: boolean
  /** The member's points after a change by hand. */
  postAmount?: number
  tableId?: string
  /** The vending cabinet that sold it, out of a stock of its own. */
  deviceId?: string
}

export const bills = table<Bill>('bills')

const modeNames: Record<BizMode, string> = {
  'card-selling': '办卡',
  pay: '消费',
  'open-card': '开卡',
  'stop-card': '停卡',
  'recovery-card': '恢复使用',
  'write-off': '核销',
  'balance-adjustments': '积分调整',
  expired: '过期',
  'reverse-pay': '取消订单',
  'refund-pay': '退货退款',
  device_pay: '设备消费',
  'reverse-device-pay': '设备订单取消',
  'refund-device_pay': '设备订单退款',
}

const withoutMoney: BizMode[] = [
  'open-card',
  'stop-card',
  'recovery-card',
  'write-off',
  'balance-adjustments',
  'expired',
]

type Run = (bill: Bill) => void
const watchers = { paid: new Map<BizMode, Run>(), takenBack: new Map<BizMode, Run>() }

/** Runs when the last waiting online line of a bill is collected, or at once when nothing waits. */
export const onPaid = (mode: BizMode, run: Run) => void watchers.paid.set(mode, run)

/** Runs when a bill is cancelled, reversed or wholly refunded: the area takes back what it gave. */
export const onTakenBack = (mode: BizMode, run: Run) => void watchers.takenBack.set(mode, run)

/* Pay lines */

type Payment = Partial<Pick<BillSaveRequest, 'payModes' | 'coupon' | 'cardId' | 'useIntegral' | 'deductMoney'>> & {
  /** Whose points they are. */
  integralDeduct?: { companyId: string }
}

/** The payments and deductions that a till sends, as the bill's lines. */
export function payLines(payment: Payment): BillLine[] {
  const { payModes = [], coupon, cardId, useIntegral, deductMoney: payMoney, integralDeduct } = payment
  const partner = partnerAccounts.find(({ id }) => id === integralDeduct?.companyId)
  const ofPartner = { rudoIntegral: useIntegral, rudoCompanyName: partner?.companyName }
  const point = partner ? { payMode: 'rudo_integral', ofPartner } : { payMode: 'integral', useIntegral }
  const points = payMoney ? [{ ...point, payMoney }] : []
  const sources: Record<string, string | undefined> = {
    coupon: coupon?.couponId,
    CARD_BALANCE: cardId,
    rudo_integral: partner?.id,
  }
  return [...payModes, ...(coupon ? [coupon] : []), ...points].map(({ payMode, payMoney, ...rest }) => {
    const { modeName, icon, online, isDiscount = false } = payModeOf(payMode)
    const money = Number(payMoney)
    return {
      payMode,
      payModeName: modeName,
      payModeIcon: icon,
      ...(online ? { money: 0, waiting: money } : { money }),
      isDiscount,
      sourceId: sources[payMode],
      ...('discountRatio' in rest && { discountRatio: rest.discountRatio }),
      ...('useIntegral' in rest && { useIntegral: rest.useIntegral }),
      ...('ofPartner' in rest && rest.ofPartner),
    }
  })
}

/** What is still to be collected by scanning the customer's code, as a till gets it. */
export const waitingLines = ({ payDetail }: Bill): PayModeLine[] =>
  payDetail.flatMap(({ payMode, waiting }) =>
    waiting ? { payMode, payMoney: waiting, thirdType: payModeOf(payMode).thirdType } : [],
  )

export const sumOf = (lines: BillLine[], counts: (line: BillLine) => boolean = () => true) =>
  plus(...lines.filter(counts).map(({ money }) => money))

/** What a bill was paid, off a card's balance too. */
export const paidMoney = ({ payDetail }: Pick<Bill, 'payDetail'>) => sumOf(payDetail, line => !line.isDiscount)

/** Money comes in by the line. That of a stored-value card came in when the card was sold. */
export const isIncome = ({ isDiscount, payMode }: BillLine) => !isDiscount && payMode !== 'CARD_BALANCE'
export const incomeOf = ({ payDetail }: Pick<Bill, 'payDetail'>) => sumOf(payDetail, isIncome)

/** Money counts until it has gone back, which is a bill of its own. */
export const holdsMoney = ({ orderStatus, originalId, payTime }: Bill) =>
  originalId ? orderStatus === 'paid' : !!payTime

/** The lines of a bill that pays them back. */
export const negative = (lines: Bill['payDetail']) =>
  lines.map(({ waiting: _, clerkId: __, ...line }) => ({
    ...line,
    money: minus(0, line.money),
    useIntegral: line.useIntegral && -line.useIntegral,
    rudoIntegral: line.rudoIntegral && -line.rudoIntegral,
  }))

/** When a bill counts: a table that was opened before midnight brings its money on the day it is paid. */
export const dateOf = ({ payTime, createdDate }: Bill) => payTime ?? createdDate

/* What bills take and give back */

type Step = [take: () => void, giveBack: () => void]

function usePoints(memberId: string | undefined, points: number) {
  const member = members.find(({ id }) => id === memberId)
  if (!member || member.integral < points) refuse('会员积分不足')
  changePoints(memberId, -points)
}

const stepOf = (bill: Bill, line: BillLine): Step[] => {
  const { payMode, money, sourceId = '', useIntegral = 0, rudoIntegral = 0 } = line
  const { memberId, bookId } = bill
  if (payMode === 'CARD_BALANCE')
    return [[() => payFromCard(sourceId, memberId, money), () => payFromCard(sourceId, memberId, -money)]]
  if (payMode === 'BOOK_DEPOSIT')
    return [[() => useDeposit(bookId, memberId, money), () => useDeposit(bookId, memberId, -money)]]
  if (payMode === 'coupon') return [[() => useCoupon(sourceId, bill), () => returnCoupon(sourceId, !!bill.payTime)]]
  if (payMode === 'integral')
    return [[() => usePoints(memberId, useIntegral), () => changePoints(memberId, useIntegral, 0)]]
  if (payMode === 'rudo_integral')
    return [[() => usePartnerPoints(sourceId, rudoIntegral), () => usePartnerPoints(sourceId, -rudoIntegral)]]
  return []
}

/** Of one SKU, or of all of a goods. */
export const piecesLeft = ({ amount, rAmount, refAmount }: Pick<BizSku, 'amount' | 'rAmount' | 'refAmount'>) =>
  amount + (rAmount ?? refAmount ?? 0)

const stockOf = ({ goods = [], deviceId }: Bill, sign: 1 | -1) =>
  (deviceId ? [] : goods).flatMap(({ skus }) => skus.map(sku => ({ skuId: sku.skuId, amount: sign * piecesLeft(sku) })))

const steps = (bill: Bill): Step[] => [
  [() => takeStock(bill.shopId ?? '', stockOf(bill, 1)), () => takeStock(bill.shopId ?? '', stockOf(bill, -1))],
  ...bill.payDetail.flatMap(line => stepOf(bill, line)),
]

/** All or nothing. */
function take(bill: Bill) {
  const taken: Step[] = []
  try {
    for (const step of steps(bill)) {
      step[0]()
      taken.push(step)
    }
  } catch (refusal) {
    for (const [, giveBack] of taken) giveBack()
    throw refusal
  }
}

/** Gives back what a bill has taken: it was never paid, or is no more. */
export const giveBack = (bill: Bill) => steps(bill).forEach(([, giveBack]) => giveBack())

/** Splits money by weights, to the last cent. */
export function shares(money: number, weights: number[]) {
  let left = money
  let rest = plus(...weights)
  return weights.map(weight => {
    const share = rest ? toCents(dividedBy(times(left, weight), rest)) : 0
    left = minus(left, share)
    rest = minus(rest, weight)
    return share
  })
}

/** Spreads the discounts over the goods, to the last cent, so that what is refunded adds up to what was paid. */
export function spreadDiscounts({ goods = [], payDetail, cleanType }: Pick<Bill, 'goods' | 'payDetail' | 'cleanType'>) {
  const skus = goods.flatMap(line => line.skus.map(sku => ({ sku, covered: line.isDiscount })))
  for (const { sku } of skus) sku.saleMoney = isUnpaidFor(cleanType) ? 0 : times(sku.price, sku.amount)
  const isRate = ({ payMode }: BillLine) => payMode === 'ML_DISCOUNT' || payMode === 'CARD_DISCOUNT'
  const spread = (money: number, lines: typeof skus) => {
    const taken = shares(
      money,
      lines.map(({ sku }) => sku.saleMoney!),
    )
    lines.forEach(({ sku }, at) => (sku.saleMoney = Math.max(0, minus(sku.saleMoney, taken[at]))))
  }
  const covered = skus.filter(({ covered }) => covered)
  spread(sumOf(payDetail, isRate), covered.length ? covered : skus)
  spread(
    sumOf(payDetail, line => !!line.isDiscount && !isRate(line)),
    skus,
  )
  for (const { sku } of skus) sku.salePrice = sku.amount ? toCents(dividedBy(sku.saleMoney, sku.amount)) : 0
}

/* Writing */

type Draft = Pick<Bill, 'bizMode' | 'amount'> & Partial<Bill>

const named = (memberId?: string) => {
  const { memberName, mobileNo } = members.find(({ id }) => id === memberId) ?? {}
  return { memberId: memberId || undefined, memberName, mobileNo }
}

/**
 * Without an `orderStatus` a bill is paid, unless one of its lines waits. One that is dated back is history: what it
 * took has long been taken.
 */
export function writeBill(session: Session, draft: Draft) {
  const { tenant, clerk, account } = session
  const shop = session.shop ?? onlyShopOf(tenant) // also what its owner sells as the enterprise was sold there
  const isHistory = !!draft.createdDate
  const createdDate = draft.createdDate ?? Date.now()
  const payDetail = draft.payDetail ?? []
  const waits = payDetail.some(({ waiting }) => waiting)
  const bill: Bill = {
    id: newId(),
    orderId: newId(),
    orderNo: formatDate(createdDate, 'yyyyMMddHHmmss') + String(bills.length % 10_000).padStart(4, '0'),
    tenantId: tenant.id,
    tenantName: tenant.tenantName,
    shopId: shop?.id,
    shopName: shop?.shopName,
    clerkId: clerk.id,
    nickName: account.nickName,
    bizModeName: modeNames[draft.bizMode],
    orderStatus: withoutMoney.includes(draft.bizMode) ? 'normal' : waits ? 'unpaid' : 'paid',
    payAmount: payableOf(payDetail),
    ...draft,
    ...named(draft.memberId),
    payDetail,
    createdDate,
  }
  // What was made from another bill gives back by itself.
  if (!isHistory && !bill.originalId) take(bill)
  bills.push(bill)
  if (bill.orderStatus === 'paid' && !bill.originalId) markPaid(bill, isHistory)
  return bill
}

const payableOf = (payDetail: BillLine[]) =>
  plus(...payDetail.filter(isIncome).flatMap(({ money, waiting }) => [money, waiting]))

/** An unpaid bill is settled, or without pay lines its goods change. What it had taken goes back first. */
export function rewriteBill(bill: Bill, changes: Partial<Bill>) {
  const before = { ...bill }
  giveBack(bill)
  try {
    Object.assign(bill, changes, named(changes.memberId), { payDetail: changes.payDetail ?? [] })
    take(bill)
  } catch (refusal) {
    take(Object.assign(bill, before))
    throw refusal
  }
  bill.payAmount = changes.payAmount ?? payableOf(bill.payDetail)
  if (changes.payDetail && !bill.payDetail.some(({ waiting }) => waiting)) markPaid(bill)
  return bill
}

/** What a refund or a reversal has of its bill, so that it counts in the same shop and for the same kind of sale. */
export const madeFrom = ({ id, goods = [], ...bill }: Bill) => ({
  originalId: id,
  orderId: bill.orderId,
  orderMethod: bill.orderMethod,
  orderMethodType: bill.orderMethodType,
  shopId: bill.shopId,
  shopName: bill.shopName,
  deviceId: bill.deviceId,
  memberId: bill.memberId,
  oriOrderGoodsCount: plus(...goods.map(({ amount }) => amount)),
})

export function markPaid(bill: Bill, isHistory = false) {
  bill.orderStatus = 'paid'
  bill.payTime = isHistory ? bill.createdDate : Date.now()
  const money = paidMoney(bill)
  if (money > 0) countVisit(bill.memberId, { money, time: bill.payTime, billId: bill.id })
  const tenant = tenants.find(({ id }) => id === bill.tenantId)!
  if (!isHistory) bill.gainIntegral = earnPoints({ tenant }, bill.memberId, bill.bizMode, money)
  watchers.paid.get(bill.bizMode)?.(bill)
}

/** A clerk may enter afterwards what was paid earlier. What is still to be collected has no time yet. */
export function receivedAt(time: number | undefined, bill: Bill) {
  if (time && bill.orderStatus === 'paid') bill.payTime = Math.min(time, bill.payTime!)
  return bill
}

/** Before it was paid. */
export function cancel(bill: Bill) {
  takeBack(bill)
  bill.orderStatus = 'cancel'
}

/** Undoes a bill that was paid, but for the money, which goes back by the ways it came. */
export function takeBack(bill: Bill) {
  giveBack(bill)
  if (bill.orderStatus === 'paid') {
    takeVisit(bill, paidMoney(bill))
    const gained = -(bill.gainIntegral ?? 0)
    changePoints(bill.memberId, gained, gained)
  }
  watchers.takenBack.get(bill.bizMode)?.(bill)
}

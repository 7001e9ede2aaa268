/*
 * Gives back money and goods of a bill, asked for by a clerk or by a customer's application.
 * `refund` makes its own checks first, then lowers the counters on the original bill in place and
 * writes a second bill with negative figures. What a way of paying can still give back is not
 * stored but summed anew from the original and its refund bills. `audit` answers an application
 * and reaches `refund` or `cancel` through `agree`.
 */
import { getDateTime } from '@/core/date'
import { minus, plus, times } from '@/core/money'
import type { BizSku, RefundRequest } from '@/store/biz/types'
import type { RefundApplication } from '@/store/saleOrderList/types'
import type { Session } from '../account/people'
import { refuse } from '../core/refusal'
import { takeVisit } from '../members/members'
import {
  bills,
  cancel,
  giveBack,
  madeFrom,
  negative,
  paidMoney,
  piecesLeft,
  shares,
  sumOf,
  takeBack,
  writeBill,
  type Bill,
} from './ledger'

/**
 * Bills with an `originalId` are passed over, so a refund cannot itself be refunded. An order of
 * another tenant is refused like an unknown one.
 */
export const billOf = (orderId: string, { tenant }: Session) =>
  bills.find(bill => bill.orderId === orderId && bill.tenantId === tenant.id && !bill.originalId) ??
  refuse('订单不存在或已删除')

export const refundsOf = (bill: Bill) =>
  bills.filter(one => one.originalId === bill.id && one.bizMode.startsWith('refund'))

type Wishes = { valueText: string }[]

/**
 * Pieces and sums come in as positive figures; the signs turn when the refund bill is written. A
 * piece's `refMoney` is a claim, which `refund` replaces by its share of the sum.
 */
export interface Refund extends Pick<RefundRequest, 'orderId' | 'reason'> {
  goods: { id: string; skus: { skuId: string; attributes?: Wishes; unum: number; refMoney: number }[] }[]
  payList: { payMode: string; refMoney: number }[]
  reasonKey: string
  remark: string
  refundTime: string
  refundMoney: number
  refPackMoney: number
  refDistributionFee: number
}

/**
 * One way can stand in several pay lines. The `Set` keeps the order of first appearance, which
 * `waysBack` follows.
 */
const waysOf = ({ payDetail }: Bill) => [
  ...new Set(payDetail.filter(({ isDiscount }) => !isDiscount).map(({ payMode }) => payMode)),
]

/**
 * Refund bills carry negative pay lines, so a bill summed with its refunds gives the rest: 100
 * paid and -30 given back leave 70.
 */
const moneyBy = (payMode: string, some: Bill[]) =>
  sumOf(
    some.flatMap(({ payDetail }) => payDetail),
    line => line.payMode === payMode && !line.isDiscount,
  )

/** Yuan that one way of paying has still to give back. */
const leftBy = (bill: Bill, payMode: string) => moneyBy(payMode, [bill, ...refundsOf(bill)])

/** What each way of paying has given back. */
export const givenBack = (bill: Bill) =>
  waysOf(bill).map(payType => ({ payType, refMoney: minus(0, moneyBy(payType, refundsOf(bill))) }))

/** By which ways a sum goes back when nobody has chosen: the first one as far as it reaches, then the next. */
function waysBack(bill: Bill, refundMoney: number) {
  // With 30 left on WECHAT and 50 on CASH, a sum of 60 goes back as 30 and 30. If the ways run
  // out, the list falls short of the sum.
  let left = refundMoney
  return waysOf(bill).flatMap(payMode => {
    const refMoney = Math.min(left, leftBy(bill, payMode))
    left = minus(left, refMoney)
    return refMoney > 0 ? { payMode, refMoney } : []
  })
}

const textOf = (wishes: Wishes = []) => wishes.map(({ valueText }) => valueText).join('/')

/**
 * Money and goods go back as asked, without a `payList` by the ways it came; coupon and points only with the last piece.
 * A table not paid yet owes less.
 */
export function refund(session: Session, request: Refund, createdDate?: number) {
  const bill = billOf(request.orderId, session)
  const { refundMoney, refPackMoney, refDistributionFee } = request
  // A given `createdDate` marks a refund written for the past: it still changes the bill's
  // counters but skips `giveBack` and `takeBack`.
  const isHistory = createdDate !== undefined
  const before = bill.refundMoney ?? 0
  const isOwed = bill.orderStatus === 'unpaid' && bill.orderMethod === 'SCAN_CODE'
  if ((bill.orderStatus !== 'paid' && !isOwed) || bill.beReversed) refuse('订单状态已变更，不能退款，请刷新后查看')
  // Earlier refunds count too: of 100 paid with 30 given back, at most 70 can follow. A table that
  // still owes is exempt, as its refund lowers the debt.
  if (!isOwed && plus(before, refundMoney) > paidMoney(bill)) refuse('退款金额超出可退金额')

  // Goods alone may go back: then the ways to pay are sent but not used.
  const payList = request.payList.length ? request.payList : waysBack(bill, refundMoney)
  // `asked` adds up every entry of the same way, so splitting does not get past the limit: with 50
  // left on CASH, two entries of 30 are refused.
  const ways = (refundMoney ? payList : []).map(({ payMode, refMoney }, _, all) => {
    const asked = plus(...all.filter(one => one.payMode === payMode).map(one => one.refMoney))
    if (refMoney < 0 || asked > leftBy(bill, payMode)) refuse('退款金额超出可退金额')
    return { ...bill.payDetail.find(line => line.payMode === payMode)!, money: refMoney }
  })
  if (ways.length && sumOf(ways) !== refundMoney) refuse('退款金额不正确')

  const pieces = request.goods.flatMap(({ id, skus }) => {
    const line = bill.goods?.find(line => line.id === id) ?? refuse('商品不存在或已删除')
    // One SKU can stand in a line several times, each with other wishes.
    const rest = [...line.skus]
    return skus.map(({ skuId, attributes, unum, refMoney }) => {
      const isMeant = (sku: BizSku) =>
        sku.skuId === skuId && (!attributes?.length || textOf(sku.attributes) === textOf(attributes))
      // Each match leaves `rest`, so two entries for one SKU take two different places in the
      // line. One place must hold the whole `unum`: two places with one piece left each cannot
      // serve 2.
      const at = rest.findIndex(sku => isMeant(sku) && piecesLeft(sku) >= unum && unum > 0)
      if (at < 0) refuse('退货数量超出可退数量')
      return { line, sku: rest.splice(at, 1)[0], unum, refMoney }
    })
  })
  // The clerk may have changed the sum: the goods share what the fees of the order leave.
  const fees = plus(refDistributionFee, bill.packChargeType === 'PER_ORDER' ? refPackMoney : 0)
  const money = shares(
    Math.max(0, minus(refundMoney, fees)),
    pieces.map(({ refMoney }) => refMoney),
  )
  const returned = pieces.map((piece, at) => ({ ...piece, refMoney: money[at] }))
  // From here on the stored bill changes, so any new check belongs above. `rAmount`, `rMoney` and
  // `refAmount` run downwards from 0.
  for (const { line, sku, unum, refMoney } of returned) {
    sku.rAmount = (sku.rAmount ?? 0) - unum
    sku.rMoney = minus(sku.rMoney, refMoney)
    line.refAmount = (line.refAmount ?? 0) - unum
  }
  const amount = plus(...returned.map(({ sku, unum }) => times(sku.price, unum)))
  if (isOwed) {
    // `amount` falls by the list price, `payAmount` by the sum agreed: two pieces at 10 given back
    // for 18 lower them by 20 and 18.
    bill.amount = minus(bill.amount, amount)
    bill.payAmount = minus(bill.payAmount, refundMoney)
  } else {
    bill.refundMoney = plus(before, refundMoney)
    // Needs the counters lowered above. With goods the pieces decide, whatever sum went back;
    // without goods the money must match what was paid.
    bill.allRefund = bill.goods?.length
      ? !bill.goods.some(({ skus }) => skus.some(sku => piecesLeft(sku) > 0))
      : bill.refundMoney === paidMoney(bill)
    bill.beRefund = true
    takeVisit(bill, refundMoney)
  }

  const discounts = bill.allRefund ? bill.payDetail.filter(({ isDiscount }) => isDiscount) : []
  if (!isHistory) {
    // `sku.rAmount` already includes this return, so the copy starts again at 0 and stands for
    // just the pieces coming back.
    const goods = returned.map(({ line, sku, unum }) => ({ ...line, skus: [{ ...sku, amount: unum, rAmount: 0 }] }))
    giveBack({ ...bill, goods, payDetail: ways })
    if (bill.allRefund) takeBack({ ...bill, goods: [], payDetail: discounts })
  }

  // A refund of money alone has no goods price, so `refundMoney` takes its place: 12 back without
  // goods gives an `amount` of -12.
  return writeBill(session, {
    bizMode: bill.bizMode === 'device_pay' ? 'refund-device_pay' : 'refund-pay',
    ...madeFrom(bill),
    ...(isOwed && { orderStatus: 'normal' }),
    amount: minus(0, amount || refundMoney),
    payAmount: minus(0, refundMoney),
    packCharge: refPackMoney,
    distributionFee: refDistributionFee,
    refundReason: request.reasonKey || request.reason,
    shopRemark: request.remark,
    gainIntegral: bill.allRefund ? -(bill.gainIntegral ?? 0) : undefined,
    payDetail: negative([...ways, ...discounts]),
    goods: returned.map(({ line, sku, unum, refMoney }) => ({
      ...line,
      amount: -unum,
      money: minus(0, refMoney),
      refAmount: undefined,
      skus: [{ ...sku, amount: -unum, saleMoney: minus(0, refMoney), rAmount: undefined, rMoney: undefined }],
    })),
    createdDate: createdDate ?? endOfMinute(request.refundTime),
  })
}

/* What customers ask for */

export interface Audit extends Pick<Refund, 'orderId' | 'payList'> {
  state: 'PASS' | 'REFUSE'
}

/** Answers the newest application of an order, which goes on as before or is paid back. */
export function audit(session: Session, { orderId, state, payList }: Audit) {
  const bill = billOf(orderId, session)
  const [application] = bill.refApply ?? []
  if (bill.orderStatus !== 'refund_applying' || !application) return refuse('该订单已处理，请刷新后查看')
  // Must come before `agree`, because `refund` turns away a bill that is still `refund_applying`.
  bill.orderStatus = bill.payTime ? 'paid' : 'unpaid'
  try {
    if (state === 'PASS') agree(session, bill, application, payList)
  } catch (refusal) {
    // A refused refund puts the order back under application, and `application.state` stays unset,
    // so it can be answered again.
    bill.orderStatus = 'refund_applying'
    throw refusal
  }
  application.state = state
}

function agree(session: Session, bill: Bill, application: RefundApplication, payList: Refund['payList']) {
  const { applyType, refParams, refGoods, reasonKey = '', refundReason = '' } = application
  const isCancelled = applyType === 'order_cancel'
  if (isCancelled && bill.orderStatus === 'unpaid') return cancel(bill)

  const isWhole = isCancelled || !!refParams?.allRefund
  // A whole refund takes what earlier ones left, 70 of 100 after 30, and ignores the sum in the
  // application.
  const refundMoney = isWhole ? minus(paidMoney(bill), bill.refundMoney) : (refParams?.refundMoney ?? 0)
  refund(session, {
    orderId: bill.orderId,
    goods: (isWhole ? piecesOf(bill) : (refGoods ?? [])).map(({ id, skus }) => ({
      id,
      skus: skus.map(({ amount, saleMoney = 0, ...sku }) => ({ ...sku, unum: amount, refMoney: saleMoney })),
    })),
    payList,
    refundMoney,
    refPackMoney: refParams?.refPackMoney ?? 0,
    refDistributionFee: refParams?.refDistributionFee ?? 0,
    reason: refundReason,
    reasonKey,
    remark: '',
    refundTime: '',
  })
  // Set after the refund, since `refund` refuses a bill that is already reversed.
  if (isCancelled) bill.beReversed = true
}

/** What has not gone back yet. */
const piecesOf = ({ goods = [] }: Bill) =>
  goods
    .map(({ id, skus }) => ({
      id,
      skus: skus.filter(piecesLeft).map(sku => ({
        ...sku,
        amount: piecesLeft(sku),
        saleMoney: plus(sku.saleMoney, sku.rMoney),
      })),
    }))
    .filter(({ skus }) => skus.length)

/** A refund time is written to the minute, in which the bill itself may have been paid. */
const endOfMinute = (refundTime: string) => {
  // 10:15 becomes 10:15:59.999, which is later than a payment at 10:15:30. Within the running
  // minute the present time caps it, so no refund lies in the future.
  const minute = getDateTime(refundTime)
  return minute ? Math.min(minute + 59_999, Date.now()) : undefined
}

import { getDateTime } from '@/core/date'
import { minus, plus, times } from '@/core/money'
import type { BizSku, RefundRequest } from '@/store/biz/types'
import type { Session } from '../account/people'
import { refuse } from '../core/refusal'
import { takeVisit } from '../members/members'
import {
  bills,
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

export const billOf = (orderId: string, { tenant }: Session) =>
  bills.find(bill => bill.orderId === orderId && bill.tenantId === tenant.id && !bill.originalId) ??
  refuse('订单不存在或已删除')

export const refundsOf = (bill: Bill) =>
  bills.filter(one => one.originalId === bill.id && one.bizMode.startsWith('refund'))

type Wishes = { valueText: string }[]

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

/** Yuan that one way of paying has still to give back. */
const leftBy = (bill: Bill, payMode: string) =>
  sumOf(
    [bill, ...refundsOf(bill)].flatMap(({ payDetail }) => payDetail),
    line => line.payMode === payMode && !line.isDiscount,
  )

const textOf = (wishes: Wishes = []) => wishes.map(({ valueText }) => valueText).join('/')

/** Money and goods go back as asked; coupon and points only with the last piece. A table not paid yet owes less. */
export function refund(session: Session, request: Refund, createdDate?: number) {
  const bill = billOf(request.orderId, session)
  const { refundMoney, refPackMoney, refDistributionFee } = request
  const isHistory = createdDate !== undefined
  const before = bill.refundMoney ?? 0
  const isOwed = bill.orderStatus === 'unpaid' && bill.orderMethod === 'SCAN_CODE'
  if ((bill.orderStatus !== 'paid' && !isOwed) || bill.beReversed) refuse('订单状态已变更，不能退款，请刷新后查看')
  if (!isOwed && plus(before, refundMoney) > paidMoney(bill)) refuse('退款金额超出可退金额')

  // Goods alone may go back: then the ways to pay are sent but not used.
  const ways = (refundMoney ? request.payList : []).map(({ payMode, refMoney }) => {
    if (refMoney > leftBy(bill, payMode)) refuse('退款金额超出可退金额')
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
  for (const { line, sku, unum, refMoney } of returned) {
    sku.rAmount = (sku.rAmount ?? 0) - unum
    sku.rMoney = minus(sku.rMoney, refMoney)
    line.refAmount = (line.refAmount ?? 0) - unum
  }
  const amount = plus(...returned.map(({ sku, unum }) => times(sku.price, unum)))
  if (isOwed) {
    bill.amount = minus(bill.amount, amount)
    bill.payAmount = minus(bill.payAmount, refundMoney)
  } else {
    bill.refundMoney = plus(before, refundMoney)
    bill.allRefund = bill.goods?.length
      ? !bill.goods.some(({ skus }) => skus.some(sku => piecesLeft(sku) > 0))
      : bill.refundMoney === paidMoney(bill)
    bill.beRefund = true
    takeVisit(bill, refundMoney)
  }

  const discounts = bill.allRefund ? bill.payDetail.filter(({ isDiscount }) => isDiscount) : []
  if (!isHistory) {
    const goods = returned.map(({ line, sku, unum }) => ({ ...line, skus: [{ ...sku, amount: unum, rAmount: 0 }] }))
    giveBack({ ...bill, goods, payDetail: ways })
    if (bill.allRefund) takeBack({ ...bill, goods: [], payDetail: discounts })
  }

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

/** A refund time is written to the minute, in which the bill itself may have been paid. */
const endOfMinute = (refundTime: string) => {
  const minute = getDateTime(refundTime)
  return minute ? Math.min(minute + 59_999, Date.now()) : undefined
}

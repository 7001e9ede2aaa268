/*
 * Gives back all or part of a bill and shows what has gone back so far. A refund is checked
 * against the sale, marked on its lines, and then written as a bill of its own with negative
 * figures, tied to the sale by originalId. The marks on the sale add up over several refunds and
 * decide when everything is back. The order of steps matters, since later ones read the marks that
 * earlier ones set.
 */
import { minus, plus, times } from '@/core/money'
import { getDateTime } from '@/core/date'
import type { BizSku, PayDetailLine, RefundDetail, RefundRequest } from '@/store/biz/types'
import { get, post } from './api'
import { figure, filled, list, number, text } from './core/fields'
import { refuse } from './core/refusal'
import { takeStock } from './goods'
import { bills, paidMoney, takeBack, writeBill, type Bill } from './ledger'
import { payFromCard } from './memberCards'
import { countVisit } from './members'
import type { Session } from './people'

/**
 * A refund carries the orderId of its sale, so a bill with an originalId is passed over.
 */
const billOf = (orderId: string, { tenant }: Session) =>
  bills.find(bill => bill.orderId === orderId && bill.tenantId === tenant.id && !bill.originalId) ??
  refuse('订单不存在或已删除')

const refundsOf = (bill: Bill) => bills.filter(one => one.originalId === bill.id && one.bizMode.startsWith('refund'))

get('/api/queryOrderForRefund', { fields: { id: filled } }, ({ id }, session): RefundDetail => {
  const bill = billOf(id, session)
  const refunds = refundsOf(bill)
  // Lines are copied, so the extra refAmount stays out of the ledger. It is zero or negative, as
  // rAmount is.
  const goods = bill.goods?.map(line => ({
    ...line,
    skus: line.skus.map(sku => ({ ...sku, refAmount: sku.rAmount ?? 0 })),
  }))
  if (!refunds.length) return { ...bill, goods }
  return {
    ...bill,
    goods,
    rgoods: refunds.flatMap(refund => refund.goods ?? []),
    rpayDetail: refunds.flatMap(refund => refund.payDetail),
  }
})

/**
 * Quantities and money come without a minus; refund turns the signs when it writes them.
 */
export interface Refund extends Pick<RefundRequest, 'orderId' | 'reason'> {
  goods: { id: string; skus: { skuId: string; unum: number; refMoney: number }[] }[]
  payList: { payMode: string; refMoney: number }[]
  reasonKey: string
  remark: string
  refundTime: string
  refundMoney: number
  refPackMoney: number
  refDistributionFee: number
}

/** Money and goods go back as asked; coupon and points only with the last piece. A table not paid yet owes less. */
export function refund(session: Session, request: Refund, createdDate?: number) {
  const bill = billOf(request.orderId, session)
  const { refundMoney } = request
  // Goods alone may go back: then the ways to pay are sent but not used.
  const payList = refundMoney ? request.payList : []
  const before = bill.refundMoney ?? 0
  // Such a table has not paid yet, so a refund lowers its debt instead of giving money back.
  const isOwed = bill.orderStatus === 'unpaid' && bill.orderMethod === 'SCAN_CODE'
  if ((bill.orderStatus !== 'paid' && !isOwed) || bill.beReversed) refuse('订单状态已变更，不能退款，请刷新后查看')
  // Earlier refunds count as well: of 100 paid and 60 given back, 40 more may go but not 50.
  if (!isOwed && plus(before, refundMoney) > paidMoney(bill)) refuse('退款金额超出可退金额')
  if (payList.length && plus(...payList.map(({ refMoney }) => refMoney)) !== refundMoney) refuse('退款金额不正确')

  // Every line is found and checked before the first one is marked, so a refusal here leaves the
  // sale as it was.
  const returned = request.goods.flatMap(({ id, skus }) => {
    const line = bill.goods?.find(line => line.id === id) ?? refuse('商品不存在或已删除')
    return skus.map(({ skuId, unum, refMoney }) => {
      // rAmount runs below zero: of 3 sold with 1 back it is -1, which leaves 2 to return.
      const sku = line.skus.find(sku => sku.skuId === skuId && sku.amount + (sku.rAmount ?? 0) >= unum && unum > 0)
      return { line, sku: sku ?? refuse('退货数量超出可退数量'), unum, refMoney }
    })
  })
  for (const { line, sku, unum, refMoney } of returned) {
    sku.rAmount = (sku.rAmount ?? 0) - unum
    sku.rMoney = minus(sku.rMoney, refMoney)
    line.refAmount = (line.refAmount ?? 0) - unum
  }
  const isLeft = (sku: BizSku) => sku.amount + (sku.rAmount ?? 0) > 0
  bill.refundMoney = plus(before, refundMoney)
  // With goods the quantities decide, even if less money went back than was paid; without goods
  // the money does. Both need the marks set above.
  bill.allRefund = bill.goods?.length
    ? !bill.goods.some(({ skus }) => skus.some(isLeft))
    : bill.refundMoney === paidMoney(bill)
  bill.beRefund = true

  // With a createdDate given the refund is only recorded: stock, card balances, coupon and points
  // stay untouched.
  if (createdDate === undefined) {
    takeStock(
      bill.shopId ?? '',
      returned.map(({ sku, unum }) => ({ skuId: sku.skuId, amount: -unum })),
    )
    for (const { payMode, refMoney } of payList) {
      const source = bill.payDetail.find(line => line.payMode === payMode)?.sourceId
      // A negative payment puts the money back on the card that paid.
      if (payMode === 'CARD_BALANCE' && source) payFromCard(source, -refMoney)
    }
  }
  if (isOwed) bill.payAmount = minus(bill.payAmount, refundMoney)
  else countVisit(bill.memberId, -refundMoney, createdDate)

  const lines = payList.map(({ payMode, refMoney }): PayDetailLine => {
    // The sale's own line is copied, so the refund names the same source; canRefundMoney is 0
    // because a refund has nothing more to give back.
    const line = bill.payDetail.find(line => line.payMode === payMode) ?? refuse('退款方式不正确')
    return { ...line, money: minus(0, refMoney), canRefundMoney: 0 }
  })
  const discounts = bill.allRefund ? bill.payDetail.filter(({ isDiscount }) => isDiscount) : []
  // Goods and ordinary payments are left out, having been dealt with above; only the discounts
  // remain to be undone.
  if (bill.allRefund && createdDate === undefined) takeBack({ ...bill, goods: [], payDetail: discounts })
  // The amount is price times quantity, while payAmount is the money really returned: two pieces
  // at 15 refunded for 25 give -30 and -25. Without goods that product is 0, and the refunded
  // money stands in. The running marks are cleared from the copied lines, since they belong to the
  // sale. A refundTime that gives no time leaves createdDate undefined.
  return writeBill(session, {
    bizMode: bill.bizMode === 'device_pay' ? 'refund-device_pay' : 'refund-pay',
    originalId: bill.id,
    orderId: bill.orderId,
    memberId: bill.memberId,
    amount: minus(0, plus(...returned.map(({ sku, unum }) => times(sku.price, unum)))) || minus(0, refundMoney),
    payAmount: minus(0, refundMoney),
    packCharge: request.refPackMoney,
    distributionFee: request.refDistributionFee,
    refundReason: request.reasonKey || request.reason,
    shopRemark: request.remark,
    payDetail: [
      ...lines,
      ...discounts.map(line => ({
        ...line,
        money: minus(0, line.money),
        useIntegral: line.useIntegral && -line.useIntegral,
      })),
    ],
    goods: returned.map(({ line, sku, unum, refMoney }) => ({
      ...line,
      amount: -unum,
      money: minus(0, refMoney),
      refAmount: undefined,
      skus: [{ ...sku, amount: -unum, saleMoney: minus(0, refMoney), rAmount: undefined, rMoney: undefined }],
    })),
    oriOrderGoodsCount: plus(...(bill.goods ?? []).map(({ amount }) => amount)),
    createdDate: createdDate ?? (getDateTime(request.refundTime) || undefined),
  })
}

// Passes no createdDate, so stock, cards and discounts really go back.
post<Refund>(
  '/api/refundBill',
  {
    right: '1006',
    fields: {
      orderId: filled,
      goods: list({ id: filled, skus: list({ skuId: filled, unum: number, refMoney: figure }) }),
      payList: list({ payMode: filled, refMoney: number }),
      reason: text,
      reasonKey: text,
      remark: text,
      refundTime: text,
      refundMoney: figure,
      refPackMoney: figure,
      refDistributionFee: figure,
    },
  },
  (request, session) => void refund(session, request),
)

import { plus, unsigned } from '@/core/money'
import { isOpen, paidBy, withoutMoney, type Change } from '@/store/biz/row'
import type { BizMode, BizRecord } from '@/store/biz/types'

/* What a row of the workbench says about its bill. */

/** Goods can still be added to it, and it waits for its checkout. */
export const waitsForCheckout = (bill: BizRecord) => isOpen(bill) && !!bill.goods?.length

/** Pieces; what sells no goods is one. */
export const pieces = ({ goods }: BizRecord) =>
  goods ? plus(...goods.flatMap(({ skus = [] }) => skus.map(({ amount }) => unsigned(amount)))) : 1

const OF_GOODS: BizMode[] = ['pay', 'reverse-pay', 'refund-pay']
const STATES: Partial<Record<BizRecord['orderStatus'], string>> = {
  unpaid: '待支付',
  refunding: '退款中',
  cancel: '已取消',
}

/** What ends the first line: an amount, a state, or what a card or points have changed. */
interface RowEnd {
  money?: number | string
  tag?: string
  /** What has come back of it. */
  note?: string
  changes?: Change[]
}

export function rowEnd(bill: BizRecord, withGoods: boolean): RowEnd {
  const { orderStatus, bizMode, payAmount = 0, amount } = bill
  if (withGoods && orderStatus === 'refund_applying') return { tag: application(bill) }
  if (isOpen(bill)) return { money: amount || 0 }
  if (orderStatus === 'paid' || orderStatus === 'refund_applying') {
    if (bizMode === 'card-selling') return { money: payAmount || 0 }
    if (!OF_GOODS.includes(bizMode)) return {}
    return { money: payAmount || 0, note: withGoods ? returned(bill) : undefined }
  }
  const tag = STATES[orderStatus]
  return tag ? { tag } : { changes: withoutMoney(bill) }
}

const application = ({ refundApplyType }: BizRecord) =>
  refundApplyType === 'order_cancel' ? '(未支付)申请取消订单' : '申请退款'

function returned({ bizMode, allRefund, beReversed, beRefund, refundMoney }: BizRecord) {
  if (allRefund || beReversed || bizMode === 'reverse-pay') return '全额退款'
  if (bizMode === 'pay') return beRefund ? `部分退款(¥${refundMoney || 0})` : undefined
  return '退货退款'
}

/** What ends the second line. */
export function rowState(bill: BizRecord) {
  const { orderStatus, bizMode, orderMethod, bizModeName } = bill
  if (orderStatus === 'refund_applying') return application(bill)
  if (waitsForCheckout(bill)) return '待结账'
  if (bizMode === 'pay') return orderMethod === 'TAKE_OUT_FOOD' ? '外卖' : '店内消费'
  return isUndone(bill) ? '退单退款' : bizModeName
}

export const isUndone = ({ bizMode }: BizRecord) => bizMode === 'reverse-pay' || bizMode === 'refund-pay'

/** What begins the second line. */
export const rowSubject = (bill: BizRecord) => (waitsForCheckout(bill) ? `共${pieces(bill)}件商品` : paidBy(bill))

/** Newer bills shift the pages: what has come before is not shown twice. */
export const withoutRepeats = (bills: readonly BizRecord[]) => [...new Map(bills.map(bill => [bill.id, bill])).values()]

const WITH_DETAIL: BizMode[] = ['card-selling', 'write-off', 'balance-adjustments', ...OF_GOODS]

/** Where a tapped bill leads; some kinds say all in their row. */
export function detailOf({ id, originalId, bizMode, orderMethod, orderStatus: orderState }: BizRecord) {
  if (orderMethod === 'SCAN_CODE') return { path: '/storeOrderDetail' as const, query: { id: originalId || id } }
  if (WITH_DETAIL.includes(bizMode)) return { path: '/salesDetails' as const, query: { id, orderState } }
}

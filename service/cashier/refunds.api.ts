/*
 * Shows an order with what has already gone back, and takes in new refunds. The read joins the
 * original bill with the refund bills that point to it; the write leaves the checks against the
 * bill to `refund`.
 */
import type { RefundDetail } from '@/store/biz/types'
import { get, post } from '../api'
import { figure, filled, list, number, text } from '../core/fields'
import { billOf, refund, refundsOf, type Refund } from './refunds'
import { wishes } from './till'

get('/api/queryOrderForRefund', { fields: { id: filled } }, ({ id }, session): RefundDetail => {
  const bill = billOf(id, session)
  const refunds = refundsOf(bill)
  // `refund` counts returned pieces downwards, so `refAmount` is -2 after two came back. The
  // copies keep the stored bill unchanged.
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

// `void` drops what `refund` returns, so the answer carries no refund bill.
post<Refund>(
  '/api/refundBill',
  {
    right: '1006',
    fields: {
      orderId: filled,
      goods: list({ id: filled, skus: list({ skuId: filled, attributes: wishes, unum: number, refMoney: figure }) }),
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

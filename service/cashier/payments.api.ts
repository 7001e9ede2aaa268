import { minus, plus } from '@/core/money'
import type { BillPayRequest, BillPayResult, PayStateResult } from '@/store/biz/types'
import { get, post } from '../api'
import { newId, own, save, table } from '../core/data'
import { filled, number } from '../core/fields'
import { refuse } from '../core/refusal'
import { bills, markPaid, waitingLines, type Bill } from './ledger'
import { payModeOf } from './payModes'

/*
 * A customer's payment code decides how its payment ends, by its last digit:
 *   1  paid, but known only at the second question     4  the customer's bank refuses, at the first question
 *   2  never decided                                   5  the customer cancels, at the first question
 *   3  refused at once                                 any other: paid at once
 */

interface Trade extends Omit<BillPayRequest, 'payMoney'> {
  id: string
  tenantId: string
  clerkId: string
  payMoney: number
  questions: number
  state: PayStateResult['tradeState']
}

const trades = table<Trade>('trades')

const isWaiting = ({ state }: Trade) => state === 'WAIT_CHARGE'
const waitingOf = (bill: Bill) => plus(...waitingLines(bill).map(({ payMoney }) => payMoney))

/** Money has come in by a clerk: the lines of its own way wait for less, then the others from the first on. */
function collect(bill: Bill, { payMode, payMoney, clerkId }: Pick<Trade, 'payMode' | 'payMoney' | 'clerkId'>) {
  const own = bill.payDetail.find(line => line.payMode === payMode && line.waiting !== undefined)
  let left = payMoney
  for (const line of own ? [own, ...bill.payDetail] : bill.payDetail) {
    const taken = Math.min(line.waiting ?? 0, left)
    if (taken) line.waiting = minus(line.waiting, taken)
    left = minus(left, taken)
  }
  if (own) Object.assign(own, { money: plus(own.money, payMoney), clerkId })
  else {
    const { modeName: payModeName, icon: payModeIcon } = payModeOf(payMode)
    bill.payDetail.push({ payMode, payModeName, payModeIcon, money: payMoney, clerkId })
  }
  // What another way has brought needs no line of its own any more.
  bill.payDetail = bill.payDetail.filter(({ money, waiting }) => waiting !== 0 || money)
  const surplusMoney = waitingOf(bill)
  if (!surplusMoney) markPaid(bill)
  return surplusMoney
}

post<BillPayRequest>(
  '/api/doBillPay',
  { fields: { bizId: filled, authCode: filled, payMoney: number, payMode: filled } },
  (request, session): BillPayResult => {
    const bill = own(bills, request.bizId, session)
    const payMoney = Number(request.payMoney)
    if (bill.orderStatus !== 'unpaid') refuse('订单已结账或已取消，请刷新后查看')
    if (trades.some(trade => trade.bizId === bill.id && isWaiting(trade))) refuse('上一笔付款还在处理中，请稍后再试')
    if (payMoney <= 0 || payMoney > waitingOf(bill)) refuse('收款金额不能超出剩余应收金额！')
    const ending = request.authCode.at(-1)!
    if (ending === '3') refuse('付款码已失效，请顾客刷新付款码')

    const state = '1245'.includes(ending) ? 'WAIT_CHARGE' : 'SUCCESS'
    const { id: clerkId, tenantId } = session.clerk
    const trade: Trade = { ...request, id: newId(), tenantId, clerkId, payMoney, questions: 0, state }
    trades.push(trade)
    if (isWaiting(trade)) return { needQuery: true, outTradeNo: trade.id }
    return { surplusMoney: collect(bill, trade) }
  },
)

get(
  '/api/queryBillPayState',
  { fields: { outTradeNo: filled } },
  async ({ outTradeNo }, session): Promise<PayStateResult> => {
    const trade = own(trades, outTradeNo, session)
    const ending = trade.authCode.at(-1)!
    const bill = own(bills, trade.bizId, session)
    // Cancelled, extended or paid in another way meanwhile: the customer must not be charged for what is no longer asked.
    if (isWaiting(trade) && (bill.orderStatus !== 'unpaid' || waitingOf(bill) < trade.payMoney)) trade.state = 'REVERSE'
    if (!isWaiting(trade)) return { tradeState: trade.state }
    trade.questions++
    if (ending === '4') trade.state = 'FAIL'
    if (ending === '5') trade.state = 'REVERSE'
    if (ending === '1' && trade.questions > 1) {
      trade.state = 'SUCCESS'
      collect(bill, trade)
      await save()
    }
    return {
      tradeState: trade.state,
      errorCodeDes: trade.state === 'FAIL' ? '顾客余额不足，请更换付款方式' : undefined,
    }
  },
)

import { MINUTE } from '@/core/date'
import { minus, plus } from '@/core/money'
import type { BillPayRequest, BillPayResult, PayStateResult } from '@/store/biz/types'
import { get, post } from '../api'
import { newId, own, save, table } from '../core/data'
import { filled, number } from '../core/fields'
import { refuse } from '../core/refusal'
import { bills, markPaid, waitingLines, type Bill } from './ledger'
import { payModeOf } from './payModes'

/**
 * A customer's payment code decides by its last digit how its payment ends, and at which question that is known. With "3"
 * it is refused at once, with any other digit paid at once.
 */
const LATE: Partial<Record<string, { state: PayStateResult['tradeState']; question: number }>> = {
  1: { state: 'SUCCESS', question: 2 },
  2: { state: 'REVERSE', question: Infinity },
  4: { state: 'FAIL', question: 1 },
  5: { state: 'REVERSE', question: 1 },
}

interface Trade extends Omit<BillPayRequest, 'payMoney'> {
  id: string
  tenantId: string
  clerkId: string
  payMoney: number
  questions: number
  /** When somebody has last asked how it stands. */
  askedDate: number
  state: PayStateResult['tradeState']
}

const trades = table<Trade>('trades')

const isWaiting = ({ state }: Trade) => state === 'WAIT_CHARGE'
const endingOf = ({ authCode }: Pick<Trade, 'authCode'>) => LATE[authCode.at(-1)!]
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

const billOf = ({ bizId }: Trade) => bills.find(({ id }) => id === bizId)!

/** Cancelled, extended or paid in another way meanwhile: the customer must not be charged for what is no longer asked. */
const isOff = (trade: Trade) => billOf(trade).orderStatus !== 'unpaid' || waitingOf(billOf(trade)) < trade.payMoney

function end(trade: Trade) {
  trade.state = isOff(trade) ? 'REVERSE' : endingOf(trade)!.state
  if (trade.state === 'SUCCESS') collect(billOf(trade), trade)
  return save()
}

/** Where the clerk has left and nobody asks any more, a payment ends by itself. */
setInterval(() => {
  for (const trade of trades) if (isWaiting(trade) && !(trade.askedDate > Date.now() - MINUTE)) void end(trade)
}, 1000).unref()

post<BillPayRequest>(
  '/api/doBillPay',
  { fields: { bizId: filled, authCode: filled, payMoney: number, payMode: filled } },
  (request, session): BillPayResult => {
    const bill = own(bills, request.bizId, session)
    const payMoney = Number(request.payMoney)
    if (bill.orderStatus !== 'unpaid') refuse('订单已结账或已取消，请刷新后查看')
    if (trades.some(trade => trade.bizId === bill.id && isWaiting(trade))) refuse('上一笔付款还在处理中，请稍后再试')
    if (payMoney <= 0 || payMoney > waitingOf(bill)) refuse('收款金额不能超出剩余应收金额！')
    if (request.authCode.endsWith('3')) refuse('付款码已失效，请顾客刷新付款码')

    const state = endingOf(request) ? 'WAIT_CHARGE' : 'SUCCESS'
    const { id: clerkId, tenantId } = session.clerk
    const asked = { questions: 0, askedDate: Date.now() }
    const trade: Trade = { ...request, id: newId(), tenantId, clerkId, payMoney, ...asked, state }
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
    if (isWaiting(trade)) {
      trade.questions++
      trade.askedDate = Date.now()
      if (isOff(trade) || trade.questions >= endingOf(trade)!.question) await end(trade)
    }
    return {
      tradeState: trade.state,
      errorCodeDes: trade.state === 'FAIL' ? '顾客余额不足，请更换付款方式' : undefined,
    }
  },
)

import { randomInt } from 'node:crypto'
import { MINUTE } from '@/core/date'
import type { SmsOrderStatus } from '@/store/messageCenter/types'
import { add, table } from '../core/data'

const PAYMENT_WINDOW = 15 * MINUTE

/** An order that is paid in the app of Alipay or WeChat. */
interface PayOrder {
  id: string
  /** Yuan. */
  money: number
  /** The number that the user sees. */
  outTradeNo: string
  /** What that app is handed. */
  payInfo: string
  state: SmsOrderStatus
  createdDate: number
  expireTime: number
  paidDate?: number
  /** Milliseconds after which the news of its payment arrives. */
  delay?: number
}

export const payOrders = table<PayOrder>('payOrders')

export function orderPayment(subject: string, money: number, createdDate = Date.now(), delay = 0) {
  const day = new Date(createdDate).toISOString().slice(0, 10).replaceAll('-', '')
  const outTradeNo = `${day}${String(randomInt(1e12)).padStart(12, '0')}`
  return add(payOrders, {
    money,
    outTradeNo,
    payInfo: String(new URLSearchParams({ out_trade_no: outTradeNo, total_amount: money.toFixed(2), subject })),
    state: 'WAIT_CHARGE',
    createdDate,
    expireTime: createdDate + PAYMENT_WINDOW,
    delay,
  })
}

export const expired = ({ expireTime }: PayOrder) => expireTime < Date.now()

/** When the service has learnt of the payment. */
export const settledDate = ({ paidDate = Infinity, delay = 0 }: PayOrder) => paidDate + delay

/** A payment that nobody made in time is off. */
export function stateOf(order: PayOrder): SmsOrderStatus {
  if (order.state === 'TRADE_SUCCESS' && settledDate(order) > Date.now()) return 'WAIT_CHARGE'
  return order.state === 'WAIT_CHARGE' && expired(order) ? 'CANCEL' : order.state
}

/** What those who wait for the payment are told. */
export const tradeState = (order: PayOrder) =>
  ({ WAIT_CHARGE: 'WAIT', TRADE_SUCCESS: 'SUCCESS', CANCEL: 'FAIL', FAIL: 'FAIL' })[stateOf(order)]

import { randomInt } from 'node:crypto'
import type { SmsOrderStatus } from '@/store/messageCenter/types'
import { add, table } from '../core/data'

const PAYMENT_WINDOW = 15 * 60_000

/** An order that is paid in the Alipay app. */
export interface AlipayOrder {
  id: string
  /** Yuan. */
  money: number
  /** The number that the user sees. */
  outTradeNo: string
  /** What the Alipay app is handed. */
  payInfo: string
  state: SmsOrderStatus
  createdDate: number
  expireTime: number
  paidDate?: number
}

export const alipayOrders = table<AlipayOrder>('alipayOrders')

export function orderPayment(subject: string, money: number, createdDate = Date.now()) {
  const day = new Date(createdDate).toISOString().slice(0, 10).replaceAll('-', '')
  const outTradeNo = `${day}${String(randomInt(1e12)).padStart(12, '0')}`
  return add(alipayOrders, {
    money,
    outTradeNo,
    payInfo: String(new URLSearchParams({ out_trade_no: outTradeNo, total_amount: money.toFixed(2), subject })),
    state: 'WAIT_CHARGE',
    createdDate,
    expireTime: createdDate + PAYMENT_WINDOW,
  })
}

export const expired = ({ expireTime }: AlipayOrder) => expireTime < Date.now()

/** A payment that nobody made in time is off. */
export const stateOf = (order: AlipayOrder): SmsOrderStatus =>
  order.state === 'WAIT_CHARGE' && expired(order) ? 'CANCEL' : order.state

/** What those who wait for the payment are told. */
export const tradeState = (order: AlipayOrder) =>
  ({ WAIT_CHARGE: 'WAIT', TRADE_SUCCESS: 'SUCCESS', CANCEL: 'FAIL', FAIL: 'FAIL' })[stateOf(order)]

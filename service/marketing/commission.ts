import { minus, plus } from '@/core/money'
import { netOf } from '@/store/commissionRecharge/rules'
import { orderPayment, payOrders, settledDate } from '../account/payOrders'
import { ofTenant, table } from '../core/data'
import { refuse } from '../core/refusal'

/*
 * The account from which commissions are paid. Its balance is never written down: it is what recharges have brought, less
 * what was refunded and paid out.
 */

/** A recharge has the id of its payment. */
export interface Recharge {
  id: string
  tenantId: string
  userName: string
}

export interface Refund {
  id: string
  tenantId: string
  userName: string
  money: number
  createdDate: number
  /** Which recharges it gives back, and how much of each. */
  parts: { rechargeId: string; money: number }[]
  /** Why it was rejected. */
  reason?: string
}

interface Payout {
  tenantId: string
  money: number
  createdDate: number
}

export const recharges = table<Recharge>('commissionRecharges')
export const refunds = table<Refund>('commissionRefunds')
const payouts = table<Payout>('commissionPayouts')

export const orderOf = ({ id }: Recharge) => payOrders.find(order => order.id === id)!

/** How long WeChat's word of a payment takes. */
const NEWS = 3_000

export function orderRecharge(tenantId: string, userName: string, money: number, createdDate?: number) {
  const order = orderPayment('佣金充值', money, createdDate, NEWS)
  recharges.push({ id: order.id, tenantId, userName })
  return order
}

export const isSettled = (recharge: Recharge, time = Date.now()) => settledDate(orderOf(recharge)) <= time

export function balanceOf(tenantId: string, time = Date.now()) {
  const counts = (row: { tenantId: string; createdDate: number }) =>
    row.tenantId === tenantId && row.createdDate <= time
  return minus(
    plus(
      ...recharges
        .filter(row => row.tenantId === tenantId && isSettled(row, time))
        .map(row => netOf(orderOf(row).money)),
    ),
    ...refunds.filter(row => counts(row) && !row.reason).map(({ money }) => money),
    ...payouts.filter(counts).map(({ money }) => money),
  )
}

/** Pays commissions to whoever has earned them. */
export function payCommission(tenantId: string, money: number) {
  if (money > balanceOf(tenantId)) refuse('佣金账户余额不足，请先充值')
  payouts.push({ tenantId, money, createdDate: Date.now() })
}

/* Refunds */

/** What is left of a recharge. */
export function refundable(recharge: Recharge) {
  if (!isSettled(recharge)) return 0
  const parts = refunds.filter(({ reason }) => !reason).flatMap(refund => refund.parts)
  return minus(
    netOf(orderOf(recharge).money),
    ...parts.filter(({ rechargeId }) => rechargeId === recharge.id).map(({ money }) => money),
  )
}

/** Nobody approves here: after some seconds a refund passes, and a little later the money is back. */
const PASSES = 4_000
export const ARRIVES = 8_000

export function refundState({ createdDate, reason }: Refund) {
  if (reason) return 'REJECT'
  const age = Date.now() - createdDate
  if (age < PASSES) return 'AUDIT'
  return age < ARRIVES ? 'REFUNDING' : 'REFUND'
}
export const isUnderWay = (refund: Refund) => ['AUDIT', 'REFUNDING'].includes(refundState(refund))

/** Takes the money from the newest recharges, as far as they go. */
export function partsFor(tenantId: string, money: number) {
  let left = money
  const parts: Refund['parts'] = []
  for (const recharge of recharges.filter(ofTenant(tenantId)).reverse()) {
    const part = Math.min(left, refundable(recharge))
    if (part > 0) parts.push({ rechargeId: recharge.id, money: part })
    left = minus(left, part)
  }
  return parts
}

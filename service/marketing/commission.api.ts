/*
 * Answers an enterprise's questions about its commission account and takes its recharges and
 * refund requests. Balance, record states and the refundable rest are derived in ./commission from
 * orders, refunds and payouts, so the same record can read differently a few seconds later. A
 * refund is checked, split over recharges and stored within one request; its later states follow
 * from its age.
 */
import { plus } from '@/core/money'
import { netOf, refundRefusal } from '@/store/commissionRecharge/rules'
import type {
  CommissionChargeRecord,
  CommissionRechargeOrder,
  CommissionRefundAnswer,
} from '@/store/commissionRecharge/types'
import { settledDate } from '../account/payOrders'
import type { Session } from '../account/people'
import { get, getPage, post } from '../api'
import { add, newestFirst, ofTenant, own } from '../core/data'
import { filled, number, oneOf, text } from '../core/fields'
import { refuse } from '../core/refusal'
import {
  ARRIVES,
  balanceOf,
  isSettled,
  isUnderWay,
  orderOf,
  orderRecharge,
  partsFor,
  recharges,
  refundable,
  refunds,
  refundState,
  type Recharge,
  type Refund,
} from './commission'

/** The account belongs to the enterprise whose token asks, whichever one the question names. */
const checkOwner = (tenantId: string, { tenant }: Session) =>
  tenantId === tenant.id || refuse('无权查看该企业的佣金账户')

const oneTenant = { tenantId: filled }

/**
 * money is what was ordered, deductServiceMoney what netOf leaves of it. postBalance is taken as
 * of the moment of settling and includes this recharge, because balanceOf counts up to and
 * including that time.
 */
function chargeRecord(recharge: Recharge): CommissionChargeRecord {
  const order = orderOf(recharge)
  const { money, createdDate, outTradeNo } = order
  const isPaid = isSettled(recharge)
  return {
    id: recharge.id,
    type: 'CHARGE',
    bizMode: 1,
    bizModeName: '微信充值',
    money,
    deductServiceMoney: netOf(money),
    canDealMoney: refundable(recharge),
    state: isPaid ? 'RECHARGE_SUCCESS' : 'RECHARG',
    createdDate,
    postBalance: isPaid ? balanceOf(recharge.tenantId, settledDate(order)) : undefined,
    userName: recharge.userName,
    outTradeNo,
  }
}

/**
 * type and state differ: a refund 2 seconds old is REFUNDING with state AUDIT, and a rejected one
 * is REFUND with state REJECT. accountTime stays undefined until the money is back. The parts name
 * recharges of the same tenant, hence the small session made up for own.
 */
function refundRecord(refund: Refund): CommissionChargeRecord {
  const { id, tenantId, money, createdDate, parts, reason, userName } = refund
  const state = refundState(refund)
  const accountTime = state === 'REFUND' ? createdDate + ARRIVES : undefined
  return {
    id,
    type: isUnderWay(refund) ? 'REFUNDING' : 'REFUND',
    bizMode: 3,
    bizModeName: '佣金退款',
    money,
    state,
    createdDate,
    refund_Time: accountTime,
    refundWxMoney: money,
    refundZfbMoney: 0,
    postBalance: balanceOf(tenantId, createdDate),
    userName,
    reason,
    transactionList: parts.map(part => ({
      id: orderOf(own(recharges, part.rechargeId, { tenant: { id: tenantId } })).outTradeNo,
      bizMode: '1',
      accountTime,
      refundMoney: part.money,
      state,
    })),
  }
}

getPage(
  '/sysapi/promote/queryUserChargeList',
  { fields: { ...oneTenant, type: text } },
  ({ tenantId, type }, session) => {
    checkOwner(tenantId, session)
    // A payment that was never made is no record.
    const paid = recharges.filter(ofTenant(tenantId)).filter(row => orderOf(row).paidDate)
    return [...paid.map(chargeRecord), ...refunds.filter(ofTenant(tenantId)).map(refundRecord)]
      .filter(row => !type || row.type === type)
      .sort(newestFirst)
  },
)

get('/sysapi/promote/orderDetail', { fields: { orderId: filled, type: text } }, ({ orderId, type }, session) =>
  type === 'CHARGE' ? chargeRecord(own(recharges, orderId, session)) : refundRecord(own(refunds, orderId, session)),
)

const MOST = 200_000

post(
  '/sysapi/promote/createUnifiedorder',
  { fields: { ...oneTenant, money: number, pay_type: oneOf('1'), userName: text } },
  ({ tenantId, money, userName }, session): Partial<CommissionRechargeOrder> => {
    checkOwner(tenantId, session)
    // !(money > 0) turns away NaN as well as 0 and less, while exactly 200000 passes. It answers
    // before orderRecharge, so no order arises.
    if (!(money > 0) || money > MOST) return { message: `单笔充值金额须大于0元，且不超过${MOST}元` }
    const { outTradeNo, createdDate, expireTime, payInfo } = orderRecharge(tenantId, userName, money)
    return {
      outTradeNo,
      money,
      createdDate,
      expireTime,
      wxRecord: { package: 'Sign=WXPay', prepayid: payInfo, timestamp: String(createdDate) },
    }
  },
)

/* Refunds */

const rechargesLeft = (tenantId: string) => recharges.filter(row => row.tenantId === tenantId && refundable(row) > 0)
/**
 * Can exceed the balance, because payouts lower balanceOf but not refundable: when a recharge nets
 * 1000 and 300 is paid out, the balance is 700 and this is still 1000. Hence doRefund looks at
 * both.
 */
const canDealMoney = (tenantId: string) => plus(...rechargesLeft(tenantId).map(refundable))

get('/sysapi/promote/queryCanDealMoney', { fields: oneTenant }, ({ tenantId }, session) => {
  checkOwner(tenantId, session)
  return { canDealMoney: canDealMoney(tenantId) }
})
getPage('/sysapi/promote/queryCanDealList', { fields: oneTenant }, ({ tenantId }, session) => {
  checkOwner(tenantId, session)
  return rechargesLeft(tenantId).map(chargeRecord).sort(newestFirst)
})

const UNDER_WAY = '您有一笔退款正在处理中，请稍后再试'
const isRefunding = (tenantId: string) => refunds.some(row => row.tenantId === tenantId && isUnderWay(row))

get('/sysapi/promote/RefundingOrder', { fields: oneTenant }, ({ tenantId }, session) => {
  checkOwner(tenantId, session)
  return isRefunding(tenantId) ? { result: 1, msg: UNDER_WAY } : { result: 0 }
})

post(
  '/sysapi/promote/doRefund',
  { fields: { ...oneTenant, userName: text, totalMoney: number } },
  ({ tenantId, userName, totalMoney }, session): CommissionRefundAnswer => {
    checkOwner(tenantId, session)
    // The first reason that applies is the answer. The last check also ensures that the recharges
    // cover totalMoney; otherwise the parts would add up to less than the refund.
    const refusal =
      (isRefunding(tenantId) && UNDER_WAY) ||
      refundRefusal(totalMoney, balanceOf(tenantId)) ||
      (totalMoney > canDealMoney(tenantId) && '退款金额超出可退金额')
    if (refusal) return { result: '0', message: refusal }
    // With 50 left of the newest recharge and 200 of the one before, 120 is split into 50 and 70.
    // refundable already subtracts the parts of stored refunds, so this runs before the new one is
    // added.
    const parts = partsFor(tenantId, totalMoney)
    const { id } = add(refunds, { tenantId, userName, money: totalMoney, createdDate: Date.now(), parts })
    return { result: '1', RefundRecord: { id } }
  },
)

/*
 * Answers the app's requests about an enterprise's SMS: what is left, what was sent, which
 * reminders are on, and the buying of packages. No balance is stored; it is worked out from
 * recharges, their payments and the sent messages. A purchase creates a payment and a recharge
 * with the same id, and from then on the payment's state alone decides whether the recharge
 * counts. Cancelling therefore touches only the payment.
 */
import type { SmsOrder, SmsOrderState, SmsPayDetail, SmsPayRecord, SmsSendConfig } from '@/store/messageCenter/types'
import { open } from '../api'
import { newestFirst, ofTenant, remove, table } from '../core/data'
import { filled, number, oneOf, text } from '../core/fields'
import { refuse } from '../core/refusal'
import { payOrders, stateOf, tradeState } from './payOrders'
import { tenants } from './people'
import { orderSms, packages, recharges, sentSms, type Recharge } from './sms'

/** The reminders that an enterprise has switched off. */
const switchedOff = table<{ tenantId: string; type: string }>('smsSwitchedOff')

/**
 * Finds nothing for SMS that were given away, as their id belongs to no payment. Callers read that
 * as a gift.
 */
const orderOf = ({ id }: Recharge) => payOrders.find(order => order.id === id)

function balance(tenantId: string) {
  // A gift has no payment and counts as paid; waiting, cancelled and failed purchases add nothing.
  const had = recharges
    .filter(ofTenant(tenantId))
    .filter(row => (orderOf(row)?.state ?? 'TRADE_SUCCESS') === 'TRADE_SUCCESS')
  const used = sentSms.filter(ofTenant(tenantId))
  // Sent messages weigh by smsSize, not by their number. With a gift of 50, a paid 100, a
  // cancelled 500 and three messages of sizes 1, 1 and 2, the result is 150 - 4 = 146.
  return had.reduce((sum, { smsNum }) => sum + smsNum, 0) - used.reduce((sum, { smsSize }) => sum + smsSize, 0)
}

open.get('/sysapi/querySmsCountList', { fields: { tenantId: filled } }, ({ tenantId }) => ({
  smsNum: balance(tenantId),
}))

open.getPage('/sysapi/querySmsSendRecordList', { fields: { tenantId: filled } }, ({ tenantId }) => {
  // filter makes a new array, so sorting leaves the table's own order alone.
  const rows = sentSms.filter(ofTenant(tenantId)).sort(newestFirst)
  return { rows, totals: { totalSize: rows.reduce((sum, { smsSize }) => sum + smsSize, 0) } }
})

/* Reminders */

const reminders = [
  ['recharge', '充值提醒', '会员储值卡充值成功后，短信通知会员充值金额与余额'],
  ['consume', '消费提醒', '会员使用会员卡消费后，短信通知会员消费金额与余额'],
  ['writeOff', '核销提醒', '会员的计次卡被核销后，短信通知会员剩余次数'],
  ['cardExpire', '会员卡到期提醒', '会员卡到期前七天，短信提醒会员及时使用或续费'],
  ['birthday', '生日祝福', '会员生日当天上午十点，发送祝福短信'],
  ['book', '预约提醒', '预约成功、变更与取消时，短信通知顾客；服务开始前两小时再次提醒顾客按时到店'],
] as const

open.get('/sysapi/querySmsSendConfigList', { fields: { tenantId: filled } }, ({ tenantId }) =>
  reminders.map(([configType, summary, description]): SmsSendConfig => {
    // Only exceptions are stored: without a row the reminder is on, so a new enterprise starts
    // with all of them on.
    const off = switchedOff.some(row => row.tenantId === tenantId && row.type === configType)
    return { id: configType, configType, summary, description, content: off ? '0' : '1' }
  }),
)
open.post(
  '/sysapi/updateSmsSendConfig',
  { fields: { tenantId: filled, type: oneOf(...reminders.map(([type]) => type)), content: oneOf('0', '1') } },
  ({ tenantId, type, content }) => {
    // Removing first keeps at most one row per reminder, however often it is switched off.
    // Switching on needs nothing more than this removal.
    remove(switchedOff, row => row.tenantId === tenantId && row.type === type)
    if (content === '0') switchedOff.push({ tenantId, type })
  },
)

open.get('/sysapi/querySmsPriceList', {}, () => packages)

open.post(
  '/sysapi/createAlipayInfo',
  { fields: { tenantId: filled, smsNum: number } },
  ({ tenantId, smsNum }): SmsOrder => {
    // Has to come before orderSms, which stores a payment and a recharge without looking at the
    // enterprise.
    if (!tenants.some(({ id }) => id === tenantId)) refuse('企业不存在')
    const { id: smsOrderId, outTradeNo, money, createdDate, expireTime, payInfo } = orderSms(tenantId, smsNum)
    return { smsOrderId, outTradeNo, money, createdDate, expireTime, payInfo }
  },
)

/**
 * Unlike orderOf, it refuses when there is no payment, so a gift's id is not accepted here.
 */
const orderNamed = (id: string) => payOrders.find(order => order.id === id) ?? refuse('订单不存在')

open.get('/sysapi/querySmsOrderStateByTradeNo', { fields: { smsOrderId: filled } }, ({ smsOrderId }): SmsOrderState => {
  const order = orderNamed(smsOrderId)
  return { payStatus: stateOf(order), tradeState: tradeState(order) }
})
open.post('/sysapi/cancelOrderData', { fields: { orderId: filled } }, ({ orderId }) => {
  const order = orderNamed(orderId)
  // A paid order must keep its state, because balance counts only TRADE_SUCCESS and cancelling
  // would take bought SMS away again.
  if (stateOf(order) !== 'WAIT_CHARGE') refuse('订单已支付或已关闭，不能取消')
  order.state = 'CANCEL'
})

function payRecord(recharge: Recharge): SmsPayRecord {
  const { id, smsNum, createdDate } = recharge
  const order = orderOf(recharge)
  // For a gift both the fee and the state stay undefined.
  return { id, smsNum, createdDate, smsFee: order?.money, orderState: order && stateOf(order) }
}

// The state is not part of a recharge, so records are built before they are filtered. An empty
// status lists everything, gifts included.
open.getPage('/sysapi/querySmsPayRecordList', { fields: { tenantId: filled, status: text } }, ({ tenantId, status }) =>
  recharges
    .filter(ofTenant(tenantId))
    .map(payRecord)
    // A failed order shows as a cancelled one.
    .filter(({ orderState }) => !status || (orderState === 'FAIL' ? 'CANCEL' : orderState) === status)
    .sort(newestFirst),
)
open.get('/sysapi/querySmsPayRecordById', { fields: { recordId: filled } }, ({ recordId }): SmsPayDetail => {
  const recharge = recharges.find(({ id }) => id === recordId) ?? refuse('订单不存在')
  const { smsNum, createdDate } = recharge
  const order = orderOf(recharge)
  // SMS that were given away count as paid, with nothing.
  if (!order) return { orderState: 'TRADE_SUCCESS', smsMoney: 0, smsNum, createdDate }
  // payCreateDate is the time of payment; the time of ordering is createdDate.
  return {
    orderState: stateOf(order),
    smsMoney: order.money,
    payMode: 'ALIPAY',
    smsNum,
    createdDate,
    payCreateDate: order.paidDate,
    outTradeNum: order.outTradeNo,
    payInfo: order.payInfo,
  }
})

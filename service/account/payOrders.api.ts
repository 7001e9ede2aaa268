import { open } from '../api'
import { filled, oneOf } from '../core/fields'
import { refuse } from '../core/refusal'
import { expired, payOrders, tradeState } from './payOrders'

/** What the Alipay app is handed to sign somebody in. */
open.post('/sysapi/alipay/auth', {}, () => 'apiname=com.alipay.account.auth')

open.get('/sysapi/queryOrderSettleState', { fields: { outTradeNo: filled } }, ({ outTradeNo }) => {
  const order = payOrders.find(order => order.outTradeNo === outTradeNo) ?? refuse('订单不存在')
  return { tradeState: tradeState(order) }
})

/** The payment apps of the simulated phone report here. A failed payment may be tried again with the same order. */
open.post('/standin/pay', { fields: { payInfo: filled, result: oneOf('paid', 'failed') } }, ({ payInfo, result }) => {
  const order = payOrders.find(order => order.payInfo === payInfo) ?? refuse('订单不存在')
  if (order.state === 'TRADE_SUCCESS') return
  if (order.state === 'CANCEL' || expired(order)) refuse('订单已关闭')
  order.state = result === 'paid' ? 'TRADE_SUCCESS' : 'FAIL'
  if (result === 'paid') order.paidDate = Date.now()
})

/*
 * Wraps the SMS endpoints and follows a recharge order after its screen is closed. `followOrder`
 * registers a timer with the common store under the order's id; the timer's action asks for the
 * order's state and removes the timer once the order is paid or has failed. This store keeps no
 * state of its own, so the timer entry is the only record that an order is being followed.
 */
import { defineStore } from 'pinia'
import { get, getList, getPage, post, postEnvelope } from '@/core/http'
import { useCommonStore } from '@/store/common'
import { orderTimer } from '@/store/common/orderTimer'
import { toast } from '@/store/toast'
import type {
  SmsOrder,
  SmsOrderRequest,
  SmsOrderState,
  SmsOrderStatus,
  SmsPackage,
  SmsPayDetail,
  SmsPayRecord,
  SmsSendConfig,
  SmsSendRecord,
} from './types'

/**
 * Stands outside the store so that the timer's action can call it without `this`, while screens
 * reach the same function as an action.
 */
const querySmsOrderStateByTradeNo = get<{ smsOrderId: string }, SmsOrderState | undefined>(
  '/sysapi/querySmsOrderStateByTradeNo',
  { quiet: true },
)

/** The business's SMS: balance, reminder switches, orders. */
export const useMessageCenterStore = defineStore('messageCenter', {
  actions: {
    auth: postEnvelope<object>('/sysapi/alipay/auth'),
    createAlipayInfo: post<SmsOrderRequest, SmsOrder>('/sysapi/createAlipayInfo'),
    querySmsCountList: get<{ tenantId: string }, { smsNum: number }>('/sysapi/querySmsCountList'),
    querySmsPriceList: getList<void, SmsPackage>('/sysapi/querySmsPriceList'),
    querySmsOrderStateByTradeNo,
    /** An empty status asks for all. */
    querySmsPayRecordList: getPage<{ tenantId: string; status: SmsOrderStatus | '' }, SmsPayRecord>(
      '/sysapi/querySmsPayRecordList',
    ),
    querySmsPayRecordById: get<{ recordId: string }, SmsPayDetail>('/sysapi/querySmsPayRecordById'),
    querySmsSendRecordList: getPage<{ tenantId: string }, SmsSendRecord>('/sysapi/querySmsSendRecordList'),
    cancelOrderData: postEnvelope<{ orderId: string }>('/sysapi/cancelOrderData'),
    querySmsSendConfigList: getList<{ tenantId: string }, SmsSendConfig>('/sysapi/querySmsSendConfigList'),
    updateSmsSendConfig: postEnvelope<{ type: string; tenantId: string; content: '1' | '0' }>(
      '/sysapi/updateSmsSendConfig',
    ),

    /** The user has left the screen of an order that may have been paid: they hear of it wherever they are. */
    followOrder(order: Pick<SmsOrder, 'smsOrderId' | 'createdDate' | 'expireTime'>, waited?: number) {
      const { smsOrderId } = order
      const timer = orderTimer(order, waited)
      // Returns before anything is removed, so an order without an id or a timer leaves existing
      // timers alone.
      if (!smsOrderId || !timer) return
      const common = useCommonStore()
      common.removeTimer(smsOrderId) // an order that was tried again is announced once
      // The order id serves as the key, which is what lets the removal above find an earlier timer
      // for the same order.
      common.addTimer({
        ...timer,
        timerKey: smsOrderId,
        action: this.querySmsOrderStateForTimer,
        actionParm: { smsOrderId },
      })
    },
    // Runs for a followed order and must remove its own timer, or the order would be asked for and
    // announced again.
    async querySmsOrderStateForTimer({ smsOrderId, timerKey }: { smsOrderId: string; timerKey: string }) {
      const state = await querySmsOrderStateByTradeNo({ smsOrderId })
      // Success is read from `payStatus`, but failure below from `tradeState`. A missing answer
      // counts as neither.
      const paid = state?.payStatus === 'TRADE_SUCCESS'
      if (paid) toast.success('短信充值已到账！')
      // Any other state keeps the timer for another try. A failed order ends without a message.
      if (paid || state?.tradeState === 'FAIL') useCommonStore().removeTimer(timerKey)
    },
  },
})

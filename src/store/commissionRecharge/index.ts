import { defineStore } from 'pinia'
import { get, getEnvelope, getPage, post } from '@/core/http'
import { useCommonStore } from '@/store/common'
import { orderTimer } from '@/store/common/orderTimer'
import { toast } from '@/store/toast'
import type {
  CommissionChargeRecord,
  CommissionRechargeOrder,
  CommissionRechargeRequest,
  CommissionRecordType,
  CommissionRefundAnswer,
  CommissionRefundRequest,
} from './types'

/** The account from which those who share short videos get their commissions. */
export const useCommissionRechargeStore = defineStore('commissionRecharge', {
  actions: {
    /** An empty type asks for all. */
    queryUserChargeList: getPage<{ tenantId: string; type: CommissionRecordType | '' }, CommissionChargeRecord>(
      '/sysapi/promote/queryUserChargeList',
    ),
    orderDetail: get<{ orderId: string; type: string }, CommissionChargeRecord>('/sysapi/promote/orderDetail'),
    createPromRechargeOrder: post<CommissionRechargeRequest, CommissionRechargeOrder>(
      '/sysapi/promote/createUnifiedorder',
    ),
    queryCanDealMoney: get<{ tenantId: string }, { canDealMoney: number }>('/sysapi/promote/queryCanDealMoney'),
    queryCanDealList: getPage<{ tenantId: string }, CommissionChargeRecord>('/sysapi/promote/queryCanDealList'),
    doRefund: post<CommissionRefundRequest, CommissionRefundAnswer>('/sysapi/promote/doRefund'),
    /** A `result` of 0: a refund may be started. */
    refundingOrder: getEnvelope<{ tenantId: string }, { result: number | string; msg?: string }>(
      '/sysapi/promote/RefundingOrder',
    ),

    /** The user has left the screen of a recharge that may have been paid: they hear of it wherever they are. */
    followOrder({ outTradeNo, ...order }: CommissionRechargeOrder, waited?: number) {
      const timer = orderTimer(order, waited)
      if (!timer) return
      useCommonStore().addTimer({
        ...timer,
        timerKey: outTradeNo,
        action: this.queryOrderSettleStateForTimer,
        actionParm: { outTradeNo },
      })
    },
    async queryOrderSettleStateForTimer({ outTradeNo, timerKey }: { outTradeNo: string; timerKey: string }) {
      const common = useCommonStore()
      const state = (await common.queryOrderSettleState({ outTradeNo }))?.tradeState
      if (state === 'SUCCESS') toast.success('佣金充值金额已到账！')
      if (state === 'SUCCESS' || state === 'FAIL') common.removeTimer(timerKey)
    },
  },
})

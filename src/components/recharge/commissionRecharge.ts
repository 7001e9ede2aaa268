/*
 * Fits the commission account to the common recharge flow, which creates the order, pays it and
 * asks whether it is paid. It does not wait for news, so the asking goes on after WeChat reports
 * success.
 */
import { shell } from '@/core/shell'
import { useCommissionRechargeStore } from '@/store/commissionRecharge'
import type { CommissionRechargeOrder } from '@/store/commissionRecharge/types'
import { useCommonStore } from '@/store/common'
import { toast } from '@/store/toast'
import { useUserStore } from '@/store/user'
import type { Recharge } from './recharge'

/** Money for the commission account, paid with WeChat. */
export function commissionRecharge(money: number | string): Recharge<CommissionRechargeOrder> {
  const store = useCommissionRechargeStore()
  const { id: userId, tenantId, nickName: userName } = useUserStore().user
  return {
    money,
    way: { name: '微信支付', icon: 'wechat' },
    cannotPay: '拉起微信支付失败！',
    createOrder: () => store.createPromRechargeOrder({ money, pay_type: '1', userId, tenantId, userName }),
    // Undefined without WeChat on the phone, which the flow answers with the cannotPay text.
    pay: ({ wxRecord }) =>
      shell.wechat?.pay(wxRecord!).then(
        () => true,
        reason => {
          // A rejection becomes false instead of an error, so the flow stops asking and turns to
          // payFail.
          toast.fail(`付款失败,原因${reason}`)
          return false
        },
      ),
    // No answer counts as not paid yet, and the question is put again.
    isPaid: async ({ outTradeNo }) =>
      (await useCommonStore().queryOrderSettleState({ outTradeNo }))?.tradeState === 'SUCCESS',
    follow: store.followOrder,
  }
}

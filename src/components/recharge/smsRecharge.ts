/*
 * Sells one SMS package through Alipay. An order is created through the message centre store, its
 * `payInfo` goes to the shell, and the store is then asked how the order stands. Tenant, shop and
 * user are taken when the function is called, but their fields are read when an order is created.
 */
import { shell } from '@/core/shell'
import { useMessageCenterStore } from '@/store/messageCenter'
import { MAY_BE_PAID } from '@/store/messageCenter/orderStates'
import type { SmsOrder, SmsPackage } from '@/store/messageCenter/types'
import { useShopStore } from '@/store/shop'
import { useTenantStore } from '@/store/tenant'
import { useUserStore } from '@/store/user'
import type { Recharge } from './recharge'

/** A package of SMS, paid with Alipay. */
export function smsRecharge({ smsCount, smsPrice }: SmsPackage): Recharge<SmsOrder> {
  const store = useMessageCenterStore()
  const { info: tenant } = useTenantStore()
  const { info: shop } = useShopStore()
  const { user } = useUserStore()
  return {
    money: smsPrice,
    way: { name: '支付宝支付', icon: 'alipay' },
    cannotPay: '拉起支付宝支付失败！',
    createOrder: () =>
      store.createAlipayInfo({
        fee: smsPrice,
        tenantId: tenant.id,
        tenantName: tenant.tenantName,
        shopId: shop.id,
        shopName: shop.shopName,
        userId: user.id!,
        userName: user.nickName!,
        bizMode: 'BUY_SMS',
        smsKey: 'SMS_L_1',
        smsNum: smsCount,
        moneyMode: 'ALIPAY',
      }),
    // Without `alipay` in the shell this answers undefined instead of a promise; a rejected call
    // becomes false.
    pay: ({ payInfo }) =>
      shell.alipay?.pay(payInfo!).then(
        ({ resultStatus }) => MAY_BE_PAID.includes(resultStatus),
        () => false,
      ),
    // No answer counts as unpaid, like any status but TRADE_SUCCESS.
    async isPaid({ smsOrderId }) {
      const state = await store.querySmsOrderStateByTradeNo({ smsOrderId: smsOrderId! })
      return state?.payStatus === 'TRADE_SUCCESS'
    },
    waitsForNews: true,
    follow: store.followOrder,
  }
}

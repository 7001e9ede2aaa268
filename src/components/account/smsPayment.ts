/*
 * Orders a package of messages, opens Alipay for it and finds out whether it was paid.
 * `createPayOrder` keeps the order and hands over to `pay`, which starts Alipay and a repeated
 * query to the service side by side. Only the service can bring about `paySucc`; the answer of
 * Alipay stops the query and can at most lead to `payFail`. If the scope ends in between, the
 * order goes to the message center together with the time already used.
 */
import { onScopeDispose, ref, shallowRef } from 'vue'
import { useNewest } from '@/core/load'
import { useOverlay } from '@/core/overlay'
import { SECOND, useAsking } from '@/core/polling'
import { shell } from '@/core/shell'
import { useMessageCenterStore } from '@/store/messageCenter'
import { MAY_BE_PAID } from '@/store/messageCenter/orderStates'
import type { SmsOrder, SmsOrderRequest, SmsPackage } from '@/store/messageCenter/types'
import { useShopStore } from '@/store/shop'
import { useTenantStore } from '@/store/tenant'
import { toast } from '@/store/toast'
import { useUserStore } from '@/store/user'

const CANNOT_PAY = '拉起支付宝支付失败！'

/**
 * The purchase of a package, from its confirmation to its payment:
 *
 *     createOrder → waitPay → paySucc
 *                     ↑↓
 *                   payFail
 *
 * Whoever leaves in `waitPay`, by whatever way, is told later.
 */
export function useSmsPayment({ smsCount, smsPrice }: SmsPackage) {
  const messageCenter = useMessageCenterStore()
  const { run } = useOverlay()
  const { ask } = useNewest()
  const asking = useAsking()

  const payState = ref<'createOrder' | 'waitPay' | 'paySucc' | 'payFail'>('createOrder')
  const order = shallowRef<SmsOrder>()
  let orderedAt = 0
  /** From then on only the news is waited for, whatever is left of the payment window. */
  let answeredAt: number | undefined

  function createPayOrder() {
    const { info: tenant } = useTenantStore()
    const { info: shop } = useShopStore()
    const { user } = useUserStore()
    const request: SmsOrderRequest = {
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
    }
    return run('正在下单', () =>
      ask(messageCenter.createAlipayInfo(request), created => {
        order.value = created
        // The payment window is measured from here with a clock that does not jump when the
        // phone's time is changed.
        orderedAt = performance.now()
        // Not awaited, so ordering is finished as soon as the order exists and does not last until
        // the user returns from Alipay. Without `payInfo` the state stays `createOrder`.
        if (created.payInfo) void pay()
        else toast.fail(created.message ?? CANNOT_PAY)
      }),
    )
  }

  async function pay() {
    if (!shell.alipay) {
      payState.value = 'createOrder'
      return toast.fail(CANNOT_PAY)
    }
    payState.value = 'waitPay'
    // Has to run beside Alipay rather than before it, since the query only ends with a payment or
    // with `asking.stop()` below.
    void watchPayment()
    // A rejected call becomes an ordinary answer, so the query is stopped and the state settled in
    // that case too.
    const { resultStatus } = await shell.alipay.pay(order.value!.payInfo!).catch(() => ({ resultStatus: '' }))
    asking.stop()
    answeredAt = performance.now()
    // The service may have confirmed the payment before the user came back from Alipay.
    if (payState.value === 'waitPay' && !MAY_BE_PAID.includes(resultStatus)) payState.value = 'payFail'
  }

  async function watchPayment() {
    const paid = await asking.ask(async () => {
      const state = await messageCenter.querySmsOrderStateByTradeNo({ smsOrderId: order.value!.smsOrderId! })
      // `true` ends the asking; `undefined` means no news yet, also when there is no state at all,
      // and the query is repeated.
      return state?.payStatus === 'TRADE_SUCCESS' || undefined
    }, 2 * SECOND)
    if (paid) payState.value = 'paySucc'
  }

  onScopeDispose(() => {
    // In the other states nothing is open any more: no payment has begun, or its outcome is
    // already on the screen.
    if (payState.value !== 'waitPay') return
    // Ordered at second 10, answered at 40 and left at 100 gives 30 seconds, not 90. Without an
    // answer the moment of leaving counts.
    messageCenter.followOrder(order.value!, (answeredAt ?? performance.now()) - orderedAt)
  })

  // A retry is `pay` itself: it uses the same order and `payInfo` again, so no second order is
  // created.
  return { payState, order, createPayOrder, retryPay: pay }
}

import { onScopeDispose, ref, shallowRef } from 'vue'
import { useNewest } from '@/core/load'
import { useOverlay } from '@/core/overlay'
import { SECOND, useAsking } from '@/core/polling'
import type { IconName } from '@/icons'
import { toast } from '@/store/toast'

export interface Order {
  /** The order number that the user sees. */
  outTradeNo: string
  money: number
  createdDate: number
  /** What Alipay or WeChat is handed; without it `message` tells why. */
  payInfo?: string
  wxRecord?: object
  message?: string
}

/** What is bought with money from another app: `SmsPackage`s, or a balance. */
export interface Recharge<Made extends Order> {
  money: number | string
  way: { name: string; icon: IconName }
  /** What those are told whose phone cannot pay. */
  cannotPay: string
  createOrder: () => Promise<Made>
  /** Answers whether the order may have been paid; nothing where the phone lacks the app. */
  pay: (order: Made) => Promise<boolean> | undefined
  isPaid: (order: Made) => Promise<boolean>
  /** Once the app has answered, the service's own news is waited for instead of asking on. */
  waitsForNews?: boolean
  /** Tells the user later, who has waited so many ms. */
  follow: (order: Made, waited: number) => void
}

/**
 * A recharge, from its confirmation to its payment:
 *
 *     createOrder → waitPay → paySucc
 *                     ↑↓
 *                   payFail
 *
 * Whoever leaves in `waitPay`, by whatever way, is told later.
 */
export function useRecharge<Made extends Order>(recharge: Recharge<Made>) {
  const { run } = useOverlay()
  const { ask } = useNewest()
  const asking = useAsking()

  const payState = ref<'createOrder' | 'waitPay' | 'paySucc' | 'payFail'>('createOrder')
  const order = shallowRef<Made>()
  let orderedAt = 0
  /** From then on only the news is waited for, whatever is left of the payment window. */
  let answeredAt: number | undefined

  const createPayOrder = () =>
    run('正在下单', () =>
      ask(recharge.createOrder(), created => {
        order.value = created
        orderedAt = performance.now()
        if (created.payInfo ?? created.wxRecord) void pay()
        else toast.fail(created.message ?? recharge.cannotPay)
      }),
    )

  async function pay() {
    const answer = recharge.pay(order.value!)
    if (!answer) {
      payState.value = 'createOrder'
      return toast.fail(recharge.cannotPay)
    }
    payState.value = 'waitPay'
    void watchPayment()
    const mayBePaid = await answer
    if (recharge.waitsForNews) answeredAt = performance.now()
    if (recharge.waitsForNews || !mayBePaid) asking.stop()
    // The service may have confirmed the payment before the user came back from the app.
    if (payState.value === 'waitPay' && !mayBePaid) payState.value = 'payFail'
  }

  async function watchPayment() {
    const paid = await asking.ask(async () => (await recharge.isPaid(order.value!)) || undefined, 2 * SECOND)
    if (paid) payState.value = 'paySucc'
  }

  onScopeDispose(() => {
    if (payState.value === 'waitPay') recharge.follow(order.value!, (answeredAt ?? performance.now()) - orderedAt)
  })

  return { payState, order, createPayOrder, retryPay: pay }
}

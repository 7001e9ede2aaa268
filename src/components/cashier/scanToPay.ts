import { notice } from '@/core/confirm'
import { useErrand } from '@/core/errand'
import { setFlag, takeText } from '@/core/flags'
import { lostAnswer } from '@/core/http'
import { apart, useOverlay } from '@/core/overlay'
import { reqCameraPermission } from '@/core/permissions'
import { SECOND, useAsking } from '@/core/polling'
import { useBizStore } from '@/store/biz'
import { codeFault } from '@/store/biz/payment'
import type { BillSaveResult, PayModeLine, PayStateResult } from '@/store/biz/types'
import { toast } from '@/store/toast'

/** What has been paid, when that was known at once. */
export interface Collected {
  line: PayModeLine
  /** What the bill has still to collect. */
  surplusMoney?: number
}

/**
 * Collects what customers pay by the code on their phone. `done` follows whatever has become of it, since only the bill
 * knows how it stands then: a till opens the bill's detail, the detail loads it again.
 *
 *   const { collect } = useScanToPay(() => router.replace({ path: '/salesDetails', query: { id: bizId } }))
 *   await collect(await store.addBizFlow(bill))
 */
export function useScanToPay(done: (collected?: Collected) => unknown) {
  const biz = useBizStore()
  const { commit } = useOverlay()
  const { visit } = useErrand()
  const { ask, stop } = useAsking()

  /** The code that the camera reads; none when the clerk comes back without one. It rejects when there is no camera. */
  async function scanCode() {
    await reqCameraPermission()
    await visit({ path: '/scanner', query: { from: 'paySurplusMoney' } })
    return takeText('qrcode')
  }

  /** Charges the customer's code, and asks until the outcome is known or the screen is left: never twice unasked. */
  async function pay(bizId: string, line: PayModeLine, authCode: string) {
    const fault = codeFault(line.thirdType, authCode)
    if (fault) return toast.fail(fault)
    const { payMode, payMoney } = line
    const charge = async (say: (msg: string) => void, isAwaited: () => boolean) => {
      // Its answer may be that the customer has not paid yet: an overlay would tell of it as of a success.
      const result = await apart(() => biz.doBillPay({ bizId, authCode, payMoney, payMode })).catch(failure => {
        void done()
        throw failure
      })
      if (!result?.needQuery) return succeed({ line, surplusMoney: result?.surplusMoney }, isAwaited())
      if (!isAwaited()) throw lostAnswer()

      say('正在查询订单支付结果...')
      const state = await ask(() => payState(result.outTradeNo!), 10 * SECOND)
      if (state === 'lost') {
        toast.fail('订单支付结果查询异常，但不影响用户支付，可通过刷新页面来查询订单支付情况！')
        throw lostAnswer()
      }
      if (state) return end(state)
    }
    await commit('正在生成支付订单...', charge, [bizId, payMode, Number(payMoney)])
  }

  /** Nothing while the payment is undecided. */
  const payState = (outTradeNo: string): Promise<PayStateResult | 'lost' | undefined> =>
    biz.queryBillPayState({ outTradeNo }).then(
      state => (state?.tradeState === 'WAIT_CHARGE' ? undefined : (state ?? {})),
      () => 'lost',
    )

  function end(state: PayStateResult) {
    if (state.tradeState === 'SUCCESS') return succeed()
    const faults: Partial<Record<string, string>> = {
      FAIL: state.errorCodeDes || '订单支付失败！',
      REVERSE: '订单已取消！',
    }
    toast.fail(faults[state.tradeState ?? ''] ?? '未知异常！')
    return done()
  }

  /** Late, it is not to be taken for the next customer's. */
  function succeed(collected?: Collected, isAwaited = true) {
    setFlag('refreshPage')
    if (isAwaited) toast.success('支付成功！')
    else void notice('上一笔付款已经成功')
    return done(collected)
  }

  /** Scans for the first online line of a bill that was just saved; the others are left to its detail. */
  async function collect({ bizId, onLinePayModes }: BillSaveResult) {
    const code = await scanCode().catch(() => undefined)
    return code ? pay(bizId!, onLinePayModes![0], code) : done()
  }

  return { scanCode, pay, collect, stop }
}

import { notice } from '@/core/confirm'
import { useErrand } from '@/core/errand'
import { setFlag, takeText } from '@/core/flags'
import { lostAnswer } from '@/core/http'
import { useOverlay, type Fate, type Work } from '@/core/overlay'
import { reqCameraPermission } from '@/core/permissions'
import { forever, SECOND, useAsking } from '@/core/polling'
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

const FATES: Partial<Record<string, Fate>> = { SUCCESS: 'done', FAIL: 'failed', REVERSE: 'failed' }
const fateOf = (state?: PayStateResult | 'lost') => FATES[(state !== 'lost' && state?.tradeState) || ''] ?? 'unknown'

/**
 * Collects what customers pay by the code on their phone. `done` follows whatever has become of it, since only the bill
 * knows how it stands then: a till opens the bill's detail, the detail loads it again.
 *
 *   const { collect } = useScanToPay(() => router.replace({ path: '/salesDetails', query: { id: bizId } }))
 *   await collect(await store.addBizFlow(bill))
 *
 * A till that has saved the bill says by `sent` what is paid for: whoever leaves an undecided payment may begin the
 * same bill anew.
 */
export function useScanToPay(done: (collected?: Collected) => unknown, sent: () => unknown[] = () => []) {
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
    async function charge(work: Work) {
      work.goesOn = true // the customer may still be typing her password
      const result = await biz.doBillPay({ bizId, authCode, payMoney, payMode }).catch(failure => {
        void done()
        throw failure
      })
      if (!result?.needQuery) return succeed(work, { line, surplusMoney: result?.surplusMoney })

      const question = () => payState(result.outTradeNo!)
      work.fate = 'unknown' // the question below doesn't outlive a reload
      work.ask = async () => fateOf(await question())
      work.msg = '正在查询订单支付结果...'
      const state = await ask(question, 10 * SECOND)
      if (state === 'lost') toast.fail('订单支付结果查询异常，但不影响用户支付，可通过刷新页面来查询订单支付情况！')
      if (!state || state === 'lost') throw lostAnswer()
      return end(work, state)
    }
    await commit('正在生成支付订单...', charge, [bizId, payMode, Number(payMoney)], ...sent())
  }

  /** Nothing while the payment is undecided. */
  const payState = (outTradeNo: string): Promise<PayStateResult | 'lost' | undefined> =>
    biz.queryBillPayState({ outTradeNo }).then(
      state => (state?.tradeState === 'WAIT_CHARGE' ? undefined : (state ?? {})),
      () => 'lost',
    )

  function end(work: Work, state: PayStateResult) {
    if (state.tradeState === 'SUCCESS') return succeed(work)
    const faults: Partial<Record<string, string>> = {
      FAIL: state.errorCodeDes || '订单支付失败！',
      REVERSE: '订单已取消！',
    }
    toast.fail(faults[state.tradeState ?? ''] ?? '未知异常！')
    return done()
  }

  /** Late, it is not to be taken for the next customer's. */
  function succeed(work: Work, collected?: Collected) {
    setFlag('refreshPage')
    if (!work.isGivenUp) {
      toast.success('支付成功！')
      return done(collected)
    }
    void notice('上一笔付款已经成功')
    void done(collected)
    return forever() // whoever begins the same bill anew is asked
  }

  /** Scans for the first online line of a bill that was just saved; the others are left to its detail. */
  async function collect({ bizId, onLinePayModes }: BillSaveResult) {
    const code = await scanCode().catch(() => undefined)
    return code ? pay(bizId!, onLinePayModes![0], code) : done()
  }

  return { scanCode, pay, collect, stop }
}

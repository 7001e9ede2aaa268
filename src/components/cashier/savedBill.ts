import { ref, shallowRef } from 'vue'
import { explain } from '@/core/confirm'
import { onLeft } from '@/core/errand'
import { setFlag } from '@/core/flags'
import type { RequestFailure } from '@/core/http'
import { useOverlay, type Work } from '@/core/overlay'
import { forever } from '@/core/polling'
import { router, useHere } from '@/core/router'
import { useBizStore } from '@/store/biz'
import type { BillSaveResult, PayModeLine } from '@/store/biz/types'
import type { Checkout } from './checkout'
import { useScanToPay } from './scanToPay'

/** For whoever has stopped waiting, and may begin the same bill anew: then they are asked. */
export function tellSaved(bill?: BillSaveResult) {
  const isOpen = bill?.bizId && bill.onLinePayModes?.length
  void explain(isOpen ? '刚才的账单已经保存，但尚未收款，请在流水中继续收款' : '刚才的账单已经保存，请勿重复收款')
  return forever()
}

/**
 * How a till saves its bill, once: online money is collected at once, and a bill that still waits for some is shown
 * instead of being saved again. `commit` is for the till's other saves, so that each knows when the outcome of the last
 * one is unknown, also when the bill was changed since, and on the till that is opened next. `refused` follows when the
 * service says no.
 *
 *   const { save, paying, checkPayMode } = useSavedBill(() => checkout)
 *   const doConfirm = (lines: PayModeLine[]) => save('正在保存', () => store.addBizFlow({ … }), () => stepBack())
 *   <button @click="checkPayMode(price.payAmount, doConfirm)">
 *   <PaymentSheet v-model:show="paying" :amount="price.payAmount" @pay="doConfirm" />
 */
export function useSavedBill(till: () => Checkout, refused: () => unknown = () => till().renew()) {
  const overlay = useOverlay()
  const bizDetail = shallowRef<BillSaveResult>()
  const isHere = useHere()
  const goSalesDetails = async () => {
    if (await isHere()) await router.replace({ path: '/salesDetails', query: { id: bizDetail.value!.bizId } })
  }
  /** What is sold, and the bill itself: it may have been changed since it was sent. */
  const sent = () => [till().essence(), useBizStore().draft]
  const scan = useScanToPay(goSalesDetails, sent)
  onLeft(scan.stop)

  const commit = <Answer>(msg: string, act: (work: Work) => Promise<Answer>) => overlay.commit(msg, act, ...sent())

  /** `done` follows when there is nothing to scan for. */
  async function save(
    msg: string,
    request: () => Promise<BillSaveResult | undefined>,
    done: (saved?: BillSaveResult) => unknown,
  ) {
    const waiting = await commit(msg, async work => {
      work.goesOn = true // whoever has stopped waiting is shown this bill, too
      const saved = await request()
      setFlag('refreshPage')
      if (saved?.bizId) bizDetail.value = saved
      if (work.isGivenUp) return tellSaved(saved)
      if (saved?.bizId && saved.onLinePayModes?.length) return saved
      await done(saved)
    }).catch((failure: RequestFailure) => {
      if (failure.isRefusal) void refused()
      throw failure
    })
    if (waiting && (await isHere())) await scan.collect(waiting)
  }

  /** Shows the bill if it is saved already, and answers whether it is. */
  function openSaved() {
    if (bizDetail.value) void goSalesDetails()
    return !!bizDetail.value
  }

  /** The sheet is open that asks how the rest is paid. */
  const paying = ref(false)
  function checkPayMode(payAmount: number, doConfirm: (lines: PayModeLine[]) => unknown) {
    if (openSaved()) return
    if (payAmount > 0) paying.value = true
    else return doConfirm([])
  }
  return { commit, save, openSaved, paying, checkPayMode }
}

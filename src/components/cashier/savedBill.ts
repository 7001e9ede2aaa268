import { shallowRef } from 'vue'
import { onLeft } from '@/core/errand'
import { router } from '@/core/router'
import type { BillSaveResult } from '@/store/biz/types'
import { useScanToPay } from './scanToPay'

/**
 * What a till does once its bill is saved: online money is collected at once, and the bill is never saved a second time.
 *
 *   if (openSaved()) return
 *   const result = await store.addBizFlow(bill)
 *   if (waits(result)) return collect(result)
 */
export function useSavedBill() {
  const bizDetail = shallowRef<BillSaveResult>()
  const goSalesDetails = () => router.replace({ path: '/salesDetails', query: { id: bizDetail.value!.bizId } })
  const scan = useScanToPay(goSalesDetails)
  onLeft(scan.stop)

  return {
    /** Whether there is money to scan for. */
    waits: (result?: BillSaveResult) => !!result?.bizId && !!result.onLinePayModes?.length,
    collect(result: BillSaveResult) {
      bizDetail.value = result
      return scan.collect(result)
    },
    /** Shows the bill if it is saved already, and answers whether it is. */
    openSaved() {
      if (bizDetail.value) void goSalesDetails()
      return !!bizDetail.value
    },
  }
}

import { useOverlay } from '@/core/overlay'
import { router } from '@/core/router'
import type { RightId } from '@/enums/rights'
import { useSaleOrderListStore } from '@/store/saleOrderList'
import { withRight } from '@/store/session/rights'
import { toast } from '@/store/toast'

/** Prints a ticket. Whoever may set up printers is led to them when it fails. */
export function usePrinting(right: RightId) {
  const { run } = useOverlay()
  const { patchReceipt } = useSaleOrderListStore()

  return (ticket: Parameters<typeof patchReceipt>[0]) =>
    run('正在打印', async () => {
      await patchReceipt(ticket)
      toast.success('打印成功')
    }).catch(() =>
      withRight(
        right,
        () => router.push('/printDevices'),
        () => {},
      ),
    )
}

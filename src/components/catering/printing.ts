import { useOverlay } from '@/core/overlay'
import { router } from '@/core/router'
import type { RightId } from '@/enums/rights'
import { useSaleOrderListStore } from '@/store/saleOrderList'
import { withRight } from '@/store/session/rights'
import { toast } from '@/store/toast'

/**
 * Prints a ticket, and asks before one that may have been printed comes out again, for the kitchen cooks what it reads.
 * Whoever may set up printers is led to them when it fails.
 */
export function usePrinting(right: RightId) {
  const { commit } = useOverlay()
  const { patchReceipt } = useSaleOrderListStore()

  return (ticket: Parameters<typeof patchReceipt>[0]) =>
    commit(
      '正在打印',
      async () => {
        await patchReceipt(ticket)
        toast.success('打印成功')
      },
      ['ticket', ticket],
    ).catch(() =>
      withRight(
        right,
        () => router.push('/printDevices'),
        () => {},
      ),
    )
}

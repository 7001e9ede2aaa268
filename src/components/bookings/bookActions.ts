import { reactive } from 'vue'
import { openAnew } from '@/core/errand'
import { thenReload, type Shown } from '@/core/load'
import { useOverlay } from '@/core/overlay'
import { useBookIndustryStore } from '@/store/bookIndustry'
import type { BookAction } from '@/store/bookIndustry/rules'
import type { BookStep, ConfigType, PaidState } from '@/store/bookIndustry/types'
import { withRight } from '@/store/session/rights'
import { toast } from '@/store/toast'

/** A row or a record; only the latter knows its shop. */
export interface Booked {
  id: string
  paidState: PaidState
  configType: ConfigType
  shopId?: string
}

const STEPS: Partial<Record<BookAction, BookStep>> = { accept: '1', visit: '2', complete: '4' }

/**
 * What the shop does with its bookings: `<BookButtons :booking :actions>` are the buttons, `<ReasonSheet :actions>` asks
 * why before a booking is refused or cancelled. `shown` is the list or the record, which then loads anew.
 */
export function useBookActions(shown: Shown) {
  const store = useBookIndustryStore()
  const { run } = useOverlay()

  const send = (work: () => Promise<unknown>) =>
    run('加载中', () =>
      thenReload(shown, async () => {
        await work()
        actions.forget()
        toast.success('操作成功')
      }),
    )

  const actions = reactive({
    /** What waits for its reason. */
    asking: undefined as { booking: Booked; refusal: boolean } | undefined,

    act(booking: Booked, action: BookAction) {
      const type = STEPS[action]
      if (type) return send(() => store.bookReceiveOrder({ bookRecordId: booking.id, type, refundReason: '' }))
      if (action !== 'collect') return void (actions.asking = { booking, refusal: action === 'refuse' })
      const right = booking.shopId ? { authId: '1004' as const, shops: [booking.shopId] } : '1004'
      return withRight(right, () => openAnew({ path: '/addPipeline', query: { bookId: booking.id } }))
    },
    forget() {
      actions.asking = undefined
    },
    giveReason(reason: string) {
      const { booking, refusal } = actions.asking!
      const bookRecordId = booking.id
      return send(() =>
        refusal
          ? store.bookReceiveOrder({ bookRecordId, type: '3', refundReason: reason })
          : store.cancelBookService({ bookRecordId, cancelReason: reason }),
      )
    },
  })
  return actions
}

export type BookActions = ReturnType<typeof useBookActions>

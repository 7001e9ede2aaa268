import { reactive } from 'vue'
import { openAnew } from '@/core/errand'
import { thenReload, type Shown } from '@/core/load'
import { useOverlay } from '@/core/overlay'
import { useBookIndustryStore } from '@/store/bookIndustry'
import { actionsOf, type BookAction } from '@/store/bookIndustry/rules'
import type { BookStep, ConfigType, PaidState } from '@/store/bookIndustry/types'
import { withRightAt } from '@/store/session/rights'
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
 * why before a booking is refused or cancelled. `shown` is the list or the record, which then loads anew, and `bookings`
 * are those in it.
 */
export function useBookActions(shown: Shown, bookings: () => readonly Booked[]) {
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
    asked: undefined as { id: string; action: BookAction } | undefined,
    /** What waits for its reason, while it can be done: a lost answer may have been a success, a colleague quicker. */
    get asking() {
      const { asked } = this
      const booking = asked && bookings().find(({ id }) => id === asked.id)
      if (booking && actionsOf(booking).includes(asked.action)) return asked
    },

    act(booking: Booked, action: BookAction) {
      const type = STEPS[action]
      if (type) return send(() => store.bookReceiveOrder({ bookRecordId: booking.id, type, refundReason: '' }))
      if (action !== 'collect') return void (actions.asked = { id: booking.id, action })
      return withRightAt(booking.shopId, '1004', () =>
        openAnew({ path: '/addPipeline', query: { bookId: booking.id } }),
      )
    },
    forget() {
      actions.asked = undefined
    },
    giveReason(reason: string) {
      if (!actions.asking) return // its sheet is just closing
      const { id: bookRecordId, action } = actions.asking
      return send(() =>
        action === 'refuse'
          ? store.bookReceiveOrder({ bookRecordId, type: '3', refundReason: reason })
          : store.cancelBookService({ bookRecordId, cancelReason: reason }),
      )
    },
  })
  return actions
}

export type BookActions = ReturnType<typeof useBookActions>

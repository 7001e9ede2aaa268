import { computed, reactive, ref, watch, type WatchSource } from 'vue'
import { loadState, useNewest } from '@/core/load'
import { SECOND } from '@/core/polling'

interface Offers<Answer> {
  member: () => string | undefined
  /** What else the offers depend on. */
  changes: WatchSource[]
  /** Asks nothing while there is nothing to lower. */
  question: () => Promise<Answer> | undefined
  /** Gets the answer, or nothing where nothing is asked. */
  take: (answer?: Answer) => void
  /** What is chosen is none of those that were taken. */
  isGone: () => boolean
  drop: () => void
  /** The service is choosing: until it has, a choice stays though it is no longer offered. */
  autoChoose: () => boolean
}

/**
 * What can lower a bill (a member's coupons, her points), asked for 0.3 s after the last change. What is chosen is dropped
 * once it is not among it; a lost answer says nothing of that, and takes nothing away.
 */
export function useOffers<Answer>({ member, changes, question, take, isGone, drop, autoChoose }: Offers<Answer>) {
  const { asking, failed, ask, forget } = useNewest()
  const due = ref(false)
  const tries = ref(0)

  function land(answer?: Answer) {
    take(answer)
    if (isGone() && !(answer && autoChoose())) drop()
  }
  function query() {
    due.value = false
    const asked = question()
    if (asked) return void ask(asked, land)
    forget()
    land()
  }
  watch(member, () => land()) // nobody picks what another one was offered
  watch(autoChoose, chooses => !chooses && isGone() && tries.value++)
  watch(
    [tries, member, ...changes],
    (_, __, cancel) => {
      due.value = true
      const timer = setTimeout(query, 0.3 * SECOND)
      cancel(() => clearTimeout(timer))
    },
    { immediate: true },
  )

  const state = computed(() => loadState(false, due.value || asking.value, failed.value))
  return reactive({
    /** While it is 'waiting', what was chosen may belong to an older bill. */
    state,
    reload: async () => void tries.value++,
  })
}

import { computed, reactive, ref, watch, type WatchSource } from 'vue'
import { loadState, useNewest } from '@/core/load'
import { SECOND } from '@/core/polling'

interface Offers<Answer> {
  member: () => string | undefined
  /** What else the offers depend on. */
  changes: WatchSource[]
  /** Asks nothing while there is nothing to lower. */
  question: () => Promise<Answer> | undefined
  /** Gets the answer, or nothing: also when nobody knows, so that the bill can be paid without. */
  take: (answer?: Answer) => void
  /** What is chosen is none of those that were taken. */
  isGone: () => boolean
  drop: () => void
  /** The service is choosing: until it has, a choice stays though it is no longer offered. */
  autoChoose: () => boolean
}

/**
 * What can lower a bill (a member's coupons, her points), asked for 0.3 s after the last change. Whatever is chosen is
 * among it, or is dropped.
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
    if (asked)
      return void ask(asked, land).catch(failure => {
        if (failed.value) land()
        throw failure
      })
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
    /** What was chosen belongs to an older bill unless this is 'empty'. */
    state,
    reload: async () => void tries.value++,
  })
}

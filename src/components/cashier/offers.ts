import { computed, reactive, ref, watch, type WatchSource } from 'vue'
import { loadState, useNewest } from '@/core/load'
import { SECOND } from '@/core/polling'

/**
 * What can lower a bill (a member's coupons, her points), asked for 0.3 s after the last of the `changes`. `question`
 * asks nothing while there is nothing to lower; `take` gets the answer, or nothing then. It also gets nothing when nobody
 * knows, so that the bill can be paid without.
 */
export function useOffers<Answer>(
  changes: WatchSource[],
  question: () => Promise<Answer> | undefined,
  take: (answer?: Answer) => void,
) {
  const { asking, failed, ask, forget } = useNewest()
  const due = ref(false)
  const tries = ref(0)

  function query() {
    due.value = false
    const asked = question()
    if (asked)
      return void ask(asked, take).catch(failure => {
        if (failed.value) take()
        throw failure
      })
    forget()
    take()
  }
  watch(
    [tries, ...changes],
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

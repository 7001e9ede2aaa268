import { onScopeDispose, ref } from 'vue'

/**
 * For questions that are asked again before they are answered (a search, a changed shop): only the newest answer lands,
 * and none lands once the screen is gone. `asking` is true until the newest one has ended.
 */
export function useNewest() {
  const asking = ref(false)
  let newest = 0
  onScopeDispose(() => newest++)

  async function ask<Answer>(question: Promise<Answer>, land: (answer: Answer) => void) {
    const turn = ++newest
    asking.value = true
    try {
      const answer = await question
      if (turn === newest) land(answer)
    } finally {
      if (turn === newest) asking.value = false
    }
  }
  return { asking, ask }
}

import { onMounted, onUnmounted } from 'vue'
import { useHere, useStepBack } from '@/core/router'

/**
 * Lays a history entry of its own over a status screen, so that the phone's back step stays on the screen and only tells
 * it. `leave` steps past that entry too.
 */
export function useOwnEntry(stepped: () => void = () => {}) {
  const isHere = useHere()
  const stepBack = useStepBack()
  /** From a notification; the entry lies where it was left. */
  const isBack = !!history.state.isOwn
  let lies = isBack

  async function lay() {
    if (lies || !(await isHere())) return
    history.pushState({ ...history.state, isOwn: true }, '')
    lies = true
  }
  function step() {
    lies = false
    stepped()
  }
  const leave = () => stepBack(lies ? 2 : 1)

  onMounted(() => {
    void lay()
    window.addEventListener('popstate', step)
  })
  onUnmounted(() => window.removeEventListener('popstate', step))
  return { lay, leave, isBack }
}

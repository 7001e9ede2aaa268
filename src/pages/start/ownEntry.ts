import { onMounted, onUnmounted } from 'vue'
import { router, useHere } from '@/core/router'

/**
 * Lays a history entry of its own over a status screen, so that the phone's back step stays on the screen and only tells
 * it. `leave` steps past that entry too.
 */
export function useOwnEntry(stepped: () => void = () => {}) {
  const isHere = useHere()
  let lies = false

  function lay() {
    if (!isHere()) return
    history.pushState({ ...history.state }, '')
    lies = true
  }
  function step() {
    lies = false
    stepped()
  }
  function leave() {
    if (isHere()) router.go(lies ? -2 : -1)
  }

  onMounted(() => {
    lay()
    window.addEventListener('popstate', step)
  })
  onUnmounted(() => window.removeEventListener('popstate', step))
  return { lay, leave }
}

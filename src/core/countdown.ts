import { onScopeDispose, ref } from 'vue'
import { SECOND } from './polling'

/** Seconds until something may be done again: `left` runs from 59 to 0 and is absent while nothing is waited for. */
export function useCountdown() {
  const left = ref<number>()
  let timer = 0
  const stop = () => clearInterval(timer)
  onScopeDispose(stop)

  function start() {
    stop()
    left.value = 59
    timer = window.setInterval(() => {
      if (left.value) return left.value--
      stop()
      left.value = undefined
    }, SECOND)
  }
  return { left, start }
}

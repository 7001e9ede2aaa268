import { onActivated, onDeactivated, onScopeDispose } from 'vue'

export const SECOND = 1000

/** Repeats `run` while the screen is shown. What must outlive its screen goes through `common/addTimer`. */
export function usePolling(run: () => void, period: number) {
  let timer = 0
  const stop = () => clearInterval(timer)
  const start = () => {
    stop()
    timer = window.setInterval(run, period)
  }
  start()
  onActivated(start)
  onDeactivated(stop)
  onScopeDispose(stop)
}

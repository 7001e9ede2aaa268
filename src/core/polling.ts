import { onActivated, onDeactivated, onScopeDispose } from 'vue'

export const SECOND = 1000

/**
 * A save that shows its success before it leaves the screen waits with this inside `run` of its overlay, so that no
 * second tap gets in between.
 */
export const pause = (ms: number) => new Promise<void>(resolve => setTimeout(resolve, ms))

/** Loads a file that the app can't do without, on a bad network again and again. */
export const insist = <T>(load: () => Promise<T>): Promise<T> =>
  load().catch(async () => {
    await pause(SECOND)
    return insist(load)
  })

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

/**
 * Asks until an answer is yes: first `wait` ms after the start, then `wait` ms after each answer. Once it is stopped or
 * its screen is gone, an answer under way counts no more.
 */
export function useAskUntil(question: () => Promise<boolean>, wait: number, yes: () => void) {
  let turn = 0
  const stop = () => void turn++
  onScopeDispose(stop)

  async function start() {
    const mine = ++turn
    let answer = false
    while (!answer) {
      await pause(wait)
      if (mine !== turn) return
      answer = await question().catch(() => false) // asked again
      if (mine !== turn) return
    }
    yes()
  }
  return { start, stop }
}

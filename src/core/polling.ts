import { onActivated, onDeactivated, onScopeDispose, shallowRef } from 'vue'
import { GoneFile } from './lateFiles'

export const SECOND = 1000

/**
 * A save that shows its success before it leaves the screen waits with this inside `run` of its overlay, so that no
 * second tap gets in between.
 */
export const pause = (ms: number) => new Promise<void>(resolve => setTimeout(resolve, ms))

/** What nobody waits for any more ends here: nothing may follow it. */
export const forever = () => new Promise<never>(() => {})

/**
 * Loads a file that the app can't do without, on a bad network again and again. For one that a new release has taken away
 * the app offers to load itself anew, but not where it is `quiet`, because nobody has opened what needs it.
 */
export const insist = <T>(load: () => Promise<T>, { quiet = false } = {}): Promise<T> =>
  load().catch(async failure => {
    if (!quiet && failure instanceof GoneFile) throw failure
    await pause(SECOND)
    return insist(load, { quiet })
  })

/**
 * Repeats `run` while the screen is shown; a turn that was missed, because the phone slept or another screen was shown,
 * is made up for at once. What must outlive its screen goes through `common/addTimer`.
 */
export function usePolling(run: () => void, period: number) {
  let timer = 0
  let last = Date.now()
  const turn = () => {
    last = Date.now()
    run()
  }
  function start() {
    stop()
    document.addEventListener('visibilitychange', start)
    if (document.hidden) return
    timer = window.setInterval(turn, period)
    if (Date.now() - last >= period) turn()
  }
  function stop() {
    clearInterval(timer)
    document.removeEventListener('visibilitychange', start)
  }
  start()
  onActivated(start)
  onDeactivated(stop)
  onScopeDispose(stop)
}

/** The time, to the minute: the latest that a picker offers, or the day that figures belong to. */
export function useNow() {
  const now = shallowRef(new Date())
  const tick = () => (now.value = new Date())
  usePolling(tick, 60 * SECOND)
  onActivated(tick)
  return now
}

/**
 * Asks until there is an answer: `wait` ms after the start, then `wait` ms after each "not yet", which is nothing. A
 * failed question is asked again. It ends without an answer when it is stopped, asked anew, or its screen is gone.
 */
export function useAsking() {
  let newest = 0
  const stop = () => void newest++
  onScopeDispose(() => (newest = NaN)) // which equals no turn, not even one that begins later

  async function ask<Answer>(question: () => Promise<Answer | undefined>, wait: number) {
    const turn = ++newest
    for (;;) {
      await pause(wait)
      if (turn !== newest) return
      const answer = await question().catch(() => undefined)
      if (turn !== newest) return
      if (answer !== undefined) return answer
    }
  }
  return { ask, stop }
}

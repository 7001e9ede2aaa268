import { reactive } from 'vue'
import { pause, SECOND } from './polling'

/**
 * The screen's waiting overlay, for `<MyLoading v-bind="overlay" />`. `run` does one thing at a time: a second tap does
 * nothing, and the overlay closes whatever happens. `say` changes its text on the way.
 */
export function useOverlay() {
  const overlay = reactive({ show: false, msg: '' })
  const say = (msg: string) => void (overlay.msg = msg)

  async function run<Answer>(msg: string, work: (say: (msg: string) => void) => Promise<Answer>) {
    if (overlay.show) return
    Object.assign(overlay, { show: true, msg })
    try {
      return await work(say)
    } finally {
      overlay.show = false
    }
  }

  /** Sends the user to another app, which may never answer: the overlay only bridges the way there. */
  async function visit<Answer>(msg: string, app: () => Promise<Answer>) {
    let answer: Promise<Answer> | undefined
    await run(msg, () => Promise.race([(answer = app()), pause(SECOND)]))
    return answer
  }
  return { overlay, run, visit }
}

import {
  computed,
  getCurrentInstance,
  onActivated,
  onDeactivated,
  onScopeDispose,
  reactive,
  shallowReactive,
} from 'vue'
import { confirm } from './confirm'
import { setFlag } from './flags'
import { RequestFailure } from './http'
import { pause, SECOND } from './polling'

interface Overlay {
  show: boolean
  msg: string
}

/** Those of the screens that show now. */
const overlays = shallowReactive<Overlay[]>([])

/** What the root draws over everything, so that no screen can forget it. */
export const shownOverlay = computed(() => overlays.filter(({ show }) => show).pop())

/**
 * The screen's waiting overlay. `run` does one thing at a time: a second tap does nothing, and the overlay closes
 * whatever happens. `say` changes its text on the way.
 */
export function useOverlay() {
  const overlay = reactive<Overlay>({ show: false, msg: '' })
  const appear = () => overlays.includes(overlay) || overlays.push(overlay)
  const vanish = () => void (overlays.includes(overlay) && overlays.splice(overlays.indexOf(overlay), 1))
  appear()
  onScopeDispose(vanish)
  if (getCurrentInstance()) {
    onActivated(appear)
    onDeactivated(vanish)
  }
  let newest = 0

  async function run<Answer>(msg: string, work: (say: (msg: string) => void) => Promise<Answer>) {
    if (overlay.show) return
    // Somebody who has waited too long closes the overlay and may start again.
    const turn = ++newest
    Object.assign(overlay, { show: true, msg })
    try {
      return await work(text => turn === newest && (overlay.msg = text))
    } finally {
      if (turn === newest) overlay.show = false
    }
  }

  /** Sends the user to another app, which may never answer: the overlay only bridges the way there. */
  async function openApp<Answer>(msg: string, app: () => Promise<Answer>) {
    let answer: Promise<Answer> | undefined
    await run(msg, () => Promise.race([(answer = app()), pause(SECOND)]))
    return answer
  }
  /**
   * `run` for what must not happen twice, as a payment. When nobody knows how the last try has ended, since its answer
   * was lost or is still awaited, the user is asked before it is sent again.
   */
  let isUnsure = false
  const commit: typeof run = async (msg, work) => {
    if (overlay.show) return
    const question = '上一次提交没有收到结果，可能已经成功。\n请先核对，确定再提交一次吗？'
    if (isUnsure && !(await confirm(question, { confirmButtonText: '再次提交' }))) return
    return run(msg, async say => {
      isUnsure = true
      setFlag('refreshPage') // whoever goes back to check, because no answer comes, finds out there
      try {
        const answer = await work(say)
        isUnsure = false
        return answer
      } catch (failure) {
        isUnsure = failure instanceof RequestFailure && failure.isUnknown
        throw failure
      }
    })
  }
  return { overlay, run, commit, openApp }
}

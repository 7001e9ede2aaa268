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
import { renewLists, setFlag } from './flags'
import { RequestFailure } from './http'
import { pause, SECOND } from './polling'
import { beneath } from './router'

interface Overlay {
  show: boolean
  msg: string
  /** Of a status screen, which lies over those of the screen beneath. */
  isOfLayer: boolean
}

/** Those of the screens that show now. */
const overlays = shallowReactive<Overlay[]>([])

/** Something is under way on the screen, or on the one beneath a status screen. */
export const shownOverlay = computed(() => overlays.filter(({ show }) => show).pop())

/** What the root draws over everything, so that no screen can forget it. A status screen stays free to be left. */
export const drawnOverlay = computed(() =>
  !beneath.value || shownOverlay.value?.isOfLayer ? shownOverlay.value : undefined,
)

/** Whoever is left without an answer gets the screen back, and may go back to see how it stands. */
export function stopWaiting() {
  if (drawnOverlay.value) drawnOverlay.value.show = false
  renewLists()
}

const isUnknown = (failure: unknown) => failure instanceof RequestFailure && failure.isUnknown

/**
 * The screen's waiting overlay. `run` does one thing at a time: a second tap does nothing, and the overlay closes
 * whatever happens. `say` changes its text on the way.
 */
export function useOverlay() {
  const overlay = reactive<Overlay>({ show: false, msg: '', isOfLayer: !!beneath.value })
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
    } catch (failure) {
      if (isUnknown(failure)) renewLists()
      throw failure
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
   * `run` for what must not happen twice, as a payment or a new record. When nobody knows how the last try has ended,
   * since its answer was lost or is still awaited, the user is asked before it is sent again. A list names the `record`
   * that it is about.
   */
  const unsure = new Set<string>()
  async function commit<Answer>(msg: string, work: (say: (msg: string) => void) => Promise<Answer>, record = '') {
    if (overlay.show) return
    const question = '上一次提交没有收到结果，可能已经成功。\n请先核对，确定再提交一次吗？'
    if (unsure.has(record) && !(await confirm(question, { confirmButtonText: '再次提交' }))) return
    return run(msg, async say => {
      unsure.add(record)
      setFlag('refreshPage') // the list behind shows what has become of it
      try {
        const answer = await work(say)
        if (!overlay.show) setFlag('refreshPage') // the user has stopped waiting, and may have looked too early
        unsure.delete(record)
        return answer
      } catch (failure) {
        if (!isUnknown(failure)) unsure.delete(record)
        throw failure
      }
    })
  }
  return { overlay, run, commit, openApp }
}

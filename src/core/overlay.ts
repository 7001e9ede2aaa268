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
export const underWay = computed(() => overlays.filter(({ show }) => show).pop())

/** What the root draws over everything, so that no screen can forget it. A status screen stays free to be left. */
export const shownOverlay = computed(() => (!beneath.value || underWay.value?.isOfLayer ? underWay.value : undefined))

/**
 * The screen's waiting overlay. `run` does one thing at a time: a second tap does nothing, and the overlay closes
 * whatever happens. `say` changes its text on the way, `isAwaited` is false once the user has closed the overlay: the
 * phone may have been handed on.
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

  async function run<Answer>(
    msg: string,
    work: (say: (msg: string) => void, isAwaited: () => boolean) => Promise<Answer>,
  ) {
    if (overlay.show) return
    // Somebody who has waited too long closes the overlay and may start again.
    const turn = ++newest
    Object.assign(overlay, { show: true, msg })
    try {
      return await work(
        text => turn === newest && (overlay.msg = text),
        () => turn === newest && overlay.show,
      )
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

  /** The records whose last try has not ended, or nobody knows how, with the turn of that try. */
  const unsure = new Map<string, number>()
  /**
   * `run` for what must not happen twice, as a payment or a new record. When nobody knows how the last try has ended,
   * since its answer was lost or is still awaited, the user is asked before it is sent again. A list names the `record`
   * that it is about.
   */
  async function commit<Answer>(msg: string, work: Parameters<typeof run<Answer>>[1], record = '') {
    if (overlay.show) return
    const question = '上一次提交没有收到结果，可能已经成功。\n请先核对，确定再提交一次吗？'
    if (unsure.has(record) && !(await confirm(question, { confirmButtonText: '再次提交' }))) return
    return run(msg, async (say, isAwaited) => {
      const turn = newest
      unsure.set(record, turn)
      // The answer to an earlier try says nothing of the newest one.
      const settle = () => unsure.get(record) === turn && unsure.delete(record)
      setFlag('refreshPage') // whoever goes back to check, because no answer comes, finds out there
      try {
        const answer = await work(say, isAwaited)
        settle()
        if (!overlay.show) setFlag('refreshPage') // who has stopped waiting may have looked too early
        return answer
      } catch (failure) {
        if (failure instanceof RequestFailure && failure.isUnknown) renewLists()
        else settle()
        throw failure
      }
    })
  }
  return { overlay, run, commit, openApp }
}

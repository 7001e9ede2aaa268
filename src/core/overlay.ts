import { computed, getCurrentInstance, onActivated, onDeactivated, onScopeDispose, shallowReactive } from 'vue'
import { confirm, notice } from './confirm'
import { renewLists, setFlag } from './flags'
import { RequestFailure, type Asker } from './http'
import { pause, SECOND } from './polling'
import { beneath } from './router'
import { backAt, topDesk } from './router/desks'
import { storedText } from './storage'

/** One action under an overlay. */
interface Work {
  hasEnded: boolean
  /** Something was changed by it. */
  hasChanged: boolean
}

interface Overlay {
  show: boolean
  msg: string
  /** Of a status screen, which lies over those of the screen beneath. */
  isOfLayer: boolean
  work?: Work
}

/** Those of the screens that show now. */
const overlays = shallowReactive<Overlay[]>([])

/** Something is under way on the screen, or on the one beneath a status screen. */
export const underWay = computed(() => overlays.filter(({ show }) => show).pop())

/** What the root draws over everything, so that no screen can forget it. A status screen stays free to be left. */
export const shownOverlay = computed(() => (!beneath.value || underWay.value?.isOfLayer ? underWay.value : undefined))

let isApart = false

/** What a screen shows goes on loading when the action that has asked for it is given up. */
export function apart<Answer>(ask: () => Answer) {
  isApart = true
  try {
    return ask()
  } finally {
    isApart = false
  }
}

/**
 * Who sends a request: an action under an overlay, or the screen. Whoever closes the overlay has given the action up, and
 * goes on to something else, which no late answer may touch. Only the lists learn of it.
 */
export function asker(): Asker {
  const desk = topDesk()
  const overlay = isApart ? undefined : underWay.value
  const work = overlay?.work
  const isWaiting = () => !work || work.hasEnded || (overlay!.show && overlay!.work === work)
  return {
    isBack: () => backAt(desk),
    isWaiting,
    onChange(failure) {
      if (work && !failure) work.hasChanged = true
      if (isWaiting()) return
      if (failure) return isUnknown(failure) ? renewLists() : forget(work!)
      renewLists()
      if ([...unsure.values()].includes(work!)) void notice('之前提交的内容已经成功')
    },
  }
}

const isUnknown = (failure: unknown) => failure instanceof RequestFailure && failure.isUnknown

/** Changes of which nobody knows how they have ended, or that were given up. */
const unsure = new Map<unknown, Work>()
function forget(work: Work) {
  for (const [key, last] of unsure) if (last === work) unsure.delete(key)
}

/**
 * The screen's waiting overlay. `run` does one thing at a time: a second tap does nothing, and the overlay closes
 * whatever happens. `say` changes its text on the way. Whoever waits too long can close it: the request under way then
 * gets no answer any more. After any other wait, as for another app, `isAwaited` tells whether that has happened.
 */
export function useOverlay() {
  const overlay = shallowReactive<Overlay>({ show: false, msg: '', isOfLayer: !!beneath.value })
  const appear = () => overlays.includes(overlay) || overlays.push(overlay)
  const vanish = () => void (overlays.includes(overlay) && overlays.splice(overlays.indexOf(overlay), 1))
  appear()
  onScopeDispose(vanish)
  if (getCurrentInstance()) {
    onActivated(appear)
    onDeactivated(vanish)
  }

  async function run<Answer>(
    msg: string,
    act: (say: (msg: string) => void, isAwaited: () => boolean) => Promise<Answer>,
  ) {
    if (overlay.show) return
    // Somebody who has waited too long closes the overlay and may start again.
    const work: Work = { hasEnded: false, hasChanged: false }
    Object.assign(overlay, { show: true, msg, work })
    try {
      return await act(
        text => overlay.work === work && (overlay.msg = text),
        () => overlay.work === work && overlay.show,
      )
    } finally {
      work.hasEnded = true
      if (overlay.work === work) overlay.show = false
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
   * since its answer was lost or given up, the user is asked before it is sent again. `what` tells of what is sent: the
   * record of a list, or a bill's customer, goods and sum. The same is then asked about on another screen too, for whoever
   * steps back and begins anew would pay twice.
   */
  async function commit<Answer>(msg: string, act: Parameters<typeof run<Answer>>[1], what?: unknown) {
    if (overlay.show) return
    const key = what ? JSON.stringify([storedText('userId'), what]) : overlay
    const last = unsure.get(key)
    const fate = last?.hasChanged ? '上一次提交已经成功。' : '上一次提交没有收到结果，可能已经成功。\n请先核对，'
    if (last && !(await confirm(`${fate}确定再提交一次吗？`, { confirmButtonText: '再次提交' }))) return
    return run(msg, async (say, isAwaited) => {
      const work = overlay.work!
      unsure.set(key, work)
      setFlag('refreshPage') // whoever goes back to check, because no answer comes, finds out there
      try {
        const answer = await act(say, isAwaited)
        forget(work)
        if (!overlay.show) setFlag('refreshPage') // who has stopped waiting may have looked too early
        return answer
      } catch (failure) {
        if (isUnknown(failure)) renewLists()
        else forget(work)
        throw failure
      }
    })
  }
  return { overlay, run, commit, openApp }
}

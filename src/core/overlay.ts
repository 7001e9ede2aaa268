import { computed, getCurrentInstance, onActivated, onDeactivated, onScopeDispose, shallowReactive } from 'vue'
import { pause, SECOND } from './polling'
import { beneath } from './router'
import { touch } from './router/backKey'
import { fateOf, forgetSent, keysOf, lastSent, remembered, sendAgain } from './sent'

/** One action that somebody waits for under an overlay. */
export interface Work {
  /** What the overlay says; it may change on the way. */
  msg: string
  /** Nobody waits any more: the overlay was closed, or its screen left. One that is only covered goes on waiting. */
  isGivenUp: boolean
  /**
   * It looks by itself whether it was given up, so its requests are answered either way. Those of others get no answer
   * then: nothing late may act on what was begun since.
   */
  goesOn: boolean
  /** It takes away what its screen shows, and tells the others by itself once that was left. */
  isRemoval?: boolean
  /** What has become of its last change: of several, the others say nothing of the whole. */
  fate: Fate
  /** Asks the service what has become of it, where that can tell. */
  ask?: () => Promise<Fate>
}

/** Whether what has come for it goes further. */
export const isAwaited = (work: Work) => !work.isGivenUp || work.goesOn

/** How something that was sent has ended. */
export type Fate = 'done' | 'failed' | 'unknown'

interface Overlay {
  work?: Work
  /** Of a status screen, which lies over those of the screen beneath. */
  isOfLayer: boolean
  /** Of no screen, as a change of the post. */
  isOfApp: boolean
}

/** Those of the screens that show now. */
const overlays = shallowReactive<Overlay[]>([])

/** Something is under way on the screen, or on the one beneath a status screen. */
export const underWay = computed(() => overlays.filter(({ work }) => work).pop())

/** What the root draws over everything, so that no screen can forget it. A status screen stays free to be left. */
export const shownOverlay = computed(() => (!beneath.value || underWay.value?.isOfLayer ? underWay.value : undefined))

/** Whoever has waited too long gets the screen back. */
export function giveUp(overlay = shownOverlay.value) {
  if (!overlay?.work) return
  overlay.work.isGivenUp = true
  overlay.work = undefined
}

/**
 * The screen's waiting overlay. `run` does one thing at a time: a second tap does nothing, and the overlay closes
 * whatever happens. It answers nothing to whoever has stopped waiting.
 */
export function useOverlay() {
  const screen = getCurrentInstance()
  const overlay = shallowReactive<Overlay>({ isOfLayer: !!beneath.value, isOfApp: !screen })
  const appear = () => overlays.includes(overlay) || overlays.push(overlay)
  const vanish = () => void (overlays.includes(overlay) && overlays.splice(overlays.indexOf(overlay), 1))
  appear()
  onScopeDispose(() => {
    vanish()
    giveUp(overlay)
  })
  if (screen) {
    onActivated(appear)
    onActivated(() => overlay.work && touch())
    onDeactivated(vanish)
  }

  async function run<Answer>(msg: string, act: (work: Work) => Promise<Answer>) {
    if (overlay.work) return
    const work = shallowReactive<Work>({ msg, isGivenUp: false, goesOn: false, fate: 'unknown' })
    overlay.work = work
    try {
      const answer = await act(work)
      if (isAwaited(work)) return answer
    } finally {
      if (overlay.work === work) overlay.work = undefined
    }
  }

  /** Sends the user to another app, which may never answer: the overlay only bridges the way there. */
  async function openApp<Answer>(msg: string, app: () => Promise<Answer>) {
    let answer: Promise<Answer> | undefined
    await run(msg, () => Promise.race([(answer = app()), pause(SECOND)]))
    return answer
  }

  /** What the screen has sent without saying what it is. */
  const own = screen?.uid ?? overlay

  /**
   * `run` for what must not happen twice, as a payment or a new record. When nobody knows how the last try has ended,
   * since its answer was lost or given up, the user is asked before it is sent again. `sent` tells what is sent: the
   * record of a list, or a bill's customer, goods and sum. The same is then asked about on another screen too, for whoever
   * steps back and begins anew would pay twice.
   */
  async function commit<Answer>(msg: string, act: (work: Work) => Promise<Answer>, ...sent: unknown[]) {
    if (overlay.work) return
    const keys = sent.length ? keysOf(sent) : [own]
    const last = lastSent(keys)
    if (last) {
      const fate = await run('正在核对', () => fateOf(last))
      if (!fate || !(await sendAgain(last, fate))) return
    }
    touch() // also after a scan, from which somebody has come back to an untouched screen
    return run(msg, work => remembered(keys, work, act))
  }

  return {
    overlay,
    run,
    commit,
    openApp,
    /** Somebody has looked how the screen's record stands: what was sent before needs no question any more. */
    forgetSent: () => forgetSent(own),
  }
}

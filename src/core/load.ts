import { getCurrentInstance, onActivated, onScopeDispose, ref, shallowRef } from 'vue'
import { forAction, lasting } from './asker'
import { quietly } from './http'
import { pause, SECOND } from './polling'

/**
 * For questions that are asked again before they are answered (a search, a changed shop): only the newest answer lands,
 * and none lands once the screen is gone. `asking` is true until the newest one has ended, `failed` tells how.
 */
export function useNewest() {
  const asking = ref(false)
  const failed = ref(false)
  let newest = 0

  /** What is under way no longer matters. */
  function forget() {
    newest++
    asking.value = false
    failed.value = false
  }
  onScopeDispose(forget)

  async function ask<Answer>(question: Promise<Answer>, land: (answer: Answer) => void) {
    const turn = ++newest
    asking.value = true
    failed.value = false
    try {
      const answer = await question
      if (turn === newest) land(answer)
    } catch (failure) {
      if (turn === newest) failed.value = true
      throw failure
    } finally {
      if (turn === newest) asking.value = false
    }
  }
  return { asking, failed, ask, forget }
}

/** What a screen waits for. A failure is never shown as if there were nothing. */
export interface Load {
  readonly state: 'waiting' | 'failed' | 'empty' | 'ready'
  reload: () => Promise<void>
}

/** A load with what has come. */
export interface Loaded<Answer> extends Load {
  value: Answer | undefined
  readonly refreshing: boolean
  lapse: () => void
}

export function loadState(isThere: boolean, asking: boolean, failed: boolean): Load['state'] {
  if (isThere) return 'ready'
  if (asking) return 'waiting'
  return failed ? 'failed' : 'empty'
}

/** What shows a record that can be changed there. */
export interface Shown {
  reload: () => Promise<unknown>
  /** Brings up to date what is there, without going back to its beginning. */
  renew?: () => Promise<unknown>
  /** What is there no longer holds: it goes, and a tap loads it again. */
  lapse?: () => void
}

const renew = (shown: Shown) => quietly(shown.renew ?? shown.reload)

/** Shows how it stands after a success, which stays one when that fails: what no longer holds then goes. */
export const showAnew = (shown: Shown) => renew(shown).catch(() => shown.lapse?.())

/**
 * Sends a change and waits until `shown` tells what became of it: after a failure too, which may have been a success. A
 * success stays one when the screen can't load anew. Half a second is the least: the next step then stands under the
 * finger, and a double tap must not take that as well.
 */
export async function thenReload(shown: Shown | Shown[], send: () => Promise<unknown>) {
  const all = [shown].flat()
  await send().catch(async failure => {
    await Promise.allSettled(all.map(renew))
    throw failure
  })
  await Promise.all([...all.map(showAnew), pause(SECOND / 2)])
}

interface LoadOptions<Answer> {
  /** Not before `reload` is called. */
  later?: boolean
  /**
   * What the answer changes outside the screen, as in a store. `question` must not do that: its answer may come when
   * the user is on the same screen again, with another record.
   */
  land?: (answer: Answer) => void
}

const isNothing = (value: unknown) => value === undefined || value === null || (Array.isArray(value) && !value.length)

/**
 * The one thing that a screen is nothing without: a record, or a list that comes whole. `<ScrollView :load="card">`
 * draws the wait, the failure with its way to try again, and the word that there is nothing; the screen draws
 * `card.value`. A newer `reload` overtakes the one under way; what is there stays until the new answer has come.
 */
export function useLoad<Answer>(question: () => Promise<Answer>, { later = false, land }: LoadOptions<Answer> = {}) {
  const value = shallowRef<Answer>()
  const { asking, failed, ask } = useNewest()
  const reload = () =>
    forAction(
      ask(lasting(question), answer => {
        land?.(answer)
        value.value = answer
      }),
    )
  if (!later) void reload()
  // Whoever comes back to look what has become of a change must not find the record of before.
  if (getCurrentInstance()) onActivated(() => failed.value && quietly(reload))

  /** Turns to something else (a search, another shop): what was there is gone at once. */
  function reset() {
    value.value = undefined
    return reload()
  }

  return {
    get value() {
      return value.value
    },
    /** Also set by the screen, to what it has changed. */
    set value(answer) {
      value.value = answer
    },
    get asking() {
      return asking.value
    },
    get refreshing() {
      return asking.value
    },
    get state() {
      return loadState(!isNothing(value.value), asking.value, failed.value)
    },
    reload,
    reset,
    /** What is there no longer holds, unless a newer answer has come. */
    lapse: () => void (failed.value && (value.value = undefined)),
  }
}

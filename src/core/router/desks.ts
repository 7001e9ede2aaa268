import { effectScope, shallowReactive, shallowRef, watchEffect } from 'vue'
import type { RouteLocationNormalizedLoaded } from 'vue-router'

/**
 * What somebody works at: screens that lie above each other in the history. A notification is looked at on a desk of its
 * own, so that the one beneath stays as it was, whatever is typed, chosen or paid above it.
 */
export interface Desk {
  id: number
  /** Names of the screens that are kept alive on it. */
  alive: string[]
  /** Its present screen is kept as well, whatever its name. */
  keepsAll: boolean
  isShown: boolean
  /** Of the member search, which anybody may open. */
  searchDepth?: number
  /** Where it was left. */
  left?: { place: number; route: RouteLocationNormalizedLoaded; putBack: () => boolean }
}

let made = 0
export const newDesk = (): Desk => shallowReactive({ id: made++, alive: [], keepsAll: false, isShown: true })

/** From the lowest to the one that is worked at. */
export const desks = shallowRef([newDesk()])

export const topDesk = () => desks.value[desks.value.length - 1]

/** The desk that somebody is back at who stands at this place in the history. */
export const deskAt = (place: number) => desks.value.find(({ left }) => !left || place <= left.place)!

/** Start-up hands in how to take what the stores hold for the screens of a desk, and to put it back if that is possible. */
export const shelf = { take: () => () => true }

/** Resolves as soon as it is so. */
export const until = (isSo: () => boolean) =>
  new Promise<void>(resolve => {
    const scope = effectScope(true)
    const check = () => {
      if (!isSo()) return
      resolve()
      scope.stop()
    }
    scope.run(() => watchEffect(check, { flush: 'sync' }))
  })

/** Resolves when whoever works at the desk is back from what lies above it, or has gone on from there for good. */
export const backAt = (desk: Desk) => until(() => desk.isShown || !desks.value.includes(desk))

import type { RouteMeta } from 'vue-router'

declare module 'vue-router' {
  interface RouteMeta {
    /** How far the screen lies from the tab pages; without it a screen prunes nothing and slides nowhere. */
    deepth?: number
    keepAlive?: boolean
    /** "none": no native transition into or out of the screen. */
    pageTransations?: 'none' | 'fade'
    /** Where the screen's scroller stood when it was last left. */
    scrollTop?: number
  }
}

export interface Stop {
  name: string
  path: string
  fullPath: string
  meta: RouteMeta
}

/**
 * Which screens stay alive after a move to `to`: whatever lies deeper is dropped, the target joins when it is kept
 * alive, and signing in starts from nothing.
 */
export function nextAlivePages(alive: string[], to: Stop, depthOf: (name: string) => number | undefined) {
  if (to.path === '/login') return []
  const { deepth } = to.meta
  const kept = deepth ? alive.filter(name => (depthOf(name) ?? 0) <= deepth) : alive
  return to.meta.keepAlive && !kept.includes(to.name) ? [...kept, to.name] : kept
}

/** Whoever turns to a tab page, or signs in, has left what was begun below a notification. An invitation is one itself. */
export const isAway = ({ path, meta }: Stop) => path === '/login' || (meta.deepth === 1 && path !== '/share')

const STATUS_SCREENS = ['/noNetwork', '/systemMaintenance']
const LAYERS = [...STATUS_SCREENS, '/htmlTextSHow']

/** Lies over the screen that was shown, which stays as it is: nobody loses a form because the network has gone. */
export const isLayer = ({ path }: { path: string }) => LAYERS.includes(path)

/** Which native transition a move asks for. Back on iOS is played by `router.back` itself, before the move. */
export function transitionOf(to: Stop, from: Stop, platform?: string) {
  const depths = [to.meta.deepth, from.meta.deepth]
  if (!depths[0] || !depths[1] || depths[0] === depths[1] || to.fullPath === from.fullPath) return
  const wishes = [to.meta.pageTransations, from.meta.pageTransations]
  if (wishes.includes('none')) return
  if (wishes.includes('fade')) return 'fade'
  if (depths[0] > depths[1] && !STATUS_SCREENS.includes(from.path)) return 'left'
  return platform === 'Android' ? 'right' : undefined
}

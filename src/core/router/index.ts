import { computed, nextTick, onScopeDispose, shallowRef, type Component } from 'vue'
import {
  createRouter,
  createWebHashHistory,
  type RouteLocationNormalized,
  type LocationQueryRaw,
  type RouteLocationNormalizedLoaded,
  type RouteMeta,
  type Router,
} from 'vue-router'
import { pageScroller } from '@/core/scroller'
import { shell } from '@/core/shell'
import { storedText } from '@/core/storage'
import { announceStep, arrive, closesPopup } from './backKey'
import { deskAt, desks, newDesk, shelf, topDesk, until, type Desk } from './desks'
import { isAway, isLayer, nextAlivePages, transitionOf, type Stop } from './guard'
import type { Name, Path, Route } from './routes'

/** Loads a screen by its name. Start-up, which knows the files, puts the real loader in. */
export const screens = {
  load: async (name: string): Promise<Component> => {
    throw new Error(`Nobody knows where ${name} is`)
  },
}

const loaded = new Map<string, Promise<Component>>()

/**
 * One record for each screen, however often it is tapped while its files are on the way: the root finds what it keeps
 * alive by that record, and by its name, which therefore is the route's.
 */
function screen(name: string) {
  const found = loaded.get(name) ?? screens.load(name).then(component => ({ ...component, name }))
  loaded.set(name, found)
  found.catch(() => loaded.delete(name))
  return found
}

/** Names of the screens that the root keeps alive where somebody works now. */
export const alivePages = computed({ get: () => topDesk().alive, set: names => (topDesk().alive = names) })

export type { Path }

/** Where to go: a screen of the route table, with or without a query. */
export type Address = Path | `${Path}?${string}` | (({ path: Path } | { name: Name }) & { query?: LocationQueryRaw })

interface Opener {
  push(to: Address): ReturnType<Router['push']>
  replace(to: Address): ReturnType<Router['replace']>
}

/**
 * Where the start leads, and what must show without a network. The table of all screens is read once the first one
 * stands, or another address is asked for.
 */
export const FIRST: readonly Route[] = [
  ['/start', 'Start'],
  ['/guide', 'Guide'],
  ['/login', 'Login'],
  ['/home', 'Home', 1, true],
  ['/noNetwork', 'NoNetwork', 99],
  ['/systemMaintenance', 'SystemMaintenance', 99],
]

/** Each screen's own record; what is written there holds for later moves. */
const metas = new Map<unknown, RouteMeta>()
const metaOf = (name: unknown) => metas.get(name)

function record([path, name, deepth, keepAlive]: Route, withoutTransition?: boolean) {
  const meta: RouteMeta = { deepth, keepAlive, pageTransations: withoutTransition ? 'none' : undefined }
  metas.set(name, meta)
  return { path, name, component: () => screen(name), meta }
}

export const router: Omit<Router, keyof Opener> & Opener = createRouter({
  history: createWebHashHistory(),
  routes: [
    { path: '/', redirect: '/start' },
    ...FIRST.map(route => record(route)),
    { path: '/:unknown(.*)', name: 'UnknownAddress', component: () => screen('UnknownAddress') },
  ],
})

let isComplete = false

export async function readTable() {
  const { routes, withoutTransition } = await import('./routes')
  if (isComplete) return
  isComplete = true
  for (const route of routes)
    if (!metas.has(route[1])) router.addRoute(record(route, withoutTransition.includes(route[1])))
}

const stop = ({ name, path, fullPath }: RouteLocationNormalized): Stop => ({
  name: name as string,
  path,
  fullPath,
  meta: metaOf(name) ?? {},
})

router.beforeEach(async (to, from) => !(await closesPopup(to.fullPath === from.fullPath)))

router.beforeEach(async ({ name, path, query }) => {
  if (isComplete || name !== 'UnknownAddress') return
  await readTable()
  // An address that was typed, or handed over by a link, stands in the history already.
  return { path, query, replace: location.hash.slice(1).split('?')[0] === path }
})

/** How far the user has come in the history. */
export const place = () => Number(router.options.history.state.position)

/** The desk that a notification is about to be looked at on. */
let opening: { desk: Desk; fullPath: string } | undefined
let lastOpened: Promise<unknown> = Promise.resolve()
const deskFor = ({ fullPath }: { fullPath: string }) =>
  opening?.fullPath === fullPath ? opening.desk : deskAt(place())

/**
 * Opens what a notification tells of, one after the other. Whoever then steps back finds everything as it was left, typed
 * or chosen; what can be pulled loads anew, also when it is what the notification tells of.
 */
export function openBetween(to: Address) {
  const opened = lastOpened.then(() => lookAt(to))
  lastOpened = opened.catch(() => {})
  return opened
}

async function lookAt(to: Address) {
  const below = topDesk()
  const { fullPath } = router.resolve(to)
  if (fullPath === workedOn().fullPath) {
    await leaveDesk(below)
    return takeUp(below)
  }
  opening = { desk: newDesk(), fullPath }
  try {
    await Promise.race([router.push(to), nextMove()])
  } finally {
    opening = undefined
    if (topDesk() === below && below.left) await takeUp(below) // another step came between
  }
}

async function leaveDesk(desk: Desk) {
  desk.keepsAll = true
  await nextTick() // from here on its screen is kept, whatever its name
  desk.isShown = false
  await nextTick() // what films, listens or reacts there has come to rest
  desk.left = { place: place(), route: workedOn(), putBack: shelf.take() }
}

async function takeUp(desk: Desk) {
  await nextTick() // what lay above it has had its last word in the stores
  if (desk.left?.putBack() === false) {
    Object.assign(desk, { id: newDesk().id, keepsAll: false })
    await nextTick() // its screens are gone, and built anew
  }
  desk.left = undefined
  desk.isShown = true
  await nextTick()
  desk.keepsAll = false
}

router.beforeResolve(async to => {
  if (opening?.fullPath === to.fullPath) await leaveDesk(topDesk())
})

const SEARCH: Name = 'SearchMemberForWFC'

router.beforeEach((target, source) => {
  const to = stop(target)
  const from = stop(source)
  const desk = deskFor(to)
  // The member search lies just below whoever opens it, so that its opener stays alive: on each desk below another one.
  if (to.name === SEARCH && !desk.alive.includes(SEARCH)) desk.searchDepth = (from.meta.deepth ?? 0) + 1
  if (metas.has(SEARCH)) metas.get(SEARCH)!.deepth = desk.searchDepth
  const alive = nextAlivePages(desk.alive, to, name => metaOf(name)?.deepth)
  from.meta.scrollTop = alive.includes(from.name) ? (pageScroller()?.scrollTop ?? 0) : 0
  if (to.meta.keepAlive && !desk.alive.includes(to.name)) to.meta.scrollTop = 0
  desk.alive = alive

  if (to.path === '/home' && !storedText('token')) return '/login'
  playTransition(to, from)
})

function playTransition(to: Stop, from: Stop) {
  const { transitions, device } = shell
  const kind = transitions && transitionOf(to, from, device?.platform)
  if (!kind) return
  const href = `${location.origin}/#${to.fullPath}`
  // After the move has been let through, so that the new screen is drawn while it slides.
  void nextTick(() => {
    if (kind === 'fade') return transitions.fade({ duration: 300, iosdelay: 50, href })
    if (kind === 'left') return transitions.slide({ direction: 'left', duration: 300, iosdelay: 50, href })
    return slideBack()
  }).catch(() => {})
}

const slideBack = () => shell.transitions?.slide({ direction: 'right', duration: 300, iosdelay: 50 })

/** The screen that is still there under the one that shows. */
export const beneath = shallowRef<RouteLocationNormalizedLoaded>()
router.afterEach((to, from, failure) => {
  if (failure) return
  const desk = deskFor(to)
  const under = desk.left?.route ?? (from as RouteLocationNormalizedLoaded)
  if (!isLayer(to)) beneath.value = undefined
  else if (!isLayer(under) && under.matched.length && under.path !== '/start') beneath.value = under

  const below = desks.value.filter(({ left }) => left && left.place < (desk.left?.place ?? Infinity))
  desks.value = isAway(stop(to)) ? [desk] : [...below, desk]
  if (desk.left) void takeUp(desk)
})

/** Something that was begun waits below a notification: a step back leads there, the home tab away from it. */
export const isBetween = () => desks.value.some(({ left }) => left && !isAway(stop(left.route)))

/** The screen that the user works on, also while a layer covers it. */
export const workedOn = () => beneath.value ?? router.currentRoute.value

router.afterEach((to, from, failure) => failure || isLayer(to) || isLayer(from) || arrive())

router.afterEach((_, from) => {
  if (from.path === '/start') setTimeout(() => shell.splashScreen?.hide(), 200)
})

const isIPhone = /iphone|ipad|ipod|ios/i.test(navigator.userAgent)
const { go } = router
router.go = delta => {
  if (isIPhone && delta < 0) void slideBack()
  announceStep()
  go(delta)
}
router.back = () => router.go(-1)

/** What the opener of the current screen hands over in its address. */
export const routeQuery = () => router.currentRoute.value.query as Record<string, string | undefined>

/** A record that the opener hands over as JSON; nothing when the address holds none. */
export function routeRecord<Value extends object>(name: string): Value | undefined {
  try {
    const value = JSON.parse(routeQuery()[name] ?? '')
    if (value && typeof value === 'object') return value
  } catch {
    // somebody has typed the address
  }
}

/** Puts a kept-alive screen back where it was left. */
export function returnSetScroll() {
  const top = metaOf(router.currentRoute.value.name)?.scrollTop
  const scroller = pageScroller()
  if (top && scroller) scroller.scrollTop = top
}

const nextMove = () =>
  new Promise<void>(resolve => {
    const stop = router.afterEach(() => {
      stop()
      resolve()
    })
  })

/**
 * Whether the screen that is set up now is still shown: what comes late must not lead away from another one, nor from the
 * same one for the next customer. While a layer or a notification is looked at, the answer waits until the user is back.
 */
export function useHere() {
  const here = router.currentRoute.value.fullPath
  const desk = topDesk()
  const isGone = shallowRef(false)
  onScopeDispose(() => (isGone.value = true), true)
  const isInterrupted = () => beneath.value?.fullPath === here || (!desk.isShown && desks.value.includes(desk))
  return async () => {
    if (isInterrupted()) await until(() => isGone.value || !isInterrupted())
    return !isGone.value && desk === topDesk() && router.currentRoute.value.fullPath === here
  }
}

/**
 * The way back from the screen that is set up now: it goes nowhere once the user has left that screen, nor twice when a
 * button is tapped twice. A save awaits it, so that its overlay holds taps back until the screen is gone.
 */
export function useStepBack() {
  const isHere = useHere()
  let leaving: Promise<void> | undefined

  async function leave(steps: number) {
    if (!(await isHere())) return
    const { back } = router.options.history.state
    // The first screen of this run has nothing behind it, and the sign-in page is no way back for who is signed in.
    if (!back || (back === '/login' && storedText('token'))) return void router.replace('/home')
    const gone = nextMove()
    router.go(-steps)
    await gone
  }
  return (steps = 1) => (leaving ??= leave(steps).finally(() => (leaving = undefined)))
}

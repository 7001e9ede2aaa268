import { nextTick, onScopeDispose, ref, shallowRef, type Component } from 'vue'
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
import { isLayer, nextAlivePages, transitionOf, type Stop } from './guard'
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

/** Names of the screens that the root keeps alive. */
export const alivePages = ref<string[]>([])

export type { Path }

/** Where to go: a screen of the route table, with or without a query. */
export type Address = Path | `${Path}?${string}` | (({ path: Path } | { name: Name }) & { query?: LocationQueryRaw })

interface Opener {
  push(to: Address): ReturnType<Router['push']>
  replace(to: Address): ReturnType<Router['replace']>
}

/** Where the start leads, and what must show without a network. The table of all screens is read once the first one stands, or another address is asked for. */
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

router.beforeEach(async () => !(await closesPopup()))

router.beforeEach(async ({ name, path, query }) => {
  if (isComplete || name !== 'UnknownAddress') return
  await readTable()
  // An address that was typed, or handed over by a link, stands in the history already.
  return { path, query, replace: location.hash.slice(1).split('?')[0] === path }
})

/** How far the user has come in the history. */
export const place = () => Number(router.options.history.state.position)

/** What only lives on until the user is back from a notification, and where he was when he opened it. */
let spared: { names: string[]; at: number; from: string }[] = []
let isBetween = false

/** The screen that is set up now holds what somebody types. */
export function holdsForm() {
  const meta = metaOf(router.currentRoute.value.name)
  if (meta) meta.isForm = true
}

/**
 * Opens what a notification tells of. Whoever then steps back finds the till or the form as it was left, though it lies
 * deeper or is not kept alive otherwise; whoever goes on from there has left it.
 */
export async function openBetween(to: Address) {
  const { name, fullPath } = router.currentRoute.value
  if (router.resolve(to).fullPath === fullPath) return
  if (metaOf(name)?.isForm) alivePages.value = [...new Set([...alivePages.value, String(name)])]
  await nextTick() // from here on the root keeps it
  isBetween = true
  await router.push(to)
}

router.beforeEach(async () => {
  if (isBetween || !spared.length || spared.some(({ at }) => place() <= at)) return
  const names = spared.flatMap(({ names }) => names)
  spared = []
  alivePages.value = alivePages.value.filter(name => !names.includes(name))
  await nextTick() // gone, should one of them open anew
})

function aliveAt(to: Stop) {
  const alive = nextAlivePages(alivePages.value, to, name => metaOf(name)?.deepth)
  const names = alivePages.value.filter(name => !alive.includes(name) || !metaOf(name)?.keepAlive)
  const from = workedOn().fullPath
  spared = isBetween ? [...spared, { names, at: place(), from }] : spared.filter(({ at }) => at < place())
  isBetween = false
  return [...new Set([...alive, ...spared.flatMap(({ names }) => names)])]
}

// What was kept for once is given back.
router.afterEach(({ name }, _, failure) => {
  if (failure || metaOf(name)?.keepAlive || !alivePages.value.includes(String(name))) return
  void nextTick(() => (alivePages.value = alivePages.value.filter(alive => alive !== name)))
})

router.beforeEach((target, source) => {
  const to = stop(target)
  const from = stop(source)
  // The member search lies just below whoever opens it, so that its opener stays alive.
  if (to.name === 'SearchMemberForWFC' && !alivePages.value.includes(to.name))
    to.meta.deepth = (from.meta.deepth ?? 0) + 1

  const alive = aliveAt(to)
  from.meta.scrollTop = alive.includes(from.name) ? (pageScroller()?.scrollTop ?? 0) : 0
  if (to.meta.keepAlive && !alivePages.value.includes(to.name)) to.meta.scrollTop = 0
  alivePages.value = alive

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
  if (!isLayer(to)) beneath.value = undefined
  else if (!isLayer(from) && from.matched.length && from.path !== '/start')
    beneath.value = from as RouteLocationNormalizedLoaded
})

/** The screen that the user works on, also while a layer covers it. */
export const workedOn = () => beneath.value ?? router.currentRoute.value

router.afterEach(arrive)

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
  let isGone = false
  onScopeDispose(() => (isGone = true), true)
  const isShown = () => !isGone && router.currentRoute.value.fullPath === here
  const isInterrupted = () => beneath.value?.fullPath === here || spared.some(({ from }) => from === here)
  return async () => {
    while (!isGone && !isShown() && isInterrupted()) await nextMove()
    return isShown()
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
    if (!router.options.history.state.back) return void router.replace('/home') // the first screen of this run
    const gone = nextMove()
    router.go(-steps)
    await gone
  }
  return (steps = 1) => (leaving ??= leave(steps).finally(() => (leaving = undefined)))
}

/*
 * Tries the routing rules as plain functions, without a router. Each screen is looked up in the
 * route table and turned into the stop that a guard would get; the results are the list of screens
 * kept alive and the native transition asked for. The last two cases check the table itself,
 * against the start's short list and against the links in the templates.
 */
import { expect, it } from 'vitest'
import { nextAlivePages, transitionOf } from './guard'
import { FIRST } from './index'
import { routes } from './routes'

const stop = (path: string) => {
  const [, name, deepth, keepAlive] = routes.find(([one]) => one === path)!
  // The tuples carry no wish about transitions, so the scanner's is set by hand; otherwise the
  // depths alone would decide.
  const none = path === '/scanner' ? ('none' as const) : undefined
  return { name, path, fullPath: path, meta: { deepth, keepAlive, pageTransations: none } }
}
const depthOf = (name: string) => routes.find(([, one]) => one === name)?.[2]

it('keeps screens alive while the user works deeper, and drops them on the way up', () => {
  const walk = ['/home', '/member', '/memberDetail', '/start', '/memberBills', '/memberDetail', '/member', '/login']
  let alive: string[] = []
  // Every step takes the list that the one before has left; an empty list joins to ''.
  const trail = walk.map(path => (alive = nextAlivePages(alive, stop(path), depthOf)).join())
  expect(trail).toEqual([
    'Home',
    'Home,Member',
    'Home,Member,MemberDetail',
    'Home,Member,MemberDetail',
    'Home,Member,MemberDetail,MemberBillsList',
    'Home,Member,MemberDetail',
    'Home,Member',
    '',
  ])
})

it.each([
  ['deeper', '/home', '/memberDetail', 'left', 'left'],
  ['up: an iPhone has played it before', '/memberDetail', '/home', 'right', undefined],
  ['between tabs', '/home', '/my', undefined, undefined],
  ['without a depth', '/login', '/home', undefined, undefined],
  ['the scanner appears at once', '/home', '/scanner', undefined, undefined],
  ['leaving a status screen goes back, however deep', '/noNetwork', '/selectShop', 'right', undefined],
])('transition %s', (_, from, to, android, ios) => {
  // The target comes first here, while the rows above name the source first.
  expect(transitionOf(stop(to), stop(from), 'Android')).toBe(android)
  expect(transitionOf(stop(to), stop(from), 'iOS')).toBe(ios)
})

it('names and paths are unique, and the start knows them as the table does', () => {
  // Whole tuples are compared, depth and keep-alive included: `readTable` skips names that the
  // start has recorded, so a differing row in the table would have no effect.
  expect(routes).toEqual(expect.arrayContaining([...FIRST]))
  // In lower case, because vue-router by default matches paths without regard to case.
  expect(new Set(routes.map(([path]) => path.toLowerCase())).size).toBe(routes.length)
  // Metas, loaded files and the alive lists are all keyed by name, so two screens sharing one
  // would overwrite each other.
  expect(new Set(routes.map(([, name]) => name)).size).toBe(routes.length)
})

it('templates link to screens that exist', () => {
  const templates = import.meta.glob<string>('/src/**/*.vue', { eager: true, query: '?raw', import: 'default' })
  // The match ends at a quote or a `?`, so `/member?id=1` counts as `/member`. The leading space
  // leaves out bound `:to` attributes.
  const links = Object.values(templates).flatMap(text => [...text.matchAll(/ to="(\/[^"?]*)/g)].map(([, path]) => path))
  const paths = routes.map(([path]) => path)
  expect(links.filter(link => !paths.includes(link))).toEqual([])
})

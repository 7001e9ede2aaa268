/*
 * Runs `loadMap` on fake timers against a fake map service in `window.T`. A search and each next
 * page take the first entry of the shared `answers`, so a test fills that list before it asks.
 * Once the list is empty no callback comes, and the wait ends only when the test moves the clock
 * on.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { loadMap } from '.'
import type { MapApi, SearchResult } from './api'

/** What the map service answers next; without anything it stays silent. */
let answers: SearchResult[]

class LocalSearch {
  search: () => void
  nextPage: () => void
  constructor(_: unknown, { onSearchComplete }: { onSearchComplete(result: SearchResult): void }) {
    this.search = this.nextPage = () => {
      const answer = answers.shift()
      if (answer) onSearchComplete(answer)
    }
  }
}

const poi = (name: string) => ({ name, hotPointID: name, address: '', lonlat: '0,0' })
const api = { Map: class {}, LngLat: class {}, Geocoder: class {}, Geolocation: class {}, Tool: {}, LocalSearch }
const open = () => new AbortController().signal

beforeEach(() => {
  vi.useFakeTimers()
  // A copy for each test, since one of them deletes `Tool` and sets it anew. With `Map` there from
  // the start, no script is loaded.
  window.T = { ...api } as unknown as MapApi
})

it('brings page after page until all places are there', async () => {
  answers = [
    { resultType: 1, count: 3, pois: [poi('a'), poi('b')] },
    { resultType: 1, count: 3, pois: [poi('c')] },
  ]
  const next = (await loadMap('map', open()))!.search('茶')
  expect(await next()).toEqual({ pois: [poi('a'), poi('b')], noMore: false })
  // Two places came before, and 2 + 1 reaches the count of 3.
  expect(await next()).toEqual({ pois: [poi('c')], noMore: true })
})

it.each<[string, SearchResult[], boolean]>([
  ['a list without a total is whole', [{ resultType: 1 }], true],
  ['a list of cities is no list of places', [{ resultType: 3, count: 2, pois: [poi('a')] }], false],
  ['a service that stays silent has found nothing', [], false],
])('%s', async (_, given, noMore) => {
  answers = given
  const page = (await loadMap('map', open()))!.search('茶')()
  // Only the silent service needs this: after 10 000 ms the answer is result type 0, which counts
  // as an endless list, so `noMore` stays false.
  await vi.advanceTimersByTimeAsync(10_000)
  expect(await page).toEqual({ pois: [], noMore })
})

it('waits for the parts of the service, but not for ever and not for a screen that is gone', async () => {
  delete (window.T as Partial<MapApi>).Tool
  const left = new AbortController()
  const maps = [loadMap('map', open()), loadMap('map', left.signal)]
  await vi.advanceTimersByTimeAsync(1000)
  left.abort()
  // The parts are looked for every 300 ms, so leaving at 1000 is noticed at 1200.
  await vi.advanceTimersByTimeAsync(300)
  expect(await maps[1]).toBeUndefined()

  const late = loadMap('map', open())
  // The clock now stands at 10 300: the first map gave up at 10 200, while the late one, begun at
  // 1300, has waited 9000 and looks again at 10 600.
  await vi.advanceTimersByTimeAsync(9000)
  expect(await maps[0]).toBeUndefined()
  window.T!.Tool = {}
  await vi.advanceTimersByTimeAsync(300)
  expect(await late).toBeDefined()
})

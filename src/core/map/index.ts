import { pause } from '@/core/polling'
import type { GeocoderResult, LngLat, LocalSearch, MapEvent, Poi, SearchResult } from './api'

export type { GeocoderResult, LngLat, Poi } from './api'

export interface MapView {
  getCenter(): LngLat
  /** Moves the map there, at street level. */
  moveTo(point: LngLat): void
  on(event: MapEvent, handler: () => void): void
  /** The position as the map service finds it. */
  locate(): Promise<LngLat>
  /** The address of a point; its `status` is "0" when there is one. */
  getAddress(point: LngLat): Promise<GeocoderResult>
  /** Up to 20 places within 3 km. */
  searchNearby(keyword: string, centre: LngLat): Promise<Poi[]>
  /** Each call of the answered function brings the next 20 places. */
  search(keyword: string): () => Promise<{ pois: Poi[]; noMore: boolean }>
}

/** In ms: how often to look for the map service's parts, and how long to wait for them and for any answer. */
const CHECK_EVERY = 300
const PATIENCE = 10_000

const STREET_LEVEL = 17

const { MAP_API, MAP_KEY } = import.meta.env
/** Without a map service, the drawn map that comes with the simulated phone. */
const SCRIPT = MAP_API ? `${MAP_API}/api?v=4.0&tk=${MAP_KEY}` : '/phone/map.js'

/** Draws a map into the element with this id, and takes it away when `closed` says so. */
async function openMap(container: string, closed: AbortSignal, { lng, lat }: LngLat, zoom: number, minZoom: number) {
  if (!window.T?.Map && !(await runScript(closed))) return
  if (!(await appears(() => window.T?.Map, closed))) return
  const T = window.T!
  const centre = new T.LngLat(lng, lat)
  const map = new T.Map(container, { projection: 'EPSG:4326', zoom, minZoom, center: centre })
  const clear = () => document.getElementById(container)?.replaceChildren()
  closed.addEventListener('abort', clear)
  return { T, map, centre, clear }
}

/**
 * A map with a circle of so many metres around a point. Answers a function that draws the circle anew, or nothing when
 * the map service stays away or the screen has been left meanwhile.
 */
export async function loadReach(container: string, closed: AbortSignal, around: LngLat, zoom: number, metres: number) {
  const opened = await openMap(container, closed, around, zoom, 1)
  if (!opened) return
  const { T, map, centre } = opened
  const style = { color: '#dd8232', weight: 2, fillColor: '#ffce30', fillOpacity: 0.26, lineStyle: 'dashed' } as const
  const circle = new T.Circle(centre, metres, style)
  map.disableScrollWheelZoom()
  map.addOverLay(new T.Marker(centre))
  map.addOverLay(circle)
  return (metres: number) => circle.setRadius(metres)
}

/**
 * A map that is searched. Answers once it can be, and nothing when the map service stays away or the screen has been left
 * meanwhile.
 */
export async function loadMap(container: string, closed: AbortSignal): Promise<MapView | undefined> {
  const opened = await openMap(container, closed, { lng: 116.404, lat: 39.915 }, STREET_LEVEL, 15)
  if (!opened) return
  const { T, map, clear } = opened
  if (!(await appears(() => T.Geolocation && T.LocalSearch && T.Tool, closed))) return void clear()

  const geocoder = new T.Geocoder()
  const toPoint = ({ lng, lat }: LngLat) => new T.LngLat(lng, lat)

  /** One search of its own, so that a late answer cannot be taken for another search's. */
  function newSearch() {
    let answer: (result: SearchResult) => void
    const search = new T.LocalSearch(map, { pageCapacity: 20, onSearchComplete: result => answer(result) })
    return async (ask: (search: LocalSearch) => void) => {
      const {
        resultType,
        count = 0,
        pois,
      } = await answered<SearchResult>({ resultType: 0 }, done => {
        answer = done
        ask(search)
      })
      return resultType === 1 ? { count, pois: pois ?? [] } : { count: Infinity, pois: [] }
    }
  }

  return {
    getCenter: () => map.getCenter(),
    moveTo: point => map.centerAndZoom(toPoint(point), STREET_LEVEL),
    on(event, handler) {
      map.addEventListener(event, handler)
      closed.addEventListener('abort', () => map.removeEventListener(event, handler))
    },
    async locate() {
      const { lnglat } = await answered<{ lnglat?: LngLat }>({}, done => new T.Geolocation().getCurrentPosition(done))
      if (!Number.isFinite(lnglat?.lng) || !Number.isFinite(lnglat?.lat)) throw new Error('无法获取当前位置')
      return lnglat!
    },
    getAddress: point => answered({ status: '' }, done => geocoder.getLocation(toPoint(point), done)),
    searchNearby: async (keyword, centre) =>
      (await newSearch()(search => search.searchNearby(keyword, toPoint(centre), 3000))).pois,
    search(keyword) {
      const ask = newSearch()
      let loaded = 0
      return async () => {
        const { count, pois } = await ask(search => (loaded ? search.nextPage() : search.search(keyword, 1)))
        loaded += pois.length
        return { pois, noMore: loaded >= count }
      }
    },
  }
}

/** Answers whether it could be loaded. */
function runScript(closed: AbortSignal) {
  const script = document.createElement('script')
  script.src = SCRIPT
  document.head.append(script)
  closed.addEventListener('abort', () => script.remove())
  return new Promise<boolean>(resolve => {
    script.onload = () => resolve(true)
    script.onerror = () => resolve(false)
  })
}

async function appears(part: () => unknown, closed: AbortSignal) {
  for (let waited = 0; !part() && !closed.aborted && waited < PATIENCE; waited += CHECK_EVERY) await pause(CHECK_EVERY)
  return part() && !closed.aborted
}

/** The map service answers through callbacks, and over a broken connection never: then `nothing` is the answer. */
function answered<Result>(nothing: Result, ask: (done: (result: Result) => void) => void) {
  return new Promise<Result>(resolve => {
    ask(resolve)
    setTimeout(resolve, PATIENCE, nothing)
  })
}

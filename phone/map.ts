/*
 * Implements the map service's interface without a network and installs it as `window.T`. Places
 * are computed from block numbers instead of being stored, so the same spot gives the same place
 * in drawing, search and geocoding. `DrawnMap` holds the centre, zoom and overlays and repaints
 * its whole canvas on a change, while `Search` reads the map's centre when it is asked. Answers of
 * search, geocoder and geolocation come by callback after a short delay, as from a remote service.
 */
import type {
  ApiMap,
  Circle,
  CircleStyle,
  GeocoderResult,
  LngLat,
  MapApi,
  MapEvent,
  Poi,
  SearchResult,
} from '@/core/map/api'

/*
 * A drawn town that answers like the map service. It has no end: every block of 0.001 degrees holds one place, whose
 * street, number and kind follow from where it lies.
 */

const BLOCK = 0.001
const STREETS = '银杏路 学院街 滨河大道 建设路 长安里 梧桐巷 新华街 友谊路 文昌路 青年大街'.split(' ')
const KINDS = '便利店 咖啡馆 药店 美发店 火锅店 幼儿园 银行 健身房 面馆 社区 写字楼 水果店 酒店 足道馆'.split(' ')

/** Province, city and county with their codes, by what lies nearest. */
const CITIES = [
  { lng: 116.404, lat: 39.915, names: '北京市 156110000 北京市 156110000 东城区 156110101' },
  { lng: 121.474, lat: 31.23, names: '上海市 156310000 上海市 156310000 黄浦区 156310101' },
  { lng: 120.155, lat: 30.274, names: '浙江省 156330000 杭州市 156330100 拱墅区 156330105' },
  { lng: 113.264, lat: 23.129, names: '广东省 156440000 广州市 156440100 越秀区 156440104' },
  { lng: 104.066, lat: 30.573, names: '四川省 156510000 成都市 156510100 武侯区 156510107' },
]

/** Degrees, with a degree of longitude as wide as one of latitude. */
const distance = (a: LngLat, b: LngLat) => Math.hypot(a.lng - b.lng, a.lat - b.lat)

/**
 * The index wraps round the list. A negative one, from west of Greenwich or south of the equator,
 * works too: `%` keeps the sign and `at` counts from the end, so -1 gives the last word.
 */
const pick = (words: string[], index: number) => words.at(index % words.length)!

/**
 * Two neighbouring rows share a street: rows 60 and 61 both give number 30, which wraps to the
 * first name.
 */
const streetOf = (row: number) => pick(STREETS, Math.floor(row / 2))

/**
 * The place lies in the middle of its block. Column 116404 and row 39915 give street 19957, which
 * wraps to 友谊路, and kind 701765, which wraps to 咖啡馆; the house number is 116404 % 500 + 1, so the
 * address is 友谊路405号.
 */
function placeAt(column: number, row: number): Poi & LngLat {
  const [lng, lat] = [(column + 0.5) * BLOCK, (row + 0.5) * BLOCK]
  return {
    hotPointID: `${column}/${row}`,
    name: streetOf(row) + pick(KINDS, column * 5 + row * 3),
    address: `${streetOf(row)}${(column % 500) + 1}号`,
    lonlat: `${lng.toFixed(6)},${lat.toFixed(6)}`,
    lng,
    lat,
  }
}

/**
 * The inverse of `placeAt`: column from longitude, row from latitude, both rounded down so that
 * negative degrees fall into the right block.
 */
const blockOf = ({ lng, lat }: LngLat) => [Math.floor(lng / BLOCK), Math.floor(lat / BLOCK)] as const

/** The places around a point whose name or address holds the keyword, nearest first. */
function placesAround(centre: LngLat, metres: number, keyword = '') {
  const [column, row] = blockOf(centre)
  // 3000 metres are 27.03 blocks, rounded up to 28. That makes 57 steps each way and 3249 places
  // to filter and sort, so the work grows with the square of the radius. The area is a square
  // round the centre's block.
  const reach = Math.ceil(metres / 111_000 / BLOCK)
  const steps = Array.from({ length: 2 * reach + 1 }, (_, index) => index - reach)
  return steps
    .flatMap(right => steps.map(up => placeAt(column + right, row + up)))
    .filter(place => (place.name + place.address).includes(keyword))
    .sort((a, b) => distance(a, centre) - distance(b, centre))
}

class Point implements LngLat {
  constructor(
    readonly lng: number,
    readonly lat: number,
  ) {}
}

class Marker {
  constructor(readonly point: LngLat) {}
}

class DrawnCircle extends EventTarget implements Circle {
  constructor(
    readonly point: LngLat,
    public radius: number,
    readonly style: CircleStyle,
  ) {
    super()
  }
  /**
   * The circle doesn't know its map; the map listens for this event from `addOverLay` on and
   * repaints.
   */
  setRadius(metres: number) {
    this.radius = metres
    this.dispatchEvent(new Event('change'))
  }
}

class DrawnMap extends EventTarget implements ApiMap {
  private readonly canvas = document.createElement('canvas')
  private centre: LngLat
  private zoom: number
  private isFixed = false
  private readonly overlays: (Marker | DrawnCircle)[] = []

  constructor(container: string, options: { zoom: number; minZoom: number; center: LngLat }) {
    super()
    this.centre = options.center
    this.zoom = options.zoom
    const { canvas } = this
    canvas.style.cssText = 'display: block; width: 100%; height: 100%; touch-action: none'
    document.getElementById(container)!.append(canvas)
    // The observer also reports once when it starts, which brings the first drawing as soon as the
    // canvas has a size.
    new ResizeObserver(() => this.draw()).observe(canvas)

    // Keeps the drag alive when the pointer leaves the canvas.
    canvas.onpointerdown = event => canvas.setPointerCapture(event.pointerId)
    canvas.onpointermove = event => {
      if (!event.buttons) return
      const { lng, lat } = this.centre
      // The town follows the finger: a move to the right shifts the centre west, a move down
      // shifts it north, because screen y grows downwards and latitude upwards.
      this.centre = new Point(lng - event.movementX * this.degrees, lat + event.movementY * this.degrees)
      this.draw()
    }
    canvas.onpointerup = () => this.tell('moveend')
    canvas.onwheel = event => {
      // Leaves before `preventDefault`, so with zooming off the wheel scrolls the page.
      if (this.isFixed) return
      event.preventDefault()
      this.zoom = Math.min(18, Math.max(options.minZoom, this.zoom - Math.sign(event.deltaY)))
      this.draw()
      this.tell('zoomend')
    }
  }

  getCenter = () => this.centre
  disableScrollWheelZoom = () => void (this.isFixed = true)
  addOverLay(overlay: Marker | DrawnCircle) {
    this.overlays.push(overlay)
    if (overlay instanceof DrawnCircle) overlay.addEventListener('change', () => this.draw())
    this.draw()
  }
  centerAndZoom(point: LngLat, zoom: number) {
    this.centre = point
    this.zoom = zoom
    this.draw()
    this.tell('moveend')
  }
  private tell = (event: MapEvent) => this.dispatchEvent(new Event(event))

  /** Of one px. */
  private get degrees() {
    // At zoom 0 the 360 degrees span 256 px, and each further level halves the degrees per px. At
    // zoom 18 a block of 0.001 degrees is about 186 px wide.
    return 360 / 256 / 2 ** this.zoom
  }

  private draw() {
    const { canvas, centre, degrees } = this
    const { clientWidth: width, clientHeight: height } = canvas
    // Setting the size also clears the canvas and resets its transform, so the scale below starts
    // afresh on each drawing instead of multiplying.
    canvas.width = width * devicePixelRatio
    canvas.height = height * devicePixelRatio
    const pen = canvas.getContext('2d')!
    pen.scale(devicePixelRatio, devicePixelRatio)
    pen.fillStyle = '#eef0ea'
    pen.fillRect(0, 0, width, height)

    const [column, row] = blockOf(centre)
    const size = BLOCK / degrees
    // Blocks from the centre to the edge, with one to spare, so that streets and places cut by the
    // edge are still drawn.
    const [across, up] = [Math.ceil(width / size / 2) + 1, Math.ceil(height / size / 2) + 1]
    const x = (lng: number) => width / 2 + (lng - centre.lng) / degrees
    const y = (lat: number) => height / 2 - (lat - centre.lat) / degrees

    // From far above only the streets that are wide enough to be seen.
    const every = Math.ceil(30 / size)
    // At zoom 14 a block is about 12 px, `every` is 3 and one street in three is drawn. The test
    // uses the street's own number, not its place on the screen, so panning doesn't make streets
    // jump.
    const isSeen = (street: number) => !(street % every)
    pen.fillStyle = '#fff'
    for (let c = column - across; c <= column + across; c++)
      if (isSeen(c)) pen.fillRect(x(c * BLOCK) - 3, 0, c % 3 || every > 1 ? 6 : 14, height)
    for (let r = row - up; r <= row + up; r++)
      if (isSeen(r)) pen.fillRect(0, y(r * BLOCK) - 3, width, r % 2 || every > 1 ? 6 : 16)

    pen.font = '11px system-ui, sans-serif'
    pen.textAlign = 'center'
    for (let c = column - across; size > 20 && c <= column + across; c++)
      for (let r = row - up; r <= row + up; r++) {
        const place = placeAt(c, r)
        pen.fillStyle = `hsl(${place.name.length * 90} 45% 50%)`
        pen.fillRect(x(place.lng) - 3, y(place.lat) - 3, 6, 6)
        pen.fillStyle = '#555'
        if (size > 60) pen.fillText(place.name, x(place.lng), y(place.lat) + 16)
      }

    for (const overlay of this.overlays) {
      const isCircle = overlay instanceof DrawnCircle
      pen.beginPath()
      // Metres become degrees and then px: 100 metres at zoom 18 are about 168 px. A marker has a
      // fixed 6 px. The end angle 7 is more than a full turn, which closes the circle.
      pen.arc(x(overlay.point.lng), y(overlay.point.lat), isCircle ? overlay.radius / 111_000 / degrees : 6, 0, 7)
      // The two added digits are the alpha of a hex colour, so `fillColor` must be written as
      // `#rrggbb`.
      pen.fillStyle = isCircle ? overlay.style.fillColor + '42' : '#1f6feb'
      pen.strokeStyle = isCircle ? overlay.style.color : '#fff'
      pen.lineWidth = 2
      pen.setLineDash(isCircle ? [5, 5] : [])
      pen.fill()
      pen.stroke()
    }
  }
}

class Search {
  private found: Poi[] = []
  private page = 0

  constructor(
    private readonly map: ApiMap,
    private readonly options: { pageCapacity: number; onSearchComplete(result: SearchResult): void },
  ) {}

  search(keyword: string) {
    this.answer(placesAround(this.map.getCenter(), 3000, keyword))
  }
  /** The real one looks for words of the address; here everything near is a neighbour. */
  searchNearby(_: string, centre: LngLat, metres: number) {
    // Cut to one page before it is stored, so `count` is at most `pageCapacity` and `nextPage`
    // finds nothing more.
    this.answer(placesAround(centre, metres).slice(0, this.options.pageCapacity))
  }
  nextPage() {
    this.answer(this.found, this.page + 1)
  }
  /**
   * Remembers the whole list for `nextPage`. With 10 to a page, page 1 holds places 10 to 19; past
   * the end `pois` is empty, while `count` stays the whole number.
   */
  private answer(found: Poi[], page = 0) {
    this.found = found
    this.page = page
    const { pageCapacity, onSearchComplete } = this.options
    const pois = found.slice(page * pageCapacity, (page + 1) * pageCapacity)
    setTimeout(onSearchComplete, 100, { resultType: 1, count: found.length, pois })
  }
}

class Geocoder {
  getLocation(point: LngLat, answer: (result: GeocoderResult) => void) {
    // Sorts a copy, because `Geolocation` takes the first of `CITIES` as the phone's position.
    const [nearest] = [...CITIES].sort((a, b) => distance(a, point) - distance(b, point))
    // Relies on six parts in this order, so a name in `CITIES` mustn't contain a space.
    const [province, province_code, city, city_code, county, county_code] = nearest.names.split(' ')
    const { address } = placeAt(...blockOf(point))
    const addressComponent = { address, province, province_code, city, city_code, county, county_code }
    setTimeout(answer, 100, { status: '0', addressComponent, location: { lon: point.lng, lat: point.lat } })
  }
}

class Geolocation {
  getCurrentPosition(answer: (fix: { lnglat: LngLat }) => void) {
    setTimeout(answer, 100, { lnglat: CITIES[0] })
  }
}

window.T = {
  Map: DrawnMap,
  LngLat: Point,
  Marker,
  Circle: DrawnCircle,
  Geocoder,
  LocalSearch: Search,
  Geolocation,
  Tool: {},
} satisfies MapApi

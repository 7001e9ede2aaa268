/** What we use of the map service's web API 4.0. The simulated phone's drawn map defines the same. */
export interface MapApi {
  Map: new (
    container: string,
    options: { projection: 'EPSG:4326'; zoom: number; minZoom: number; center: LngLat },
  ) => ApiMap
  LngLat: new (lng: number, lat: number) => LngLat
  Geocoder: new () => { getLocation(point: LngLat, answer: (result: GeocoderResult) => void): void }
  LocalSearch: new (
    map: ApiMap,
    options: { pageCapacity: number; onSearchComplete(result: SearchResult): void },
  ) => LocalSearch
  Marker: new (point: LngLat) => Overlay
  /** Metres. */
  Circle: new (centre: LngLat, radius: number, style: CircleStyle) => Circle
  Geolocation: new () => { getCurrentPosition(answer: (fix: { lnglat?: LngLat }) => void): void }
  Tool: unknown
}

export interface LngLat {
  lng: number
  lat: number
}

export type MapEvent = 'moveend' | 'zoomend'

/** Something drawn on the map. */
export type Overlay = object

export interface Circle extends Overlay {
  setRadius(metres: number): void
}

export interface CircleStyle {
  color: string
  weight: number
  fillColor: string
  fillOpacity: number
  lineStyle: 'solid' | 'dashed'
}

export interface ApiMap {
  addOverLay(overlay: Overlay): void
  disableScrollWheelZoom(): void
  getCenter(): LngLat
  centerAndZoom(point: LngLat, zoom: number): void
  addEventListener(event: MapEvent, handler: () => void): void
  removeEventListener(event: MapEvent, handler: () => void): void
}

export interface LocalSearch {
  /** Type 1 is an ordinary search. */
  search(keyword: string, type: 1): void
  searchNearby(keyword: string, centre: LngLat, metres: number): void
  nextPage(): void
}

export interface GeocoderResult {
  /** "0" when there is an address. */
  status: string
  addressComponent?: {
    /** Street and number, or the nearest known place. */
    address: string
    province: string
    province_code: string
    city: string
    city_code: string
    county: string
    county_code: string
  }
  location?: { lon: number; lat: number }
}

export interface SearchResult {
  /** 1 is a list of places; the others are cities, bus lines and the like. */
  resultType: number
  /** Of all pages. */
  count?: number
  pois?: Poi[]
}

export interface Poi {
  hotPointID: string
  name: string
  address: string
  /** "longitude,latitude". */
  lonlat: string
}

declare global {
  interface Window {
    T?: MapApi
  }
}

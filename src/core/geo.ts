/*
 * Reads the phone's position, converts points between the three map systems and measures
 * distances. GCJ-02 is the hub: the ways between WGS-84 and BD-09 pass through it. The shift comes
 * from `delta`, a formula over the WGS-84 point, so going forward is direct, while going back is
 * either estimated in one step or searched for.
 */
import { requestPermission } from './permissions'
import { shell } from './shell'

/*
 * Maps in China use three systems: WGS-84 (satellites), GCJ-02 (Amap, Tencent: shifted by law) and BD-09 (Baidu: shifted
 * once more). All functions take latitude and longitude in degrees and answer [latitude, longitude].
 */
type Point = [lat: number, lng: number]

const { PI, sin, cos, sqrt, abs, atan2 } = Math
const SEMI_MAJOR_AXIS = 6378245
const ECCENTRICITY_SQUARED = 0.006693421622965943
const BAIDU_ANGLE = (3000 * PI) / 180
const EARTH_RADIUS = 6_371_000
const radians = (degrees: number) => (degrees / 180) * PI

/** The phone's position in WGS-84. */
export async function getLocation() {
  await requestPermission(['android.permission.ACCESS_FINE_LOCATION'], '需要使用位置权限来获取定位')
  if (!shell.geolocation) throw new Error('no geolocation')
  return shell.geolocation.position({ timeout: 5000 })
}

/**
 * Works in polar form with longitude as x and latitude as y: radius and angle are each disturbed a
 * little, then a fixed offset is added.
 */
export function gcj2BD09(lat: number, lng: number): Point {
  const z = sqrt(lng ** 2 + lat ** 2) + 0.00002 * sin(lat * BAIDU_ANGLE)
  const theta = atan2(lat, lng) + 0.000003 * cos(lng * BAIDU_ANGLE)
  return [z * sin(theta) + 0.006, z * cos(theta) + 0.0065]
}

/**
 * Takes off the offset first, then the disturbance. That is computed from the BD-09 point instead
 * of the unknown GCJ-02 one, so the way back is close but not exact.
 */
export function bd092GCJ(lat: number, lng: number): Point {
  const x = lng - 0.0065
  const y = lat - 0.006
  const z = sqrt(x ** 2 + y ** 2) - 0.00002 * sin(y * BAIDU_ANGLE)
  const theta = atan2(y, x) - 0.000003 * cos(x * BAIDU_ANGLE)
  return [z * sin(theta), z * cos(theta)]
}

export const bd092WGS = (lat: number, lng: number) => gcj2WGS(...bd092GCJ(lat, lng))
export const wgs2BD09 = (lat: number, lng: number) => gcj2BD09(...wgs2GCJ(lat, lng))

/**
 * With sign -1 the shift is taken at the point already shifted, not at the one sought, which is
 * why this way back is a few metres off.
 */
function shifted(lat: number, lng: number, sign: 1 | -1): Point {
  if (outOfChina(lat, lng)) return [lat, lng]
  const [north, east] = delta(lat, lng)
  return [lat + sign * north, lng + sign * east]
}

export const wgs2GCJ = (lat: number, lng: number) => shifted(lat, lng, 1)

/** Right to a few metres. */
export const gcj2WGS = (lat: number, lng: number) => shifted(lat, lng, -1)

/** By halving a box around the point until its centre, shifted, meets the point. */
export function gcj2WGSExactly(lat: number, lng: number): Point {
  let [south, north, west, east] = [lat - 0.01, lat + 0.01, lng - 0.01, lng + 0.01]
  for (let round = 0; ; round++) {
    const centre: Point = [(south + north) / 2, (west + east) / 2]
    const [shiftedLat, shiftedLng] = wgs2GCJ(...centre)
    // The limit on rounds ends the loop should rounding keep the centre from meeting the point.
    // Abroad nothing is shifted, so the first centre already fits.
    if ((abs(shiftedLat - lat) < 1e-9 && abs(shiftedLng - lng) < 1e-9) || round > 10_000) return centre
    // A centre that lands north of the point lies too far north itself, so the northern edge moves
    // in; longitude is halved likewise in the same round.
    if (shiftedLat > lat) north = centre[0]
    else south = centre[0]
    if (shiftedLng > lng) east = centre[1]
    else west = centre[1]
  }
}

/** Metres. */
export function distance(latA: number, lngA: number, latB: number, lngB: number) {
  const halfway = (a: number, b: number) => sin(radians(a - b) / 2) ** 2
  const chord = halfway(latA, latB) + cos(radians(latA)) * cos(radians(latB)) * halfway(lngA, lngB)
  // Rounding can lift the root just above 1 for opposite points, where `asin` would answer NaN.
  return 2 * EARTH_RADIUS * Math.asin(Math.min(1, sqrt(chord)))
}

/** By how much GCJ-02 is shifted here. */
export function delta(lat: number, lng: number): Point {
  // The transforms give metres; the earth's radii of curvature at this latitude turn them into
  // degrees.
  const magic = 1 - ECCENTRICITY_SQUARED * sin(radians(lat)) ** 2
  const meridian = (SEMI_MAJOR_AXIS * (1 - ECCENTRICITY_SQUARED)) / (magic * sqrt(magic))
  const parallel = (SEMI_MAJOR_AXIS / sqrt(magic)) * cos(radians(lat))
  return [
    (transformLat(lng - 105, lat - 35) * 180) / (meridian * PI),
    (transformLon(lng - 105, lat - 35) * 180) / (parallel * PI),
  ]
}

/**
 * A plain rectangle, so neighbouring countries inside it are shifted too.
 */
export const outOfChina = (lat: number, lng: number) => lng < 72.004 || lng > 137.8347 || lat < 0.8293 || lat > 55.8271

const ripples = (x: number) => ((20 * sin(6 * x * PI) + 20 * sin(2 * x * PI)) * 2) / 3

/**
 * x and y are degrees east of 105 and north of 35, negative on the other side, hence `abs` under
 * the root.
 */
export const transformLat = (x: number, y: number) =>
  -100 +
  2 * x +
  3 * y +
  0.2 * y * y +
  0.1 * x * y +
  0.2 * sqrt(abs(x)) +
  ripples(x) +
  ((20 * sin(y * PI) + 40 * sin((y / 3) * PI)) * 2) / 3 +
  ((160 * sin((y / 12) * PI) + 320 * sin((y / 30) * PI)) * 2) / 3

export const transformLon = (x: number, y: number) =>
  300 +
  x +
  2 * y +
  0.1 * x * x +
  0.1 * x * y +
  0.1 * sqrt(abs(x)) +
  ripples(x) +
  ((20 * sin(x * PI) + 40 * sin((x / 3) * PI)) * 2) / 3 +
  ((150 * sin((x / 12) * PI) + 300 * sin((x / 30) * PI)) * 2) / 3

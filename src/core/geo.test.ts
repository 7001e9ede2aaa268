/*
 * Checks the map conversions against fixed reference points and by sending four cities there and
 * back, and the distance against arcs of known length. `distance` also measures the round trips,
 * so an error in it would blur those limits.
 */
import { describe, expect, it } from 'vitest'
import * as geo from './geo'

const CITIES: [string, number, number][] = [
  ['Beijing', 39.9087, 116.3975],
  ['Harbin', 45.7567, 126.6424],
  ['Sanya', 18.2528, 109.512],
  ['Kashgar', 39.4677, 75.9938],
]

it.each([
  ['wgs2GCJ', geo.wgs2GCJ, 39.91640428150164, 116.41024449916938],
  ['gcj2BD09', geo.gcj2BD09, 39.92133699351021, 116.41036949371029],
  ['bd092GCJ', geo.bd092GCJ, 39.90865673957631, 116.39762729119315],
])('%s meets the known point', (_, convert, lat, lng) => {
  const converted = convert(39.915, 116.404)
  expect(converted[0]).toBeCloseTo(lat, 9)
  expect(converted[1]).toBeCloseTo(lng, 9)
})

describe.each(CITIES)('%s', (_, lat, lng) => {
  it('comes back from every system', () => {
    expect(geo.distance(lat, lng, ...geo.gcj2WGS(...geo.wgs2GCJ(lat, lng)))).toBeLessThan(5)
    expect(geo.distance(lat, lng, ...geo.bd092WGS(...geo.wgs2BD09(lat, lng)))).toBeLessThan(5)
    expect(geo.distance(lat, lng, ...geo.bd092GCJ(...geo.gcj2BD09(lat, lng)))).toBeLessThan(1)
  })

  it('comes back exactly', () => {
    // The inverse goes first: its result, shifted forward again, must land on the start within the
    // tolerance at which the search stops.
    const [backLat, backLng] = geo.wgs2GCJ(...geo.gcj2WGSExactly(lat, lng))
    expect(Math.abs(backLat - lat)).toBeLessThan(1e-9)
    expect(Math.abs(backLng - lng)).toBeLessThan(1e-9)
  })

  it('is no distance from itself', () => expect(geo.distance(lat, lng, lat, lng)).toBe(0))
})

// Longitude 2 lies west of the box in `outOfChina`, so both directions return their input.
it('shifts nothing abroad', () => {
  expect(geo.wgs2GCJ(48, 2)).toEqual([48, 2])
  expect(geo.gcj2WGS(48, 2)).toEqual([48, 2])
})

it('measures in metres', () => {
  // One degree on the equator is 6,371,000 × π / 180, about 111,194.9 metres.
  expect(geo.distance(0, 0, 0, 1)).toBeCloseTo(111_195, 0)
  expect(geo.distance(0, 0, 0, 180)).toBeCloseTo(Math.PI * 6_371_000, 0)
})

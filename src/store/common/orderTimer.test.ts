/*
 * Checks how many half-minute runs follow an order; with creation at 0, the window's end equals
 * its length.
 */
import { expect, it } from 'vitest'
import { orderTimer } from './orderTimer'

// 61 s plus the extra minute is 121 s, and 121 / 30 rounds up to 5.
it.each<[string, number | string | undefined, number | undefined, number?]>([
  ['a window of a quarter of an hour', 900_000, 32],
  ['digits as text', '60000', 4],
  ['a started half minute counts', 61_000, 5],
  ['closed at once: the news still has a minute', 0, 2],
  ['closed long ago', -60_000, undefined],
  ['no window', undefined, undefined],
  ['two minutes are left of it', 900_000, 4, 840_000],
])('%s', (_, expireTime, times, waited) =>
  expect(orderTimer({ createdDate: 0, expireTime }, waited)).toEqual(times && { frequency: 30_000, times }),
)

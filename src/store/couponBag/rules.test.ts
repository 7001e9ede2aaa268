/*
 * Pins down how the bag rules treat numbers that come as text, shares of nothing, and empty
 * filters.
 */
import { expect, it } from 'vitest'
import { kindCounts, noReceiveFilter, receiveQuery, shareOf } from './rules'

it('has no chip for a kind of which there is none, however the service writes that', () =>
  expect(kindCounts({ fullCount: 2, disContCount: '0', offSetCount: '', expandCount: '1' })).toEqual([
    '代金券×2',
    '膨胀券×1',
  ]))

it.each([
  [1, 3, 33.3],
  [5, 0, 0],
  [undefined, undefined, 0],
])('%s of %s is %s %%', (part, whole, share) => expect(shareOf(part, whole)).toBe(share))

it('asks for whole days, and for nothing that is empty', () => {
  // A text with a time but no zone is read as local time, so the expected moments hold in any time
  // zone.
  const at = (text: string) => new Date(text).getTime()
  const query = receiveQuery({ ...noReceiveFilter(), memberNick: '王', start: '2025-03-01', end: '2025-03-10' })
  // `toEqual` ignores keys that are undefined, so the empty phone and bag name need no mention
  // here.
  expect(query).toEqual({
    channels: [],
    memberNick: '王',
    starTime: at('2025-03-01T00:00:00'),
    endTime: at('2025-03-10T23:59:59.999'),
  })
})

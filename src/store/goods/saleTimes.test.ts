/*
 * Follows a sale limit from the form to the request and back, and checks the helpers for its clock
 * times. Most cases start from `limited`, which has a first day, no last day, weekdays out of
 * order and one range.
 */
import { expect, it } from 'vitest'
import { emptyLimit, hasSameRanges, limitOf, limitRequest, rightWayRound, type SaleLimit } from './saleTimes'

const evening = { startTime: '17:00', endTime: '21:00' }
/**
 * Month 4 is May. The start is already midnight, so the round trip below can give it back
 * unchanged.
 */
const limited: SaleLimit = {
  saleLimitType: 'LIMIT_TIME',
  startTimeMillis: new Date(2024, 4, 1).getTime(),
  endTimeMillis: null,
  week: [2, 3, 1],
  type: 'LIMIT_TIME',
  ranges: [evening],
}

// `toMatchObject` compares just the fields a case lists, but an empty `limitTimeDetail` matches
// only an empty array.
it.each<[string, Partial<SaleLimit>, object]>([
  ['days stay in the order in which they were chosen', {}, { week: '2、3、1', limitTimeDetail: [evening] }],
  [
    'midnight of the first day, null without a last one',
    { startTimeMillis: new Date(2024, 4, 1, 15, 30).getTime() },
    { startTimeMillis: limited.startTimeMillis, endTimeMillis: null },
  ],
  ['all day sends no times', { type: 'ALL_DAY' }, { type: 'ALL_DAY', limitTimeDetail: [] }],
  [
    'at all times sends nothing else',
    { saleLimitType: 'ALL_TIME' },
    { startTimeMillis: '', endTimeMillis: '', week: '', type: '', limitTimeDetail: [] },
  ],
])('%s', (_, changes, request) =>
  expect(limitRequest({ ...limited, ...changes }, ['g'])).toMatchObject({ ...request, goodsId: ['g'] }),
)

it('what was saved is shown again', () => {
  // What is left after taking out the other three fields is the dates, `week` and `type`, the
  // shape stored as `goodsLimitSale`.
  const { saleLimitType, limitTimeDetail, goodsId, ...goodsLimitSale } = limitRequest(limited, [])
  const detail = { saleLimitType, goodsLimitSale, goodsLimitSaleTimeList: limitTimeDetail }
  expect(limitOf(detail)).toEqual(limited)
  expect(limitOf({ ...detail, saleLimitType: 'ALL_TIME' })).toEqual(emptyLimit())
  expect(limitOf(undefined)).toEqual(emptyLimit())
})

it.each([
  ['18:00', '09:00', '09:00~18:00'],
  ['10:00', '10:00', '10:00~10:00'],
])('%s to %s is %s', (startTime, endTime, told) =>
  expect(Object.values(rightWayRound({ startTime, endTime })).join('~')).toBe(told),
)

it('the same times twice are a mistake, unless they are not sent', () => {
  // The third is a copy, so ranges must be compared by their times and not by identity. Without
  // the first, two remain that share only their end.
  const ranges = [evening, { startTime: '18:00', endTime: '21:00' }, { ...evening }]
  expect(hasSameRanges({ ...limited, ranges })).toBe(true)
  expect(hasSameRanges({ ...limited, ranges: ranges.slice(1) })).toBe(false)
  expect(hasSameRanges({ ...limited, ranges, type: 'ALL_DAY' })).toBe(false)
})

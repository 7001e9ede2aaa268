/*
 * Pins down how dates are read, written and counted, with zone and clock fixed before each test,
 * since most helpers use local time and several fall back on the present moment.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { aryToDate, dateToAry, formatDate, getAge, timeFormat, transDate, nextDay } from './date'

beforeEach(() => {
  vi.stubEnv('TZ', 'Asia/Shanghai')
  // The last day of a 31-day month at noon, with 7 ms that show when a result was filled up from
  // now.
  vi.useFakeTimers({ now: new Date(2024, 2, 31, 12, 0, 0, 7) })
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
})

describe('formatDate', () => {
  // This table is built before the zone is stubbed, so of its one ready-made `Date` only the
  // milliseconds are compared.
  it.each([
    [undefined, undefined, '2024-03-31 12:00:00'],
    ['2024-01-05', undefined, '2024-01-05 00:00:00'],
    ['2024-01-05 08:03:09', 'yy/M/d H:m:s', '24/1/5 8:3:9'],
    ['2024-12-15 08:03:09', 'M月d日 第q季度', '12月15日 第4季度'],
    ['2024-01-05T00:30:00Z', 'HH:mm', '08:30'],
    ['2024-01-07 00:30', 'w h:mm', '周日 12:30'],
    ['2024年1月5日 08:30', undefined, '2024年1月5日 08:30'],
    [new Date(2024, 0, 5, 0, 0, 0, 42), 'SSS S', '042 42'],
  ])('%s as %s', (value, pattern, text) => expect(formatDate(value, pattern)).toBe(text))
})

// 12:01 is a minute ahead of the clock and so gets the full date. Words that are no date come back
// unchanged.
it.each([
  [undefined, ''],
  ['2024-03-31 00:00', '00:00'],
  ['2024-03-30 23:59', '3月30日'],
  ['2024-03-03 12:00', '3月3日'],
  ['2023-12-31 23:59', '2023年12月31日'],
  ['2024-03-31 12:01', '2024年3月31日'],
  ['刚刚', '刚刚'],
])('the row label of %s is "%s"', (value, label) => expect(transDate(value)).toBe(label))

it.each([
  [59.9, '00:00:59'],
  [75, '00:01:15'],
  [3600, '01:00:00'],
  [3725, '01:02:05'],
  [360_000, '100:00:00'],
])('%s seconds', (seconds, text) => expect(timeFormat(seconds)).toBe(text))

// On 31 March a birthday of that day counts as reached: 2024 - 2023 + 1 = 2. For 1 April the 1 is
// not added yet.
it.each([
  ['2023-03-31', 2],
  ['2023-04-01', 1],
  ['2000-02-29', 25],
])('somebody born on %s is in year %i', (birthday, age) => expect(getAge(birthday)).toBe(age))

it('fills the picker columns', () => {
  expect(dateToAry(new Date(2024, 0, 5, 8), ['year', 'month', 'day', 'hour', 'week'])).toEqual([
    '2024',
    '01',
    '05',
    '08',
    '0',
  ])
})

// February 2023 without a day column would take the 31st from now, and is cut to 28.
it.each([
  ['a day of a shorter month', ['2024', '02', '15'], ['year', 'month', 'day'], '2024-02-15 12:00:00.7'],
  ['a shorter month alone', ['2023', '02'], ['year', 'month'], '2023-02-28 12:00:00.7'],
  ['a time alone', ['08', '30'], ['hour', 'minute'], '2024-03-31 08:30:00.7'],
])('reads %s from the picker', (_, values, names, moment) =>
  expect(formatDate(aryToDate(values, names), 'yyyy-MM-dd HH:mm:ss.S')).toBe(moment),
)

it('counts the next day by the calendar', () =>
  expect(nextDay(new Date(2024, 0, 31, 10).getTime())).toBe(new Date(2024, 1, 1, 10).getTime()))

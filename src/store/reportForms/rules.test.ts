/*
 * Checks the pure rules behind the report screens: the limit of a year, taps on filter keys, the
 * query made from a filter, the merging of days across pages, and the periods of the tabs. Dates
 * are built and expected in local time.
 */
import { expect, it } from 'vitest'
import { filterQuery, isOverYear, mergeDays, payModeChips, periodOf, tapKey } from './rules'

const at = (text: string) => new Date(text).getTime()

// From 2025-03-15 the limit is the last millisecond of 2026-03-14, and reaching it already counts
// as over. From 2024-03-01 the day before March 1 is February 28, as 2025 is no leap year.
it.each([
  ['2025-03-15', '2026-03-13', false],
  ['2025-03-15', '2026-03-14', true],
  ['2024-03-01', '2025-02-27', false],
  ['2024-03-01', '2025-02-28', true],
])('from %s to %s: more than a year is %s', (start, end, over) =>
  expect(isOverYear({ start: at(`${start}T00:00`), end: at(`${end}T00:00`) })).toBe(over),
)

it.each<[string, string[], string, number, string[]]>([
  ['a key takes the place of "all"', ['un_limit'], 'paid', 1, ['paid']],
  ['the first tap keeps what an earlier filter has left', ['paid'], 'paid', 1, ['paid']],
  ['the next one takes it back, and nothing may remain', ['paid'], 'paid', 2, []],
  ['"all" stands alone', ['paid', 'cancel'], 'un_limit', 3, ['un_limit']],
])('%s', (_, chosen, tapped, taps, then) => expect(tapKey(chosen, tapped, taps)).toEqual(then))

it('restricts nothing by "all", by empty lists and by empty words', () => {
  const range = { start: at('2024-05-02T10:00'), end: at('2024-05-03T10:00') }
  // Keys that restrict nothing are present but undefined, which `toEqual` treats as absent.
  expect(filterQuery(range, { payType: ['un_limit'], stateList: [], customer: ['fit'], memberTxt: '' })).toEqual({
    startTime: at('2024-05-02T00:00'),
    endTime: at('2024-05-03T23:59:59.999'),
    memberTypes: ['fit'],
  })
  expect(payModeChips([{ id: 'CASH', modeName: '现金' }]).map(({ payType }) => payType)).toEqual([
    'un_limit',
    'CASH',
    'other',
  ])
})

// The two parts of day "1" came with 5 and 7; the merged day keeps 5, not 12, since each part
// already bears a sum for the day.
it('shows a day once that went on on the next page, with its first sum', () => {
  const day = (payDate: string, money: number, ...data: number[]) => ({ payDate, week: '', money, data })
  expect(mergeDays([day('2', 9, 1, 2), day('1', 5, 3), day('1', 7, 4), day('0', 1, 5)])).toEqual([
    day('2', 9, 1, 2),
    day('1', 5, 3, 4),
    day('0', 1, 5),
  ])
})

it('counts this month from its first day', () => {
  const now = at('2024-05-01T00:10')
  // Yesterday is `now` less 24 hours and keeps the time of day.
  expect([periodOf(1, now).end, periodOf(2, now)]).toEqual([
    at('2024-04-30T00:10'),
    { start: at('2024-05-01T00:00'), end: now },
  ])
})

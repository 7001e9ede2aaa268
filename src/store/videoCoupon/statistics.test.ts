/*
 * Checks that a period of figures covers a year at most: which days each end may take, given the
 * other, and when a half-open period is refused. "Today" is passed in, so results don't depend on
 * the clock.
 */
import { expect, it } from 'vitest'
import { formatDate } from '@/core/date'
import { periodBounds, periodRefusal } from './statistics'

const TODAY = new Date(2024, 4, 31)

// A start of 2022-03-01 caps the end at 2023-03-01; from 2024-03-01 a year would pass today, so
// today is the cap.
it.each([
  ['', '', '2023-05-31 2024-05-31', '2023-05-31 2024-05-31'],
  ['2022-03-01', '', '2023-05-31 2024-05-31', '2022-03-01 2023-03-01'],
  ['2024-03-01', '', '2023-05-31 2024-05-31', '2024-03-01 2024-05-31'],
  ['', '2023-12-31', '2022-12-31 2023-12-31', '2023-05-31 2024-05-31'],
])('from "%s" to "%s" the start may lie in %s, the end in %s', (start, end, ...spans) => {
  const bounds = periodBounds({ start, end }, TODAY)
  expect([bounds.start, bounds.end].map(span => span.map(day => formatDate(day, 'yyyy-MM-dd')).join(' '))).toEqual(
    spans,
  )
})

// Exactly a year back is still accepted, a day more isn't.
it.each([
  ['2023-05-30', '', '请选择终止时间'],
  ['2023-05-31', '', undefined],
  ['', '2024-05-01', '请选择起始时间'],
  ['2022-01-01', '2022-02-01', undefined],
])('from "%s" to "%s": %s', (start, end, missing) => {
  const refusal = periodRefusal({ start, end }, TODAY)
  if (missing) expect(refusal).toContain(missing)
  else expect(refusal).toBeUndefined()
})

/*
 * Checks how texts become date parts, and how each picker column is narrowed by the values chosen
 * before it.
 */
import { expect, it } from 'vitest'
import { dateColumns, partsOf } from './dateColumns'

const settled = (chosen: string, min: string, max: string, count = 6) => {
  const { columns, values } = dateColumns(partsOf(chosen), partsOf(min), partsOf(max), count)
  return { values: values.join(' '), offered: columns.map(column => `${column[0].text}–${column.at(-1)!.text}`) }
}

it.each([
  ['2024-03-05 09:07:02', '2024 3 5 9 7 2'],
  ['2024/3/5', '2024 3 5 0 0 0'],
  ['2024-03', '2024 3 1 0 0 0'],
  ['2024', '2024 1 1 0 0 0'],
])('reads %s as local time', (text, parts) => expect(partsOf(text).join(' ')).toBe(parts))

it('offers on the last day only what lies before the end', () => {
  // An end without a time is midnight, so on that day 10:20:30 is cut to 0:00:00 and each time
  // column has one entry.
  expect(settled('2034-12-31 10:20:30', '2014', '2034-12-31')).toEqual({
    values: '2034 12 31 0 0 0',
    offered: ['2014年–2034年', '1月–12月', '1日–31日', '0时–0时', '0分–0分', '0秒–0秒'],
  })
})

it('starts within the first year, month and day at the first moment', () => {
  // Hour 8 is raised to 9, the first one allowed; as that equals the minimum, the minutes start at
  // 30 as well.
  expect(settled('2024-05-10 08:00', '2024-05-10 09:30', '2026', 5)).toEqual({
    values: '2024 5 10 9 30',
    offered: ['2024年–2026年', '5月–12月', '10日–31日', '9时–23时', '30分–59分'],
  })
})

it.each([
  ['2024-04-31', '2024 4 30'],
  ['2024-02-31', '2024 2 29'],
  ['2023-02-31', '2023 2 28'],
])('keeps the day within the month: %s', (chosen, values) => {
  // Split by hand, so that day 31 reaches `dateColumns` without passing through a date.
  const [year, month, day] = chosen.split('-').map(Number)
  const picked = dateColumns([year, month, day], partsOf('2020'), partsOf('2030'), 3)
  expect(picked.values.join(' ')).toBe(values)
})

it('still offers a moment when the end lies before the beginning', () => {
  // The minutes would run from 3 to 1; the end is raised to 3, which leaves one entry.
  expect(settled('2024-05-10 08:00', '2024-05-10 08:03', '2024-05-10 08:01', 5).values).toBe('2024 5 10 8 3')
})

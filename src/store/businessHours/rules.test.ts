/*
 * Pins the order of the two ends of a range, the form that stored hours become, and what toSave
 * makes of that form: lists of texts or a message. Ranges are written as "start,end", just as they
 * are saved.
 */
import { expect, it } from 'vitest'
import { inOrder, toForm, toSave } from './rules'

const range = (text: string) => {
  const [startTime, endTime] = text.split(',')
  return { startTime, endTime }
}

// By rank 2-1 09:00 is 2010900 and 10-1 08:00 is 10010800, so February comes first, although as a
// text it would sort after October.
it.each([
  ['hours', '09:00,18:30', '09:00,18:30'],
  ['an end before the start', '18:30,09:00', '09:00,18:30'],
  ['twice the same', '09:00,09:00', undefined],
  ['months by their number', '10-1 08:00,2-1 09:00', '2-1 09:00,10-1 08:00'],
  ['a holiday that would run past new year', '12-30 00:00,1-3 23:59', '1-3 23:59,12-30 00:00'],
])('takes %s', (_, picked, taken) => expect(inOrder(range(picked))).toEqual(taken && range(taken)))

it('begins with the usual hours where there are none, and the week with Monday', () => {
  const leavesTime = [{ id: '1', ...range('5-1 00:00,5-3 23:59') }]
  expect(toForm({ week: [{ time: 7 }, { time: 1 }], openTimes: [], leavesTime })).toEqual({
    weekdays: [1, 7],
    openTimes: [range('09:00,18:00')],
    leavesTime: [range('5-1 00:00,5-3 23:59')],
  })
})

// Only an exact repeat is refused. Overlaps pass, and 2-30 is not checked against the calendar.
it.each([
  [
    'overlapping hours and a day that the month lacks',
    ['09:00,12:00', '10:00,12:00'],
    ['2-30 00:00,2-30 23:59'],
    undefined,
  ],
  ['the same hours twice', ['09:00,12:00', '09:00,12:00'], [], '请设置不同的营业时间段'],
  ['the same holiday twice', ['09:00,12:00'], ['5-1 00:00,5-3 23:59', '5-1 00:00,5-3 23:59'], '请设置不同的放假时间段'],
])('saves %s, or says why not', (_, open, closed, fault) => {
  const saved = toSave({ weekdays: [1], openTimes: open.map(range), leavesTime: closed.map(range) })
  expect(saved).toEqual(fault ?? { weekList: [1], openTimeList: open, leaveTimeList: closed })
})

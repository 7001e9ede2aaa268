/*
 * Checks the times to which a booking can be moved: how bookDays cuts five days into slots, which
 * slots it disables for notice, closed weekdays and holidays, and how placeOf finds a booking
 * among them. Helpers turn clock texts into timestamps and slots back into texts, so an
 * expectation reads like "10:00-11:00 off". The current time is handed in, by default 07:00 on one
 * fixed Friday, before the first slot begins.
 */
import { expect, it } from 'vitest'
import { formatDate, getDateTime } from '@/core/date'
import type { ShopOpenTime } from '@/store/businessHours/types'
import { bookDays, placeOf } from './slots'
import type { BookRecord, BookTimeSlot } from './types'

/** A Friday. */
const FRIDAY = '2027-04-30'
const at = (time: string, day = FRIDAY) => getDateTime(`${day} ${time}`)
const clock = (time: number) => formatDate(time, 'HH:mm')
const written = ({ stTime, etTime, disabled }: BookTimeSlot) =>
  `${clock(stTime)}-${clock(etTime)}${disabled ? ' off' : ''}`

/**
 * Gives ten slots: nine full hours from 08:00, then 17:00 to 17:59.
 */
const service = { businessStartTime: '08:00:00', businessEndTime: '17:59:59', serviceInterval: 60 }
const days = (rest: Partial<BookRecord> = {}, hours: ShopOpenTime = {}, now = at('07:00')) =>
  bookDays({ ...service, ...rest }, hours, now)
const today = (...question: Parameters<typeof days>) => days(...question)[0].times.map(written)

// At 90 minutes the seventh slot would run until 18:30 and is cut at 17:59. At 59 minutes the
// first one would end at 08:59:00, in the same minute as the day, so it takes the remaining
// seconds too. A missing length becomes 0 and is turned away before the loop, which would
// otherwise never move on.
it.each<[string, Partial<BookRecord>, string[]]>([
  [
    'the last one is cut',
    { serviceInterval: 90 },
    ['08:00-09:30', '09:30-11:00', '11:00-12:30', '12:30-14:00', '14:00-15:30', '15:30-17:00', '17:00-17:59'],
  ],
  ['less than a minute is no time', { serviceInterval: 59, businessEndTime: '08:59:59' }, ['08:00-08:59']],
  ['a service longer than the day', { serviceInterval: '1440' }, ['08:00-17:59']],
  ['hours without seconds', { businessStartTime: '08:00', businessEndTime: '09:30' }, ['08:00-09:00', '09:00-09:30']],
  ['an end before the start', { businessEndTime: '07:00:59' }, []],
  ['no length', { serviceInterval: null }, []],
  ['no hours', { businessStartTime: undefined }, []],
])('times of a day: %s', (_, rest, times) => expect(today(rest)).toEqual(times))

it('ends the last time with the last millisecond of the day', () => {
  expect(days()[0].times).toHaveLength(10)
  // The helper gives the start of the second; timesOn sets the milliseconds to 999.
  expect(days()[0].times[9].etTime).toBe(at('17:59:59') + 999)
})

// The slot running at 10:20 is still listed because it has not ended, but it is off because it has
// begun. Notice moves the earliest start: 30 minutes give 10:50, which 11:00 clears, while 60 give
// 11:20, so 12:00 is the first.
it.each<[string, BookRecord['advanceBookTime'], string]>([
  ['no notice', '', '11:00-12:00'],
  ['half an hour', 30, '11:00-12:00'],
  ['an hour, as a text', '60', '12:00-13:00'],
])('at 10:20 with %s the first time is %s', (_, advanceBookTime, first) => {
  const times = today({ advanceBookTime }, {}, at('10:20'))
  expect(times[0]).toBe('10:00-11:00 off')
  expect(times.find(time => !time.endsWith('off'))).toBe(first)
})

it('names five days, and closes those on which the shop is closed', () => {
  // Saturday and Sunday are left out. Sunday is 7 here but 0 in getDay, so bookDays has to
  // translate it.
  const week = [1, 2, 3, 4, 5].map(time => ({ time }))
  const named = days({}, { week }).map(({ weekName, weekDate, times }) => [
    weekName,
    formatDate(weekDate, 'MM-dd HH:mm'),
    times.every(({ disabled }) => disabled),
  ])
  // The first day carries the current time itself, the others their midnight.
  expect(named).toEqual([
    ['今天', '04-30 07:00', false],
    ['明天', '05-01 00:00', true],
    ['周日', '05-02 00:00', true],
    ['周一', '05-03 00:00', false],
    ['周二', '05-04 00:00', false],
  ])
})

it('closes the times that lie wholly in a holiday', () => {
  const leavesTime = [
    { id: '1', startTime: '4-30 16:30', endTime: '5-1 09:30' },
    { id: '2', startTime: '5-2 00:00', endTime: '5-2 17:59' },
  ]
  // Slots that a holiday only touches stay open: 16:00-17:00 begins before 16:30, and 09:00-10:00
  // on the next day ends after 09:30.
  const off = days({}, { leavesTime }).map(({ times }) =>
    times.filter(({ disabled }) => disabled).map(({ stTime }) => clock(stTime)),
  )
  expect(off[0]).toEqual(['17:00'])
  expect(off[1]).toEqual(['08:00'])
  // The last slot ends at 17:59:59.999 but is compared by the minute, so a holiday until 17:59
  // covers it.
  expect(off[2]).toHaveLength(10)
})

it('ends a holiday with the month that lacks its last day', () => {
  // No date is built from 2-31. As ranks, its end is 2312359 and the first of March begins at
  // 3010000, so the holiday cannot spill over.
  const leavesTime = [{ id: '1', startTime: '2-28 00:00', endTime: '2-31 23:59' }]
  const off = days({}, { leavesTime }, at('07:00', '2027-02-28')).map(({ times }) => times[0].disabled)
  expect(off).toEqual([true, false, false, false, false])
})

// Day and time are looked up separately: 14:30 finds its day but no slot. The last day on offer is
// 05-04, so a booking on 05-05 falls back to the first tab.
it.each([
  ['tomorrow', '2027-05-01', '14:00', '15:00', 1, '14:00-15:00'],
  ['at a time that is offered no more', '2027-05-01', '14:30', '15:30', 1, undefined],
  ['later than the days on offer', '2027-05-05', '14:00', '15:00', 0, undefined],
])('finds a booking %s', (_, day, start, end, tab, time) => {
  const booking = { bookOnDoorStartTime: at(start, day), bookOnDoorEndTime: at(end, day) }
  const place = placeOf(booking, days())
  expect(place.day).toBe(tab)
  expect(place.slot && written(place.slot)).toBe(time)
})

import { formatDate, getDateObj, MINUTE, startOfDay } from '@/core/date'
import { rank } from '@/store/businessHours/rules'
import type { ShopOpenTime } from '@/store/businessHours/types'
import type { BookDayTab, BookRecord, BookTimeSlot } from './types'

const DAYS = 5

type Service = Partial<
  Pick<BookRecord, 'businessStartTime' | 'businessEndTime' | 'serviceInterval' | 'advanceBookTime'>
>

/** The days to which a booking can be moved, with the times of its service that are not over. A shop without
 * weekdays is open every day, and its holidays return every year. */
export function bookDays(service: Service, { week, leavesTime }: ShopOpenTime, now: number): BookDayTab[] {
  const earliest = now + (Number(service.advanceBookTime) || 0) * MINUTE
  return Array.from({ length: DAYS }, (_, at) => {
    const date = new Date(startOfDay(now))
    date.setDate(date.getDate() + at)
    const isOpen = !week?.length || week.some(({ time }) => time === (date.getDay() || 7))
    const times = timesOn(date, service).filter(({ etTime }) => etTime > now)
    for (const slot of times) slot.disabled = !isOpen || isClosed(slot, leavesTime) || (!at && slot.stTime <= earliest)
    return { weekName: ['今天', '明天'][at] ?? formatDate(date, 'w'), weekDate: at ? date.getTime() : now, times }
  })
}

/** Whether a time lies wholly in a holiday, which has no year and may end on a day that the month lacks. */
function isClosed({ stTime, etTime }: BookTimeSlot, holidays: ShopOpenTime['leavesTime'] = []) {
  const [start, end] = [stTime, etTime].map(time => rank(formatDate(time, 'M-d HH:mm')))
  return holidays.some(({ startTime, endTime }) => rank(startTime) <= start && end <= rank(endTime))
}

/** One after the other from the first bookable time to the last, where the last one is cut. */
function timesOn(date: Date, { businessStartTime, businessEndTime, serviceInterval }: Service) {
  const clock = (time?: string) => getDateObj(`${formatDate(date, 'yyyy-MM-dd')} ${time}`)
  const end = clock(businessEndTime).setMilliseconds(999)
  const step = Number(serviceInterval) * MINUTE
  const times: BookTimeSlot[] = []
  if (!(step >= MINUTE)) return times
  for (let stTime = clock(businessStartTime).getTime(); stTime < end;) {
    const next = stTime + step
    // What is left after it would be less than a minute.
    const etTime = Math.floor(next / MINUTE) < Math.floor(end / MINUTE) ? next : end
    times.push({ stTime, etTime, disabled: false })
    stTime = etTime
  }
  return times
}

type Booked = Partial<Pick<BookRecord, 'bookOnDoorStartTime' | 'bookOnDoorEndTime'>>

/** Where the booking lies in these days: its day, or today, and its own time, also when nobody could choose it now. */
export function placeOf({ bookOnDoorStartTime: start, bookOnDoorEndTime: end }: Booked, days: BookDayTab[]) {
  const same = (one: number, other: number | undefined, pattern: string) =>
    !!other && formatDate(one, pattern) === formatDate(other, pattern)
  const at = days.findIndex(({ weekDate }) => same(weekDate, start, 'yyyy-MM-dd'))
  const slot = days[at]?.times.find(({ stTime, etTime }) => same(stTime, start, 'HH:mm') && same(etTime, end, 'HH:mm'))
  return { day: Math.max(0, at), slot }
}

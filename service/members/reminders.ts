import { DAY } from '@/core/date'
import type { RepeatQuestion, ServiceReminder } from '@/store/reminder/types'
import { table } from '../core/data'
import type { Field } from '../core/fields'
import { refuse } from '../core/refusal'

export const reminders = table<ServiceReminder & { tenantId: string }>('reminders')

const WEEKDAYS = ['Sun', 'Mon', 'Tue', 'Wed', 'Thur', 'Fri', 'Sat']

/** Whether a repeating reminder falls due on a day, so many days after it began. */
const falls: Record<ServiceReminder['repeatType'], (value: string, date: Date, days: number) => boolean> = {
  day: (value, _, days) => days > 0 && days % Number(value) === 0,
  week: (value, date) => value.split(',').includes(WEEKDAYS[date.getDay()]),
  month: (value, date) =>
    value === 'monthEnd' ? new Date(date.getTime() + DAY).getDate() === 1 : date.getDate() === Number(value),
}

/** The next moment at which a repeating reminder falls due. One that was finished early does not come back that day. */
export function nextTime({ repeatType, repeatValue, time, startTime = 0 }: RepeatQuestion, now = Date.now()) {
  const last = Math.max(startTime, now)
  const start = new Date(startTime || now)
  const [hour, minute] = time.split(':').map(Number)
  for (let days = 0; days < 9999; days++) {
    const date = new Date(start.getFullYear(), start.getMonth(), start.getDate() + days, hour, minute)
    if (date.getTime() > last && falls[repeatType](String(repeatValue), date, days)) return date.getTime()
  }
  return refuse('请检查提醒周期')
}

/** A day of the month comes as a number. */
export const repeatValue: Field<string> = value => String(value ?? '')

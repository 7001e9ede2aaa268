/** Milliseconds. */
export const MINUTE = 60_000
export const HOUR = 60 * MINUTE
export const DAY = 24 * HOUR

/** Milliseconds, a date or a text in local time; nothing means now. */
export type DateValue = Date | number | string | null | undefined

export function getDateObj(value?: DateValue) {
  if (value instanceof Date) return value
  if (value === undefined || value === null || value === '') return new Date()
  // Some phones cannot read "2024-01-05 08:30", and all take "2024-01-05" for a time in Greenwich.
  return new Date(typeof value === 'string' && !value.includes('T') ? value.replaceAll('-', '/') : value)
}

export const getDateTime = (value?: DateValue) => getDateObj(value).getTime()

const FIELDS: Record<string, (date: Date) => number> = {
  y: date => date.getFullYear(),
  M: date => date.getMonth() + 1,
  d: date => date.getDate(),
  q: date => Math.ceil((date.getMonth() + 1) / 3),
  H: date => date.getHours(),
  h: date => date.getHours() % 12 || 12,
  m: date => date.getMinutes(),
  s: date => date.getSeconds(),
  S: date => date.getMilliseconds(),
}

/**
 * Letters: y M d q(uarter) w(eekday) H (0 to 23) h (1 to 12) m s S(milliseconds); their number is the width. What somebody
 * has written in words stays as it is.
 */
export function formatDate(value?: DateValue, pattern = 'yyyy-MM-dd HH:mm:ss') {
  const date = getDateObj(value)
  if (isNaN(+date)) return String(value)
  return pattern.replace(/([yMdqwHhmsS])\1*/g, (run, letter: string) => {
    if (letter === 'w') return '周' + '日一二三四五六'[date.getDay()]
    const digits = String(FIELDS[letter](date))
    return run.length === 1 ? digits : digits.padStart(run.length, '0').slice(-run.length)
  })
}

/** "yyyy-MM-dd", which compares like the day it names. */
export const today = () => formatDate(null, 'yyyy-MM-dd')

/** The short label of a list row: the time today, the day this year, else the full date. */
export function transDate(value?: DateValue) {
  if (!value) return ''
  const date = getDateObj(value)
  const now = new Date()
  if (date > now || date.getFullYear() !== now.getFullYear()) return formatDate(value, 'yyyy年M月d日')
  return formatDate(date, date.toDateString() === now.toDateString() ? 'HH:mm' : 'M月d日')
}

export function timeFormat(seconds: number) {
  return [seconds / 3600, (seconds / 60) % 60, seconds % 60]
    .map(part => String(Math.floor(part)).padStart(2, '0'))
    .join(':')
}

/** The year of life somebody is in: 1 until the first birthday. */
export function getAge(birthday: DateValue) {
  const born = getDateObj(birthday)
  const now = new Date()
  const hadBirthday = formatDate(now, 'MMdd') >= formatDate(born, 'MMdd')
  return now.getFullYear() - born.getFullYear() + (hadBirthday ? 1 : 0)
}

const COLUMNS: Record<string, string> = {
  year: 'yyyy',
  month: 'MM',
  day: 'dd',
  hour: 'HH',
  minute: 'mm',
  second: 'ss',
}

/** The values of the kit's date and time pickers, whose columns bear these names. */
export const dateToAry = (date: DateValue, names: string[]) => names.map(name => formatDate(date, COLUMNS[name] ?? '0'))

/** The picked moment. What has no column is taken from now, down to the milliseconds. */
export function aryToDate(values: (string | number)[], names: string[]) {
  const now = new Date()
  const picked = (name: string) => Number(values[names.indexOf(name)] ?? dateToAry(now, [name])[0])
  const year = picked('year')
  const month = picked('month')
  // Without a day column the 31st must not turn February into March.
  const day = Math.min(picked('day'), new Date(year, month, 0).getDate())
  return new Date(year, month - 1, day, picked('hour'), picked('minute'), picked('second'), now.getMilliseconds())
}

export const startOfDay = (date?: DateValue) => new Date(getDateObj(date)).setHours(0, 0, 0, 0)
export const endOfDay = (date?: DateValue) => new Date(getDateObj(date)).setHours(23, 59, 59, 999)

/** The midnight of this day so many years ago. */
export function yearsAgo(years: number, now = new Date()) {
  return new Date(now.getFullYear() - years, now.getMonth(), now.getDate())
}

/** The same time of the next day. */
export const nextDay = (time: number) => new Date(time).setDate(new Date(time).getDate() + 1)

/** Nights between two moments; 0 when the second is not on a later day. */
export function calendarDays(from: DateValue, to: DateValue) {
  return Math.max(0, Math.round((startOfDay(to) - startOfDay(from)) / DAY)) // a day may have 23 hours
}

/** A number of days in the largest unit that it exceeds: 366 days are a year, and 365 are 12 months. */
export function spanText(days: number) {
  if (days > 365) return `${Math.floor(days / 365)}年`
  if (days > 30) return `${Math.floor(days / 30)}月`
  return days > 7 ? `${Math.floor(days / 7)}周` : `${days}天`
}

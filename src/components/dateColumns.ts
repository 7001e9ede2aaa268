import { formatDate } from '@/core/date'

/** Year, month, day, hour, minute and second, in this order. */
export type Parts = number[]

/** Columns and pattern of the answer by mode: 1 to the day, 2 to the month, 3 the year, 4 to the second, 5 to the minute. */
const MODES: Record<number, { count: number; pattern: string }> = {
  1: { count: 3, pattern: 'yyyy/MM/dd' },
  2: { count: 2, pattern: 'yyyy/MM' },
  3: { count: 1, pattern: 'yyyy' },
  4: { count: 6, pattern: 'yyyy/MM/dd HH:mm:ss' },
  5: { count: 5, pattern: 'yyyy/MM/dd HH:mm' },
}
export const modeOf = (mode = 1) => MODES[mode] ?? MODES[1]

/** In `fmt`, Y and D are year and day as well, and h is the hour of the day. */
export const patternOf = (mode?: number, fmt?: string) =>
  fmt?.replaceAll('Y', 'y').replaceAll('D', 'd').replaceAll('h', 'H') || modeOf(mode).pattern

const UNITS = ['年', '月', '日', '时', '分', '秒']
const FIRST = [0, 1, 1, 0, 0, 0]

/** A text may end after its year or its month. */
export function partsOf(value: string | Date): Parts {
  const whole = typeof value === 'string' ? value.replace(/^\d+$/, '$&-1').replace(/^\d+\D\d+$/, '$&-1') : value
  return formatDate(whole, 'yyyy M d H m s').split(' ').map(Number)
}

export const dateOf = ([year, month, day, hour, minute, second]: Parts) =>
  new Date(year, month - 1, day, hour, minute, second)

function last(part: number, [year, month]: Parts) {
  return part === 2 ? new Date(year, month, 0).getDate() : [Infinity, 12, 31, 23, 59, 59][part]
}

/**
 * The first `count` columns of a picker, and the values that it shows in them. A column's range depends on the values
 * before it, so they settle in turn: 31 March moved to April becomes 30 April.
 */
export function dateColumns(chosen: Parts, min: Parts, max: Parts, count: number) {
  let onFirst = true
  let onLast = true
  const values: Parts = []
  const columns = UNITS.slice(0, count).map((unit, part) => {
    const from = onFirst ? min[part] : FIRST[part]
    const to = Math.max(from, onLast ? max[part] : last(part, values))
    const value = Math.min(Math.max(chosen[part], from), to)
    onFirst &&= value === min[part]
    onLast &&= value === max[part]
    values.push(value)
    return Array.from({ length: to - from + 1 }, (_, i) => ({ text: `${from + i}${unit}`, value: from + i }))
  })
  return { columns, values }
}

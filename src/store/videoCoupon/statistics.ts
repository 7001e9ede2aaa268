import { getDateObj, getDateTime, yearsAgo } from '@/core/date'

/** Two days, "yyyy-MM-dd"; empty ones are open. */
interface Period {
  start: string
  end: string
}

/** The earliest and the latest day that each end of the figures' period may have: it covers a year at most. */
export function periodBounds({ start, end }: Period, today: Date): Record<keyof Period, [Date, Date]> {
  const last = end ? getDateObj(end) : today
  const first = start ? getDateObj(start) : yearsAgo(1, today)
  const yearAfter = yearsAgo(-1, first)
  return { start: [yearsAgo(1, last), last], end: [first, yearAfter < today ? yearAfter : today] }
}

/** Why figures can't be narrowed to a period that is open at one end. */
export function periodRefusal({ start, end }: Period, today: Date) {
  if (end && !start) return '统计时长最大不能超过1年，请选择起始时间'
  if (start && !end && getDateTime(start) < yearsAgo(1, today).getTime())
    return '统计时长最大不能超过1年，请选择终止时间'
}

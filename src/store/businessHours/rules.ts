import type { ShopOpenTime, ShopTimeSave, TimeRange } from './types'

type Ends = Omit<TimeRange, 'id'>
const endsOf = ({ startTime, endTime }: Ends): Ends => ({ startTime, endTime })

/** Ends compare by their numbers: October comes after February. */
export const rank = (end = '') => end.split(/\D/).reduce((sum, part) => 100 * sum + Number(part), 0)

/**
 * The earlier end first: no range runs past midnight, nor past the turn of the year. Nothing when both ends are the same.
 */
export function inOrder({ startTime, endTime }: Ends): Ends | undefined {
  if (startTime === endTime) return
  return rank(startTime) < rank(endTime) ? { startTime, endTime } : { startTime: endTime, endTime: startTime }
}

export const usualHours = { startTime: '09:00', endTime: '18:00' }

/** The hours as the form has them: ids change with every save. */
export const toForm = ({ week = [], openTimes = [], leavesTime = [] }: ShopOpenTime = {}) => ({
  weekdays: week.map(({ time }) => time).sort(),
  openTimes: openTimes.length ? openTimes.map(endsOf) : [usualHours],
  leavesTime: leavesTime.map(endsOf),
})
type HoursForm = ReturnType<typeof toForm>

/** What is saved, or why it cannot be. Ranges may overlap, but none may be there twice. */
export function toSave({ weekdays, openTimes, leavesTime }: HoursForm): ShopTimeSave | string {
  const [openTimeList, leaveTimeList] = [openTimes, leavesTime].map(ranges =>
    ranges.map(({ startTime, endTime }) => `${startTime},${endTime}`),
  )
  const hasTwins = (texts: string[]) => new Set(texts).size < texts.length
  if (hasTwins(openTimeList)) return '请设置不同的营业时间段'
  if (hasTwins(leaveTimeList)) return '请设置不同的放假时间段'
  return { weekList: weekdays, openTimeList, leaveTimeList }
}

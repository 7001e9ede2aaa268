/*
 * Keeps the opening hours of shops and answers with a default where a shop has no record. Saving
 * replaces the whole record, so days or ranges that are not sent again are gone.
 */
import type { ShopOpenTime } from '@/store/businessHours/types'
import { remove, newId, table } from '../core/data'

const hours = table<{ shopId: string } & ShopOpenTime>('shopHours')

/** A shop that has said nothing is open every day, all year. */
export const hoursOf = (id?: string): ShopOpenTime =>
  hours.find(({ shopId }) => shopId === id) ?? {
    week: [1, 2, 3, 4, 5, 6, 7].map(time => ({ time })),
    openTimes: [],
    leavesTime: [],
  }

/** Ranges are "start,end". */
export function setHours(shopId: string, weekdays: number[], open: string[], closed: string[]) {
  const ranges = (texts: string[]) =>
    texts.map(text => {
      // '09:00,12:00' becomes a start of 09:00 and an end of 12:00. Each save gives the ranges new
      // ids.
      const [startTime, endTime] = text.split(',')
      return { id: newId(), startTime, endTime }
    })
  // The old record has to go first, since `hoursOf` takes the first match and would keep finding
  // it.
  remove(hours, one => one.shopId === shopId)
  const week = weekdays.map(time => ({ time }))
  hours.push({ shopId, week, openTimes: ranges(open), leavesTime: ranges(closed) })
}

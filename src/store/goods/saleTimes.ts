/*
 * Converts a goods' sale limit between what is stored, what a form edits and what is sent.
 * `limitOf` fills every gap from `emptyLimit`, so a form has a complete limit to work on, and
 * `limitRequest` turns that into the body of the request. It neither swaps nor compares times:
 * `rightWayRound` and `hasSameRanges` have to be applied before it.
 */
import { startOfDay } from '@/core/date'
import type { SaleLimitDetail, SaleLimitRequest, TimeRange } from './types'

/* When a goods may be sold. */

export const MAX_RANGES = 6
export const newRange = (): TimeRange => ({ startTime: '09:00', endTime: '18:00' })

/**
 * Builds new arrays on each call, so editing one limit leaves the others alone.
 */
export const emptyLimit = () => ({
  saleLimitType: 'ALL_TIME' as SaleLimitRequest['saleLimitType'],
  startTimeMillis: null as number | null,
  endTimeMillis: null as number | null,
  /** From 1, Monday, in the order in which they were chosen. */
  week: [1, 2, 3, 4, 5, 6, 7],
  type: 'ALL_DAY' as 'ALL_DAY' | 'LIMIT_TIME',
  ranges: [newRange()],
})
export type SaleLimit = ReturnType<typeof emptyLimit>

/** Nothing is stored before somebody has limited them. */
export function limitOf(stored: Partial<SaleLimitDetail> = {}): SaleLimit {
  const { saleLimitType, goodsLimitSale = {}, goodsLimitSaleTimeList } = stored
  const start = emptyLimit()
  if (saleLimitType !== 'LIMIT_TIME') return start
  const { startTimeMillis, endTimeMillis, type, week } = goodsLimitSale
  // `||` also turns an empty text into null. An empty `week` is caught before the split, which
  // would otherwise yield day 0.
  return {
    saleLimitType,
    startTimeMillis: startTimeMillis || null,
    endTimeMillis: endTimeMillis || null,
    week: week ? week.split('、').map(Number) : [],
    type: type || start.type,
    ranges: goodsLimitSaleTimeList?.length ? goodsLimitSaleTimeList : start.ranges,
  }
}

/** Times the wrong way round are meant the other way. */
export const rightWayRound = ({ startTime, endTime }: TimeRange): TimeRange =>
  startTime > endTime ? { startTime: endTime, endTime: startTime } : { startTime, endTime }

/**
 * Finds identical pairs only; ranges that merely overlap pass.
 */
export const hasSameRanges = ({ saleLimitType, type, ranges }: SaleLimit) =>
  saleLimitType === 'LIMIT_TIME' &&
  type === 'LIMIT_TIME' &&
  new Set(ranges.map(({ startTime, endTime }) => startTime + endTime)).size < ranges.length

export function limitRequest(limit: SaleLimit, goodsId: string[]): SaleLimitRequest {
  const { saleLimitType, startTimeMillis, endTimeMillis, week, type, ranges } = limit
  if (saleLimitType === 'ALL_TIME')
    return { saleLimitType, startTimeMillis: '', endTimeMillis: '', week: '', type: '', limitTimeDetail: [], goodsId }
  // null passes through, so a missing day stays missing.
  const midnight = (day: number | null) => day && startOfDay(day)
  return {
    saleLimitType,
    startTimeMillis: midnight(startTimeMillis),
    endTimeMillis: midnight(endTimeMillis),
    week: week.join('、'),
    type,
    limitTimeDetail: type === 'ALL_DAY' ? [] : ranges,
    goodsId,
  }
}

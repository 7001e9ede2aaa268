import { DAY, endOfDay, startOfDay } from '@/core/date'
import { accDiv, times } from '@/core/money'
import type { BizFlowQuery } from '@/store/biz/types'
import type { OpenPayMode } from '@/store/shop/types'
import {
  UNLIMITED,
  type BillStateKey,
  type CustomerKey,
  type DayOf,
  type GoodsTakingsTotals,
  type PayModeChip,
  type SalesFilter,
} from './types'

export const CUSTOMERS: { text: string; value: CustomerKey }[] = [
  { text: '不限', value: UNLIMITED },
  { text: '会员', value: 'member' },
  { text: '散客', value: 'fit' },
]
export const BILL_STATES: { text: string; value: BillStateKey }[] = [
  { text: '不限', value: UNLIMITED },
  { text: '已完成', value: 'normal' },
  { text: '待支付', value: 'unpaid' },
  { text: '退款中', value: 'refunding' },
  { text: '被取消', value: 'beReversed' },
  { text: '取消', value: 'reverse' },
  { text: '被退单', value: 'beRefund' },
  { text: '退单', value: 'refund' },
  { text: '已取消', value: 'cancel' },
]

/** The pay modes that the shop has opened, between "all" and "others". */
export const payModeChips = (opened: OpenPayMode[]): PayModeChip[] => [
  { name: '不限', payType: UNLIMITED, active: true },
  ...opened.map(mode => ({ ...mode, name: mode.modeName, payType: mode.id, active: false })),
  { name: '其他', payType: 'other', active: false },
]

/**
 * The keys of a group after a tap. `taps` counts those of the group since the screen was opened, this one too: the first
 * one does not take back what an earlier filter has left.
 */
export function tapKey<Key extends string>(chosen: Key[], tapped: Key, taps: number): Key[] {
  if (tapped === UNLIMITED) return [tapped]
  const rest = chosen.filter(key => key !== UNLIMITED)
  if (!rest.includes(tapped)) return [...rest, tapped]
  return taps > 1 ? rest.filter(key => key !== tapped) : rest
}

/** What a list of keys restricts; nothing when it restricts nothing. */
export const restricting = <Key extends string>(keys: Key[] = []) =>
  keys.length && keys[0] !== UNLIMITED ? (keys as Exclude<Key, 'un_limit'>[]) : undefined

export interface Range {
  start: number
  end: number
}

/** The shop's lists cover at most a year, which ends two days before the day on which the next one would begin. */
export function isOverYear({ start, end }: Range) {
  const date = new Date(start)
  const limit = new Date(date.getFullYear() + 1, date.getMonth(), date.getDate() - 1, 23, 59, 59, 999).getTime()
  return limit <= endOfDay(end)
}
export const OVER_YEAR = '选择的时间范围超过了一年，请缩小范围后重试'

/** What the filter adds to the question of a bill list. */
export const filterQuery = (
  { start, end }: Range,
  { payType, customer, stateList, memberTxt, goodsTxt }: Partial<SalesFilter>,
): BizFlowQuery => ({
  startTime: startOfDay(start),
  endTime: endOfDay(end),
  memberTypes: restricting(customer),
  status: restricting(stateList),
  payTypes: restricting(payType),
  memberTxt: memberTxt || undefined,
  goodsTxt: goodsTxt || undefined,
})

/** Days in the order of the list; one that went on on another page is one day, with the sum that it came with first. */
export function mergeDays<Day extends DayOf<unknown>>(days: readonly Day[]): Day[] {
  const merged = new Map<string, Day>()
  for (const day of days) {
    const known = merged.get(day.payDate)
    merged.set(day.payDate, known ? { ...known, data: [known, day].flatMap(({ data = [] }) => data) } : day)
  }
  return [...merged.values()]
}

/** Today, yesterday, or this month until now. */
export function periodOf(tab: number, now = Date.now()): Range {
  if (tab === 1) return { start: now - DAY, end: now - DAY }
  const date = new Date(now)
  return { start: tab === 2 ? new Date(date.getFullYear(), date.getMonth(), 1).getTime() : now, end: now }
}

/** The share of a goods in what came in, or in what went back, in whole percent. */
export function shareOf(money: number, { 'p-money': gained, 'n-money': lost }: GoodsTakingsTotals) {
  const whole = money > 0 ? gained : lost
  return money && whole ? times(accDiv(money, whole, 2), 100) : 0
}

/** How a list is sorted after a tap on one of its columns; a third tap ends the sorting. */
export interface Sorting {
  column: 'money' | 'num'
  way?: 'asc' | 'desc'
}
const WAYS = { money: ['desc', 'asc', undefined], num: ['asc', 'desc', undefined] } as const

export const nextSorting = ({ column, way }: Sorting, tapped: Sorting['column']): Sorting => {
  const ways = WAYS[tapped]
  const now = column === tapped ? ways.indexOf(way as never) : ways.length - 1
  return { column: tapped, way: ways[(now + 1) % ways.length] }
}

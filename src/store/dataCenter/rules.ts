import { formatDate } from '@/core/date'
import { floatDiv, floatMul } from '@/core/money'
import type { GoodsRank, HistoryPeriod } from './types'

/** Midnight so many days ago, by the calendar. */
export function midnight(daysAgo: number, now = new Date()) {
  return new Date(now.getFullYear(), now.getMonth(), now.getDate() - daysAgo).getTime()
}

const DAYS: Partial<Record<HistoryPeriod, number>> = { yesterday: 1, last7Day: 7, last30Day: 30 }

export interface Days {
  /** The midnight that begins the first day, and the one that begins the last. */
  first: number
  last: number
}

/** The days until yesterday that a period means. */
export function daysOf(period: HistoryPeriod, now?: Date): Days | undefined {
  const days = DAYS[period]
  if (days) return { first: midnight(days, now), last: midnight(1, now) }
}

export function daysText(period: HistoryPeriod, custom: Partial<Days>, now?: Date) {
  const { first, last } = daysOf(period, now) ?? custom
  if (!first || !last) return ''
  if (period === 'yesterday') return formatDate(first, 'MM-dd w')
  return `${formatDate(first, 'MM-dd')} ~ ${formatDate(last, 'MM-dd')}`
}

/** A change against the comparison; nothing where none is known. */
export function changeOf(wave?: number | null) {
  if (wave === undefined || wave === null) return
  if (!Number(wave)) return { word: '', text: '持平' }
  const text = `${wave > 0 ? '↑' : '↓'}${Math.abs(wave)}%`
  return { word: wave > 0 ? '上涨' : '下降', text, isRise: wave > 0 }
}

/** Of those who bought it, who bought it again. */
export const repurchaseRate = ({ countRepeat, orderMember }: GoodsRank) =>
  `${(countRepeat && orderMember ? floatMul(floatDiv(countRepeat, orderMember), 100) : 0).toFixed(2)}%`

import type { PickerOption } from 'vant'
import { endOfDay } from '@/core/date'
import type { Validity } from './types'

/* How long a card is good: years, months and days joined by commas. */

export const FOR_EVER = '-1,0,0'

const NONE: PickerOption = { text: '', value: '0' }

const upTo = (most: number, unit: string): PickerOption[] => [
  NONE,
  ...Array.from({ length: most }, (_, at) => ({ text: `${at + 1}${unit}`, value: String(at + 1) })),
]

/** The columns of its picker. What is for ever has no months and days. */
export const periodColumns = ([years]: (string | number)[]): PickerOption[][] => [
  [{ text: '永久有效', value: '-1' }, ...upTo(6, '年')],
  ...(years === '-1' ? [[NONE], [NONE]] : [upTo(11, '月'), upTo(29, '天')]),
]

/** When a card ends that opens at that time; -1 is never, and 0 stands for a card that doesn't say. */
export function endOf({ expireDate, expireDay }: Validity, opened: number) {
  if (expireDate) return endOfDay(expireDate)
  if (!expireDay) return 0
  const [years, months = 0, days = 0] = expireDay.split(',').map(Number)
  if (years === -1) return -1
  const end = new Date(opened)
  return end.setFullYear(end.getFullYear() + years, end.getMonth() + months, end.getDate() + days)
}

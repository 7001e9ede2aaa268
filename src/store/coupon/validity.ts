import type { PickerOption } from 'vant'

/*
 * Validity counted from a receipt: years, months and days joined by commas, as "0,3,5". "-1,0,0" is for ever.
 */

const FOR_EVER = '-1'
const MOST_YEARS = 6

const numbers = (from: number, to: number, unit: string): PickerOption[] =>
  Array.from({ length: to - from + 1 }, (_, at) => ({ text: `${from + at}${unit}`, value: String(from + at) }))

/** The columns of its picker. Nothing at all is no validity, so without years and months there is no "0天". */
export function validityColumns([years, months]: string[]): PickerOption[][] {
  const first = [{ text: '永久有效', value: FOR_EVER }, ...numbers(0, MOST_YEARS, '年')]
  if (years === FOR_EVER) return [first, ...[0, 1].map(() => [{ text: '', value: '0' }])]
  const days = Number(years) || Number(months) ? numbers(0, 29, '天') : numbers(1, 30, '天')
  return [first, numbers(0, 11, '月'), days]
}

/** As the editors word it: a year keeps the zeros between it and its days, where a coupon's face leaves them out. */
export function validityWords(validity: string) {
  const [years, months, days] = validity.split(',').map(Number)
  if (years === -1) return '永久有效'
  const parts = [
    [years, '年'],
    [months, '月'],
    [days, '天'],
  ] as const
  const shown = years && (months || days) ? parts : parts.filter(([number]) => number)
  return shown.flat().join('')
}

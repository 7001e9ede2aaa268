import { isEmpty } from './validate'

export { isEmpty }

export const secretPhone = (mobile?: string | null) => (mobile ?? '').replace(/(\d{3})\d{4}(\d{4})/, '$1****$2')

/** The address that dials. A number may have been typed by a customer: a code for the phone itself must not get through. */
export const telLink = (phone?: string | null) => `tel:${String(phone ?? '').replace(/[^\d+-]/g, '')}`

/** `validity` is years, months and days joined by commas; -1 years means for ever. */
export function getExpireByDay(validity?: string | null) {
  if (!validity) return
  const [years = 0, months = 0, days = 0] = validity.split(',').map(Number)
  if (years === -1) return '永久有效'
  const text = (years ? `${years}年` : '') + (months ? `${months}月` : '')
  return days || !text ? `${text}${days}天` : text
}

/** A count in little room: 1234 is 1.2k, 12345 is 1.2w. Never rounded up. */
export function numTrs(count?: number | null) {
  if (!count) return 0
  const tenths = (unit: number) => Math.trunc(count / (unit / 10)) / 10
  if (count >= 10_000_000) return `${tenths(10_000_000)}kw`
  if (count >= 10_000) return `${tenths(10_000)}w`
  if (count >= 1000) return `${tenths(1000)}k`
  return count
}

const RANGES: Record<number, string> = { 7: '近7天', 15: '近15天', 30: '近30天', 100: '100天', 365: '365天' }
export const rangeDaysFunt = (days: number) => RANGES[days] ?? ''

interface AmountLimits {
  decimals?: number
  /** A larger amount becomes this one. */
  max?: number
  signed?: boolean
}

/** An amount while it is typed: cut, never rounded, and without the 0 that "03" begins with. */
export function typedAmount(text: string, { decimals = 2, max = Infinity, signed }: AmountLimits = {}) {
  const [whole, ...rest] = text.replace(/[^\d.]/g, '').split('.')
  // No 0 is put before the point: it would come back each time somebody turns 0.5 into 1.5.
  const hasPoint = rest.length > 0 && decimals > 0
  const typed = hasPoint ? `${whole}.${rest.join('').slice(0, decimals)}` : whole.replace(/^0+(?=\d)/, '')
  return (signed && text.includes('-') ? '-' : '') + (Number(typed) > max ? max : typed)
}

export const formatInputNumber = (text: string) => typedAmount(text)
export const formatInputNum = (text: string) => typedAmount(text, { signed: true })

/** Cuts a text to the width of `limit` Chinese characters; all others are half as wide. */
export function changeChinese(text?: string | null, limit = 10) {
  const characters = [...(text ?? '')]
  let width = 0
  const end = characters.findIndex(one => {
    width += /[\u4e00-\u9fa5\u3000-\u303f\uff00-\uff60]/.test(one) ? 1 : one.length / 2
    return width > limit
  })
  return characters.slice(0, end < 0 ? undefined : end).join('')
}

/** Pixels on this screen for pixels of a layout 375 wide. */
export const toRem = (value: number) => 2 * Math.min(window.innerWidth / 750, 2) * value

/** For the size of a group: 12 is 一十二. */
export function toChinesNum(value?: number | string | null): string {
  if (isEmpty(value)) return ''
  const number = Math.trunc(Number(value)) || 0
  const below = String(number % 10_000)
  if (number < 10_000) return numerals(below)
  return `${toChinesNum(Math.trunc(number / 10_000))}万${numerals(below.length < 4 ? '0' + below : below)}`
}

const DIGITS = '零一二三四五六七八九'
const UNITS = ['', '十', '百', '千']

/** Up to four digits. Zeros in a row are one 零, those at the end none. */
const numerals = (digits: string) =>
  [...digits]
    .map((digit, i) => DIGITS[+digit] + (+digit ? UNITS[digits.length - 1 - i] : ''))
    .join('')
    .replace(/零+/g, '零')
    .replace(/零$/, '')

export const mathMax = (a: number, b: number) => Math.max(a, b)

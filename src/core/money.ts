import Big from 'big.js'
import { toChinesNum } from './text'

type Amount = number | string | null | undefined

/*
 * The names of `acc…`, `batch…`, `float…` and of what formats are fixed, and all of them stay, called or not. The same
 * holds for the helpers of `date.ts`, `geo.ts`, `text.ts` and `validate.ts`. What is new computes with `plus`, `minus`
 * and `times`.
 */

/** Nothing, and an amount of which only "-" or "." has been typed, counts as 0. */
const exact = (value: Amount) => new Big(/\d/.test(String(value)) ? value! : 0)

export const accAdd = (a: Amount, b: Amount) => exact(a).plus(exact(b)).toFixed()
export const accSub = (a: Amount, b: Amount) => exact(a).minus(exact(b)).toFixed()
export const accMul = (a: Amount, b: Amount) => exact(a).times(exact(b)).toFixed()
/** Throws when `b` is 0. */
export const accDiv = (a: Amount, b: number | string, decimals?: number) => exact(a).div(exact(b)).toFixed(decimals)

export const batchAdd = (list: Amount[]) => list.reduce<string>((sum, amount) => accAdd(sum, amount), '0')
/** The first amount minus all others. */
export const batchSub = ([first, ...others]: Amount[]) => accSub(first, batchAdd(others))

/* What the app computes with: exact decimals, of which plain numbers come out. */
export const plus = (...amounts: Amount[]) => Number(batchAdd(amounts))
/** The first amount minus all others. */
export const minus = (...amounts: Amount[]) => Number(batchSub(amounts))
export const times = (a: Amount, b: Amount) => Number(accMul(a, b))
/** How much it is, whether it came or went; nothing is 0. */
export const unsigned = (amount: Amount) => Math.abs(plus(amount))
/** Throws when `b` is 0. */
export const dividedBy = (a: Amount, b: number | string) => Number(accDiv(a, b))
/** Yuan, rounded to whole cents; a half goes up. */
export const toCents = (value: Amount) => Number(exact(value).toFixed(2))

export const percentage = (total: number, part: number) =>
  total > 0 && part > 0 ? Number(accDiv(accMul(part, 100), total, 2)) : 0

/** Rounds as plain numbers do, so 1.005 is 1.00; `processDot` makes it 1.01. */
export function toDecimal2(value: Amount) {
  const cents = Math.round(Number(value) * 100)
  return !Number.isNaN(cents) && (cents / 100).toFixed(2)
}

export function processDot(value: Amount, decimals: number) {
  const unit = 10 ** decimals
  return (Math.round(exact(value).times(unit).toNumber()) / unit).toFixed(decimals)
}

const withCommas = (text: string) => text.replace(/\B(?=(\d{3})+\.)/g, ',')
export const formatNumber = (value: Amount) => withCommas(processDot(value, 2))
export const formatNumber4 = (value: Amount) => withCommas(processDot(value, 4))
export const procDot = (value: Amount) => value && Number(value).toLocaleString('zh-CN')

/** For "第…层": 12 is 十二, where `toChinesNum` has 一十二. */
export function int2CN(number: number) {
  const text = toChinesNum(number) || '零'
  return number >= 10 && number < 20 ? text.slice(1) : text
}

export const floatAdd = plus
export const floatMul = times
export const floatSum = (list: Amount[]) => plus(...list)

/** A text with as many decimals as the operand that has more. */
export function floatSub(a: Amount, b: Amount) {
  const decimals = [a, b].map(value => String(value).split('.')[1]?.length ?? 0)
  return exact(a)
    .minus(exact(b))
    .toFixed(Math.max(...decimals))
}

/** A number, or the text with so many decimals. */
export function floatDiv(a: Amount, b: number | string): number
export function floatDiv(a: Amount, b: number | string, decimals: number): string
export function floatDiv(a: Amount, b: number | string, decimals?: number) {
  const quotient = accDiv(a, b, decimals)
  return decimals === undefined ? Number(quotient) : quotient
}

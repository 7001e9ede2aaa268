/*
 * Tables of inputs and expected texts for the formatting helpers, which depend on nothing but
 * their arguments. Most rows stand for an edge: a limit just reached or passed, a missing part, a
 * character that must not be split.
 */
import { describe, expect, it } from 'vitest'
import * as text from './text'

describe('isEmpty', () => {
  it.each([['' as unknown], ['null'], ['undefined'], [undefined], [null], [false], [NaN], [[]], [{}]])('%s is', value =>
    expect(text.isEmpty(value)).toBe(true),
  )
  // A key counts even when its value is undefined, and a date is not empty although it has no keys
  // of its own.
  it.each([[0 as unknown], ['0'], [true], [[0]], [{ a: undefined }], [new Date()]])('%s is not', value =>
    expect(text.isEmpty(value)).toBe(false),
  )
})

it.each([
  ['a12.3456', '12.34'],
  ['0012', '12'],
  ['0', '0'],
  ['12.', '12.'],
  ['.5', '.5'],
  ['..', '.'],
  ['1.2.3', '1.23'],
  ['', ''],
  ['12345678901234567890123', '12345678901234567890123'],
])('typing "%s" leaves "%s"', (typed, amount) => {
  expect(text.formatInputNumber(typed)).toBe(amount)
  // With an empty text the lone "-" must stay, or nobody could begin a negative amount.
  expect(text.formatInputNum('-' + typed)).toBe('-' + amount)
  expect(text.formatInputNum(typed)).toBe(amount)
})

// The cut comes before the comparison: 99.999 becomes 99.99, which is no longer above the maximum,
// while 100 is replaced by it.
it.each<[string, string, Parameters<typeof text.typedAmount>[1]]>([
  ['12.9', '12', { decimals: 0 }],
  ['100', '99.99', { max: 99.99 }],
  ['99.999', '99.99', { max: 99.99 }],
  ['', '', { max: 99.99 }],
])('typing "%s" leaves "%s" within %o', (typed, amount, limits) => expect(text.typedAmount(typed, limits)).toBe(amount))

it.each<[string, unknown, unknown]>([
  ['a phone number in a sentence', text.secretPhone('会员13812345678'), '会员138****5678'],
  ['no phone number', text.secretPhone(null), ''],
  ['a number to dial', text.telLink('+86 (0451) 8888-1234'), 'tel:+8604518888-1234'],
  ['a code for the phone', text.telLink('*#06#;phone-context=x'), 'tel:06-'],

  ['a permanent card', text.getExpireByDay('-1,0,0'), '永久有效'],
  ['a card for years and days', text.getExpireByDay('2,0,10'), '2年10天'],
  ['a card for a year', text.getExpireByDay('1,0,0'), '1年'],
  ['a card for no time', text.getExpireByDay('0,0,0'), '0天'],
  ['missing parts', text.getExpireByDay(',6'), '6月'],

  ['999 people', text.numTrs(999), 999],
  ['1000 people', text.numTrs(1000), '1k'],
  ['never rounded up', text.numTrs(999_999), '99.9w'],
  ['millions', text.numTrs(12_345_678), '1.2kw'],

  ['ten characters fit', text.changeChinese('一二三四五六七八九十'), '一二三四五六七八九十'],
  ['the eleventh does not', text.changeChinese('一二三四五六七八九十百'), '一二三四五六七八九十'],
  ['letters are half as wide', text.changeChinese('a'.repeat(25)), 'a'.repeat(20)],
  ['no half emoji', text.changeChinese('a😀', 1), 'a'],
])('%s', (_, result, expected) => expect(result).toBe(expected))

// 10005 splits into 1 and 5; the 5 is short of four digits and gets a 0 in front, giving 一万零五. For
// 20000 the rest is only zeros, which vanish at the end.
it.each([
  ['', ''],
  [10, '一十'],
  [12, '一十二'],
  [101, '一百零一'],
  [1001, '一千零一'],
  ['10005', '一万零五'],
  [10_010, '一万零一十'],
  [15_000, '一万五千'],
  [20_000, '二万'],
  [100_000, '一十万'],
])('%s in Chinese is %s', (number, numerals) => expect(text.toChinesNum(number)).toBe(numerals))

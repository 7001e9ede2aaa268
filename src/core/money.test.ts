/*
 * Pins down how amounts are computed, rounded and written, and how floor numbers read in Chinese.
 * The results are computed while the table is built, so a function that throws there stops the
 * whole file and not just its own case. Text and number are told apart: '0.3' is not 0.3.
 */
import { expect, it } from 'vitest'
import * as money from './money'

// Rounding in figures: 1.005 * 100 is just under 100.5 as a plain number and gives 1.00, while the
// exact 100.5 gives 1.01. `Math.round` takes a half upwards, so -1234567890.5 becomes -1234567890
// and the text ends in 7890. The tiny negative rest of 0.3 - 0.1 - 0.2 is rounded before it is
// written, which spares it a minus sign.
it.each<[string, unknown, unknown]>([
  ['a sum', money.accAdd(0.1, 0.2), '0.3'],
  ['nothing counts as 0', money.accAdd('', undefined), '0'],
  ['half typed amounts count as 0', money.accSub('-', '.'), '0'],
  ['no exponents', money.accMul(0.0001, 0.0001), '0.00000001'],
  ['a share of a card', money.accDiv(100, 3, 2), '33.33'],
  ['a list added', money.batchAdd([0.1, 0.2, null, '0.3']), '0.6'],
  ['a list subtracted', money.batchSub([1, 0.9, 0.05]), '0.05'],
  ['a percentage', money.percentage(3, 1), 33.33],
  ['a percentage of nothing', money.percentage(0, 1), 0],

  ['cents by plain rounding', money.toDecimal2(1.005), '1.00'],
  ['cents of a whole number', money.toDecimal2('2'), '2.00'],
  ['cents of a word', money.toDecimal2('abc'), false],
  ['cents by decimal rounding', money.processDot(1.005, 2), '1.01'],
  ['what is left of 0.3 - 0.1 - 0.2', money.processDot(0.3 - 0.1 - 0.2, 2), '0.00'],
  ['commas', money.formatNumber(1234567.891), '1,234,567.89'],
  ['no commas in the decimals', money.formatNumber4('-123456.78905'), '-123,456.7890'],
  ['commas of nothing', money.formatNumber(undefined), '0.00'],

  ['exact numbers', [money.plus(0.1, '0.2', null), money.minus(1, 0.9, 0.05), money.times(1.1, 3)], [0.3, 0.05, 3.3]],
  ['a half cent goes up', money.toCents(1.005), 1.01],

  ['a float sum', money.floatSum([0.1, 0.2, 0.3]), 0.6],
  ['a float difference', money.floatSub(1, 0.9), '0.1'],
  ['a float difference keeps its decimals', money.floatSub('1.50', 1), '0.50'],
  ['a float product of nothing', money.floatMul(undefined, 5), 0],
  ['a float quotient', money.floatDiv(0.3, 0.1), 3],
  ['a float quotient with decimals', money.floatDiv(1, 3, 2), '0.33'],
])('%s', (_, result, expected) => expect(result).toEqual(expected))

// Only 10 to 19 lose their first sign; 110 and 1010 keep theirs.
it.each([
  [0, '零'],
  [10, '十'],
  [15, '十五'],
  [20, '二十'],
  [110, '一百一十'],
  [1010, '一千零一十'],
])('floor %i is %s', (number, text) => expect(money.int2CN(number)).toBe(text))

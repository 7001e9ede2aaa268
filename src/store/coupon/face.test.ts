/*
 * Checks the words on a coupon's face: its worth, its threshold and its validity. The cases fix
 * which field wins when several are filled, and that 0, an empty text and a missing value are told
 * apart where that matters.
 */
import { expect, it } from 'vitest'
import { thresholdText, validityText, worthOf, type FaceCoupon } from './face'

const at = (text: string) => new Date(`${text}T00:00:00`).getTime()

// A face value of 0 is shown, an empty one is not: then only OFFSET has something to say, and the
// threshold of 5 is dropped with the rest. With growth asked for, 10 and 5.5 give the text "15.5"
// and no unit.
it.each<[string, FaceCoupon, boolean, object]>([
  [
    'a discount',
    { discountType: 'DISCOUNT', faceValue: 8.5, enoughNum: 0 },
    false,
    { value: 8.5, unit: '折', threshold: '无门槛' },
  ],
  ['nothing off is a value', { discountType: 'FULL', faceValue: 0 }, false, { value: 0, unit: '元', threshold: '' }],
  [
    'an expansion coupon grows',
    { discountType: 'EXPAND', faceValue: 10, expandMoney: 5.5 },
    true,
    { value: 10, grown: '15.5', threshold: '' },
  ],
  [
    'unless growth is not asked for',
    { discountType: 'EXPAND', faceValue: 10, expandMoney: 5.5 },
    false,
    { value: 10, unit: '元', threshold: '' },
  ],
  ['a deduction coupon has a word', { discountType: 'OFFSET', faceValue: '', enoughNum: 5 }, true, { value: '抵用券' }],
  ['a voucher without its value nothing', { discountType: 'FULL', faceValue: '', enoughNum: 5 }, true, {}],
])('worth: %s', (_, coupon, grows, worth) => expect(worthOf(coupon, grows)).toEqual(worth))

// Zero means no threshold, as number or text; a negative or empty one says nothing at all.
it.each<[number | string | undefined, string]>([
  [0, '无门槛'],
  ['0', '无门槛'],
  [100, '满100元可用'],
  [-1, ''],
  ['', ''],
  [undefined, ''],
])('a threshold of %s reads "%s"', (enoughNum, text) => expect(thresholdText(enoughNum)).toBe(text))

// A positive useEndTime outranks expireDays, as the held coupon with "0,1,0" shows. An end of -1
// falls through to the definition's fields, and useStartTime is then ignored, so with nothing else
// set it reads for ever.
it.each<[string, FaceCoupon, string]>([
  ['for ever', { expireDays: '-1,0,0' }, '有效期：永久有效'],
  ['from its receipt', { expireDays: '1,0,15' }, '有效期：1年15天'],
  [
    'a fixed period',
    { useStartMillisecond: at('2025-03-01'), useEndMillisecond: at('2025-03-31') },
    '有效期：2025/03/01-2025/03/31',
  ],
  ['only a start', { useStartMillisecond: at('2025-03-01') }, '有效期：2025/03/01-永久'],
  ['only an end', { useEndMillisecond: at('2025-03-31') }, '有效期至：2025/03/31'],
  ['neither', {}, '有效期：永久有效'],
  [
    'a held coupon has its own end',
    { expireDays: '0,1,0', useStartTime: at('2025-03-01'), useEndTime: at('2025-04-01') },
    '有效期：2025/03/01-2025/04/01',
  ],
  ['also without a start', { useStartTime: 0, useEndTime: at('2025-04-01') }, '有效期至：2025/04/01'],
  ['or none', { useStartTime: at('2025-03-01'), useEndTime: -1 }, '有效期：永久有效'],
])('validity: %s', (_, coupon, text) => expect(validityText(coupon)).toBe(text))

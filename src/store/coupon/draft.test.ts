/*
 * Checks the way from a draft to what is sent: couponForm turns newDraft plus a few overrides into
 * the request, hasValidity and discountFault judge what was typed, and the validity helpers word
 * and offer a period. Times are compared in local time, and the present is passed in, so no case
 * depends on the real clock.
 */
import { expect, it } from 'vitest'
import { couponForm, discountFault, hasValidity, newDraft, type CouponDraft } from './draft'
import { validityColumns, validityWords } from './validity'

const draft = (rest: Partial<CouponDraft> = {}): CouponDraft => ({ ...newDraft('FULL'), ...rest })
const at = (text: string) => new Date(text.replace(' ', 'T')).getTime()

it('sends a validity from the receipt or a period of whole days, never both', () => {
  // The dates are filled in but `fixed` is off, so they are left out of both millisecond fields.
  expect(couponForm(draft({ start: '2025/03/01', end: '2025/03/31' }))).toMatchObject({
    activeKey: 1,
    expireDays: '-1,0,0',
    useStartMillisecond: '',
    useEndMillisecond: '',
    allShop: true,
  })
  const fixed = { fixed: true, start: '2025/03/01', end: '2025/03/31', expireDays: '' }
  // The end is the start of its day plus 86,399,000 ms, which is 23:59:59, so the last day counts
  // in full. The emptied expireDays still reads as for ever in Valid_until.
  expect(couponForm(draft({ ...fixed, shopIds: ['1'] }))).toMatchObject({
    activeKey: 2,
    expireDays: '',
    Valid_until: '永久有效',
    useStartMillisecond: at('2025-03-01 00:00:00'),
    useEndMillisecond: at('2025-03-31 23:59:59'),
    allShop: false,
  })
})

it('sends of an expansion coupon neither shops nor how its form stands', () => {
  const [voucher, expansion] = (['FULL', 'EXPAND'] as const).map(kind => Object.keys(couponForm(newDraft(kind))))
  const own = 'allShop shopIds activeKey isTime isDown activeEffectKey showLimit canUseLimitValue'.split(' ')
  // The order counts too: these keys stand as couponForm spreads them.
  expect(voucher.filter(name => !expansion.includes(name))).toEqual(own)
  expect(expansion.filter(name => !voucher.includes(name))).toEqual(['maxExpandMoney'])
})

// The present is 20:00 on 10 March, so an end on that day still holds until 23:59:59.
it.each<[string, Partial<CouponDraft>, boolean]>([
  ['for ever', {}, true],
  ['nothing picked', { expireDays: '' }, false],
  ['until today', { fixed: true, start: '2025/03/01', end: '2025/03/10' }, true],
  ['until yesterday', { fixed: true, start: '2025/03/01', end: '2025/03/09' }, false],
  ['only a start', { fixed: true, start: '2025/03/01' }, false],
  ['a start after the end', { fixed: true, start: '2025/04/02', end: '2025/04/01' }, false],
])('validity: %s', (_, rest, isRight) => expect(hasValidity(draft(rest), at('2025-03-10 20:00'))).toBe(isRight))

// A lone point becomes NaN, which fails both comparisons and so reaches the last check.
it.each([
  ['10', undefined],
  ['10.5', '折扣最大不能超过10'],
  ['0', '折扣必须大于0'],
  ['.', '请输入正确折扣'],
])('a discount of %s: %s', (typed, fault) => expect(discountFault(typed)).toBe(fault))

it.each([
  ['-1,0,0', '永久有效'],
  ['0,3,5', '3月5天'],
  ['0,0,5', '5天'],
  ['2,0,0', '2年'],
  ['1,0,5', '1年0月5天'],
  ['1,2,0', '1年2月0天'],
])('%s is worded %s', (validity, words) => expect(validityWords(validity)).toBe(words))

it('offers no validity of nothing', () => {
  // Index 2 is the column of days, given the picked year and month.
  const days = (...picked: string[]) => validityColumns(picked)[2]
  expect(days('0', '0')[0].text).toBe('1天')
  expect(days('0', '1')[0].text).toBe('0天')
  expect(days('-1', '0')).toEqual([{ text: '', value: '0' }])
})

/*
 * Checks the rules for sorting members into segments, reading a segment from an address, scaling
 * chart options, and moving settings between the stored config, the form and what is saved. One
 * sample config serves the settings tests, and each case of the last table changes a fresh default
 * form.
 */
import { expect, it } from 'vitest'
import { averagesAfterSwitch, fitSizes, formOf, readSegment, segmentOf, settingsFault, settingsOf } from './rules'
import type { RfmConfig, RfmForm } from './types'

const average = { recency: 10, frequency: 3, monetary: 200 }

// Fewer days are better for recency, more is better for the other two. Comparisons are strict, so
// 10, 3 and 200 against themselves give three times false, which is `cmlDetainMm`.
it.each([
  ['the best', 2, 5, 900, 'impValueMm'],
  ['a regular who has not come for a while', 30, 5, 900, 'impKeepMm'],
  ['one large bill just now', 2, 1, 900, 'impExpandMm'],
  ['one large bill long ago', 30, 1, 900, 'impDetainMm'],
  ['often, for little', 2, 5, 20, 'cmlValueMm'],
  ['once often, for little', 30, 5, 20, 'cmlKeepMm'],
  ['one small bill just now', 2, 1, 20, 'cmlExpandMm'],
  ['the average itself is not better', 10, 3, 200, 'cmlDetainMm'],
])('finds the segment: %s', (_, recency, frequency, monetary, segment) =>
  expect(segmentOf({ recency, frequency, monetary }, average)).toBe(segment),
)

it('reads the segment of an address, and none from a malformed one', () => {
  const segment = { id: 'impValueMm', text: '重要价值会员', value: 3, tips: '100%' }
  expect(readSegment(encodeURIComponent(JSON.stringify(segment)))).toEqual(segment)
  // The empty text, "%" and the cut-off JSON throw and are caught; "null" and "5" parse well but
  // are no objects.
  for (const data of [undefined, '', '%', '{"id":', 'null', '5']) expect(readSegment(data)).toEqual({})
})

it('fits marked sizes to the screen, in lists too, and over what stood there', () => {
  const options = { fontSize: 9, px2rem_fontSize: 12, series: [{ label: { px2rem_width: 5 } }, 7], text: 'px2rem_x' }
  // The fitted keys are spread last, so 12 * 2 replaces the plain 9. Only keys are looked at for
  // the prefix, never values, so `text` stays. The marked keys remain in the result too, which
  // `toMatchObject` allows.
  expect(fitSizes(options, size => size * 2)).toMatchObject({
    fontSize: 24,
    series: [{ label: { width: 10 } }, 7],
    text: 'px2rem_x',
  })
})

const config: RfmConfig = {
  autoAcCalc: true,
  recency: 12.5,
  frequency: 2,
  monetary: 88,
  rangeDays: 30,
  bizScope: 'orderPay,takeaway',
}

// `takeaway` is not among `SCOPES`, so `bizScope` leaves it out, while its flag travels with the
// spread form.
it('keeps takeaways in force without listing them', () => {
  const form = formOf(config)
  expect(form).toMatchObject({ orderPay: true, writeOffCard: false, takeaway: true, rangeDays: 30 })
  expect(settingsOf(form, 't')).toMatchObject({ bizScope: ['orderPay'], takeaway: true, rangeDaysText: '近30天' })
})

// A stored recency of 0 counts as no stored averages; the empty result then changes no field.
it.each<[string, boolean, RfmConfig | null, object]>([
  ['stored ones come back', false, config, { recency: 12.5, frequency: 2, monetary: 88 }],
  ['without stored ones the service will fill them in', true, null, { recency: '', frequency: '', monetary: '' }],
  ['what was typed stays', false, { ...config, recency: 0 }, {}],
])('averages after the switch: %s', (_, isAuto, stored, averages) =>
  expect(averagesAfterSwitch(isAuto, stored)).toEqual(averages),
)

const typed = { autoAcCalc: false, recency: '3', frequency: 0, monetary: '9.5' }

// Averages are checked only when `autoAcCalc` is off, in order, and the first empty one is named.
// A frequency of 0 is not empty. In the last case `takeaway` is still on by default, but does not
// count as a chosen scope.
it.each<[Partial<RfmForm>, string | undefined]>([
  [{}, undefined],
  [typed, undefined],
  [{ ...typed, recency: '', monetary: '' }, '消费天数不能为空'],
  [{ ...typed, frequency: '' }, '消费次数不能为空'],
  [{ ...typed, monetary: '' }, '消费金额不能为空'],
  [{ orderPay: false, writeOffCard: false }, '请开启至少一项统计业务'],
])('settings with %o: %s', (changes, fault) => expect(settingsFault({ ...formOf(), ...changes })).toBe(fault))

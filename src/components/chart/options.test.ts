/*
 * Checks which charts the small renderer can draw by itself, and what `dataOnly` leaves of options
 * that carry functions, links and markup.
 */
import { expect, it } from 'vitest'
import { dataOnly, isCommon } from './options'

// Missing series count as common, and a single one is wrapped in a list. The average line fails by
// its `markLine` key, although its type is common.
it.each<[string, boolean, Parameters<typeof isCommon>[0]]>([
  ['two lines', true, { series: [{ type: 'line' }, { type: 'bar' }] }],
  ['a single series', true, { series: { type: 'pie' } }],
  ['nothing yet', true, {}],
  ['a radar', false, { series: [{ type: 'radar' }] }],
  ['a line with its average', false, { series: [{ type: 'line', markLine: {} } as object] }],
])('%s is common: %s', (_, common, options) => expect(isCommon(options)).toBe(common))

it('options keep their data and lose what acts', () => {
  const options = {
    title: { text: '营业额', link: 'javascript:alert(1)' },
    toolbox: { feature: { dataView: { title: '<img onerror=alert(1)>' }, restore: {} } },
    tooltip: [{ trigger: 'axis', extraCssText: 'position:fixed', formatter: () => '' }],
    series: [{ type: 'line', data: [1, null], label: { formatter: '<{c}' } }],
  }
  // The series come through untouched, null and label formatter included, since only tooltips are
  // rewritten.
  expect(dataOnly(options)).toEqual({
    title: { text: '营业额' },
    toolbox: { feature: { restore: {} } },
    tooltip: [{ trigger: 'axis', confine: true }],
    series: options.series,
  })
})

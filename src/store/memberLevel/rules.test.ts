/*
 * Checks the rules for level thresholds, for switching levels off and on, and for a discount while
 * it is typed. Thresholds occur both as numbers and as texts, and the rules have to treat the two
 * alike.
 */
import { expect, it } from 'vitest'
import { sortedBy, switched, thresholdFault, thresholdsFault, typedDiscount } from './rules'
import type { LevelSettings, TenantLevel } from './types'

/**
 * The cast lets levels with one field, and thresholds that are texts, pass as `TenantLevel`; under
 * `total_integral` the tested rules read nothing else.
 */
const levels = (...points: unknown[]) => points.map(totalIntegral => ({ totalIntegral })) as TenantLevel[]

it.each([
  ['0', true, undefined],
  ['0.00', true, undefined],
  ['10', true, '最低等级积分只能为0'],
  ['0.0', false, '只有最低等级积分只能为0'],
  ['', false, '请输入累计获得积分'],
  ['10', false, undefined],
])('a threshold of "%s" for the lowest level (%s)', (value, isLowest, fault) =>
  expect(thresholdFault(value, 'total_integral', isLowest)).toBe(fault),
)

// Only empty values and a 0 after the first level are faults. Rising order is not asked for, so 0,
// 100, 50 passes.
it.each([
  [levels(0, 100, 50), undefined],
  [levels(0, ''), '请输入积分或金额'],
  [levels(0, 100, '0'), '只有最低等级积分或金额可为0'],
])('sets all thresholds, or says why not', (all, fault) => expect(thresholdsFault(all, 'total_integral')).toBe(fault))

it('sorts by numbers, also where they come as texts', () =>
  expect(sortedBy(levels('1000', 0, '200'), 'total_integral')).toEqual(levels(0, '200', '1000')))

it('brings rule and rewards back when levels are switched on again', () => {
  const saved: LevelSettings = { id: '1', openState: true, autoIssue: true, upgradeBy: 'consume_money' }
  const off = switched(saved, saved, false)
  expect(off).toEqual({ id: '1', openState: false, autoIssue: false, upgradeBy: '' })
  expect(switched(off, saved, true)).toEqual(saved)
  // With no rule saved, points become the rule. The `id` in `off` survives the spread because
  // `fresh` has none to replace it.
  const fresh: LevelSettings = { openState: false, autoIssue: false, upgradeBy: '' }
  expect(switched(off, fresh, true)).toEqual({ ...off, openState: true, upgradeBy: 'total_integral' })
})

// Decimals are cut, not rounded, so 8.555 gives 8.55. From 10 on only the first digit stays, and a
// lone 0 is cleared.
it.each([
  ['10', '1'],
  ['0', ''],
  ['8.555', '8.55'],
  ['9.5', '9.5'],
])('a typed discount of %s becomes %s', (text, discount) => expect(typedDiscount(text)).toBe(discount))

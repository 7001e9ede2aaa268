/*
 * Checks the points rules: where points may pay, how far a clerk may change a balance, when a
 * scheme counts as complete, and what switching earning on fills in. The functions are called
 * directly with plain values and need no store. The first table starts from a scheme with
 * deduction running, the later scheme tests from `newScheme`, where all is off.
 */
import { expect, it } from 'vitest'
import { adjustmentFault, isComplete, newScheme, offersDeduction, startEarning } from './rules'
import type { IntegralConfig } from './types'

const scheme = {
  switchPlan: true,
  consumptionUseSwitch: true,
  useChannel: 'pay,card-selling',
  deductPlans: [{ offsetMoney: 1, consumeIntegral: 100 }],
} as IntegralConfig

it.each<[string, Partial<IntegralConfig> | null, string, boolean]>([
  ['where it is listed', {}, 'card-selling', true],
  ['not where only a longer code holds the word', { useChannel: 'device_pay' }, 'pay', false],
  ['not while the scheme is paused', { switchPlan: false }, 'pay', false],
  ['not without a plan', { deductPlans: [] }, 'pay', false],
  ['not where no channel is named', { useChannel: undefined }, 'pay', false],
  ['not without a scheme', null, 'pay', false],
])('points pay %s', (_, changes, mode, offered) =>
  expect(offersDeduction(changes && { ...scheme, ...changes }, mode)).toBe(offered),
)

// NaN fails `amount > 0` and so is refused like zero. A negative balance does not stop an
// addition, since `points` matters only when taking away.
it.each<[number, number, boolean, string | undefined]>([
  [10, 0, false, '减少积分不能小于等于0'],
  [10, NaN, true, '增加积分不能小于等于0'],
  [10, 10.01, false, '扣减积分不能超出会员现有积分'],
  [10, 10, false, undefined],
  [-5, 2.55, true, undefined],
])('%s points, changed by %s', (points, amount, adding, fault) =>
  expect(adjustmentFault(points, amount, adding)).toBe(fault),
)

// A new plan holds 0 yuan and 0 points, below the least of 0.01 and 1, so it fails once its part
// is on.
it.each<[string, Partial<IntegralConfig>, boolean]>([
  ['whatever it holds while it is paused', {}, true],
  ['without the parts that are off', { switchPlan: true }, true],
  ['not with an untouched plan', { switchPlan: true, consumptionGetSwitch: true, gainChannel: 'pay' }, false],
  ['not without a channel', { ...scheme, useChannel: '' }, false],
  ['not with half a point', { ...scheme, deductPlans: [{ offsetMoney: 1, consumeIntegral: 0.5 }] }, false],
  ['with a plan and a channel', scheme, true],
])('a scheme is complete %s', (_, changes, complete) =>
  expect(isComplete({ ...newScheme('1'), ...changes })).toBe(complete),
)

it('keeps plans and expiry when earning is switched on again', () => {
  const kept = { ...newScheme('1'), earnsPlans: [{ consumptionMoney: 1, earnsIntegral: 2 }] }
  startEarning(kept)
  expect(kept).toMatchObject({ earnsPlans: [{ earnsIntegral: 2 }], expireType: '' })
  const fresh = { ...newScheme('1'), earnsPlans: [] }
  startEarning(fresh)
  expect(fresh).toMatchObject({ earnsPlans: [{ earnsIntegral: 0 }], expireType: 'NONE' })
})

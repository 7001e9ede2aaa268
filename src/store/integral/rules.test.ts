import { expect, it } from 'vitest'
import { adjustmentFault, offersDeduction } from './rules'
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
  ['not without a scheme', null, 'pay', false],
])('points pay %s', (_, changes, mode, offered) =>
  expect(offersDeduction(changes && { ...scheme, ...changes }, mode)).toBe(offered),
)

it.each<[number, number, boolean, string | undefined]>([
  [10, 0, false, '减少积分不能小于等于0'],
  [10, NaN, true, '增加积分不能小于等于0'],
  [10, 10.01, false, '扣减积分不能超出会员现有积分'],
  [10, 10, false, undefined],
  [-5, 2.55, true, undefined],
])('%s points, changed by %s', (points, amount, adding, fault) =>
  expect(adjustmentFault(points, amount, adding)).toBe(fault),
)

import type { IntegralConfig } from './types'

const lists = (channels: string | undefined, mode: string) => !!channels?.split(',').includes(mode)

/** Whether points may pay in a business mode. */
export const offersDeduction = (config: IntegralConfig | null, mode: string) =>
  !!config?.switchPlan && config.consumptionUseSwitch && lists(config.useChannel, mode) && !!config.deductPlans?.length

export const earnsPoints = (config: IntegralConfig | null, mode: string) =>
  !!config?.switchPlan && config.consumptionGetSwitch && lists(config.gainChannel, mode)

/** Why a clerk cannot change a member's points by so much; nothing when they can. */
export function adjustmentFault(points: number, amount: number, adding: boolean) {
  if (!(amount > 0)) return adding ? '增加积分不能小于等于0' : '减少积分不能小于等于0'
  if (!adding && amount > points) return '扣减积分不能超出会员现有积分'
}

const NO_EARNING = { consumptionMoney: 0, earnsIntegral: 0 }
const NO_DEDUCTION = { offsetMoney: 0, consumeIntegral: 0 }

/** What an enterprise without a scheme begins with. */
export const newScheme = (tenantId: string): IntegralConfig => ({
  id: '',
  tenantId,
  switchPlan: false,
  consumptionGetSwitch: false,
  gainChannel: '',
  earnsPlans: [{ ...NO_EARNING }],
  expireType: '',
  integralExplain: '',
  consumptionUseSwitch: false,
  useChannel: '',
  deductPlans: [{ ...NO_DEDUCTION }],
  maxDeductMoney: '',
  maxDeductRatio: '',
  startTime: Date.UTC(2019, 11, 31, 16),
  endTime: Date.UTC(2098, 11, 31, 16),
})

/** Earning has been switched on: there is a plan to fill in, and points that never expire unless somebody says so. */
export function startEarning(scheme: IntegralConfig) {
  if (scheme.earnsPlans?.length) return
  scheme.earnsPlans = [{ ...NO_EARNING }]
  scheme.expireType ||= 'NONE'
}

export function startDeducting(scheme: IntegralConfig) {
  if (!scheme.deductPlans?.length) scheme.deductPlans = [{ ...NO_DEDUCTION }]
}

/** Whether each part that is switched on says where it holds, and for how much. */
export function isComplete(scheme: IntegralConfig) {
  const isPlan = (money: number, points: number) => Number(money) >= 0.01 && Number(points) >= 1
  const earns = () =>
    !!scheme.gainChannel && scheme.earnsPlans.every(plan => isPlan(plan.consumptionMoney, plan.earnsIntegral))
  const deducts = () =>
    !!scheme.useChannel && scheme.deductPlans.every(plan => isPlan(plan.offsetMoney, plan.consumeIntegral))
  return (
    !scheme.switchPlan || ((!scheme.consumptionGetSwitch || earns()) && (!scheme.consumptionUseSwitch || deducts()))
  )
}

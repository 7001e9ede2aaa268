import type { IntegralConfig } from './types'

const lists = (channels: string, mode: string) => channels.split(',').includes(mode)

/** Whether points may pay in a business mode. */
export const offersDeduction = (config: IntegralConfig | null, mode: string) =>
  !!config?.switchPlan && config.consumptionUseSwitch && lists(config.useChannel, mode) && !!config.deductPlans.length

export const earnsPoints = (config: IntegralConfig | null, mode: string) =>
  !!config?.switchPlan && config.consumptionGetSwitch && lists(config.gainChannel, mode)

/** Why a clerk cannot change a member's points by so much; nothing when they can. */
export function adjustmentFault(points: number, amount: number, adding: boolean) {
  if (!(amount > 0)) return adding ? '增加积分不能小于等于0' : '减少积分不能小于等于0'
  if (!adding && amount > points) return '扣减积分不能超出会员现有积分'
}

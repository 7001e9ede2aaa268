import type { IntegralConfig } from './types'

const lists = (channels: string, mode: string) => channels.split(',').includes(mode)

/** Whether points may pay in a business mode. */
export const offersDeduction = (config: IntegralConfig | null, mode: string) =>
  !!config?.switchPlan && config.consumptionUseSwitch && lists(config.useChannel, mode) && !!config.deductPlans.length

export const earnsPoints = (config: IntegralConfig | null, mode: string) =>
  !!config?.switchPlan && config.consumptionGetSwitch && lists(config.gainChannel, mode)

/** The enterprise's points scheme. */
export interface IntegralConfig {
  /** Empty until the first save. */
  id: string
  tenantId: string
  /** The scheme is in force, or paused. */
  switchPlan: boolean
  consumptionGetSwitch: boolean
  /** Business modes in which points are earned, joined by commas. */
  gainChannel: string
  /** Points for every so many yuan spent. */
  earnsPlans: EarnsPlan[]
  /** Empty until it is chosen. */
  expireType: ExpireType | ''
  /** What the app calls it. */
  expireTypeText?: string
  /** Days, for "DAY" only. */
  expireValue?: number | string
  integralExplain: string
  consumptionUseSwitch: boolean
  /** Business modes in which points pay, joined by commas. */
  useChannel: string
  /** What every so many yuan deducted cost. */
  deductPlans: DeductPlan[]
  /** The most that points pay of one bill: yuan, and percent of its total. Empty is no limit. */
  maxDeductMoney: number | ''
  maxDeductRatio: number | ''
  startTime: number
  endTime: number
}

export interface EarnsPlan {
  consumptionMoney: number
  earnsIntegral: number
}

export interface DeductPlan {
  offsetMoney: number
  consumeIntegral: number
}

export type ExpireType = 'NONE' | 'DAY' | 'MONTH' | 'QUARTER' | 'HALF_YEAR' | 'YEAR'

export interface IntegralQuestion {
  tenantId: string
  /** Yuan to pay. */
  consume: number
  maxDeductMoney: number
  memberId: string
  type: 'use'
  /** The business mode. */
  channel: string
  /** The member's `rudoMemberId` while alliance points are on for her, else empty. */
  thirdMemberId: string
}

export interface IntegralCalcResult {
  /** One option for each enterprise whose points the member may use. */
  integralList: IntegralOption[]
  isNew?: boolean
  /** The most that points can pay of this bill. */
  maxDeductMoney: number
}

export interface IntegralOption {
  companyId: string
  companyName: string
  useIntegral: number
  deductMoney: number
}

/** The option chosen for the payment under way. */
export interface IntegralDeductInfo extends IntegralOption {
  isNew?: boolean
  /** Empty for a member who is not known to the points alliance. */
  rudoMemberId: string
}

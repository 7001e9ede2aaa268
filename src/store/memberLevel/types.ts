/** By which members climb: points earned in total, or money spent in total. */
export type UpgradeRule = 'total_integral' | 'consume_money'

export interface LevelSettings {
  /** Absent until they are saved. */
  id?: string
  openState: boolean
  /** Rewards are given without anybody's doing. */
  autoIssue: boolean
  /** Empty while levels are off. */
  upgradeBy: UpgradeRule | ''
}

export interface TenantLevel {
  id: string
  vName: string
  /** The thresholds under either rule; 0 for the lowest level. */
  totalIntegral: number
  consumeMoney: number
  /** Points are earned so many times. */
  integralScale: number
  /** In 折: 9.5 is 95 %. */
  shoppingDiscount: number
  /** Empty for none. */
  giveCouponBagId?: string
  otherRai?: string
  /** Only in the list of groups. */
  countMember?: number
  upgradeBy?: UpgradeRule | ''
}

/** A level as it is sent: amounts as they were typed. */
export interface LevelForm extends Omit<LevelSettings, 'id'> {
  /** Only when a level is edited. */
  id?: string
  /** The service names new levels. */
  vName: string
  totalIntegral?: number | string
  consumeMoney?: number | string
  integralScale?: number | string
  shoppingDiscount?: number | string
  giveCouponBagId?: string
  otherRai?: string
}

export interface Thresholds {
  /** The settings' id. */
  id?: string
  type: UpgradeRule
  list: { memberLevelId: string; value: number | string }[]
}

/** `needRefresh`: members get their new levels within 30 minutes. */
export interface Regrading {
  needRefresh: boolean
}

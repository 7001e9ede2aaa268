export type SegmentId =
  | 'impValueMm'
  | 'impKeepMm'
  | 'impExpandMm'
  | 'impDetainMm'
  | 'cmlValueMm'
  | 'cmlKeepMm'
  | 'cmlExpandMm'
  | 'cmlDetainMm'
  | 'unConsumeMm'

/** Members who buy alike, as one screen hands them to another. */
export interface RfmSegment {
  id: SegmentId
  text: string
  /** How many they are. */
  value: number
  /** What to do about them. */
  tips: string
}

/** What members are compared by. */
export interface Averages {
  /** Days since the last consumption. */
  recency: number
  /** Consumptions within the data range. */
  frequency: number
  /** Yuan spent within the data range. */
  monetary: number
}

/** The members of each segment, when they were last counted. */
export interface RfmStat extends Partial<Record<SegmentId, number>> {
  /** No member has bought anything yet; nothing else is told then. */
  noData?: boolean
  refreshTime?: number
  rangeDays?: number
  /** The options of a chart. */
  eData?: object
}

export interface RfmConfig extends Averages {
  /** The service computes the averages itself. */
  autoAcCalc: boolean
  /** How many days back consumptions count: 7, 15, 30, 100 or 365. */
  rangeDays: number
  /** The kinds of business that count, joined by commas. */
  bizScope: string
}

/** Kinds of business that the settings switch on and off. */
export type Scope = 'orderPay' | 'writeOffCard' | 'collage' | 'videoCoupon' | 'couponBag'

export interface RfmForm extends Record<Scope | 'takeaway', boolean> {
  autoAcCalc: boolean
  /** Averages are texts once they have been typed, and empty until then. */
  recency: number | string
  frequency: number | string
  monetary: number | string
  rangeDays: number
}

/** What is saved: the form, and the kinds of business that are switched on. */
export interface RfmSettings extends RfmForm {
  tenantId: string
  rangeDaysText: string
  bizScope: Scope[]
}

export interface RfmMemberQuery {
  type?: SegmentId
  sortBy: keyof Averages
  /** Empty for no order. */
  sortDir: 'asc' | 'desc' | ''
}

export interface RfmLevelMember extends Pick<Averages, 'frequency' | 'monetary'> {
  memberId: string
  memberName: string
  mobileNo: string
  avatar: string
  lastConsumeTime?: number
  createdDate: number
  /** Yuan per consumption. */
  unitPrice: number
  /** Days per consumption. */
  freq: number
}

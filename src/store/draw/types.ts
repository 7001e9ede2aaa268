import type { CouponTerms } from '@/store/coupon/types'

/** A prize on the wheel that customers turn. */
export interface Prize {
  rewardName: string
  /** The coupon that it gives, and that coupon's own name. */
  couponId: string
  name: string
  /** How many there are; absent: any number. */
  maxNum?: string
  /** Percent. */
  probability: string
  /** A picture of its own. */
  img?: string
}

/** Hours of each day, "HH:mm". */
export interface DrawHours {
  id?: string
  startTime: string
  endTime: string
}

interface DrawRules {
  /** Yuan that a customer must pay. */
  enoughNum: number | string
  /** Draws that each such bill earns. */
  number: number | string
  /** A key of `winningEnum`. */
  winningRule: string
}

/** From the first moment of the first day to the last one of the last. */
interface Period {
  startTime: number
  endTime: number
}

export type PrizeCount = 3 | 5 | 7

/** Its days are absent until they are chosen. */
export interface DrawForm extends DrawRules, Partial<Period> {
  blockNum: PrizeCount
  remark: string
  rewardList: Prize[]
  /** None: all day. */
  timeList: DrawHours[]
}

export interface DrawConfig extends DrawRules, Period {
  rewards: Prize[]
  times: DrawHours[]
}

export interface DrawRow extends Period {
  id: string
  name: string
}

/** A prize with its coupon's face, and what has become of it. */
export interface PrizeStats extends Pick<
  CouponTerms,
  'couponName' | 'discountType' | 'faceValue' | 'enoughNum' | 'expireDays' | 'useStartMillisecond' | 'useEndMillisecond'
> {
  id: string
  rewardName: string
  /** How often it was won, and how many are left; absent: any number. */
  lotteryTimes: number
  surplusNum?: number
}

export interface DrawStats {
  /** The moment up to which the figures count. */
  endTime: number
  views: number
  /** Draws, and those that won. */
  joinTimes: number
  lotteryTimes: number
  rewards: PrizeStats[]
}

export interface WinningRow {
  id: string
  mobileNo: string
  createdDate: number
  couponName: string
  /** Yuan; the bill that earned the draw. */
  payAmount: number
}

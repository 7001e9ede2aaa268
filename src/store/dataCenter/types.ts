/*
 * Fields that end in "Wave" are changes in percent against the comparison, 0 for none; absent when nothing can be
 * compared.
 */

/** The day before, or the same weekday a week earlier. */
export interface Comparison {
  contrastDateType?: 'yesterday' | 'lastWeek'
}

export type HistoryPeriod = 'yesterday' | 'last7Day' | 'last30Day' | 'custom'

export interface HistoryQuery extends Comparison {
  queryDateType?: HistoryPeriod
  /** Milliseconds: the midnights that begin the first and the last day. */
  customStartTime?: number
  customEndTime?: number
}

export interface GoodsQuery extends HistoryQuery {
  /** Milliseconds; empty for what is sold right now. */
  startTime?: number | ''
  endTime?: number | ''
  /** Hours of each day, as "HH:mm"; empty for all. */
  startPeriod?: string
  endPeriod?: string
}

export interface Overview {
  /** Of the last update, in milliseconds. */
  time?: number
  todayPredictMoney?: number
  predictMoneyWave?: number
  todayOrderMoney?: number
  orderMoneyWave?: number
  todayOrderNum?: number
  orderNumWave?: number
  todayViewNum?: number
  viewNumWave?: number
  todayOrderRatio?: number | string
  orderRatioWave?: number
}

export interface OrderAnalysis {
  orderMoney?: number
  orderMoneyWave?: number
  orderNum?: number
  orderNumWave?: number
  avPerOrder?: number
  avPerOrderWave?: number
}

export interface TrafficAnalysis {
  viewNum?: number
  viewNumWave?: number
  orderRatio?: number | string
  orderRatioWave?: number
}

export interface MemberAnalysis {
  orderMembers?: number
  newMembers?: number
  /** Percent. */
  newMemberRatio?: number
  oldMembers?: number
  oldMemberRatio?: number
}

/** All in percent. */
export interface ServiceAnalysis {
  shopFaultRatio?: number
  shopFaultWave?: number
  overtimeRatio?: number
  overtimeRatioWave?: number
  negativeCommentRatio?: number
  negativeCommentRatioWave?: number
}

export interface GoodsRank {
  id: string
  coverPic?: string
  goodsName: string
  saleAmount: number
  saleMoney: number
  /** Who bought it, and who of them bought it again. */
  orderMember?: number
  countRepeat?: number
  countRecommend?: number
}

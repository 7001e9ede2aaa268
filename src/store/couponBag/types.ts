import type { CouponDefine, PickedCoupon } from '@/store/coupon/types'

/** How a member came by a bag. */
export type ReceiveChannel = 'collage' | 'video_coupon' | 'posterShare' | 'friendShare' | 'couponMall' | 'buyCard'

/** A named set of coupons that is sold or given away as one. */
export interface CouponBagInfo {
  couponBagId: string
  couponBagName: string
  /** Yuan: the list price and what is asked. */
  originalPrice?: number | ''
  price?: number | ''
  /** Sets left, and all sets there ever were. */
  stock: number
  totalNum?: number
  receiveCount?: number
  /** Sets that one person may receive; nothing or 0 is no limit. */
  receiveNumber?: number | ''
  couponBagViews?: number
  /** Coupons in one set, and how many of them of each kind; also numbers as text. */
  counponCount: number | string
  fullCount?: number | string
  disContCount?: number | string
  offSetCount?: number | string
  expandCount?: number | string
  /** On the shelf of the bag mall or not. */
  state?: '1' | '0'
  launchMall?: boolean
  launchVideo?: boolean
  launchCollage?: boolean
  /** The square cover, a file id. */
  bagImgs?: string
  /** File ids joined by commas. */
  swiperImages?: string
  detailImgs?: string
  shareTitle?: string
  shareImg?: string
  poster?: string
  /** Only of a list's rows. */
  coupons?: CouponDefine[]
  /** The earliest end of use among the coupons, in ms; absent when none ends on a fixed day. */
  couponLeastEndTime?: number
}

/** A coupon of a bag, with its figures in that bag. */
export interface BagCoupon extends PickedCoupon {
  totalNum: number
  totalReceiveCount: number
  totalWriteOffCount: number
  transferNum: number
}

export type ExchangeCycle = 'none' | 'day' | 'week' | 'month' | 'year' | 'lifetime'

/** What the service is sent to create a bag: amounts as they were typed. */
export interface CouponBagForm {
  couponBagName: string
  originalPrice: string
  price: string
  stock: string
  receiveNumber: string
  /** In the bag mall, and the ways to get the bag there. */
  launchMall: boolean
  freeReceive: boolean
  cashBuy: boolean
  integralExchange: boolean
  /** The points of an exchange, the yuan that may come on top, and whether both are given back by a refund. */
  integral?: string
  cashMoney?: string
  exCanRef?: boolean
  /** Validity of the exchange: years, months and days joined by commas. */
  expireDays?: string
  expireDaysName: string
  exCycleType?: ExchangeCycle
  exCycleTypeName: string
  exLimitTimes?: string
  shareTitle: string
  bagImgs: string
  shareImg: string
  poster: string
  detailImgs?: string
  swiperImages?: string
  couponDefines: { couponDefineId: string; receiveNum: number }[]
  crossStore: false
}

/** Where a bag is offered. */
export type BagPlace = 'mall' | 'video' | 'collage'

export interface BagQuery {
  keyWord: string
  startPrice?: string
  endPrice?: string
  launchs?: BagPlace[]
}

export interface ReceiveQuery {
  couponBagId?: string
  memberPhone?: string
  memberNick?: string
  couponBagName?: string
  starTime?: number
  endTime?: number
  channels: ReceiveChannel[]
}

export interface ReceiveRecord {
  memberName?: string
  memberAvatar?: string
  mobileNo: string
  couponBagName: string
  createdDate: number
  channelType: ReceiveChannel
}

export type StatQuery = Pick<ReceiveQuery, 'couponBagId' | 'starTime' | 'endTime' | 'channels'>

/** `eData` are complete chart options. */
export interface WriteOffStatistics {
  eData: object
  totalReceive: number
  totalWro: number
}

export interface ViewStatistics {
  eData: object
  totalView: number
  totalReceive: number
}

import type { BagOrderState, RefundClaim } from '@/store/coupon/types'

/** On the shelf, taken off it, sold out. */
export type ShelfState = 'RACKING' | 'SOLD_OUT' | 'SELL_OUT'

/** What sells a coupon bag to groups, as a row of its list. Pictures are file ids, several joined by commas. */
export interface CollageGoods {
  id: string
  title: string
  state: ShelfState
  swiperImages?: string
  activityStartTime: number
  activityEndTime: number
  stock: number
  views: number
  collagePrice: number
  shareTitle?: string
  shareImg?: string
  poster?: string
  couponBagId: string
  couponBagName: string
  /** Its time is over. */
  expireState?: boolean
}

export interface GoodsTotals {
  totalCount: number
  rackCount: number
  soldCount: number
  sellOutCount: number
}

/** Of the counts -1 is no limit. */
export interface CollageGoodsDetail {
  id: string
  title: string
  description?: string
  stock: number
  /** Yuan for one who buys alone. */
  price: number
  collage_price: number
  share_title?: string
  share_img?: string
  poster?: string
  swiperImgs?: { id: string; type: string }[]
  swiper_images?: string
  detail_images?: string
  activity_start_time: number
  activity_end_time: number
  /** Until when the coupons can be used; empty when they say so themselves. */
  validity_end_time?: number | ''
  /** Groups that did not fill up in time are completed, not dissolved. */
  auto_collage: boolean
  regimental_commander_free: boolean
  collage_member_num: number
  max_collage_num: number
  /** Hours. */
  no_collage_time_num: number
  limit_order_num: number
  /** Sets that were bought. */
  hasCount: number
  /** Of the group that was asked about. */
  recordState?: GroupState
}

/** What the service is sent to make goods, or with an `id` to change them. */
export interface CollageGoodsForm {
  id?: string
  title: string
  description: string
  stock: number
  oriPrice: string
  collagePrice: string
  limitOrderNum: number
  activityEndTime: number
  activityStartTime: number
  collageMemberNum: number
  /** As a text from the screen that edits. */
  autoCollage: boolean | string
  regimentalCommanderFree: false
  couponBagId: string
  shareTitle: string
  shareImg: string
  poster: string
  validityEndTime: number | ''
  maxCollageNum: number
  noCollageTimeNum: number
  detailImages: string
  swiperImages: string
  shopList: string[]
}

export type GroupState = 'WAIT_JOIN' | 'WAIT_PAY' | 'ACCEDE' | 'UN_JOIN'

/** A customer's order, alone or in a group. */
export interface CollageOrder {
  id: string
  outOrderNo: string
  state: BagOrderState
  /** What it was before somebody deleted it. */
  delPreState?: BagOrderState
  /** Of its group. */
  recordState?: GroupState
  title: string
  swiperImages?: string
  /** The coupons that it brings, in one line. */
  coupons: string
  money: number
  memberAvatar?: string
  memberName?: string
  mobileNo: string
  /** Begins with the moment of the application, in ms. */
  refundApply?: string
  createdDate: number
  payDate?: number
  /** When it was refunded. */
  outTime?: number
  /** When its group was complete. */
  accedeTime?: number
}

export interface CollageOrderDetail extends CollageOrder {
  /** What some services call its number, its sum and its buyer here, as in the orders of other campaigns. */
  outTradeNo?: string
  payMoney?: number
  nickName?: string
  applyInfo?: RefundClaim
}

/** A group of buyers. */
export interface CollageRecord {
  recordId: string
  goodsId: string
  title: string
  swiper_images?: string
  state: GroupState
  collageMemberNum: number
  /** Members so far. */
  hasCount: number
  collage_price: number
  price: number
  activity_end_time: number
}

export interface GroupTotals {
  collageTotalViews: number
  collageTotalCount: number
  collageTotalMoney: number
}

/** Somebody has joined a group or left it. */
export interface JoinRecord {
  id: string
  avatar?: string
  memberName?: string
  mobileNo?: string
  /** 1 for who opened the group. */
  regimentalCommander: number
  rdTime: number
  /** Anything but "join" has left. */
  rdType: string
}

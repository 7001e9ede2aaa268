import type { ShelfState } from '@/store/collage/types'
import type { BagOrderState, CouponDefine, RefundClaim } from '@/store/coupon/types'
import type { ShopInfo } from '@/store/shop/types'

/** What the page of an activity shows: one film, or pictures that turn. */
export interface ActivityMedia {
  type?: 'video' | 'image'
  /** File ids. */
  videoId?: string
  imageIds?: string[]
}

/** A comment that stands under an activity from the start. */
export interface PresetComment {
  id: string
  /** Empty: anonymous. */
  nickName: string
  commentContent: string
}

/** What the form and the stored activity call the same. Amounts and counts that were typed stay text. */
interface ActivityTerms extends ActivityMedia {
  couponBagId?: string
  couponBagName?: string
  /** Yuan. */
  collagePrice: number | string
  stock: number | string
  /** How often one mobile number may buy; empty is any number of times. */
  limitOrderNum: number | string
  /** Seconds for which the page's pop-up is shown. */
  showTime: number | string
  shareTitle: string
  /** File ids: the share card, the bag's cover, the poster, and the pictures that turn, joined by commas. */
  shareImg: string
  swiperImages: string
  poster: string
  carousel: string
  openReward: boolean
  /** Yuan for each friend who buys. */
  userRewardMoney: number | string
  /** The reward falls due so many days after the friend has bought, or has used the coupons. */
  rewardDateType: 'writeOff' | 'buy'
  rewardDays: number | string
  /** Counts that the page starts from. */
  bogusLike: number | string
  bogusComment: number | string
  bogusShare: number | string
  bogusCommentList: PresetComment[]
  /** The comments were taken from the templates. */
  checked: boolean
}

/** What the service is sent, with times in ms. */
export interface ActivityForm extends ActivityTerms {
  /** Absent: a new activity. */
  id?: string
  title?: string
  /** The media in one text: file ids joined by commas. */
  medialUrl?: string
  /** Yuan, the regular price. */
  oriPrice: number | string
  shopList: string[]
  activityStartTime?: number
  activityEndTime: number
  /** Whether the coupons that are bought end on a day of the activity's own, and that day's last second. */
  checkValidityEndTimem: 'notSet' | 'setUp'
  validityEndTime?: number
}

/** A stored activity with its figures. What was never filled in may be absent. */
export interface VideoCouponActivity extends Partial<ActivityTerms> {
  id: string
  title: string
  /** Yuan, the regular price. */
  price: number
  shopList?: Pick<ShopInfo, 'id' | 'shopName'>[]
  activityStartTime: number
  activityEndTime: number
  validityEndTime?: number
  /** "IMAGE" is a picture, anything else the film. */
  mediaUrl: { type: string; id: string }[]
  /** The bag's. */
  coupons?: CouponDefine[]
  state: ShelfState
  goodsState: ShelfState
  /** Absent or 0 until it is published. */
  publishTime?: number
  /** People who took part. */
  hasCount: number
  views: number
  totalLike: number
  totalComment: number
  totalShare: number
  totalOrderCount: number
  totalOrderMoney: number
}

export interface ActivityRow extends Pick<
  VideoCouponActivity,
  | 'id'
  | 'title'
  | 'state'
  | 'swiperImages'
  | 'activityStartTime'
  | 'activityEndTime'
  | 'hasCount'
  | 'poster'
  | 'shareTitle'
  | 'shareImg'
> {
  /** Comments that wait for review. */
  commentApplyCount: number
  expireState: boolean
}

/** The place of the tab that is asked for: not started, on, over. Until one is tapped, a word stands for the first. */
export type ActivityTab = 'notStarted' | number

/** "AUDIT" waits for review; a refused one is hidden. */
export type CommentState = 'AUDIT' | 'PASS' | 'REFUSE'

export interface ActivityComment {
  id: string
  avatar?: string
  memberName?: string
  createdDate: number
  state: CommentState
  commentContent: string
}

/* Figures */

export interface StatisticsQuery {
  tenantId: string
  /** One activity; without it all of them. */
  goodsId?: string
  startTime?: number
  endTime?: number
}

export interface ActivityTotals {
  countLike: number
  countComment: number
  countShare: number
  countOrder: number
  /** Yuan. */
  totalMoney: number
}

export interface ActivitySale {
  id: string
  memberName?: string
  createdDate: number
  /** Yuan; nothing or 0 was free. */
  money?: number
  mobileNo: string
}

/* Orders */

/** What the list and the detail of an order have in common. */
interface VideoOrder {
  id: string
  state: BagOrderState
  /** The state before; only "CANCEL" and "REFUND" count, as if they stood in `state`. */
  delPreState?: BagOrderState
  /** The activity's title and pictures: file ids joined by commas. */
  title: string
  swiperImages?: string
  mobileNo: string
  createdDate: number
  payDate?: number
}

export interface VideoCouponOrder extends VideoOrder {
  outOrderNo: string
  /** Yuan; nothing or 0 was free. */
  money?: number
  /** The bag's coupons in one line. */
  coupons: string
  avatar?: string
  memberName?: string
  refundDate?: number
}

export interface VideoCouponOrderDetail extends VideoOrder {
  outTradeNo: string
  /** Yuan: what was paid, 0 or less for nothing, and the price before discounts. */
  payMoney?: number
  price?: number
  /** Of WeChat. */
  transactionId?: string
  nickName?: string
  applyInfo?: RefundClaim
}

/* Commissions */

/** To be paid, on its way, paid, none earned, and none because the order was refunded. */
export type CommissionState = 'not_issue' | 'route' | 'issued' | 'none' | 'refund_none'

/** How a commission reaches the member who shared. */
export type IssueWay = 'offline' | 'weixin'

/** What the list and the detail of a commission have in common. */
interface Promotion {
  state: CommissionState
  /** Who shared the activity. */
  promoteMemberName?: string
  /** Who bought; in the list for settlement (`type` 0) who shared, and so gets the money. */
  memberName?: string
  /** Yuan, of the order and of the commission. */
  money?: number
  rewardMoney?: number
  createdDate: number
  /** When the commission falls due, once that is known, and when it was paid. */
  planIssueTime?: number
  rewardIssueTime?: number
  rewardDateType: 'writeOff' | 'buy'
  rewardDays?: number
}

export interface PromotionRecord extends Promotion {
  id: string
  promoteMemberAvatar?: string
  memberAvatar?: string
  /** The activity's. */
  title: string
}

export interface PromotionDetail extends Promotion {
  orderNo: string
  orderState: BagOrderState
  refundDate?: number
  /** When and how often the buyer had looked at the activity. */
  viewsDate?: number
  views?: number
  /** When the coupons were used. */
  writeDate?: number
  rewardIssueType?: IssueWay
}

export interface PromotionQuery {
  /** Empty: all. */
  state: CommissionState | ''
  /** For settlement. */
  type?: 0
  goodsName?: string
  /** Of the order and of the payment; empty is any time. */
  startTime?: number | ''
  endTime?: number | ''
  accountStartTime?: number | ''
  accountEndTime?: number | ''
}

/** Yuan, except the count. */
export interface PromotionTotals {
  totalMoney: number
  totalIssue: number
  totalNotIssue: number
  totalRoute: number
  totalNotIssueCount: number
}

export interface SettleRequest {
  /** One record, or all that wait. */
  type: 0 | 1
  recordId?: string
  rewardIssueType: IssueWay
}

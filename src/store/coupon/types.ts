import type { ShopInfo } from '@/store/shop/types'

/** Voucher, discount, deduction and expansion coupon. */
export type CouponKind = 'FULL' | 'DISCOUNT' | 'OFFSET' | 'EXPAND'

/** What a coupon gives and under which rules, the same for the definition and for the coupons that members hold. */
export interface CouponTerms {
  couponName: string
  discountType: CouponKind
  /** Yuan; of a "DISCOUNT" the tenths that are paid: 8.5 is 15 % off. Empty for an "OFFSET". */
  faceValue?: number | string
  /** Yuan that the bill must reach; 0 is no threshold. */
  enoughNum: number | string
  /** Only of an "EXPAND", yuan: by how much a holder's coupon grows, and up to how much. */
  expandMoney?: number | string
  maxExpandMoney?: number | string
  /** Validity from the day of receipt: years, months and days joined by commas; "-1,0,0" is for ever. */
  expireDays?: string
  /** A fixed period, from the first second of its first day to the last of its last. Empty with `expireDays`. */
  useStartMillisecond?: number | ''
  useEndMillisecond?: number | ''
  /** With `expireDays`: valid at once (0), or from the day after receipt (1). */
  useStartType?: 0 | 1
  useWithCard?: boolean
  useBuyCard?: boolean
  /** One customer uses at most `limitNum` in each such period; nothing or 0 is no limit. */
  canUseLimit?: UseLimit
  limitNum?: number | string
  description?: string
  /** How many coupons the row stands for. */
  count?: number
}

export type UseLimit = 'day' | 'week' | 'month'

/** A coupon as the enterprise issues it. */
export interface CouponDefine extends CouponTerms {
  id: string
  discountTypeName?: string
  coverImg?: string
  /** Only of the detail. None: valid in every shop. */
  shops?: Pick<ShopInfo, 'id' | 'shopName'>[]
  /** How many are left to give out; absent: any number. */
  stock?: number
  totalCount?: number
  receiveCount?: number
  couponWriteOffCount?: number
  /** Passed on to somebody else. */
  couponTransferCount?: number
}

/** A coupon chosen on the picker. */
export interface PickedCoupon extends CouponDefine {
  /** How many of them one bag, or one receipt, gives. */
  receiveNum: number
  /** The slot of the alliance that the coupon fills. */
  cooperationId?: string
}

/** What the service is sent to create a coupon: amounts as they were typed. */
export interface CouponForm {
  discountType: CouponKind
  discount_type_name: string
  couponName: string
  faceValue: string
  enoughNum: string
  expandMoney: string
  maxExpandMoney?: string
  expireDays: string
  /** The validity that was last counted from the receipt, and its words. */
  Valid_untilVal: string
  Valid_until: string
  useStartMillisecond: number | ''
  useEndMillisecond: number | ''
  useStartType: 0 | 1
  useWithCard: boolean
  useBuyCard: boolean
  canUseLimit: UseLimit
  limitNum: string
  description: string
  coverImg: string
  allShop?: boolean
  shopIds?: string[]
  /** 1 counts the validity from the receipt, 2 is a fixed period; the rest tells what the form has shown. */
  activeKey?: 1 | 2
  isTime?: boolean
  isDown?: boolean
  activeEffectKey?: 0 | 1
  showLimit?: boolean
  canUseLimitValue?: UseLimit
}

/** A coupon that a member holds. */
export interface MemberCoupon extends CouponTerms {
  id: string
  /** What the write-off scanner reads. */
  couponCode: string
  memberId: string
  /** The coupon's own validity in ms; an end of 0 or -1, or none, is no end. */
  useStartTime?: number
  useEndTime?: number
  state?: 'del' | 'expire' | 'normal'
  detailState?: 'del' | 'expire' | 'frozen' | 'normal'
  /** Written off at the counter, or used on a bill. */
  writeOffState?: boolean
  /** The current shop may write it off. */
  shopCanUse?: boolean
  /** The shops that may write it off, as ids and for display. */
  shops?: string[]
  shopList?: Pick<ShopInfo, 'id' | 'shopName'>[]
  /** Alliance coupons: who issued it (and alone may write it off), who handed it out, and when. */
  provideTenantId?: string
  provideTenantName?: string
  receiveTenantName?: string
  provideTime?: number
  receiveTime?: number
  /** Alliance coupons, yuan: what the issuer pays for a new and for an old customer. */
  newKickback?: number
  oldKickback?: number
  /** Only among a bill's usable coupons, yuan: what it takes off that bill. */
  money?: number
}

export interface UsableCouponQuery {
  memberId: string
  shopId?: string
  /** 1 when a card is sold, and when a stored-value card pays part of the bill. */
  useBuyCard: 0 | 1
  withStoreCard: 0 | 1
  /** Yuan, before and after the discount of a card or level. */
  discountPreMoney: number | string
  discountAfterMoney: number | string
}

export interface DiscountTypeCount {
  id: string
  discountType: CouponKind | 'ALL'
  discountTypeName: string
}

export interface CouponStatistics {
  /** Complete chart options. */
  eData: object
  cData?: Partial<
    Record<
      | 'newReceiveCount'
      | 'oldReceiveCount'
      | 'newWriteOffCount'
      | 'oldWriteOffCount'
      | 'couponTransferCount'
      | 'expandCount',
      number
    >
  >
}

export type BagOrderState = 'UN_PAID' | 'PAID' | 'VERIFICATION' | 'REFUNDING' | 'REFUND' | 'CANCEL'

/** "AUDIT" waits for the merchant's answer. */
export type RefundState = 'AUDIT' | 'PASS' | 'REFUSE'

/** What a buyer says who wants the money back. */
export interface RefundClaim {
  refundReason?: string
  /** File ids as "[id, id]". */
  refundImg?: string
}

/** What the list and the detail of a bag order have in common. */
interface BagOrder {
  id: string
  /** Coupons delivered, expired, passed on and used, joined by "-". */
  couponState?: string
  avatar?: string
  mobileNo: string
  payMoney: number
  /** The order number that people see. */
  outTradeNo: string
  createdDate: number
  shopRemark?: string
}

/** A row of the orders by which consumers buy coupon bags. */
export interface CouponBagOrder extends BagOrder {
  bizMode: 'couponBag' | 'videoCoupon' | 'collage'
  recordDetailState: BagOrderState
  preState?: BagOrderState
  refundState?: RefundState
  memberName?: string
  /** File ids joined by commas. */
  coverImgs?: string
  title: string
  /** The bag's coupons in one line. */
  coupons: string
}

export interface CouponBagOrderDetail extends BagOrder {
  state: BagOrderState
  delPreState?: BagOrderState
  recordState?: BagOrderState
  applyInfo?: RefundClaim & { state: RefundState }
  nickName?: string
  memberId: string
  bagId: string
  payDate?: number
  refundDate?: number
}

/** What all lists of bought bags can be narrowed by, also those of one kind of campaign. */
export interface OrderSearch {
  startTime?: number
  endTime?: number
  searchWords?: string
  memberTxt?: string
  goodsTxt?: string
}

export interface BagOrderQuery extends OrderSearch {
  /** Empty: all. */
  state: BagOrderState | ''
  bizModes: string[]
}

import type { CouponTerms } from '@/store/coupon/types'

interface Kickbacks {
  /** Yuan that the issuer pays for a coupon used by a new customer, and by one who has been there before. */
  newKickback: number
  oldKickback: number
}

/** A batch of coupons that one enterprise makes for another, which hands them out. */
export interface PartnerCoupon extends CouponTerms, Kickbacks {
  id: string
  partnerCouponId: string
  /** The invitation that it belongs to. */
  shareId: string
  type: 'provide' | 'receive'
  discountTypeName?: string
  provideTime: number
  /** Absent while nobody has taken it. */
  receiveTime?: number
  provideTenantName?: string
  receiveTenantName?: string
  count: number
  writeOffNum?: number
  receiveNum?: number
  /** Passed on to somebody else. */
  transferNum?: number
  /** A refunded bill takes its kickback back. */
  refundKickback?: boolean
  /** Only of the detail: who issues it. */
  tenantName?: string
  tenantLogo?: string
}

/** One batch while the invitation is made. */
export interface PartnerCouponLine extends Record<keyof Kickbacks, number | string> {
  /** Unique within the form. */
  cooperationId: number
  /** The coupon that it is made from, under both names. */
  couponId: string
  id: string
  couponName: string
  num: number | string
  refundKickback: boolean
  /** What is left of the coupon; absent: any number. */
  MAXNum?: number
}

export interface PartnerCouponForm {
  couponList: PartnerCouponLine[]
  remark: string
}

export type SharedCoupon = Kickbacks &
  Pick<CouponTerms, 'couponName' | 'discountType' | 'faceValue' | 'expireDays' | 'useEndMillisecond'> & {
    discountTypeName?: string
    num: number
  }

export interface PartnerShareDetail {
  shareInfo: { tenantName: string; remark?: string }
  couponList: SharedCoupon[]
}

/** What this enterprise pays, or what it is paid. */
export type KickbackSide = 'pay' | 'collect'

/** Not paid yet, paid but not confirmed, confirmed. */
export type KickbackState = 'un_settle' | 'un_confirm' | 'complete'

/** What one enterprise owes another, until it is paid and confirmed. */
export interface PartnerKickback {
  id: string
  /** The partner. */
  tenantName: string
  tenantLogo?: string
  /** Coupons used. */
  times: number
  /** Yuan; negative when more was refunded than used. */
  money: number
  state: KickbackState
  /** Who receives the money, and who pays it. */
  toTenantId: string
  fromTenantid: string
  payTime?: number
  confirmTime?: number
}

export interface KickbackQuery {
  type: KickbackSide
  /** Milliseconds, or empty. */
  payStartTime: number | ''
  payEndTime: number | ''
  confirmStartTime: number | ''
  confirmEndTime: number | ''
  tenantName: string
}

/** Yuan, and the moment up to which they count: what came later is not paid with them. */
export interface KickbackTotals {
  total: number
  unSettle: number
  unConfirm: number
  complete: number
  currentTime: number
}

export interface KickbackDetailQuery {
  type: KickbackSide
  settleId: string
  partnerTenantId: string
  time: string
}

/** One coupon that was used, or whose bill was refunded. */
export interface KickbackRecord extends CouponTerms {
  id?: string
  avatar?: string
  memberName?: string
  /** A new customer. */
  singkek?: boolean
  writeOffTime: number
  money: number
}

export interface KickbackStatistics {
  oldKickbackMoney: number
  oldWriteOffCount: number
  oldRefCount: number
  newKickbackMoney: number
  newWriteOffCount: number
  newRefCount: number
  kickbackMoney: number
  payTime?: number
  confirmTime?: number
}

export interface KickbackSettleRequest {
  /** One settlement, or every open one of this side: then without `tenantId` and `recordId`. */
  type: 'one' | 'all'
  tenantId: string
  recordId: string
  money: number
  time: number | string
}

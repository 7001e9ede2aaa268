/*
 * Gives the app one place for its coupon requests and for the coupon chosen for the current bill.
 * Request helpers from the http module are bound to a path and typed by what they send and
 * receive, and the results become the store's actions. Their replies are not written to the state;
 * the caller gets them. Only deductInfo is shared, and setDeductInfo is the action that changes
 * it.
 */
import { defineStore } from 'pinia'
import { get, getEnvelope, getList, getPage, post, postEnvelope } from '@/core/http'
import type {
  BagOrderQuery,
  CouponBagOrder,
  CouponBagOrderDetail,
  CouponDefine,
  CouponForm,
  CouponKind,
  CouponStatistics,
  DiscountTypeCount,
  MemberCoupon,
  UsableCouponQuery,
} from './types'

/** A coupon bag's id only when the coupon was opened from that bag. */
type OneCoupon = { couponId: string; couponBagId?: string }

export const useCouponStore = defineStore('coupon', {
  // Null means that the bill uses no coupon. The cast is needed because null alone would give the
  // field the type null, and no coupon could be assigned later.
  state: () => ({
    /** The coupon that the bill in preparation uses. */
    deductInfo: null as MemberCoupon | null,
  }),
  actions: {
    createCouponType: post<CouponForm>('/api/createCouponType'),
    queryCouponTypeByPage: getPage<{ discountType: CouponKind | ''; couponName: string }, CouponDefine>(
      '/api/queryCouponTypeByPage',
    ),
    queryExpandListByPage: getPage<object, CouponDefine>('/api/coupon/queryExpandListByPage'),
    queryCouponDetailByCouponCode: getEnvelope<{ couponCode: string }, MemberCoupon>(
      '/api/coupon/queryCouponDetailByCouponCode',
    ),
    // The id is part of the path here, so the request is built anew on each call and then sent at
    // once without a body, unlike the actions bound to a fixed path. Encoding keeps an id with a
    // slash or question mark within its one path segment.
    couponWriteOff: ({ couponId }: { couponId: string }) =>
      postEnvelope(`/api/coupon/writeOff/${encodeURIComponent(couponId)}`)(),
    /** Deletes the listed definitions. */
    updateCouponDefineById: postEnvelope<{ couponDefineList: string[] }>('/api/coupon/updateCouponDefineById'),
    queryCouponDiscountTypeCount: getList<void, DiscountTypeCount>('/api/queryCouponDiscountTypeCount'),
    couponDetailByCouponId: getEnvelope<OneCoupon, CouponDefine>('/api/couponDefineByCouponId'),
    /** The coupons that a member can use, with `state` "1". */
    queryMemberCouponList: getPage<{ memberId: string; state: string; shopId?: string }, MemberCoupon>(
      '/api/queryMemberCouponList',
    ),
    queryCouponListForNewBag: getPage<{ fromPartner?: boolean }, CouponDefine>('/api/queryCouponList'),
    expandDetailById: getEnvelope<OneCoupon, CouponDefine>('/api/coupon/expandDetailById'),
    statisticsExpandDetail: get<OneCoupon | { partnerCouponId: string }, CouponStatistics>(
      '/api/coupon/statisticsExpandDetail',
    ),
    /** Priced for the bill, the largest deduction first. */
    queryUsableCouponList: getPage<UsableCouponQuery, MemberCoupon>('/api/queryUsableCouponList'),
    buyCouponOrderList: getPage<BagOrderQuery, CouponBagOrder>('/api/coupon/buyCouponOrderList'),
    buyCouponOrderDetail: get<{ id: string }, CouponBagOrderDetail>('/api/coupon/buyCouponOrderDetail'),
    /** The coupons that a bag order delivered. */
    couponListByOrderDetail: getList<{ orderId: string }, MemberCoupon>('/api/couponListByOrderDetail'),

    // Replaces the earlier coupon, and null clears it. It is a method and not an arrow function
    // because it reaches the state through `this`, which Pinia binds to the store.
    setDeductInfo(coupon: MemberCoupon | null) {
      this.deductInfo = coupon
    },
  },
})

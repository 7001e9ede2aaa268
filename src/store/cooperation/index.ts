import { defineStore } from 'pinia'
import { get, getEnvelope, getPage, post, postEnvelope, postId } from '@/core/http'
import type {
  KickbackDetailQuery,
  KickbackQuery,
  KickbackRecord,
  KickbackSettleRequest,
  KickbackStatistics,
  KickbackTotals,
  PartnerCoupon,
  PartnerCouponForm,
  PartnerKickback,
  PartnerShareDetail,
} from './types'

/** Enterprises that make coupons for each other's customers, and settle what they owe for those that were used. */
export const useCooperationStore = defineStore('cooperation', {
  actions: {
    /** An empty type asks for both. */
    cooperationListByPage: getPage<{ tenantId: string; type: PartnerCoupon['type'] | '' }, PartnerCoupon>(
      '/api/queryPartnerCouponByPage',
    ),
    /** Answers the invitation's `shareId`. */
    createPartnerCoupon: post<PartnerCouponForm, string>('/api/createPartnerCoupon'),
    deletePartnerCoupon: postId('/api/deletePartnerCoupon/'),
    queryPartnerCouponDetail: get<{ partnerCouponId: string }, { couponInfo: PartnerCoupon } | undefined>(
      '/api/queryPartnerCouponDetail',
    ),
    queryPartnerShareDetail: getEnvelope<{ shareId: string }, PartnerShareDetail>('/api/queryPartnerShareDetail'),
    receivePartnerShare: postEnvelope<{ partnerTenantId: string; shareId: string }>('/api/receivePartnerShare'),

    queryPartnerKickbackData: getPage<KickbackQuery, PartnerKickback, KickbackTotals>('/api/queryPartnerKickbackData'),
    queryPartnerKickbackDetail: getPage<KickbackDetailQuery, KickbackRecord, KickbackStatistics>(
      '/api/queryPartnerKickbackDetail',
    ),
    /** Answers the id of the settlement that was paid, which may be a new one. */
    payPartnerCouponKickback: postEnvelope<KickbackSettleRequest, { id: string } | undefined>(
      '/api/payPartnerCouponKickback',
    ),
    confirmPartnerCouponKickback: postEnvelope<KickbackSettleRequest, undefined>('/api/confirmPartnerCouponKickback'),
  },
})

import { defineStore } from 'pinia'
import { post } from '@/core/http'

export const useVideoCouponStore = defineStore('videoCoupon', {
  actions: {
    /** Answers the refund that the buyer of a short-video coupon has asked for. */
    refundAudit: post<{ collageRecordDetailId: string; state: 'PASS' | 'REFUSE' }, { recordDetailState: string }>(
      '/api/videoCoupon/refundAudit',
    ),
  },
})

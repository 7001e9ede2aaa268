import { defineStore } from 'pinia'
import { get, getList, getPage, post } from '@/core/http'
import type { PictureTile } from '@/core/tiles'
import type { BagOrderState, OrderSearch } from '@/store/coupon/types'
import { useCouponBagStore } from '@/store/couponBag'
import type { CouponBagInfo } from '@/store/couponBag/types'
import { activityForm, draftOf, type ActivityDraft } from './draft'
import { takeMedia } from './media'
import type {
  ActivityComment,
  ActivityForm,
  ActivityTab,
  ActivityRow,
  ActivitySale,
  ActivityTotals,
  CommentState,
  PresetComment,
  PromotionDetail,
  PromotionQuery,
  PromotionRecord,
  PromotionTotals,
  SettleRequest,
  StatisticsQuery,
  VideoCouponActivity,
  VideoCouponOrder,
  VideoCouponOrderDetail,
} from './types'

type OneActivity = { goodsId: string }

/** Complete chart options. */
const chart = (url: string) => get<StatisticsQuery, { eData: object }>(url)

/** The settings while they are edited, with the pictures of the cover, which may still be on their way. */
export interface Settings {
  activity: ActivityDraft
  carousel: PictureTile[]
  /** The picked bag of which they know. */
  bag?: Partial<CouponBagInfo>
  /** What was stored when they were loaded. */
  seen?: Partial<ActivityDraft>
}

export const useVideoCouponStore = defineStore('videoCoupon', {
  state: () => ({
    /** The activity that is being made or edited, from its first save on; before that an empty record. */
    videoCoupon: {} as Partial<ActivityDraft>,
    /** Outlive their screen, which is dropped while the user makes a coupon bag for them. */
    settings: undefined as Settings | undefined,
    /** Those of a new activity, from its first save until that is answered, which may never be. */
    unanswered: undefined as Settings | undefined,
  }),
  actions: {
    /** Keeps the very record: whoever handed it over goes on sharing it. */
    setVideoCoupon(activity: Partial<ActivityDraft>) {
      this.videoCoupon = activity
    },
    /** Ends the making of an activity: the next one finds nothing of it. */
    forgetVideoCoupon() {
      this.setVideoCoupon({})
      this.settings = undefined
      useCouponBagStore().setCouponBag({})
      takeMedia()
    },

    /**
     * A saved activity is the one that is made, unless the user did not wait and makes another one by now. What `completes`
     * it becomes part of it only then: a form whose save has failed stays as it was typed.
     */
    async saveVideoCoupon(activity: ActivityDraft, completes: Partial<ActivityDraft>) {
      const { videoCoupon, settings } = this
      if (!activity.id) this.unanswered = settings
      const saved = await this.addCollageGoodsVideo(activityForm({ ...activity, ...completes }))
      Object.assign(activity, completes, { id: saved?.id ?? activity.id })
      if (this.unanswered === settings) this.unanswered = undefined
      if (this.videoCoupon === videoCoupon) this.setVideoCoupon(activity)
    },

    /** A stored activity as it is edited. */
    async storedDraft(goodsId: string): Promise<ActivityDraft | undefined> {
      const [activity, bogusCommentList] = await Promise.all([
        this.collageGoodsVideoDetailById({ goodsId }),
        this.collageGoodsVideoBogusCommentList({ goodsId }),
      ])
      return activity && { ...draftOf(activity), id: goodsId, bogusCommentList }
    },

    collageGoodsVideoList: getPage<{ state: ActivityTab }, ActivityRow>('/api/collageGoodsVideoList'),
    collageGoodsVideoDetailById: get<OneActivity, VideoCouponActivity | undefined>(
      '/api/videoCoupon/collageGoodsVideoDetailById',
    ),
    /** Answers the activity's id. */
    addCollageGoodsVideo: post<ActivityForm, { id?: string } | undefined>('/api/collage/addCollageGoodsVideo'),
    collageCommentTemplateList: getList<void, PresetComment>('/api/collageCommentTemplateList'),
    collageGoodsVideoBogusCommentList: getList<OneActivity, PresetComment>('/api/collageGoodsVideoBogusCommentList'),

    commentReplayList: getPage<OneActivity & { state: CommentState | '' }, ActivityComment>(
      '/api/videoCoupon/commentReplayList',
    ),
    commentAudit: post<{ id: string; state: CommentState }>('/api/videoCoupon/commentAudit'),

    saleDetailByPage: getPage<OneActivity, ActivitySale>('/api/videoCoupon/saleDetailByPage'),
    statisticsCommentDetail: chart('/api/videoCoupon/statisticsCommentDetail'),
    statisticsLikeDetail: chart('/api/videoCoupon/statisticsLikeDetail'),
    statisticsOrderDetail: chart('/api/videoCoupon/statisticsOrderDetail'),
    statisticsViewsDetail: chart('/api/videoCoupon/statisticsViewsDetail'),
    statisticsAll: get<StatisticsQuery, ActivityTotals>('/api/videoCoupon/statisticsVideoActivity'),

    /** An empty state asks for all. */
    orderList: getPage<OrderSearch & { state: BagOrderState | '' }, VideoCouponOrder>(
      '/api/videoCoupon/videoOrderList',
    ),
    /** A list of one. */
    orderDetail: getList<{ orderId: string }, VideoCouponOrderDetail>('/api/videoCoupon/orderDetail'),
    /** Answers the refund that the buyer of a short-video coupon has asked for. */
    refundAudit: post<
      { collageRecordDetailId: string; state: 'PASS' | 'REFUSE' },
      { recordDetailState: string } | undefined
    >('/api/videoCoupon/refundAudit'),

    promotionRecordList: getPage<PromotionQuery, PromotionRecord>('/api/videoCoupon/promotionRecordList'),
    promotionRecordStatistics: get<void, PromotionTotals>('/api/videoCoupon/promotionRecordStatistics'),
    promotionRecordDetail: get<{ recordDetailId: string }, PromotionDetail>('/api/videoCoupon/promotionRecordDetail'),
    modifyPromoteSettle: post<SettleRequest>('/api/videoCoupon/modifyPromoteSettle'),
  },
})

/*
 * Gives the pages about coupon bags their calls to the service and a place to hand choices to each
 * other. The calls are built once by the helpers of the http module, each from a path and its
 * types, and none of them writes to the state. The state changes through the two setters alone: a
 * picker puts its answer there, and the page that opened it reads it. An answer stays until it is
 * replaced, so a page that does not clear it would find the choice of an earlier one.
 */
import { defineStore } from 'pinia'
import { get, getList, getPage, post, postEnvelope, postId } from '@/core/http'
import { publicPicture } from '@/store/common/media'
import type { PickedCoupon } from '@/store/coupon/types'
import { RECEIVE_CHANNELS } from './rules'
import type {
  BagCoupon,
  BagQuery,
  CouponBagForm,
  CouponBagInfo,
  ReceiveQuery,
  ReceiveRecord,
  StatQuery,
  ViewStatistics,
  WriteOffStatistics,
} from './types'

/**
 * The key that most calls about a single bag share; some add a page, a stock or a state to it.
 */
type OneBag = { couponBagId: string }

export const useCouponBagStore = defineStore('couponBag', {
  state: () => ({
    /** What stands in for a bag's own pictures and share title. */
    defaultCover: publicPicture('/commonAssets/coupon/defaultBagCover.png'),
    defaultShareTitle: '快来领取优惠大礼包！',
    defaultShareImg: publicPicture('/commonAssets/coupon/defaultBagShare.jpg'),
    defaultPoster: publicPicture('/commonAssets/coupon/defaultPoster.png'),
    /** The answers of the two pickers. Whoever opens one clears its field before and after. */
    couponDefines: [] as PickedCoupon[],
    couponBag: {} as Partial<CouponBagInfo>,
    receiveChannels: RECEIVE_CHANNELS,
  }),
  getters: {
    // Returns a function, so that a template can ask for the name of any channel. A missing or
    // unknown key gives an empty text instead of undefined.
    getCouponReceiveChannel: state => (key?: string) =>
      state.receiveChannels.find(channel => channel.key === key)?.value ?? '',
  },
  actions: {
    queryCouponBagList: getPage<BagQuery, CouponBagInfo>('/api/couponBagList'),
    createCouponBag: postEnvelope<CouponBagForm>('/api/createCouponBag'),
    couponBagDetailById: get<OneBag, CouponBagInfo>('/api/coupon/couponBagDetailById'),
    couponListByBagId: getList<OneBag & { page: number; size: number }, BagCoupon>('/api/coupon/couponListByBagId'),
    changeCouponBagStock: post<OneBag & { stock: number | string }>('/api/changeStockData'),
    queryReceiveList: getPage<ReceiveQuery, ReceiveRecord>('/api/coupon/queryReceiveList'),
    writeOffStatistics: get<StatQuery, WriteOffStatistics>('/api/statisticsCouponDetail'),
    viewStatistics: get<StatQuery, ViewStatistics>('/api/statisticsCouponPersonDetail'),
    /** Answers the address of the poster that the service draws. */
    generateBagPoster: get<OneBag, string>('/api/generateBagPoster'),
    delCouponBag: postId('/api/delCouponBag/'),
    changeCouponBagState: post<OneBag & { state: '1' | '0' }>('/api/changeCouponBagState'),

    // Replaces the whole choice and adds nothing to the earlier one; called without an argument it
    // clears the field.
    setCouponDefines(coupons: PickedCoupon[] = []) {
      this.couponDefines = coupons
    },
    // Has no default, unlike the setter above: clearing takes an explicit empty object.
    setCouponBag(bag: Partial<CouponBagInfo>) {
      this.couponBag = bag
    },
  },
})

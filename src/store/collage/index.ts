import { defineStore } from 'pinia'
import { get, getList, getPage, post } from '@/core/http'
import type { BagOrderState, OrderSearch } from '@/store/coupon/types'
import { newGoods } from './draft'
import type {
  CollageGoods,
  CollageGoodsDetail,
  CollageGoodsForm,
  CollageOrder,
  CollageOrderDetail,
  CollageRecord,
  GoodsTotals,
  GroupTotals,
  JoinRecord,
  ShelfState,
} from './types'

/** Group buying, and what it has in common with the activities of short films. */
export const useCollageStore = defineStore('collage', {
  state: () => ({
    /** Goods that are being made: a bag that is made for them on the way drops their screen. */
    newGoods: newGoods(),
  }),
  actions: {
    collageGoodsTotalByState: getList<void, GoodsTotals>('/api/collageGoodsTotalByState'),
    collageGoodsList: getPage<{ state: ShelfState | 'All' }, CollageGoods>('/api/collageGoodsList'),
    /** With a group's id also how that group stands. */
    collageGoodsDetailById: get<{ id: string; collageRecordId?: string }, CollageGoodsDetail | undefined>(
      '/api/collageGoodsDetailById',
    ),
    addGoods: post<CollageGoodsForm>('/api/collage/addGoods'),
    shopListByGoodsId: getList<{ goodsId: string }, { shopId: string }>('/api/collage/shopListByGoodsId'),
    /** Type 1 deletes, which is "1" for a short-video activity; 2 puts on the shelf (`value` 1) or takes off it. */
    modifyCollageGoods: post<{ type: 1 | 2 | '1'; id: string; value?: 0 | 1 }>('/api/modifyCollageGoods'),
    /** Answers the address of the poster that the service draws. */
    sendPoster: get<{ collageGoodsId: string }, string>('/api/sendPoster'),

    queryShopCollageList: getPage<OrderSearch & { state: string }, CollageOrder>('/api/collage/shopCollageListV2'),
    CollageDetail: getList<{ collageDetailId: string }, CollageOrderDetail>('/api/collage/CollageDetail'),
    refundAudit: post<
      { collageRecordDetailId: string; state: 'PASS' | 'REFUSE' },
      { recordDetailState: BagOrderState } | undefined
    >('/api/collage/refundAudit'),

    collageStatisticsList: getPage<{ state: string; goodsId?: string }, CollageRecord, GroupTotals>(
      '/api/collage/collageStatisticsList',
    ),
    joinCollageRecordDetail: getList<{ collageRecordId: string }, JoinRecord>('/api/collage/joinCollageRecordDetail'),
  },
})

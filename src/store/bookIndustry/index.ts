/*
 * Holds the goods picked for booking and gathers the requests about bookable services and
 * bookings. The requests are built by the helpers of `@/core/http` from a path and the types of
 * what is sent and received, and none of them is given the picked goods. Picking runs apart from
 * them: `toggleService` works out a new list, `setChooseServices` stores it, and `serviceIsChoose`
 * answers from it.
 */
import { defineStore } from 'pinia'
import { markRaw } from 'vue'
import { get, getList, getPage, post, put } from '@/core/http'
import { sameId } from '@/core/ids'
import type { GoodsClass, GoodsInfo, Price } from '@/store/goods/types'
import type { OfShop } from '@/store/reportForms/types'
import type {
  BookClerkOption,
  BookIndustry,
  BookRecord,
  BookRefund,
  BookRow,
  BookServiceChange,
  BookServiceConfig,
  BookServiceConfigDetail,
  BookServiceQuery,
  BookServiceRow,
  BookSource,
  BookStep,
  BookTab,
  ShopBookIndustry,
} from './types'

/** What can be booked, and the bookings. */
export const useBookIndustryStore = defineStore('bookIndustry', {
  state: () => ({
    /** The goods that are being made bookable, in the order in which they were chosen. */
    chooseServices: [] as GoodsInfo[],
  }),
  getters: {
    // Returns a function, so Pinia caches that function and not the answers: each call searches
    // the list again.
    serviceIsChoose: ({ chooseServices }) => {
      return (id: string) => chooseServices.some(goods => sameId(goods.id, id))
    },
  },
  actions: {
    queryBookIndustryList: getList<OfShop, BookIndustry>('/sysapi/queryBookIndustryList'),
    queryShopBookIndustryList: getList<OfShop, ShopBookIndustry>('/api/queryShopBookIndustryList'),
    addShopBookIndustry: post<OfShop & { bookIndustrys: BookIndustry[] }>('/api/addShopBookIndustry'),
    changeShopBookIndustryOpenState: post<OfShop & { shopBookIndustryId: string; openState: 'OPEN' | 'CLOSE' }>(
      '/sysapi/changeShopBookIndustryOpenState',
    ),
    queryShopAndClerkList: get<object>('/api/queryShopAndClerkList'),

    queryGoodsClassListOfBookForTenant: getList<OfShop, GoodsClass>('/api/goodsv2/queryGoodsClassListOfBookForTenant'),
    /** Those that cannot be booked in this way yet. */
    queryGoodsListOfBookForTenant: getPage<OfShop & BookServiceQuery & { classIds: string[] }, GoodsInfo>(
      '/api/goodsv2/queryGoodsListOfBookForTenant',
    ),
    queryBookServiceByPage: getPage<BookServiceQuery, BookServiceRow>('/api/queryBookServiceByPage'),
    queryBookDetail: get<{ bookServiceConfigId: string }, BookServiceConfigDetail | undefined>(
      '/api/queryBookServiceDetailById',
    ),
    createBookService: post<BookServiceConfig>('/api/createBookService'),
    updateBookService: post<BookServiceChange>('/api/updateBookService'),
    deleteBookService: post<{ bookServiceConfigId: string }>('/api/deleteBookService'),

    bookTenantOrderList: getPage<{ state: BookTab; fromSource: BookSource }, BookRow>('/api/bookTenantOrderList'),
    bookOrderDetail: get<{ orderId: string }, BookRecord | undefined>('/api/bookOrderDetail'),
    bookReceiveOrder: put<{ bookRecordId: string; type: BookStep; refundReason: string }>('/api/bookReceiveOrder'),
    cancelBookService: post<{ bookRecordId: string; cancelReason: string }>('/api/cancelBookService'),
    applyBookRefund: post<{
      bookRecordId: string
      /**
       * The two amounts go separately, not as a sum.
       */
      refundToDoorMoney: Price
      refundDepositMoney: Price
      cancelOtherReason: string
    }>('/api/applyBookRefund'),
    changeBookTime: post<{ bookOnDoorStartTime: number; bookOnDoorEndTime: number; bookId: string }>(
      '/api/changeBookTime',
    ),
    queryShopClerkByBookId: getPage<{ bookId: string }, BookClerkOption>('/api/queryShopClerkByBookId'),
    bookChangeClerk: post<{ bookRecordId: string; clerkId: string }>('/api/bookChangeClerk'),
    queryRefundListByBookId: getPage<{ bookId: string }, BookRefund>('/api/queryRefundListByBookId'),

    setChooseServices(services: GoodsInfo[]) {
      // `markRaw` keeps Vue from making the list and the goods in it deeply reactive. Only
      // replacing the list is noticed: a push into the stored array would update no view. The
      // caller's own array is marked and kept, not a copy.
      this.chooseServices = markRaw(services)
    },
    /** Chooses a goods, or does without it again. */
    toggleService(goods: GoodsInfo) {
      // Compared with `sameId` like the getter, so that goods which count as chosen are also the
      // ones left out here.
      const rest = this.chooseServices.filter(({ id }) => !sameId(id, goods.id))
      // The filter has made a new array, so the stored one is never changed in place. Goods chosen
      // again go to the end: from 1, 2, 3 a toggle of 2 leaves 1, 3, and the next one gives 1, 3,
      // 2.
      this.setChooseServices(this.serviceIsChoose(goods.id) ? rest : [...rest, goods])
    },
  },
})

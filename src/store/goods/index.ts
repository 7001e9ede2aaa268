import { defineStore } from 'pinia'
import { markRaw } from 'vue'
import { get, getList, getPage, post, postEnvelope, postId } from '@/core/http'
import { countPieces, spareOf } from '@/store/biz/cart'
import type { ShopGoods } from './assignment'
import type {
  AssignableGoods,
  AttrChoice,
  AttributeChange,
  AttributeValue,
  CartLine,
  ClassAttribute,
  ClassOrder,
  ClassSaveBody,
  GoodsClass,
  GoodsClassInfo,
  GoodsCounts,
  GoodsDetail,
  GoodsFilter,
  GoodsHeader,
  GoodsInfo,
  GoodsLabel,
  GoodsQuery,
  GoodsSaveBody,
  GoodsSkuInfo,
  NewClassAttribute,
  SaleLimitDetail,
  SaleLimitRequest,
  ShopPackConfig,
  SkuDraft,
  SkuStockEntry,
} from './types'

/** One that has no values yet may come without their list. */
const queryAttributes = getList<object, Omit<ClassAttribute, 'values'> & Partial<Pick<ClassAttribute, 'values'>>>(
  '/api/goodsv3/queryAttributesByClazzId',
)

/** What the enterprise sells, the goods under edit, and the cart of the counter. */
export const useGoodsStore = defineStore('goods', {
  state: () => ({
    /** The cart of the bill in progress, and its copy under edit on a goods picker. */
    shoppingCart: [] as CartLine[],
    cacheCart: [] as CartLine[],
    /** What is left of every SKU that was listed so far. */
    skuStock: [] as SkuStockEntry[],
    /** Chosen for the goods under edit on screens of their own. */
    chooseClazz: [] as GoodsClassInfo[],
    chooseAttr: [] as AttrChoice[],
    skus: [] as SkuDraft[],
  }),
  getters: {
    stockOf: ({ skuStock }) => new Map(skuStock.map(entry => [entry.id, entry])),
    /** Pieces in the cart under edit. */
    picked: ({ cacheCart }) => countPieces(cacheCart),
    /** Pieces of a SKU that can still be added to it. */
    spare(): (skuId?: string) => number {
      return skuId => spareOf(this.stockOf.get(skuId ?? ''), this.picked.skus.get(skuId))
    },
  },
  actions: {
    queryGoodsClassificationList: getList<{ type: GoodsLabel } | void, GoodsClassInfo>(
      '/api/goodsv2/queryGoodsClassificationList',
    ),
    addGoodsAndProductClassification: post<ClassSaveBody>('/api/goodsv3/addGoodsAndProductClassification'),
    editGoodsAndProductClassification: postEnvelope<ClassSaveBody>('/api/goodsv3/editGoodsAndProductClassification'),
    deleteGoodsAndProductClassification: postId('/api/goodsv3/deleteGoodsAndProductClassification/'),
    /** Answers the classes in their new order. */
    updateGoodsAndProductClassificationSort: post<ClassOrder, GoodsClassInfo[]>(
      '/api/goodsv2/updateGoodsAndProductClassificationSort',
    ),

    queryAttributeListByClazz: async (ids: { productClassificationId: string; goodsClassificationId?: string }) =>
      (await queryAttributes(ids)).map((found): ClassAttribute => ({ values: [], ...found })),
    addClassAttribute: post<NewClassAttribute, ClassAttribute>('/api/goodsv3/addClassAttribute'),
    updateClazzAttribute: post<AttributeChange>('/api/goodsv2/updateClazzAttribute'),
    deleteClassAttribute: postId('/api/goodsv2/deleteClassAttribute/'),
    addClassAttributeValue: post<{ attributeId: string; attrValue: string }, AttributeValue>(
      '/api/goodsv2/addClassAttributeValue',
    ),
    updateClazzAttributeValue: post<{ id: string; attrValue: string }>('/api/goodsv2/updateClazzAttributeValue'),
    deleteClassAttributeValue: postId('/api/goodsv2/deleteClassAttributeValue/'),

    /** The classes in the order in which the pages of goods have them; the counter asks the first, others the second. */
    queryGoodsClassListForMember: getList<GoodsFilter, GoodsClass>('/api/goodsv3/queryGoodsClassListForMember'),
    queryGoodsClassListForTenant: getList<GoodsFilter, GoodsClass>('/api/goodsv3/queryGoodsClassListForTenant'),
    queryGoodsListForTenant: getPage<GoodsQuery, GoodsInfo, GoodsHeader>('/api/goodsv3/queryGoodsListForTenant'),
    statisticsGoodsAmount: get<Pick<GoodsFilter, 'tenantId' | 'shopId' | 'keyword'>, GoodsCounts | undefined>(
      '/api/goodsv3/statisticsGoodsAmount',
    ),
    queryGoodsSkuInfo: get<{ goodsId: string; shopId?: string }, GoodsSkuInfo>('/api/goodsv2/queryGoodsSkuInfo'),

    queryGoodsDetail: get<{ goodsId: string; shopId: string }, GoodsDetail>('/api/goodsv3/queryGoodsDetail'),
    addGoodsAndProduct: post<GoodsSaveBody>('/api/goodsv3/addGoodsAndProduct'),
    /** Answers a new id: the goods lives on under it. */
    editGoodsAndProduct: post<GoodsSaveBody, { id: string } | undefined>('/api/goodsv3/editGoodsAndProduct'),
    /** Prices, pack fees and stock in the asking shop only. */
    editShopGoods: post<{ id: string; skus: SkuDraft[] }>('/api/goodsv2/editShopGoods'),
    delGoodsAndProduct: postId('/api/goodsv2/delGoodsAndProduct/'),
    batchDelGoodsAndProduct: postEnvelope<{ goodsIdList: string[] }>('/api/goodsv3/batchDelGoodsAndProduct'),

    doShelves: postId('/api/goodsv2/doShelves/'),
    takeDownGoods: postId('/api/goodsv2/takeDownGoods/'),
    batchDoShelvesByGoodsId: post<{ goodsIdList: string[] }>('/api/goodsv3/batchDoShelvesByGoodsId'),
    batchTakeDownGoodsByGoodsId: post<{ goodsIdList: string[] }>('/api/goodsv3/batchTakeDownGoodsByGoodsId'),

    updateGoodsSort: post<{ classId: string; goodsIds: string[] }>('/api/goodsv3/updateGoodsSort'),
    queryGoodsListForAssign: getList<{ tenantId?: string }, AssignableGoods>('/api/goodsv2/queryGoodsListForAssign'),
    queryShopHasGoodsId: getList<{ shopId: string }, { id: string; classId: string }>(
      '/api/goodsv2/queryShopHasGoodsId',
    ),
    queryShopHasClazzId: getList<{ shopId: string }, { classId: string }>('/api/goodsv2/queryShopHasClazzId'),
    assignShopGoods: post<ShopGoods>('/api/goodsv2/assignShopGoods'),

    /** Nothing until the shop has chosen. */
    queryShopPackConfig: get<void, ShopPackConfig | undefined>('/api/goodsv3/queryShopPackConfig'),
    saveShopPackConfig: post<ShopPackConfig>('/api/goodsv3/saveShopPackConfig'),
    batchEditPackCharge: postEnvelope<{ goodsIds: string[]; money: string }>('/api/goodsv3/batchEditPackCharge'),
    shopConfigGoodsSaleLimit: postEnvelope<SaleLimitRequest>('/api/goodsv3/shopConfigGoodsSaleLimit'),
    queryGoodsSaleLimitTimeDetail: get<{ goodsId: string }, SaleLimitDetail | undefined>(
      '/api/goodsv3/queryGoodsSaleLimitTimeDetail',
    ),

    /** Carts are replaced whole, never changed, so nothing in them needs to be watched. */
    setShoppingCart(cart: CartLine[]) {
      this.shoppingCart = markRaw(cart)
    },
    setCacheCart(cart: CartLine[]) {
      this.cacheCart = markRaw(cart)
    },
    setSkuStock(stock: SkuStockEntry[]) {
      this.skuStock = markRaw(stock)
    },
    setChooseClazz(classes: GoodsClassInfo[]) {
      this.chooseClazz = classes
    },
    setChooseAttr(attributes: AttrChoice[]) {
      this.chooseAttr = attributes
    },
    setSkus(skus: SkuDraft[]) {
      this.skus = skus
    },
  },
})

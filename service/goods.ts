import type { GoodsLabel, SaleLimitDetail } from '@/store/goods/types'
import { get } from './api'
import { table } from './core/data'
import { refuse } from './core/refusal'

/** What can be bought: a goods in one specification. */
export interface Sku {
  id: string
  /** One value of each attribute that has a stock. */
  attr: { attributeId: string; id: string }[]
  skuName?: string
  coverPic?: string
  skuPrice: number
  memberPrice?: number
  packCharge?: number
  skuCode?: string
}

export interface Goods {
  id: string
  tenantId: string
  /** Empty when the enterprise created it. */
  createdShop: string
  goodsName: string
  label: GoodsLabel
  desc: string
  unit: string
  memberCardDiscount: boolean
  takeOutShow?: boolean
  showSignageLabel: boolean
  showNewProductLabel: boolean
  deliverySinglePoint: boolean
  imgs: string[]
  /** Those without a stock. */
  attributes: { attributeId: string; values: string[] }[]
  skus: Sku[]
}

/** What a shop makes of a goods. */
export interface Offer {
  shopId: string
  goodsId: string
  /** The classes under which the shop sells it. */
  classIds: string[]
  isShelves: boolean
  monthSales: number
  /** By SKU: the shop's own prices and what is left; without a `surplus` it is unlimited. */
  skus: Record<string, Partial<Pick<Sku, 'skuPrice' | 'memberPrice' | 'packCharge'>> & { surplus?: number }>
  saleLimit?: SaleLimitDetail
}

export const goods = table<Goods>('goods')
export const offers = table<Offer>('offers')

const findSku = (id: string) => {
  for (const one of goods) for (const sku of one.skus) if (sku.id === id) return { goods: one, sku }
}

const offerOf = (shopId: string, goodsId: string) =>
  offers.find(offer => offer.shopId === shopId && offer.goodsId === goodsId)

/** A SKU with its goods, and the prices and stock it has in a shop. */
export function skuOf(id: string, shopId = '') {
  const { goods, sku } = findSku(id) ?? refuse('商品不存在或已删除')
  const own = offerOf(shopId, goods.id)?.skus[id] ?? {}
  return {
    skuId: id,
    goodsId: goods.id,
    goodsName: goods.goodsName,
    skuName: sku.skuName || goods.goodsName,
    label: goods.label,
    unit: goods.unit || '次',
    coverPic: sku.coverPic || goods.imgs[0],
    memberCardDiscount: goods.memberCardDiscount,
    skuPrice: sku.skuPrice,
    skuMemberPrice: sku.memberPrice,
    shopSkuPrice: own.skuPrice,
    shopSkuMemberPrice: own.memberPrice,
    packCharge: own.packCharge ?? sku.packCharge ?? 0,
    /** -1 is unlimited. */
    surplus: own.surplus ?? -1,
  }
}

/** Takes what a bill sells out of a shop's stock, all or nothing; a negative amount gives back. */
export function takeStock(shopId: string, lines: { skuId: string; amount: number }[]) {
  const amounts = new Map<string, number>()
  for (const { skuId, amount } of lines) amounts.set(skuId, (amounts.get(skuId) ?? 0) + amount)
  for (const [skuId, amount] of amounts) {
    const { surplus, goodsName } = amount > 0 ? skuOf(skuId, shopId) : { surplus: -1, goodsName: '' }
    if (surplus !== -1 && surplus < amount) refuse(`${goodsName}库存不足，仅剩${surplus}件`)
  }
  for (const [skuId, amount] of amounts) {
    // A goods that was deleted meanwhile has no stock to go back to.
    const offer = offers.find(offer => offer.shopId === shopId && offer.skus[skuId])
    if (!offer) continue
    offer.monthSales += amount
    const own = offer.skus[skuId]
    if (own.surplus !== undefined) own.surplus -= amount
  }
}

/** The catalogue is empty so far. */
get('/api/goodsv3/stGoodsAmount', {}, () => ({ allCount: 0 }))

import type { GoodsLabel, SaleLimitDetail } from '@/store/goods/types'
import { shops, type Session } from '../account/people'
import { own, table } from '../core/data'
import { refuse } from '../core/refusal'
import { attributes } from './goodsClasses'

/** An attribute and one of its values. */
export interface Pair {
  attributeId: string
  id: string
}

/** What can be bought: a goods in one specification. */
export interface Sku {
  id: string
  /** One value of each attribute that has a stock. */
  attr: Pair[]
  skuName: string
  coverPic: string
  skuPrice: number
  memberPrice?: number
  packCharge?: number
  skuCode: string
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
  takeOutShow: boolean
  showSignageLabel: boolean
  showNewProductLabel: boolean
  deliverySinglePoint: boolean
  imgs: string[]
  /** Those without a stock. */
  attributes: { attributeId: string; values: string[] }[]
  skus: Sku[]
}

/** A SKU in one shop: its own prices, both or neither, and what is left; without a `surplus` that is unlimited. */
type ShopSku = Partial<Pick<Sku, 'skuPrice' | 'memberPrice' | 'packCharge'>> & { surplus?: number }

/** What a shop makes of a goods. */
export interface Offer {
  shopId: string
  goodsId: string
  /** The classes under which the shop sells it. */
  classIds: string[]
  isShelves: boolean
  monthSales: number
  skus: Record<string, ShopSku>
  saleLimit?: SaleLimitDetail
}

export const goods = table<Goods>('goods')
export const offers = table<Offer>('offers')
/** What was deleted, for the orders and bookings that are still open. */
export const formerGoods = table<Goods>('formerGoods')

export const offerOf = (shopId: string, goodsId: string) =>
  offers.find(offer => offer.shopId === shopId && offer.goodsId === goodsId)

/** The shop a question is about: the asker's own, or the one that the enterprise names. */
export const shopAsked = ({ shop, tenant }: Session, shopId = '') =>
  shop?.id ?? (shopId && own(shops, shopId, { tenant }).id)

/* SKUs, as bills and cards know them */

/** Names the values; those that are no longer there are left out. */
export function valuesOf(pairs: Pair[]) {
  return pairs.flatMap(({ attributeId, id }) => {
    const attribute = attributes.find(attribute => attribute.id === attributeId)
    const value = attribute?.values.find(value => value.id === id)
    if (!attribute || !value) return []
    return { attributeId, attributeName: attribute.attributeName, valueId: id, valueText: value.attributeValue }
  })
}

/** The values of attributes without a stock. */
export const plainPairs = (one: Goods) =>
  one.attributes.flatMap(({ attributeId, values }) => values.map(id => ({ attributeId, id })))

/** A shop that has a price of its own does without the enterprise's member price. */
export const memberPriceOf = ({ memberPrice }: Pick<Sku, 'memberPrice'>, own?: ShopSku) =>
  own?.skuPrice === undefined ? memberPrice : own.memberPrice

export const inShop = (sku: Sku, own: ShopSku = {}) => ({
  skuPrice: sku.skuPrice,
  skuMemberPrice: memberPriceOf(sku, own),
  shopSkuPrice: own.skuPrice,
  shopSkuMemberPrice: own.memberPrice,
  packCharge: own.packCharge ?? sku.packCharge ?? 0,
  /** -1 is unlimited. */
  surplus: own.surplus ?? -1,
})

/** The goods of a SKU, also when it was deleted. */
export function goodsWith(skuId: string) {
  const has = ({ skus }: Goods) => skus.some(({ id }) => id === skuId)
  return goods.find(has) ?? formerGoods.find(has) ?? refuse('商品不存在或已删除')
}

/** A SKU with its goods, and the prices and stock it has in a shop. */
export function skuOf(id: string, shopId = '') {
  const one = goodsWith(id)
  const sku = one.skus.find(sku => sku.id === id)!
  const values = valuesOf(sku.attr)
  return {
    skuId: id,
    goodsId: one.id,
    goodsName: one.goodsName,
    skuName: sku.skuName || values.map(({ valueText }) => valueText).join('/') || one.goodsName,
    label: one.label,
    unit: one.unit || '次',
    skuCode: sku.skuCode,
    coverPic: sku.coverPic || one.imgs[0],
    memberCardDiscount: one.memberCardDiscount,
    attributes: values,
    ...inShop(sku, offerOf(shopId, one.id)?.skus[id]),
  }
}

/** Takes what a bill sells out of a shop's stock, all or nothing; a negative amount gives back. */
export function takeStock(shopId: string, lines: { skuId: string; amount: number }[]) {
  const amounts = new Map<string, number>()
  for (const { skuId, amount } of lines) amounts.set(skuId, (amounts.get(skuId) ?? 0) + amount)
  for (const [skuId, amount] of amounts) {
    if (amount <= 0) continue
    const { surplus, goodsName } = skuOf(skuId, shopId)
    if (surplus !== -1 && surplus < amount) refuse(`${goodsName}库存不足，仅剩${surplus}件`)
  }
  for (const [skuId, amount] of amounts) {
    const one = goods.find(({ skus }) => skus.some(({ id }) => id === skuId))
    // What was deleted meanwhile has no stock to go back to.
    const offer = one && offerOf(shopId, one.id)
    if (!offer) continue
    offer.monthSales += amount
    const sku = offer.skus[skuId]
    if (sku?.surplus !== undefined) sku.surplus -= amount
  }
}

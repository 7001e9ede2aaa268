import { batchAdd } from '@/core/money'
import { isEmpty } from '@/core/text'
import type { GoodsInfo, Price } from './types'

/** What a row says of a price: what it is called, the price, and the one it takes the place of. */
interface ShownPrice {
  name?: '会员价' | '门店价'
  price?: Price
  /** A member price stands beside the normal one, a shop's beside the enterprise's. */
  former?: Price
  formerName?: '指导价'
  /** The lowest of several. */
  from?: boolean
}

const isSet = (price?: Price) => !isEmpty(price)
/** Numbers and their texts are the same price. */
const differs = (price: Price | undefined, other: Price | undefined) =>
  isSet(price) && (!isSet(other) || Number(price) !== Number(other))

/** The shop's own prices come before the enterprise's, and member prices before the normal ones. */
export function shownPrice(goods: GoodsInfo): ShownPrice {
  const { skuPrice, shopSkuPrice, shopSkuMemberPrice, memberPrice, skuMemberPrice } = goods
  if (goods.skuCount !== 1) {
    const lowest = [goods.minShopSkuMemberPrice, goods.minShopSkuPrice, goods.minSkuPrice].find(isSet)
    return { price: lowest, from: true }
  }
  if (differs(shopSkuMemberPrice, shopSkuPrice))
    return { name: '会员价', price: shopSkuMemberPrice, former: isSet(shopSkuPrice) ? shopSkuPrice : skuPrice }
  if (differs(shopSkuPrice, skuPrice))
    return { name: '门店价', price: shopSkuPrice, former: skuPrice, formerName: '指导价' }
  const member = [memberPrice, skuMemberPrice].find(price => differs(price, skuPrice))
  return member === undefined ? { price: skuPrice } : { name: '会员价', price: member, former: skuPrice }
}

/** What is above 0 first: a goods that costs nothing in the shop is ordered by what it costs elsewhere. */
const priceKey = (goods: GoodsInfo) =>
  [goods.shopSkuPrice, goods.skuPrice, goods.minShopSkuMemberPrice, goods.minShopSkuPrice, goods.minSkuPrice]
    .map(Number)
    .find(Boolean) ?? 0

const SORT_KEYS = { sales: ({ monthSales }: GoodsInfo) => monthSales ?? 0, price: priceKey }
export type SortKey = keyof typeof SORT_KEYS

/** Equal ones keep their order. */
export function sortedGoods(goods: readonly GoodsInfo[], by: SortKey, rising: boolean) {
  const key = SORT_KEYS[by]
  return [...goods].sort((a, b) => (key(a) - key(b)) * (rising ? 1 : -1))
}

/** What is left of a goods, over all its SKUs. */
export function stockText({ skuCount, surplus, goodsSurplus }: GoodsInfo) {
  if (skuCount < 2) return isEmpty(surplus) || surplus === -1 ? '不限制' : String(surplus)
  const each = (goodsSurplus ?? '').split(',')
  return each.some(left => Number(left) === -1) ? '无限制' : batchAdd(each)
}

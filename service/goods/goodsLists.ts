/*
 * Builds the goods lists, class by class, for one shop or the enterprise. listed indexes the goods
 * and the shop's offers by id, goes through each class in its stored order and drops what fails
 * the filters. goodsInfo then lays the offer over the common SKUs and condenses them into one row.
 * Goods in two classes can appear under both.
 */
import type { GoodsFilter, GoodsInfo } from '@/store/goods/types'
import type { Session } from '../account/people'
import { mentions } from '../core/data'
import { goods, inShop, memberPriceOf, offers, plainPairs, shopAsked, valuesOf, type Goods, type Offer } from './goods'
import { classesOf, sells } from './goodsClasses'

/**
 * Without an offer the goods counts as on the shelf and its sales are summed over all shops. At
 * least one SKU is needed, since the first one fills the single price and stock fields.
 */
function goodsInfo(one: Goods, classId: string, offer?: Offer): GoodsInfo {
  const skus = one.skus.map(sku => ({ id: sku.id, ...inShop(sku, offer?.skus[sku.id]) }))
  const [first] = skus
  const lowest = (name: 'skuPrice' | 'shopSkuPrice' | 'shopSkuMemberPrice') => {
    // SKUs without this price drop out. Prices 12, none and 9 give 9; with no price at all the
    // result is undefined, where Math.min would give Infinity.
    const set = skus.flatMap(sku => sku[name] ?? [])
    return set.length ? Math.min(...set) : undefined
  }
  const skuValues = valuesOf(one.skus.flatMap(({ attr }) => attr))
  const ownValues = valuesOf(plainPairs(one))
  // Only the first value is written, such as a1:Size,v1:Large; an empty list gives undefined.
  const written = ([value]: typeof skuValues) =>
    value && `${value.attributeId}:${value.attributeName},${value.valueId}:${value.valueText}`
  const { id, goodsName, imgs, label, memberCardDiscount } = one
  return {
    id,
    goodsName,
    coverPic: imgs[0],
    label,
    classId,
    isShelves: offer?.isShelves ?? true,
    monthSales: offer?.monthSales ?? sales(id),
    memberCardDiscount,
    skuCount: skus.length,
    skuId: first.id,
    surplus: first.surplus,
    goodsSurplus: skus.map(({ surplus }) => surplus).join(','),
    skuAttrCount: new Set(skuValues.map(({ valueId }) => valueId)).size,
    productAttrCount: ownValues.length,
    skuAttr: written(skuValues),
    productAttr: written(ownValues),
    skuPrice: first.skuPrice,
    skuMemberPrice: first.skuMemberPrice,
    shopSkuPrice: first.shopSkuPrice,
    shopSkuMemberPrice: first.shopSkuMemberPrice,
    minSkuPrice: lowest('skuPrice'),
    minShopSkuPrice: lowest('shopSkuPrice'),
    minShopSkuMemberPrice: lowest('shopSkuMemberPrice'),
  }
}

const sales = (goodsId: string) =>
  offers.reduce((sum, offer) => sum + (offer.goodsId === goodsId ? offer.monthSales : 0), 0)

const hasMemberPrice = (one: Goods, offer?: Offer) =>
  one.skus.some(sku => memberPriceOf(sku, offer?.skus[sku.id]) !== undefined)

/** The classes with the rows that pass; the enterprise sees everything, a shop what it sells. */
export function listed(session: Session, { shopId: asked, onlyShelves, keyword = '', tabKey }: GoodsFilter) {
  const shopId = shopAsked(session, asked)
  const found = new Map(goods.map(one => [one.id, one]))
  const offered = new Map(offers.filter(offer => offer.shopId === shopId).map(offer => [offer.goodsId, offer]))
  return classesOf(session)
    .filter(({ id }) => !shopId || sells(shopId, id))
    .map(({ id: classId, classificationName, goodsIds }) => {
      const rows = goodsIds.flatMap(id => {
        // Relies on class lists naming existing goods only: place puts them there, and drop takes
        // them off before it removes the goods.
        const one = found.get(id)!
        const offer = offered.get(id)
        // A shop can sell a class and still lack this goods in it, so the offer's own classIds
        // decide.
        if (shopId && !offer?.classIds.includes(classId)) return []
        // A missing offer passes onlyShelves but fails the offShelf tab, which wants an offer that
        // is off the shelf.
        if ((onlyShelves && offer && !offer.isShelves) || (tabKey === 'offShelf' && (!offer || offer.isShelves)))
          return []
        if (tabKey === 'memberGoods' && !hasMemberPrice(one, offer)) return []
        return mentions(keyword, one.goodsName) ? goodsInfo(one, classId, offer) : []
      })
      return { id: classId, classificationName, total: rows.length, rows }
    })
}

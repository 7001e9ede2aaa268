import type {
  GoodsFilter,
  GoodsHeader,
  GoodsInfo,
  GoodsLabel,
  GoodsSkuInfo,
  SaleLimitDetail,
} from '@/store/goods/types'
import { shops, type Session } from '../account/people'
import { get, getPage } from '../api'
import { mentions, own, table } from '../core/data'
import { filled, flag, number, optional, text } from '../core/fields'
import { refuse } from '../core/refusal'
import { attributes, classesOf, sells } from './goodsClasses'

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
  isShelves: boolean
  takeOutShow: boolean
  showSignageLabel: boolean
  showNewProductLabel: boolean
  deliverySinglePoint: boolean
  imgs: string[]
  /** Those without a stock. */
  attributes: { attributeId: string; values: string[] }[]
  skus: Sku[]
}

/** A SKU in one shop: its own prices, and what is left; without a `surplus` that is unlimited. */
export type ShopSku = Partial<Pick<Sku, 'skuPrice' | 'memberPrice' | 'packCharge'>> & { surplus?: number }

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

const inShop = (sku: Sku, own: ShopSku = {}) => ({
  skuPrice: sku.skuPrice,
  skuMemberPrice: sku.memberPrice,
  shopSkuPrice: own.skuPrice,
  shopSkuMemberPrice: own.memberPrice,
  packCharge: own.packCharge ?? sku.packCharge ?? 0,
  /** -1 is unlimited. */
  surplus: own.surplus ?? -1,
})

/** A SKU with its goods, and the prices and stock it has in a shop. */
export function skuOf(id: string, shopId = '') {
  const one = goods.find(({ skus }) => skus.some(sku => sku.id === id)) ?? refuse('商品不存在或已删除')
  const sku = one.skus.find(sku => sku.id === id)!
  const values = valuesOf(sku.attr)
  return {
    skuId: id,
    goodsId: one.id,
    goodsName: one.goodsName,
    skuName: sku.skuName || values.map(({ valueText }) => valueText).join('/') || one.goodsName,
    label: one.label,
    unit: one.unit || '次',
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

/* Lists */

function goodsInfo(one: Goods, classId: string, offer?: Offer): GoodsInfo {
  const skus = one.skus.map(sku => ({ id: sku.id, ...inShop(sku, offer?.skus[sku.id]) }))
  const [first] = skus
  const lowest = (name: 'skuPrice' | 'shopSkuPrice' | 'shopSkuMemberPrice') => {
    const set = skus.flatMap(sku => sku[name] ?? [])
    return set.length ? Math.min(...set) : undefined
  }
  const skuValues = valuesOf(one.skus.flatMap(({ attr }) => attr))
  const ownValues = valuesOf(plainPairs(one))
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
  one.skus.some(({ id, memberPrice }) => memberPrice !== undefined || offer?.skus[id]?.memberPrice !== undefined)

/** The classes with the rows that pass; the enterprise sees everything, a shop what it sells. */
function listed(session: Session, { shopId: asked, onlyShelves, keyword = '', tabKey }: GoodsFilter) {
  const shopId = shopAsked(session, asked)
  const found = new Map(goods.map(one => [one.id, one]))
  const offered = new Map(offers.filter(offer => offer.shopId === shopId).map(offer => [offer.goodsId, offer]))
  return classesOf(session)
    .filter(({ id }) => !shopId || sells(shopId, id))
    .map(({ id: classId, classificationName, goodsIds }) => {
      const rows = goodsIds.flatMap(id => {
        const one = found.get(id)!
        const offer = offered.get(id)
        if (shopId && !offer?.classIds.includes(classId)) return []
        if ((onlyShelves && offer && !offer.isShelves) || (tabKey === 'offShelf' && (!offer || offer.isShelves)))
          return []
        if (tabKey === 'memberGoods' && !hasMemberPrice(one, offer)) return []
        return mentions(keyword, one.goodsName) ? goodsInfo(one, classId, offer) : []
      })
      return { id: classId, classificationName, total: rows.length, rows }
    })
}

const filter = { tenantId: text, shopId: text, onlyShelves: flag, keyword: text, tabKey: text }

/** A search and a tab show only the classes that have something; the whole catalogue shows the empty ones too. */
get<GoodsFilter>('/api/goodsv3/queryGoodsClassListForTenant', { fields: filter }, (query, session) =>
  listed(session, query)
    .filter(({ total }) => total || !(query.keyword || query.tabKey))
    .map(({ rows, ...row }) => row),
)
get<GoodsFilter>('/api/goodsv3/queryGoodsClassListForMember', { fields: filter }, (query, session) =>
  listed(session, query)
    .filter(({ total }) => total)
    .map(({ rows, ...row }) => row),
)

getPage(
  '/api/goodsv3/queryGoodsListForTenant',
  { fields: { ...filter, classId: text, page: optional(number), size: optional(number) } },
  ({ classId, page = 0, size = 10, ...query }, session) => {
    const classes = listed(session, query).filter(({ id }) => !classId || id === classId)
    const rows = classes.flatMap(({ rows }) => rows)
    const shown = new Set(rows.slice(page * size, (page + 1) * size).map(({ id }) => id))
    const shopId = shopAsked(session, query.shopId)
    const totals: GoodsHeader = {
      class: classes.map(({ id, total }) => ({ id, total })),
      skuSurplus: goods
        .filter(({ id }) => shown.has(id))
        .flatMap(({ id, skus }) =>
          skus.map(sku => ({ id: sku.id, surplus: offerOf(shopId, id)?.skus[sku.id]?.surplus ?? -1 })),
        ),
    }
    return { rows, totals }
  },
)

const count = (session: Session, filter: GoodsFilter) =>
  new Set(listed(session, filter).flatMap(({ rows }) => rows.map(({ id }) => id))).size

get('/api/goodsv3/stGoodsAmount', { fields: { shopId: text } }, (query, session) => ({
  allCount: count(session, query),
}))
get('/api/goodsv3/statisticsGoodsAmount', { fields: { shopId: text, keyword: text } }, (query, session) => ({
  allCount: count(session, query),
  shelvesCount: count(session, { ...query, tabKey: 'offShelf' }),
  memberCount: count(session, { ...query, tabKey: 'memberGoods' }),
}))

/** Services that a card can hold. */
getPage('/api/goodsv2/queryServiceListForCard', { fields: { search: text, type: text } }, ({ search }, { tenant }) =>
  goods
    .filter(({ tenantId, label }) => tenantId === tenant.id && label === 'service')
    .filter(({ goodsName }) => mentions(search, goodsName))
    .flatMap(({ skus }) => skus.map(({ id }) => skuOf(id)))
    .map(({ skuId, skuName, unit }) => ({ sku_id: skuId, sku_name: skuName, unit })),
)

get('/api/goodsv2/queryGoodsSkuInfo', { fields: { goodsId: filled, shopId: text } }, (query, session): GoodsSkuInfo => {
  const one = own(goods, query.goodsId, session)
  const shopId = shopAsked(session, query.shopId)
  const choices = (pairs: Pair[]) => {
    const rows = valuesOf(pairs)
    return [...new Set(rows.map(({ attributeId }) => attributeId))].map(attributeId => {
      const own = rows.filter(row => row.attributeId === attributeId)
      const values = new Map(own.map(({ valueId, valueText }) => [valueId, { id: valueId, text: valueText }]))
      return { attributeId, attributeName: own[0].attributeName, values: [...values.values()] }
    })
  }
  return {
    skus: one.skus.map(({ id, attr }) => {
      const { coverPic, skuPrice, skuMemberPrice: memberPrice, ...sku } = skuOf(id, shopId)
      const { shopSkuPrice: shopPrice, shopSkuMemberPrice: shopMemberPrice } = sku
      const ids = attr.map(({ id }) => id).join(',')
      return { skuId: id, attr: ids, coverPic, shopMemberPrice, shopPrice, memberPrice, skuPrice }
    }),
    skuAttrs: choices(one.skus.flatMap(({ attr }) => attr)),
    productAttrs: choices(plainPairs(one)),
  }
})

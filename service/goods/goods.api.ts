/*
 * Answers questions about the catalogue: its classes, its goods page by page, how many there are,
 * and the choices of one goods. The lists and counts share one path: `listed` gives classes with
 * their rows, and the handlers filter, flatten or count these. Stock and prices depend on a shop,
 * which `shopAsked` takes from the session before it looks at the query. The handlers themselves
 * write nothing.
 */
import type { GoodsFilter, GoodsHeader, GoodsSkuInfo } from '@/store/goods/types'
import type { Session } from '../account/people'
import { get, getPage } from '../api'
import { mentions, own } from '../core/data'
import { filled, flag, number, optional, text } from '../core/fields'
import { goods, offerOf, plainPairs, shopAsked, skuOf, valuesOf, type Pair } from './goods'
import { listed } from './goodsLists'

const filter = { tenantId: text, shopId: text, onlyShelves: flag, keyword: text, tabKey: text }

/** A search and a tab show only the classes that have something; the whole catalogue shows the empty ones too. */
get<GoodsFilter>('/api/goodsv3/queryGoodsClassListForTenant', { fields: filter }, (query, session) =>
  listed(session, query)
    .filter(({ total }) => total || !(query.keyword || query.tabKey))
    .map(({ rows, ...row }) => row),
)
// Here an empty class is dropped even without a search.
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
    // Only goods on the asked page get their stock looked up: page 1 of size 10 covers rows 10 to
    // 19. A goods in two classes has two rows but one id here.
    const shown = new Set(rows.slice(page * size, (page + 1) * size).map(({ id }) => id))
    // An enterprise that names no shop gets an empty id, which matches no offer, so every surplus
    // below is -1.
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

/**
 * Counts ids, not rows, so a goods under two classes counts once, though both class totals include
 * it.
 */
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
    // Values that no longer exist are gone from here on, and so is the `default` pair of a
    // service.
    const rows = valuesOf(pairs)
    return [...new Set(rows.map(({ attributeId }) => attributeId))].map(attributeId => {
      const own = rows.filter(row => row.attributeId === attributeId)
      // Keyed by value id, as SKUs share values: 3 cups by 2 temperatures name each cup twice.
      const values = new Map(own.map(({ valueId, valueText }) => [valueId, { id: valueId, text: valueText }]))
      return { attributeId, attributeName: own[0].attributeName, values: [...values.values()] }
    })
  }
  return {
    skus: one.skus.map(({ id, attr }) => {
      // Once the shop has a price of its own, `memberPrice` is the shop's member price too, or
      // undefined.
      const { coverPic, skuPrice, skuMemberPrice: memberPrice, ...sku } = skuOf(id, shopId)
      const { shopSkuPrice: shopPrice, shopSkuMemberPrice: shopMemberPrice } = sku
      // Value ids alone, in the order of the SKU's attributes.
      const ids = attr.map(({ id }) => id).join(',')
      return { skuId: id, attr: ids, coverPic, shopMemberPrice, shopPrice, memberPrice, skuPrice }
    }),
    skuAttrs: choices(one.skus.flatMap(({ attr }) => attr)),
    productAttrs: choices(plainPairs(one)),
  }
})

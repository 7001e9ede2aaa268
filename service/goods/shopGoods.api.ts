/*
 * Sets what one shop sells and on what terms: shelf state, assigned classes and goods, packing
 * fees and sale times. Most of this is written to the shop's offers, and ownOffers refuses goods
 * for which it has none. The order of goods in a class is kept on the class row instead, so all
 * shops share it. Assignment renews the shop's class pairs and the classIds of its offers
 * together, because the goods lists read both.
 */
import { isEmpty } from '@/core/text'
import type { ShopGoods } from '@/store/goods/assignment'
import type { AssignableGoods, SaleLimitRequest, ShopPackConfig, TimeRange } from '@/store/goods/types'
import { checkReach, shopOf, shops, type Session } from '../account/people'
import { get, post } from '../api'
import { own, remove, table } from '../core/data'
import { filled, flag, oneOf, price, records, text, texts, type Field } from '../core/fields'
import { refuse } from '../core/refusal'
import { goods, offerOf, offers, type Offer } from './goods'
import { classesOf, goodsClasses, sellClass, shopClasses } from './goodsClasses'

/* What one shop sells, when, and what packing costs. */

const ownOffers = (ids: string[], session: Session) =>
  ids.map(id => offerOf(shopOf(session).id, id) ?? refuse('本门店不售卖该商品'))

/**
 * All offers are found before the first one changes, so a goods that the shop does not sell
 * refuses the whole batch.
 */
const shelve = (isShelves: boolean) => (ids: string[], session: Session) =>
  ownOffers(ids, session).forEach(offer => (offer.isShelves = isShelves))

// Makes four routes: for each direction, one that takes a single id and one that takes a list.
for (const [isShelves, one, several] of [
  [true, 'doShelves', 'batchDoShelvesByGoodsId'],
  [false, 'takeDownGoods', 'batchTakeDownGoodsByGoodsId'],
] as const) {
  post(`/api/goodsv2/${one}/`, { right: '4006', fields: { id: filled } }, ({ id }, session) =>
    shelve(isShelves)([id], session),
  )
  post(`/api/goodsv3/${several}`, { right: '4006', fields: { goodsIdList: texts } }, ({ goodsIdList }, session) =>
    shelve(isShelves)(goodsIdList, session),
  )
}

/** A shop may not see every goods of a class: those that it has not ordered stay behind the others. */
post(
  '/api/goodsv3/updateGoodsSort',
  { right: '4006', fields: { classId: filled, goodsIds: texts } },
  ({ classId, goodsIds }, session) => {
    const row = own(goodsClasses, classId, session)
    // Ids that the class does not have are ignored, so sorting cannot add goods to it.
    const known = goodsIds.filter(id => row.goodsIds.includes(id))
    // The Set keeps the first place of each id. With a, b, c, d stored and c, a sent, the order
    // becomes c, a, b, d.
    row.goodsIds = [...new Set([...known, ...row.goodsIds])]
  },
)

/* Assignment */

get('/api/goodsv2/queryGoodsListForAssign', {}, (_, session): AssignableGoods[] =>
  classesOf(session).flatMap(({ id: classId, goodsIds }) =>
    goodsIds.map(goodsId => {
      // Goods in several classes come out once for each, told apart by classId, since assignment
      // works with pairs of class and goods.
      const { id, goodsName, imgs, skus } = goods.find(({ id }) => id === goodsId)!
      const minSkuPrice = Math.min(...skus.map(({ skuPrice }) => skuPrice))
      return {
        id,
        classId,
        goodsName,
        coverPic: imgs[0],
        skuCount: skus.length,
        skuPrice: skus[0].skuPrice,
        minSkuPrice,
      }
    }),
  ),
)
get('/api/goodsv2/queryShopHasGoodsId', { fields: { shopId: filled } }, ({ shopId }, session) => {
  own(shops, shopId, session)
  // An offer with empty classIds adds nothing here, although it still exists.
  return offers
    .filter(offer => offer.shopId === shopId)
    .flatMap(({ goodsId: id, classIds }) => classIds.map(classId => ({ id, classId })))
})
get('/api/goodsv2/queryShopHasClazzId', { fields: { shopId: filled } }, ({ shopId }, session) => {
  own(shops, shopId, session)
  return shopClasses.filter(row => row.shopId === shopId).map(({ classId }) => ({ classId }))
})

/** What a shop gives up keeps its prices and stock there, for the day it comes back. */
post(
  '/api/goodsv2/assignShopGoods',
  { right: '4002', fields: { shopId: filled, allGoods: flag, goods: records<ShopGoods['goods'][number]>() } },
  ({ shopId, allGoods, goods: named }, session) => {
    own(shops, shopId, session)
    checkReach(session, shopId)
    const classes = classesOf(session)
    // A key is the class id, a space and the goods id; a class named by itself has nothing after
    // the space. Class c1 and goods g1 in c1 are thus separate choices, and naming the class does
    // not bring its goods along.
    const chosen = new Set(named.map(({ clazz, id }) => `${clazz} ${id ?? ''}`))
    const isChosen = (classId: string, id = '') => allGoods || chosen.has(`${classId} ${id}`)

    // All pairs go and the chosen ones come back, so a class that is not named is given up.
    remove(shopClasses, row => row.shopId === shopId)
    for (const { id } of classes) if (isChosen(id)) sellClass(shopId, id)
    for (const { id: goodsId, tenantId } of goods) {
      if (tenantId !== session.tenant.id) continue
      const classIds = classes
        .filter(({ id, goodsIds }) => goodsIds.includes(goodsId) && isChosen(id, goodsId))
        .map(({ id }) => id)
      const offer = offerOf(shopId, goodsId)
      // An existing offer is updated even when no class is left, which takes the goods out of the
      // shop's lists. A new offer is made only if there is a class for it.
      if (offer) offer.classIds = classIds
      else if (classIds.length)
        offers.push({ shopId, goodsId, classIds, isShelves: true, monthSales: 0, skus: {} } satisfies Offer)
    }
  },
)

/* Packing */

const packConfigs = table<ShopPackConfig & { shopId: string }>('packConfigs')

// Replies with nothing when the session has no shop or the shop has saved no settings.
get('/api/goodsv3/queryShopPackConfig', {}, (_, { shop }) => packConfigs.find(({ shopId }) => shopId === shop?.id))
post(
  '/api/goodsv3/saveShopPackConfig',
  { right: '4006', fields: { configType: oneOf('GOODS', 'PER_ORDER'), perOrderPrice: price } },
  (config, session) => {
    const { id: shopId } = shopOf(session)
    // Removing the old row first keeps one for each shop, and the query above takes the first that
    // it finds.
    remove(packConfigs, row => row.shopId === shopId)
    packConfigs.push({ shopId, ...config })
  },
)
post(
  '/api/goodsv3/batchEditPackCharge',
  { right: '4006', fields: { goodsIds: texts, money: filled } },
  ({ goodsIds, money }, session) => {
    // The fee goes to each SKU of the goods, and the spread keeps the shop's prices and stock. It
    // is stored even when it equals the common fee.
    for (const offer of ownOffers(goodsIds, session))
      for (const { id } of goods.find(({ id }) => id === offer.goodsId)!.skus)
        offer.skus[id] = { ...offer.skus[id], packCharge: Number(money) }
  },
)

/* Sale times */

get(
  '/api/goodsv3/queryGoodsSaleLimitTimeDetail',
  { fields: { goodsId: filled } },
  ({ goodsId }, session) => ownOffers([goodsId], session)[0].saleLimit,
)

/** Midnights in milliseconds. */
const day: Field<SaleLimitRequest['startTimeMillis']> = value => (isEmpty(value) ? null : Number(value))

post(
  '/api/goodsv3/shopConfigGoodsSaleLimit',
  {
    right: '4006',
    fields: {
      saleLimitType: oneOf('ALL_TIME', 'LIMIT_TIME'),
      startTimeMillis: day,
      endTimeMillis: day,
      week: text,
      goodsId: texts,
      type: oneOf('ALL_DAY', 'LIMIT_TIME', ''),
      limitTimeDetail: records<TimeRange>(),
    },
  },
  ({ saleLimitType, goodsId, limitTimeDetail, ...goodsLimitSale }, session) => {
    // ALL_TIME clears the limit and drops the other fields, so an offer without saleLimit has no
    // time limit. Goods saved in one request share the same limit objects; replace them for one
    // offer, as changing them in place would change the others too.
    for (const offer of ownOffers(goodsId, session))
      offer.saleLimit =
        saleLimitType === 'LIMIT_TIME'
          ? { saleLimitType, goodsLimitSale, goodsLimitSaleTimeList: limitTimeDetail }
          : undefined
  },
)

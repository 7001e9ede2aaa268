/*
 * Reads one goods for editing, and adds, changes or deletes it for the enterprise or a shop. The
 * goods row has the common data, while each shop's offer has its classes, shelf state and, by SKU
 * id, its own prices and stock; reading lays the offer over the row. A save checks the classes,
 * writes the row, places it in the class lists and then brings the offers into line, each step
 * relying on the one before. Deleted goods and dropped SKUs move to formerGoods.
 */
import { isEmpty } from '@/core/text'
import { skuKey } from '@/store/goods/sku'
import type { GoodsDetail, GoodsLabel, GoodsSaveBody, Price, SkuDraft } from '@/store/goods/types'
import { shops, type Session } from '../account/people'
import { get, post } from '../api'
import { cards } from '../cards/cards'
import { newId, ofTenant, own, remove } from '../core/data'
import { filled, flag, oneOf, optional, records, text, texts } from '../core/fields'
import { refuse } from '../core/refusal'
import {
  formerGoods,
  goods,
  memberPriceOf,
  offerOf,
  offers,
  plainPairs,
  shopAsked,
  valuesOf,
  type Goods,
  type Pair,
  type Sku,
} from './goods'
import { classesOf, classInfo, goodsClasses, sellClass, sells } from './goodsClasses'

/* One goods under edit: as the enterprise has it, and what a shop changes of it. */

/** A service has one SKU, whose only value is this. */
const DEFAULT = { attributeId: 'default', attributeName: 'default', attributeValueId: 'default', valueText: '默认' }

/**
 * Cards name SKUs, not goods, so the link survives the new goods id that an edit gives. One shared
 * SKU is enough.
 */
const boundCards = (one: Goods) =>
  cards.filter(({ service }) => service?.some(({ skuId }) => one.skus.some(({ id }) => id === skuId)))

get('/api/goodsv3/queryGoodsDetail', { fields: { goodsId: filled, shopId: text } }, (query, session): GoodsDetail => {
  const one = own(goods, query.goodsId, session)
  const shopId = shopAsked(session, query.shopId)
  const offer = offerOf(shopId, one.id)
  const rows = (pairs: Pair[]) => valuesOf(pairs).map(({ valueId, ...row }) => ({ ...row, attributeValueId: valueId }))
  const pairs = one.skus.flatMap(({ attr }) => attr)
  // The first SKU sets the order of the attributes, and the Set keeps each value once, in the
  // order of first use. SKUs red/S, red/M and blue/S give red and blue, then S and M.
  const byAttribute = one.skus[0].attr.flatMap(({ attributeId }) => {
    const ids = new Set(pairs.filter(pair => pair.attributeId === attributeId).map(({ id }) => id))
    return rows([...ids].map(id => ({ attributeId, id })))
  })
  const bound = boundCards(one)
  // The filter makes a new array, so sorting it below to put the main class first does not disturb
  // anything stored.
  const classes = classesOf(session).filter(({ goodsIds }) => goodsIds.includes(one.id))
  return {
    ...one,
    isShelves: offer?.isShelves, // nothing for who has no shop
    bindCard: bound.length,
    bindCards: bound.map(({ cardName }) => ({ card_name: cardName })),
    clazz: classes.sort((a, b) => Number(b.base) - Number(a.base)).map(classInfo),
    imgs: one.imgs.join(','),
    attributes: one.label === 'service' ? [DEFAULT] : byAttribute,
    pattrs: rows(plainPairs(one)),
    skus: one.skus.map(({ attr, ...sku }) => {
      // Each field falls back separately: a shop that has set only its packing fee still shows the
      // common price. Inside this callback the name hides the imported own.
      const own = offer?.skus[sku.id]
      // Two pairs give a string such as a1,v1;a2,v2.
      const attrs = attr.map(({ attributeId, id }) => `${attributeId},${id}`).join(';')
      // The surplus is sent only when there is a shop, with -1 where the offer has no figure;
      // stock turns -1 back into no limit.
      return {
        ...sku,
        skuPrice: own?.skuPrice ?? sku.skuPrice,
        memberPrice: memberPriceOf(sku, own),
        packCharge: own?.packCharge ?? sku.packCharge,
        attrs,
        ...(shopId && { surplus: own?.surplus ?? -1 }),
      }
    }),
  }
})

/**
 * An empty price becomes undefined, not 0, because the callers use ?? to refuse it or to fall back
 * on another price.
 */
const amount = (price: Price | undefined) => (isEmpty(price) ? undefined : Number(price))
/** Nothing and -1 are unlimited. */
const stock = (left: SkuDraft['skuStock']) => (isEmpty(left) || Number(left) < 0 ? undefined : Number(left))

/**
 * isShelves is optional so that an edit can leave it out and each offer keeps its state.
 */
const body = {
  name: filled,
  label: oneOf<GoodsLabel>('goods', 'service'),
  desc: text,
  unit: text,
  memberCardDiscount: flag,
  isShelves: optional(flag),
  showSignageLabel: flag,
  showNewProductLabel: flag,
  deliverySinglePoint: flag,
  takeOutShow: flag,
  clazzIds: texts,
  productClassificationId: text,
  skus: records<GoodsSaveBody['skus'][number]>(),
  attributes: records<GoodsSaveBody['attributes'][number]>(),
  imgs: texts,
}
type Body = Omit<GoodsSaveBody, 'id'>

/**
 * Writes what the form holds, but for its classes and stock. A SKU is known by its values and keeps its id, which cards
 * and bills name.
 */
function write(one: Goods, { name, clazzIds, productClassificationId, skus, isShelves, ...form }: Body) {
  // The detail query and the lists read the first SKU without a check, so a goods must have at
  // least one.
  if (!skus.length) refuse('请添加商品规格')
  // With S and M stored and M and L sent, M keeps its id, L gets a new one and S ends up in gone.
  const known = new Map(one.skus.map(({ id, attr }) => [skuKey(attr), id]))
  // A missing price refuses in this step, while the goods is still unchanged.
  const written = skus.map(({ attr, skuName, coverPic, skuPrice, memberPrice, packCharge, skuCode }) => ({
    id: known.get(skuKey(attr)) ?? newId(),
    attr: attr.map(({ attributeId, id }) => ({ attributeId, id })),
    skuName: skuName ?? '',
    coverPic: coverPic ?? '',
    skuPrice: amount(skuPrice) ?? refuse('请完善规格的价格信息'),
    memberPrice: amount(memberPrice),
    packCharge: amount(packCharge),
    skuCode: skuCode ?? '',
  }))
  const gone = one.skus.filter(({ id }) => !written.some(sku => sku.id === id))
  // This has to come before the assignment: the copy needs the old name, images and other data.
  // The caller changes the goods id only after write returns, so the copy has the old id as well.
  if (gone.length) formerGoods.push({ ...one, skus: gone })
  Object.assign(one, form, { goodsName: name, skus: written })
  // Both lists have the same order, so the index leads back to the stock that was entered. Stock
  // belongs to offers, hence it is returned and not stored; the keys are also the full list of
  // current SKU ids.
  return new Map(written.map(({ id }, at) => [id, stock(skus[at].skuStock)]))
}

/** Lists a goods under its classes, behind what is there; `id` was its name so far. */
function place(one: Goods, id: string, clazzIds: string[], session: Session) {
  // After an edit the class lists still have the old id. A list x, old, y becomes x, new, y, so
  // the goods keeps its position. drop passes no classes, which takes the goods off every list.
  for (const row of classesOf(session)) {
    const at = row.goodsIds.indexOf(id)
    if (!clazzIds.includes(row.id)) row.goodsIds = row.goodsIds.filter(held => held !== id)
    else if (at < 0) row.goodsIds.push(one.id)
    else row.goodsIds[at] = one.id
  }
}

function checkClasses(clazzIds: string[], session: Session) {
  const classes = clazzIds.map(id => own(goodsClasses, id, session))
  // None is refused and so are two; the number of other classes is free.
  if (classes.filter(({ base }) => base).length !== 1) refuse('请选择一个主分类')
}

/** The enterprise's goods come to every shop that sells one of their classes; a shop's own are on its own shelf only. */
post<Body>('/api/goodsv3/addGoodsAndProduct', { right: '4006', fields: body }, (form, session) => {
  checkClasses(form.clazzIds, session)
  const { tenant, shop } = session
  // The cast stands in for the fields that write fills, so write must run before the row is
  // pushed. Starting with no SKUs makes write give each one a new id. An empty createdShop marks
  // goods of the enterprise.
  const one = { id: newId(), tenantId: tenant.id, createdShop: shop?.id ?? '', skus: [] as Sku[] } as Goods
  const left = write(one, form)
  goods.push(one)
  place(one, one.id, form.clazzIds, session)
  // Must come before the loop, which asks sells which classes go into each offer, this shop's
  // included.
  if (shop) for (const id of form.clazzIds) sellClass(shop.id, id)
  // Every shop of the tenant gets an offer; one that sells none of the classes gets it with empty
  // classIds.
  for (const { id: shopId } of shops.filter(ofTenant(tenant.id))) {
    const classIds = form.clazzIds.filter(id => sells(shopId, id))
    const isOwn = shopId === shop?.id
    const skus = isOwn ? Object.fromEntries([...left].map(([id, surplus]) => [id, { surplus }])) : {}
    // Goods made by one shop start off the shelf in the others, while the enterprise's choice
    // holds for all.
    const isShelves = !!form.isShelves && (isOwn || !shop)
    offers.push({ shopId, goodsId: one.id, classIds, isShelves, monthSales: 0, skus })
  }
  return { id: one.id }
})

/** Each edit gives the goods a new id, as bills keep the one that they were written with. */
post<GoodsSaveBody>(
  '/api/goodsv3/editGoodsAndProduct',
  { right: '4006', fields: { id: filled, ...body } },
  (form, session) => {
    const { id = '', ...rest } = form
    const one = own(goods, id, session)
    const { shop } = session
    if (shop && one.createdShop !== shop.id) refuse('非本门店添加商品，只可修改商品规格的库存及价格')
    if (boundCards(one).length) refuse('该服务项目已绑定会员卡，无法更改')
    checkClasses(form.clazzIds, session)
    // Has to be read before place changes the lists; the loop below uses it to tell newly chosen
    // classes from old ones.
    const before = classesOf(session).filter(({ goodsIds }) => goodsIds.includes(id))
    const left = write(one, rest)
    // From here on id is the old name and one.id the new one; place and the loop over the offers
    // need both.
    one.id = newId()
    place(one, id, form.clazzIds, session)
    for (const offer of offers.filter(({ goodsId }) => goodsId === id)) {
      offer.goodsId = one.id
      // Only classes new to the goods are added. If it was in A and is now in A and B, an offer
      // without A gains B at most, so a class that the shop was not given stays out.
      const fresh = form.clazzIds.filter(id => !before.some(row => row.id === id) && sells(offer.shopId, id))
      offer.classIds = [...offer.classIds.filter(id => form.clazzIds.includes(id)), ...fresh]
      const isOwn = offer.shopId === shop?.id
      // A shop decides for its own shelf only, the enterprise for all.
      if (isOwn || !shop) offer.isShelves = form.isShelves ?? offer.isShelves
      // The shop that made the goods sets its price for all; the others keep theirs, and their stock.
      offer.skus = Object.fromEntries(
        [...left].map(([id, surplus]) => [id, isOwn ? { surplus } : (offer.skus[id] ?? {})]),
      )
    }
    return { id: one.id }
  },
)

/** The shop's own prices; what equals the enterprise's follows it. */
post(
  '/api/goodsv2/editShopGoods',
  { right: '4006', fields: { id: filled, skus: records<SkuDraft>() } },
  ({ id, skus }, session) => {
    const one = own(goods, id, session)
    const offer = offerOf(session.shop?.id ?? '', id) ?? refuse('请切换到门店岗位')
    for (const { id, skuPrice, memberPrice, packCharge, skuStock } of skus) {
      const sku = one.skus.find(sku => sku.id === id) ?? refuse('商品规格不存在或已删除')
      const prices = { skuPrice: amount(skuPrice) ?? sku.skuPrice, memberPrice: amount(memberPrice) }
      // Both prices are stored or neither. With common prices 10 and 8, sending 10 and 8 stores
      // nothing, so later changes come through; sending 10 and 7 stores both, which fixes the 10
      // for this shop too.
      const isCommon = prices.skuPrice === sku.skuPrice && prices.memberPrice === sku.memberPrice
      // A missing fee counts as 0 on both sides. Left empty against a common fee of 2, it is
      // stored as 0; against no common fee it stays undefined.
      const fee = amount(packCharge) ?? 0
      offer.skus[sku.id] = {
        ...(!isCommon && prices),
        packCharge: fee === (sku.packCharge ?? 0) ? undefined : fee,
        surplus: stock(skuStock),
      }
    }
  },
)

/** Gone for everybody; what another shop made, only the asking one gives up. */
function drop(ids: string[], session: Session) {
  // All goods are looked up and checked before the first is removed, so one refusal leaves the
  // whole list as it was.
  const dropped = ids.map(id => own(goods, id, session))
  const { shop } = session
  const isOwn = (one: Goods) => !shop || one.createdShop === shop.id
  // Cards block only goods that would disappear altogether; giving up another shop's goods just
  // removes this shop's offer.
  const bound = dropped.find(one => isOwn(one) && boundCards(one).length)
  if (bound) refuse(`${bound.goodsName}已绑定会员卡，请先删除会员卡`)
  for (const one of dropped) {
    remove(offers, ({ shopId, goodsId }) => goodsId === one.id && (isOwn(one) || shopId === shop?.id))
    if (!isOwn(one)) continue
    place(one, one.id, [], session)
    remove(goods, row => row === one)
    formerGoods.push(one)
  }
}

post('/api/goodsv2/delGoodsAndProduct/', { right: '4006', fields: { id: filled } }, ({ id }, session) =>
  drop([id], session),
)
post('/api/goodsv3/batchDelGoodsAndProduct', { right: '4006', fields: { goodsIdList: texts } }, (query, session) =>
  drop(query.goodsIdList, session),
)

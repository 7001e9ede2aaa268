/*
 * Manages the cards that an enterprise offers: making, changing, halting and deleting them, and
 * saying which shops sell them. A new card joins three sources: the form, the look of a chosen
 * face, and the names and units of its services. Lists go through ownCards and cardInfo, while
 * changes go through own and are written into the stored card.
 */
import type { CardUpdate, PickedService } from '@/store/card/types'
import { shops } from '../account/people'
import { get, getPage, post } from '../api'
import { add, mentions, ofTenant, own, remove } from '../core/data'
import { figure, filled, flag, list, number, oneOf, optional, text, texts } from '../core/fields'
import { refuse } from '../core/refusal'
import { goods, skuOf } from '../goods/goods'
import { cardFaces, cardInfo, cards, ownCards } from './cards'

getPage('/api/cardList', { fields: { shopId: text } }, ({ shopId }, session) =>
  ownCards(session, shopId).map(card => cardInfo(card, shopId)),
)
get('/api/cardDetail', { fields: { cardId: filled } }, ({ cardId }, session) => cardInfo(own(cards, cardId, session)))

/* Making a card */

get('/api/cardBgList', { fields: { cardType: filled } }, ({ cardType }, { origin }) =>
  cardFaces
    .filter(face => face.cardType === cardType)
    .map(({ cardType, ...face }) => ({ ...face, bgUrl: `${origin}/api/getFile/${face.bgUrl}` })),
)

// A goods with several SKUs gives one row for each, as a card holds SKUs and not goods.
getPage('/api/goodsv2/queryServiceListForCard', { fields: { search: text } }, ({ search }, { tenant }) =>
  goods
    .filter(
      ({ tenantId, label, goodsName }) => tenantId === tenant.id && label === 'service' && mentions(search, goodsName),
    )
    .flatMap(({ skus }) => skus.map(({ id }) => skuOf(id)))
    .map(({ skuId, skuName, unit }): PickedService => ({ sku_id: skuId, sku_name: skuName, unit })),
)

post(
  '/api/addCardInfo',
  {
    right: '3011',
    fields: {
      bgId: filled,
      cardName: filled,
      cardType: oneOf('times_count', 'time_interval', 'store'),
      shopId: text,
      universal: flag,
      enjoyMemberPrice: flag,
      forcedViewing: flag,
      membershipInterests: text,
      onlyBuyTimes: text,
      price: optional(number),
      expireDay: text,
      expireDate: text,
      limitTimes: flag,
      limitOnce: figure,
      limitDay: figure,
      openDate: optional(oneOf('open', 'first_use')),
      maxStopDay: figure,
      service: list({ skuId: filled, num: number, isGive: flag, giveNum: figure }),
      discount: optional(number),
      storedValueMoney: figure,
      presentMoney: figure,
      giveCouponBag: text,
    },
  },
  ({ shopId, ...form }, session) => {
    // The face supplies the look that is spread over the form. Its id is kept as bgId, apart from
    // the card's own id.
    const { id: bgId, cardType, ...look } = cardFaces.find(({ id }) => id === form.bgId) ?? refuse('卡面不存在')
    // Faces are made for one type each, so the form can't combine a store card with the face of
    // another type.
    if (cardType !== form.cardType) refuse('卡面与会员卡类型不符')
    // Either a term or a fixed last day is enough, but a card with neither would have no end to
    // reckon.
    if (!form.expireDay && !form.expireDate) refuse('请选择有效日期')
    // Name and unit are copied into the card, so they come from the goods and not from the form.
    const service = form.service.map(row => ({ ...row, ...serviceOf(row.skuId) }))
    // A store card holds money, so it is the one type here that may come without services.
    if (form.cardType !== 'store' && !service.length) refuse('请添加服务项目')
    const { id: tenantId } = session.tenant
    // Without a shopId the card is sold in every shop the tenant has at this moment. A shop opened
    // later isn't added by this.
    add(cards, {
      ...form,
      ...look,
      bgId,
      service,
      tenantId,
      status: 'normal',
      createdDate: Date.now(),
      shopIds: shopId ? [own(shops, shopId, session).id] : shops.filter(ofTenant(tenantId)).map(({ id }) => id),
    })
  },
)

/**
 * Refuses a SKU of any other kind of goods, so the list offered above isn't the only check.
 */
function serviceOf(id: string) {
  const { skuName, unit, label } = skuOf(id)
  return label === 'service' ? { skuName, unit } : refuse('只能选择服务类商品')
}

/* Changing a card */

post<CardUpdate>(
  '/api/updateCardInfo',
  {
    right: '3012',
    fields: {
      cardId: filled,
      price: figure,
      membershipInterests: text,
      forcedViewing: flag,
      enjoyMemberPrice: flag,
      giveCouponBag: text,
    },
  },
  ({ cardId, ...changes }, session) => {
    // Cards already sold have their own copy of the terms and don't change with this.
    Object.assign(own(cards, cardId, session), changes)
  },
)
post('/api/cardStatus/', { right: '3012', fields: { id: filled } }, ({ id }, session) => {
  // The one id field carries two values: '12/halt' gives card '12' and status 'halt'. oneOf is
  // called by hand because the field check saw only the joined text.
  const [cardId, status] = id.split('/')
  own(cards, cardId, session).status = oneOf('normal', 'halt')(status, 'status')
})
post('/api/deleteCard/', { right: '3013', fields: { id: filled } }, ({ id }, session) => {
  const card = own(cards, id, session)
  remove(cards, one => one === card)
})

/* What each shop sells */

get('/api/queryCardListForAssign', {}, (_, session) => ownCards(session).map(card => cardInfo(card)))
// The shop chooses the cards but isn't passed to cardInfo. The arrow matters: map alone would hand
// its index to cardInfo as the shop.
get('/api/queryShopHasCard', { fields: { shopId: filled } }, ({ shopId }, session) =>
  ownCards(session, shopId).map(card => cardInfo(card)),
)
post(
  '/api/assignShopCard',
  { right: '4002', fields: { shopId: filled, cardId: texts, allCard: flag } },
  ({ shopId, cardId, allCard }, session) => {
    // Only the check is wanted; it has to come before any card is changed.
    own(shops, shopId, session)
    for (const card of ownCards(session)) {
      // The request holds the full choice, not an addition. Taking the shop out first drops it
      // from cards no longer chosen and avoids listing it twice: ['a', 'b'] for shop 'b' becomes
      // ['a'], and ['a', 'b'] again if the card is chosen.
      remove(card.shopIds, id => id === shopId)
      if (allCard || cardId.includes(card.id)) card.shopIds.push(shopId)
    }
  },
)

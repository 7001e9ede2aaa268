import { today } from '@/core/date'
import { isExpired, saleRefusal } from '@/store/card/rules'
import type { CardBackground, CardInfo, CardType, CardUpdate, PickedService } from '@/store/card/types'
import { shops, type Session } from '../account/people'
import { get, getPage, post } from '../api'
import { add, mentions, own, remove, table } from '../core/data'
import { figure, filled, flag, list, number, oneOf, optional, text, texts } from '../core/fields'
import { refuse } from '../core/refusal'
import { bags } from '../coupons/couponBags'
import { goods, skuOf } from '../goods/goods'
import { memberCards } from './memberCards'

/** A card that the enterprise sells. What follows from its sales is counted when it is asked for. */
export interface Card extends Omit<CardInfo, 'statusName' | 'stopSale' | 'surplus' | 'used' | 'couponStock'> {
  tenantId: string
  createdDate: number
  /** The shops that sell it. */
  shopIds: string[]
  /** How many there ever are to sell; absent is without limit. */
  stock?: number
}

/** A face that every enterprise can choose; its `bgUrl` is a file id. */
export interface CardFace extends CardBackground {
  cardType: CardType
}

export const cards = table<Card>('cards')
export const cardFaces = table<CardFace>('cardFaces')

/** All that were sold, by a shop or by all of them, whatever became of them. */
export const soldOf = (cardId: string, shopId = '') =>
  memberCards.filter(
    card =>
      card.cardId === cardId && !['unpay', 'invalid'].includes(card.status) && (!shopId || card.shopId === shopId),
  )

/** Cards whose payment is still on its way are gone from the stock, too. */
const leftOf = ({ id, stock }: Card) =>
  stock && stock - memberCards.filter(card => card.cardId === id && card.status !== 'invalid').length

const onSale = (card: Card) => card.status === 'normal' && !isExpired(card, today())

export function cardInfo(card: Card, shopId?: string): CardInfo {
  const { tenantId, createdDate, shopIds, stock, ...terms } = card
  return {
    ...terms,
    statusName: onSale(card) ? '出售中' : isExpired(card, today()) ? '已过期' : '暂停出售',
    stopSale: card.status === 'halt',
    surplus: leftOf(card),
    used: soldOf(card.id, shopId).length,
    couponStock: bags.find(({ id }) => id === card.giveCouponBag)?.stock,
  }
}

/** Newest first. */
export const ownCards = ({ tenant }: Session, shopId = '') =>
  cards
    .filter(({ tenantId, shopIds }) => tenantId === tenant.id && (!shopId || shopIds.includes(shopId)))
    .sort((one, other) => other.createdDate - one.createdDate)

export function checkSale(card: Card, quantity: number) {
  const surplus = leftOf(card)
  if (surplus !== undefined && surplus < quantity) refuse('会员卡已售罄')
  const refusal = saleRefusal({ ...card, surplus }, today())
  if (refusal) refuse(refusal)
}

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
    const { id: bgId, cardType, ...look } = cardFaces.find(({ id }) => id === form.bgId) ?? refuse('卡面不存在')
    if (cardType !== form.cardType) refuse('卡面与会员卡类型不符')
    if (!form.expireDay && !form.expireDate) refuse('请选择有效日期')
    const service = form.service.map(row => ({ ...row, ...serviceOf(row.skuId) }))
    if (form.cardType !== 'store' && !service.length) refuse('请添加服务项目')
    const { id: tenantId } = session.tenant
    add(cards, {
      ...form,
      ...look,
      bgId,
      service,
      tenantId,
      status: 'normal',
      createdDate: Date.now(),
      shopIds: shopId
        ? [own(shops, shopId, session).id]
        : shops.filter(shop => shop.tenantId === tenantId).map(({ id }) => id),
    })
  },
)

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
    Object.assign(own(cards, cardId, session), changes)
  },
)
post('/api/cardStatus/', { right: '3012', fields: { id: filled } }, ({ id }, session) => {
  const [cardId, status] = id.split('/')
  own(cards, cardId, session).status = oneOf('normal', 'halt')(status, 'status')
})
post('/api/deleteCard/', { right: '3013', fields: { id: filled } }, ({ id }, session) => {
  const card = own(cards, id, session)
  remove(cards, one => one === card)
})

/* What each shop sells */

get('/api/queryCardListForAssign', {}, (_, session) => ownCards(session).map(card => cardInfo(card)))
get('/api/queryShopHasCard', { fields: { shopId: filled } }, ({ shopId }, session) =>
  ownCards(session, shopId).map(card => cardInfo(card)),
)
post(
  '/api/assignShopCard',
  { right: '4002', fields: { shopId: filled, cardId: texts, allCard: flag } },
  ({ shopId, cardId, allCard }, session) => {
    own(shops, shopId, session)
    for (const card of ownCards(session)) {
      remove(card.shopIds, id => id === shopId)
      if (allCard || cardId.includes(card.id)) card.shopIds.push(shopId)
    }
  },
)

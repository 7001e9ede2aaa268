import { today } from '@/core/date'
import { isExpired, saleRefusal } from '@/store/card/rules'
import type { CardBackground, CardInfo, CardType } from '@/store/card/types'
import type { Session } from '../account/people'
import { newestFirst, table } from '../core/data'
import { refuse } from '../core/refusal'
import { bags } from '../coupons/couponBags'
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
interface CardFace extends CardBackground {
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
    .sort(newestFirst)

export function checkSale(card: Card, quantity: number) {
  const surplus = leftOf(card)
  if (surplus !== undefined && surplus < quantity) refuse('会员卡已售罄')
  const refusal = saleRefusal({ ...card, surplus }, today())
  if (refusal) refuse(refusal)
}

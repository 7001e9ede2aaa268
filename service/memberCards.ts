import { floatSub } from '@/core/money'
import type { MemberCard } from '@/store/card/types'
import { table } from './core/data'
import { refuse } from './core/refusal'

/** A card that a member holds, with where it came from. */
export interface HeldCard extends MemberCard {
  tenantId: string
  /** The card on sale that it was, and the bill and shop of the sale. */
  cardId: string
  bizId: string
  shopId?: string
  universal?: boolean
}

export const memberCards = table<HeldCard>('memberCards')

/** All that she holds, whatever its state; neither deleted cards nor those that still wait for their payment. */
export const cardsOf = (memberId: string) =>
  memberCards.filter(card => card.memberId === memberId && !['del', 'unpay', 'invalid'].includes(card.status))

/** Takes money off a stored-value card; a negative amount gives it back. */
export function payFromCard(cardId: string, money: number) {
  const card = memberCards.find(({ id }) => id === cardId) ?? refuse('会员卡不存在或已删除')
  const left = Number(floatSub(card.surplus, money))
  if (money > 0 && (card.status !== 'inuse' || left < 0)) refuse('储值卡余额不足')
  card.surplus = left
}

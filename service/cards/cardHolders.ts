/*
 * Works out who holds a card and what those cards are worth together. heldOf narrows the sold
 * cards, holdersOf reduces them to members, and cardGroups joins both with sumsOf for each card.
 */
import { plus } from '@/core/money'
import type { CardGroup } from '@/store/member/types'
import type { Session } from '../account/people'
import { cardInfo, ownCards, soldOf } from './cards'
import type { HeldCard } from './memberCards'

/**
 * Deleted cards keep their row with status 'del', so they have to be left out here.
 */
export const heldOf = (cardId: string) => soldOf(cardId).filter(({ status }) => status !== 'del')

/**
 * A member with three of these cards counts once.
 */
export const holdersOf = (cardId: string) => [...new Set(heldOf(cardId).map(({ memberId }) => memberId))]

/** What cards hold and cost together. Services without a limit count nowhere. */
export function sumsOf(held: HeldCard[]) {
  const stored = held.filter(({ cardType }) => cardType === 'store')
  // A total of -1 means no limit and would spoil the sums: with totals 12 and -1, serviceTotal is
  // 12.
  const limited = held.flatMap(({ service = [] }) => service).filter(({ total }) => total > 0)
  // A surplus is undefined where no card has such a value, which keeps it apart from a surplus
  // that is used up.
  return {
    storeSurplus: stored.length ? plus(...stored.map(({ surplus }) => surplus)) : undefined,
    saleMoney: plus(...held.map(({ saleMoney }) => saleMoney)),
    serviceTotal: plus(...limited.map(({ total }) => total)),
    serviceSurplus: limited.length ? plus(...limited.map(({ surplus }) => surplus)) : undefined,
  }
}

/** The cards as groups of those who hold them. */
export const cardGroups = (session: Session): CardGroup[] =>
  ownCards(session).map(card => ({
    ...cardInfo(card),
    ...sumsOf(heldOf(card.id)),
    groupName: card.cardName,
    countMember: holdersOf(card.id).length,
    services: card.service?.map(({ skuName }) => skuName).join('、'),
  }))

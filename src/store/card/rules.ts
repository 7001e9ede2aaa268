import type { CardInfo, MemberCard, Validity } from './types'

/*
 * Days are texts "yyyy-MM-dd", which compare like the days they name; a card still counts on its last one.
 */

export const isExpired = ({ expireDate }: Validity, today: string) => !!expireDate && expireDate < today

/** Whether customers can no longer buy the card. */
export const isOffSale = (card: Pick<CardInfo, 'stopSale' | 'expireDate'>, today: string) =>
  !!card.stopSale || isExpired(card, today)

/** Whether the validity of a member's card is over; one that has not begun, or never ends, is not. */
export const hasEnded = ({ useEndTime }: Pick<MemberCard, 'useEndTime'>, now: number) =>
  !!useEndTime && useEndTime !== -1 && useEndTime <= now

/** The cards that the counter lists to take services off; those of a stopped card cannot be chosen. */
export const isForWriteOff = (card: MemberCard, now: number) =>
  ['times_count', 'time_interval'].includes(card.cardType) &&
  ['inuse', 'stop', 'unopen'].includes(card.status) &&
  !hasEnded(card, now)

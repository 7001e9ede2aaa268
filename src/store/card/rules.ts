import type { CardInfo, MemberCard, Validity } from './types'

/*
 * Days are texts "yyyy-MM-dd", which compare like the days they name; a card still counts on its last one.
 */

/** Count and time cards; the others hold money or rights. */
export const holdsServices = (type?: string) => type === 'times_count' || type === 'time_interval'

export const isExpired = ({ expireDate }: Validity, today: string) => !!expireDate && expireDate < today

/** Whether customers can no longer buy the card. */
export const isOffSale = (card: Pick<CardInfo, 'stopSale' | 'expireDate'>, today: string) =>
  !!card.stopSale || isExpired(card, today)

/** Whether the validity of a member's card is over; one that has not begun, or never ends, is not. */
export const hasEnded = ({ useEndTime }: Pick<MemberCard, 'useEndTime'>, now: number) =>
  !!useEndTime && useEndTime !== -1 && useEndTime <= now

/** The cards that the counter lists to take services off; those of a stopped card cannot be chosen. */
export const isForWriteOff = (card: MemberCard, now: number) =>
  holdsServices(card.cardType) && ['inuse', 'stop', 'unopen'].includes(card.status) && !hasEnded(card, now)

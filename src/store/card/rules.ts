import { endOf } from './period'
import type { CardInfo, CardType, MemberCard, MemberCardService, UseLimits, Validity } from './types'

export const cardTypeNames: Record<CardType, string> = {
  times_count: '计次卡',
  time_interval: '时限卡',
  store: '储值卡',
  rights: '权益卡',
}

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

/** Stands for no limit. */
const MANY = 9999

/** How many units of a service can be taken off a card now; a used up day leaves 0 or less. */
export function mostUnits({ limitTimes, limitOnce, limitDay }: UseLimits, { surplus, wfCount = 0 }: MemberCardService) {
  const left = surplus === -1 ? MANY : surplus
  if (!limitTimes) return Math.min(left, MANY)
  return Math.min(left, Number(limitOnce) || MANY, Number(limitDay) ? Number(limitDay) - wfCount : MANY)
}

/** What the counter is told of a card's sale. A paused card that has run out is not paused any more, but over. */
export function saleState(card: CardInfo, today: string) {
  const { expireDate, expireDay } = card
  if (!isOffSale(card, today)) return '出售中'
  return (expireDate && expireDate > today) || expireDay ? '暂停出售(即顾客看不到)' : '停售'
}

/** Every service of a card on sale; a time card's have no units. */
export const soldServices = ({ service = [], cardType }: CardInfo) =>
  service
    .map(
      ({ skuName, num = -1, unit = '' }) =>
        skuName + (cardType === 'time_interval' ? '' : num < 0 ? '不限' : `${num}${unit}`),
    )
    .join()

/** A card after a write-off, which opens it, as the service now has it. A day's allowance counts write-offs, not units. */
export const afterWriteOff = (
  card: MemberCard,
  taken: (MemberCardService & { num: number })[],
  now: number,
): MemberCard => ({
  ...card,
  status: 'inuse',
  useEndTime: card.useEndTime || endOf(card, now),
  service: card.service?.map(row => {
    const { num } = taken.find(({ id }) => id === row.id) ?? {}
    if (!num) return row
    const surplus = row.surplus === -1 ? -1 : row.surplus - num
    return { ...row, surplus, used: (row.used ?? 0) + num, wfCount: (row.wfCount ?? 0) + 1 }
  }),
})

/** Why the counter may not sell a card; nothing when it may. The stock is tested first. */
export function saleRefusal(card: Pick<CardInfo, 'surplus' | 'status' | 'expireDate'>, today: string) {
  if (card.surplus === 0) return '会员卡已售罄'
  if (card.status === 'halt' || isExpired(card, today)) return '会员卡已停售'
}

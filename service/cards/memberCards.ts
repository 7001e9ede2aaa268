import { DAY, today } from '@/core/date'
import { minus } from '@/core/money'
import { hasEnded } from '@/store/card/rules'
import type { CardInfo, CardStopRecord, MemberCard, MemberCardService } from '@/store/card/types'
import type { Session } from '../account/people'
import { own, table } from '../core/data'
import { refuse } from '../core/refusal'

interface HeldService extends MemberCardService {
  /** The day that `wfCount` is of. */
  wfDay?: string
}

/** A card that a member holds, with where it came from. */
export interface HeldCard extends MemberCard, Pick<CardInfo, 'openDate' | 'giveCouponBag' | 'universal'> {
  tenantId: string
  /** The card on sale that it was, and the bill of the sale. */
  cardId: string
  bizId: string
  /** Where it was sold. It is good there only, unless it is universal or the enterprise sold it. */
  shopId?: string
  /** Yuan paid for it. */
  saleMoney: number
  service?: HeldService[]
}

export interface Stop extends CardStopRecord {
  memberCardId: string
}

export const memberCards = table<HeldCard>('memberCards')
/** Newest first. */
export const stops = table<Stop>('cardStops')

/** Ends a stop: the card is good for as many days longer as it was stopped. */
export function resume(card: HeldCard, recoveryType: string, time = Date.now()) {
  card.status = 'inuse'
  const stop = stops.find(({ memberCardId, recoveryDate }) => memberCardId === card.id && !recoveryDate)
  if (!stop) return 0
  const days = Math.round((time - stop.stopDate) / DAY)
  const end = card.useEndTime ?? -1
  Object.assign(stop, { recoveryDate: time, recoveryType, preUseEndTime: -1 })
  if (days && end !== -1) {
    card.useEndTime = end + days * DAY
    Object.assign(stop, { preUseEndTime: end, postUseEndTime: card.useEndTime })
  }
  return days
}

/** What time alone changes. */
function upToDate(card: HeldCard) {
  const stop = stops.find(({ memberCardId, recoveryDate }) => memberCardId === card.id && !recoveryDate)
  const over = Number(stop?.stopDay) * DAY + Number(stop?.stopDate)
  if (card.status === 'stop' && over <= Date.now()) resume(card, '到期自动复卡', over)
  if (card.status === 'inuse' && hasEnded(card, Date.now())) card.status = 'expire'
  for (const row of card.service ?? []) if (row.wfDay !== today()) row.wfCount = 0
  return card
}

/** All that she holds, whatever its state; neither deleted cards nor those that still wait for their payment. */
export const cardsOf = (memberId: string) =>
  memberCards
    .filter(card => card.memberId === memberId && !['del', 'unpay', 'invalid'].includes(card.status))
    .map(upToDate)

export const memberCardOf = (id: string, session: Session) => upToDate(own(memberCards, id, session))

export const canPay = (card: MemberCard) =>
  card.cardType === 'store' && card.status === 'inuse' && Number(card.surplus) > 0

/** Takes money off a member's stored-value card; a negative amount gives it back. */
export function payFromCard(cardId: string, memberId: string | undefined, money: number) {
  const held = memberCards.find(card => card.id === cardId && card.memberId === memberId)
  const card = upToDate(held ?? refuse('会员卡不存在或已删除'))
  if (money > 0 && (!canPay(card) || Number(card.surplus) < money)) refuse('储值卡余额不足')
  card.surplus = minus(card.surplus, money)
}

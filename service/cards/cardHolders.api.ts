/*
 * Answers two questions about one card: which sales it had, and who holds it now. Sales give one
 * row for each card sold, while holders give one row for each member, with that member's cards
 * summed up. Both look the card up with own before reading what was sold.
 */
import { plus } from '@/core/money'
import type { CardHolderRow, CardSaleRecord } from '@/store/card/types'
import { getPage } from '../api'
import { own } from '../core/data'
import { filled, text } from '../core/fields'
import { memberInfo, members } from '../members/members'
import { heldOf, holdersOf, sumsOf } from './cardHolders'
import { cards, soldOf } from './cards'
import type { HeldCard } from './memberCards'

/* Who has bought a card, and who holds it. */

function saleRecord({ memberId, saleMoney, createdDate }: HeldCard): CardSaleRecord {
  // The member must still exist, as a sale stores only memberId and takes name, picture and number
  // from the member's row.
  const { avatar, memberName, mobileNo } = members.find(({ id }) => id === memberId)!
  return { avatar, member_name: memberName, mobile_no: mobileNo, pay_amount: saleMoney, pay_time: createdDate }
}

getPage('/api/cardSalesRecordList', { fields: { goodId: filled, shopId: text } }, ({ goodId, shopId }, session) => {
  const sales = soldOf(own(cards, goodId, session).id, shopId)
  const rows = sales.map(saleRecord).sort((one, other) => other.pay_time - one.pay_time)
  // The total is taken over all sales found, not over the rows of one page.
  return { rows, totals: { paymentMoney: plus(...sales.map(({ saleMoney }) => saleMoney)) } }
})

function holderRow(held: HeldCard[]): CardHolderRow {
  // The first card speaks for the group in end date, term and status, so held must not be empty.
  // The list below keeps to this by taking its ids from heldOf.
  const [card] = held
  const { id, memberName, mobileNo, avatar, fl } = memberInfo(members.find(({ id }) => id === card.memberId)!)
  return {
    id,
    memberName,
    mobileNo,
    avatar,
    fl,
    cardCount: held.length,
    useEndTime: card.useEndTime,
    expireDay: card.expireDay,
    cardStatus: card.status,
    ...sumsOf(held),
  }
}

getPage('/api/cardGroupMembers', { fields: { cardId: filled } }, ({ cardId }, session) =>
  holdersOf(own(cards, cardId, session).id)
    .map(id => holderRow(heldOf(cardId).filter(({ memberId }) => memberId === id)))
    .sort((one, other) => one.fl.localeCompare(other.fl)),
)

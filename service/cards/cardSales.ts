/*
 * Turns a checked order into held cards and a bill, and follows that bill afterwards. sell adds
 * the cards as 'unpay' under the id of the bill. The two handlers for this channel then find them
 * by that id: payment makes them usable and may give a coupon bag, and taking the bill back makes
 * them invalid. The gifts table remembers which bag receipt belongs to which bill.
 */
import { plus } from '@/core/money'
import type { BillCard, CouponLine, PayModeLine } from '@/store/biz/types'
import { endOf } from '@/store/card/period'
import { cardTypeNames } from '@/store/card/rules'
import { saleSums } from '@/store/card/sale'
import type { IntegralOption } from '@/store/integral/types'
import type { Session } from '../account/people'
import { onPaid, onTakenBack, payLines, shares, writeBill, type Bill } from '../cashier/ledger'
import { add, newId, remove, table } from '../core/data'
import { bags, receive, takeBag } from '../coupons/couponBags'
import type { Member } from '../members/members'
import type { Card } from './cards'
import { memberCards, type HeldCard } from './memberCards'

/** The set of the coupon bag that came with a card, by the bill of the sale. */
const gifts = table<{ id: string; receiptId: string }>('cardGifts')

/**
 * sell writes this as bizMode and both handlers are registered under it, so the three must stay
 * the same.
 */
export const CHANNEL = 'card-selling'

export interface Order {
  card: Card
  member: Member
  quantity: number
  payModes: PayModeLine[]
  coupon?: CouponLine
  integral?: Pick<IntegralOption, 'companyId' | 'useIntegral' | 'deductMoney'>
  /**
   * Numbers go by position: the second one belongs to the second card of the sale.
   */
  cardNos?: string[]
  nfcNos?: string[]
  /** For the demonstration data. */
  createdDate?: number
}

const kindName = ({ cardType }: Pick<Card, 'cardType'>) => cardTypeNames[cardType]

/** A card as bills show it. */
export const billCard = (card: Card | HeldCard): BillCard => ({
  id: card.id,
  cardName: card.cardName,
  cardType: card.cardType,
  cardTypeName: kindName(card),
  bgUrl: card.bgUrl,
  primaryColor: card.primaryColor,
  bottomColor: card.bottomColor,
  tagColor: card.tagColor,
  tagBgColor: card.tagBgColor,
  storedValueMoney: card.storedValueMoney,
  presentMoney: card.presentMoney,
  discount: card.discount,
  expireDay: card.expireDay,
  expireDate: card.expireDate,
  service: card.service,
})

/** Sells cards. They are the member's as soon as everything is paid. */
export function sell(session: Session, order: Order) {
  const { card, member, quantity, payModes, coupon, integral, createdDate } = order
  // Made before anything else, since the cards need it as bizId and the bill as id. The cards are
  // added before writeBill so that the handlers can find them.
  const id = newId()
  // What is paid in money, without the coupon and the points.
  const price = plus(...payModes.map(({ payMoney }) => payMoney))
  // Equal weights split the payment over the cards: 300 for three cards gives each a saleMoney of
  // 100.
  shares(price, Array(quantity).fill(1)).forEach((saleMoney, at) =>
    add(memberCards, {
      ...newCard(card),
      memberId: member.id,
      bizId: id,
      shopId: session.shop?.id,
      saleMoney,
      cardNo: order.cardNos?.[at],
      nfcNo: order.nfcNos?.[at],
      createdDate: createdDate ?? Date.now(),
    }),
  )
  return writeBill(session, {
    id,
    bizMode: CHANNEL,
    amount: saleSums({ card, quantity }).amount,
    payDetail: payLines({ payModes, coupon, ...integral, integralDeduct: integral }),
    cards: [billCard(card)],
    soldAmount: quantity,
    memberId: member.id,
    createdDate,
  })
}

/**
 * Copies the terms, so later changes to the card on sale don't touch cards already sold. The id
 * turns into cardId, and status, stock and shopIds are taken out because they concern selling
 * only.
 */
function newCard({ id: cardId, status, stock, shopIds, service, storedValueMoney, presentMoney, ...terms }: Card) {
  const isStore = terms.cardType === 'store'
  // A store card with 1000 and 100 as a present starts with a surplus of 1100. Its discount of 8.8
  // becomes the factor 0.88, and no discount becomes 1.
  return {
    ...terms,
    cardId,
    status: 'unpay' as const,
    storedValueMoney,
    presentMoney,
    surplus: isStore ? plus(storedValueMoney, presentMoney) : undefined,
    discountNum: isStore ? (terms.discount ?? 10) / 10 : undefined,
    service: service?.map(({ skuId, skuName, unit, isGive, num, giveNum }) => {
      // Ten units and two given make 12. Without a limit the -1 must stay as it is, as adding to
      // it would make it a real number of units.
      const total = num === -1 ? -1 : plus(num, giveNum)
      return { id: newId(), skuId, skuName, unit, isGive, total, surplus: total, used: 0 }
    }),
  }
}

const cardsOn = (bill: Bill) => memberCards.filter(({ bizId }) => bizId === bill.id)

onPaid(CHANNEL, bill => {
  // One card is enough to read the bag and the member from, as all cards of a bill share them. The
  // bag is given once for a sale, not once for each card.
  const [first] = cardsOn(bill)
  // A first_use card gets no end date yet; its term starts when it is opened. The others run from
  // the date of the bill.
  for (const card of cardsOn(bill))
    if (card.openDate === 'first_use') card.status = 'unopen'
    else Object.assign(card, { status: 'inuse', useEndTime: endOf(card, bill.createdDate) })

  const bag = bags.find(({ id }) => id === first.giveCouponBag)
  const receipt = bag && receive(bag, first.memberId, 'buyCard', bill.createdDate)
  // Kept so that the same bag can be taken back with the bill.
  if (receipt) gifts.push({ id: bill.id, receiptId: receipt.id })
})

onTakenBack(CHANNEL, bill => {
  const gift = gifts.find(({ id }) => id === bill.id)
  if (gift) takeBag(gift.receiptId)
  // Without a gift nothing matches and nothing is removed.
  remove(gifts, one => one === gift)
  // The rows stay as a record, and the status frees their card numbers for another sale.
  for (const card of cardsOn(bill)) card.status = 'invalid'
})

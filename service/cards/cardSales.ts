import { plus } from '@/core/money'
import type { BillCard, CouponLine, PayModeLine } from '@/store/biz/types'
import { cardTypeNames } from '@/store/card/rules'
import { saleSums } from '@/store/card/sale'
import type { IntegralDeductInfo, IntegralOption } from '@/store/integral/types'
import type { CardSale, CardSaleAnswer } from '@/store/member/types'
import type { Session } from '../account/people'
import { post } from '../api'
import {
  onPaid,
  onTakenBack,
  payLines,
  receivedAt,
  shares,
  waitingLines,
  writeBill,
  type Bill,
} from '../cashier/ledger'
import { add, newId, own, remove, table } from '../core/data'
import { filled, list, number, oneOf, optional, record, texts } from '../core/fields'
import { refuse } from '../core/refusal'
import { bags, receive, takeBag } from '../coupons/couponBags'
import { usableCoupons } from '../coupons/coupons'
import { memberOf, type Member } from '../members/members'
import { pointsWorth } from '../members/points'
import { cards, checkSale, soldOf, type Card } from './cards'
import { endOf, memberCards, type HeldCard } from './memberCards'

/** The set of the coupon bag that came with a card, by the bill of the sale. */
const gifts = table<{ id: string; receiptId: string }>('cardGifts')

const CHANNEL = 'card-selling'

export interface Order {
  card: Card
  member: Member
  quantity: number
  payModes: PayModeLine[]
  coupon?: CouponLine
  integral?: { useIntegral: number; deductMoney: number }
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
  const id = newId()
  const price = plus(...payModes.map(({ payMoney }) => payMoney))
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
    payDetail: payLines({ payModes, coupon, ...integral }),
    cards: [billCard(card)],
    soldAmount: quantity,
    memberId: member.id,
    createdDate,
  })
}

function newCard({ id: cardId, status, stock, shopIds, service, storedValueMoney, presentMoney, ...terms }: Card) {
  const isStore = terms.cardType === 'store'
  return {
    ...terms,
    cardId,
    status: 'unpay' as const,
    storedValueMoney,
    presentMoney,
    surplus: isStore ? plus(storedValueMoney, presentMoney) : undefined,
    discountNum: isStore ? (terms.discount ?? 10) / 10 : undefined,
    service: service?.map(({ skuId, skuName, unit, isGive, num, giveNum }) => {
      const total = num === -1 ? -1 : plus(num, giveNum)
      return { id: newId(), skuId, skuName, unit, isGive, total, surplus: total, used: 0 }
    }),
  }
}

const cardsOn = (bill: Bill) => memberCards.filter(({ bizId }) => bizId === bill.id)

onPaid(CHANNEL, bill => {
  const [first] = cardsOn(bill)
  for (const card of cardsOn(bill))
    if (card.openDate === 'first_use') card.status = 'unopen'
    else Object.assign(card, { status: 'inuse', useEndTime: endOf(card, bill.createdDate) })

  const bag = bags.find(({ id }) => id === first.giveCouponBag)
  const receipt = bag && receive(bag, first.memberId, 'buyCard', bill.createdDate)
  if (receipt) gifts.push({ id: bill.id, receiptId: receipt.id })
})

onTakenBack(CHANNEL, bill => {
  const gift = gifts.find(({ id }) => id === bill.id)
  if (gift) takeBag(gift.receiptId)
  remove(gifts, one => one === gift)
  for (const card of cardsOn(bill)) card.status = 'invalid'
})

type SaleForm = Pick<
  CardSale,
  'memberId' | 'cardId' | 'payModes' | 'chargeMoney' | 'realMoney' | 'coupon' | 'quantity' | 'cardNos' | 'nfcNos'
> & { rechargeDate?: number; integralDeduct?: Pick<IntegralDeductInfo, 'useIntegral' | 'deductMoney'> | null }

/** The plastic of a sale that was taken back can be sold again. */
const isInUse = (number: string) =>
  memberCards.some(
    ({ cardNo, nfcNo, status }) => [cardNo, nfcNo].includes(number) && !['del', 'invalid'].includes(status),
  )

/** What a form sends, or a refusal: prices, stock, coupons and points may have changed since it was filled. */
function orderOf(sale: SaleForm, session: Session): Order {
  const { quantity = 1, payModes, coupon, cardNos, nfcNos } = sale
  const card = own(cards, sale.cardId, session)
  const member = memberOf(sale.memberId, session)
  const integral = sale.integralDeduct ?? undefined

  checkSale(card, quantity)
  const hasOne = soldOf(card.id).some(({ memberId }) => memberId === member.id)
  if (card.onlyBuyTimes && (hasOne || quantity > 1)) refuse('该会员卡每个顾客只能购买一次')
  const numbers = [...(cardNos ?? []), ...(nfcNos ?? [])]
  const taken = numbers.find((one, at) => isInUse(one) || numbers.indexOf(one) < at)
  if (taken) refuse(`卡号${taken}已被使用`)

  const memberId = member.id
  const { amount } = saleSums({ card, quantity })
  const offer = {
    memberId,
    discountPreMoney: amount,
    discountAfterMoney: amount,
    useBuyCard: 1,
    withStoreCard: 0,
  } as const
  const held = usableCoupons(session, offer).find(
    ({ id, money }) => id === coupon?.couponId && money === coupon.payMoney,
  )
  if (coupon && !held) refuse('优惠券已不能使用，请重新选择')

  const sums = saleSums({ card, quantity, coupon: held, deductMoney: integral?.deductMoney })
  const payment = { memberId, channel: CHANNEL, consume: amount, maxDeductMoney: sums.integralMaxDeductMoney }
  const { integralList } = pointsWorth(session, payment)
  const isOffered = ({ deductMoney, useIntegral }: IntegralOption) =>
    deductMoney === integral!.deductMoney && useIntegral === integral!.useIntegral
  if (integral && !integralList.some(isOffered)) refuse('积分抵扣已变化，请重新选择')

  if (sale.chargeMoney !== amount || sale.realMoney !== sums.payAmount) refuse('会员卡价格已变更，请重新选择会员卡')
  if (plus(...payModes.map(({ payMoney }) => payMoney)) !== sums.payAmount) refuse('支付金额不正确')
  return { card, member, quantity, payModes, coupon, integral, cardNos, nfcNos }
}

post(
  '/api/applyCard',
  {
    right: '1002',
    fields: {
      memberId: filled,
      cardId: filled,
      rechargeDate: optional(number),
      payModes: list({ payMode: filled, payMoney: number }),
      chargeMoney: number,
      realMoney: number,
      coupon: record({ couponId: filled, payMode: oneOf('coupon'), payMoney: number }),
      integralDeduct: record({ useIntegral: number, deductMoney: number }),
      quantity: optional(number),
      cardNos: optional(texts),
      nfcNos: optional(texts),
    },
  },
  (sale, session): CardSaleAnswer => {
    const bill = receivedAt(sale.rechargeDate, sell(session, orderOf(sale, session)))
    return { bizId: bill.id, onLinePayModes: waitingLines(bill) }
  },
)

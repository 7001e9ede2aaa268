import { dividedBy, minus, plus, times, toCents } from '@/core/money'
import type { MemberCard } from '@/store/card/types'
import type { CartLine } from '@/store/goods/types'
import type { Cart } from './cart'
import type { DiscountChoice, PayModeLine } from './types'

/** All that decides what a bill costs. Only what is named is read, so that any till can ask. */
export interface Pricing {
  /** Yuan of the goods that take the stored-value card's discount, and of all others. */
  cardable?: number | string
  plain?: number | string
  member?: { lvOpen?: boolean; shoppingDiscount?: number } | null
  card?: Pick<MemberCard, 'discount' | 'discountNum' | 'surplus'> | null
  coupon?: { discountType: string; money?: number; faceValue?: number | string } | null
  points?: { useIntegral: number; deductMoney: number } | null
  /** The booking's deposit that is left. */
  deposit?: number
  /** What the clerk has tapped; without it the card's discount goes before the level's. */
  chosen?: DiscountChoice
}

export const hasCardDiscount = (card: Pricing['card']) => !!card?.discountNum && card.discountNum < 1
export const hasLevelDiscount = (member: Pricing['member']) => !!member?.lvOpen && !!member.shoppingDiscount
const isDiscountCoupon = (coupon: Pricing['coupon']) => coupon?.discountType === 'DISCOUNT'

/** The one discount of the bill: its rate in tenths, and what is left to pay after it. */
function discounted({ cardable = 0, plain = 0, member, card, coupon, chosen }: Pricing) {
  const amount = plus(cardable, plain)
  if (isDiscountCoupon(coupon) && !chosen)
    return {
      discountType: 'coupon' as const,
      discountValue: Number(coupon!.faceValue),
      discountAfterMoney: Math.max(0, minus(amount, coupon!.money)),
    }
  if (hasCardDiscount(card) && chosen !== 'memberLevel')
    return {
      discountType: 'card' as const,
      discountValue: card!.discount ?? times(card!.discountNum, 10),
      discountAfterMoney: plus(plain, toCents(times(cardable, card!.discountNum))),
    }
  if (hasLevelDiscount(member) && chosen !== 'card')
    return {
      discountType: 'memberLevel' as const,
      discountValue: member!.shoppingDiscount!,
      discountAfterMoney: toCents(times(amount, dividedBy(member!.shoppingDiscount, 10))),
    }
  return { discountType: '' as const, discountValue: 10, discountAfterMoney: amount }
}

/** The money of the coupon that goes with the bill. Kinds that take nothing off the sum are sent with what they say. */
function couponTakes(coupon: Pricing['coupon'], off: number, take: (money?: number) => number) {
  if (!coupon) return 0
  if (isDiscountCoupon(coupon)) return off
  return ['FULL', 'EXPAND'].includes(coupon.discountType) ? take(coupon.money) : (coupon.money ?? 0)
}

/**
 * What a bill costs, computed anew from all that decides it: one discount, a coupon, points, the deposit, the card's
 * balance, and what is left to collect. Each takes at most what the ones before it have left.
 */
export function priceBill(pricing: Pricing) {
  const { cardable = 0, plain = 0, card, coupon, points, deposit = 0 } = pricing
  const discount = discounted(pricing)
  const { discountType, discountAfterMoney } = discount
  const amount = plus(cardable, plain)
  const off = minus(amount, discountAfterMoney)

  let payAmount = discountAfterMoney
  function take(money = 0) {
    const taken = Math.min(Math.max(0, money), payAmount)
    payAmount = minus(payAmount, taken)
    return taken
  }
  const couponMoney = couponTakes(coupon, discountType === 'coupon' ? off : 0, take)
  const integralMaxDeductMoney = payAmount
  const deductMoney = take(points?.deductMoney)
  const deponsitUse = take(deposit)
  const storeCardDeduct = take(card?.surplus)

  return {
    amount,
    ...discount,
    /** What the discount's radio shows as chosen. */
    discountChecked: (discountType === 'coupon' ? '' : discountType) as DiscountChoice | '',
    /** Taken off by a discount coupon or by the card. */
    discountMoney: discountType === 'memberLevel' ? 0 : off,
    /** Taken off by the member's level. */
    mlDeduct: discountType === 'memberLevel' ? off : 0,
    couponMoney,
    /** The most that points may cover. */
    integralMaxDeductMoney,
    useIntegral: points?.useIntegral ?? 0,
    deductMoney,
    deponsitUse,
    deponsitSurp: minus(deposit, deponsitUse),
    storeCardDeduct,
    /** Left to collect. */
    payAmount,
  }
}

export type Price = ReturnType<typeof priceBill>

/** The goods of a cart by whether they take the stored-value card's discount. */
export const splitByCard = (cart: Cart) => ({
  cardable: plus(...cart.map(line => (line.memberCardDiscount ? line.money : 0))),
  plain: plus(...cart.map(line => (line.memberCardDiscount ? 0 : line.money))),
})

/** Whether the bill's discount covers a line. */
export const isDiscounted = (
  { discountType }: Pick<Price, 'discountType'>,
  line: Pick<CartLine, 'memberCardDiscount'>,
) => (discountType === 'card' ? !!line.memberCardDiscount : !!discountType)

/** What lowers a bill or is paid out of a card or a deposit, as the bill is saved; it follows the payments. */
export const discountLines = (price: Price): PayModeLine[] =>
  [
    { payMode: 'ML_DISCOUNT', payMoney: price.mlDeduct, discountRatio: dividedBy(price.discountValue, 10) },
    { payMode: 'CARD_DISCOUNT', payMoney: price.discountType === 'card' ? price.discountMoney : 0 },
    { payMode: 'CARD_BALANCE', payMoney: price.storeCardDeduct },
    { payMode: 'BOOK_DEPOSIT', payMoney: price.deponsitUse },
  ].filter(({ payMoney }) => payMoney > 0)

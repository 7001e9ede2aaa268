import { minus, times } from '@/core/money'
import type { PayModeLine } from '@/store/biz/types'
import type { MemberCoupon } from '@/store/coupon/types'
import type { IntegralDeductInfo } from '@/store/integral/types'
import type { CardNumbers, CardSale, MemberInfo } from '@/store/member/types'
import { numbersOf } from './numbers'
import type { CardInfo } from './types'

export interface SaleTerms {
  card?: CardInfo | null
  quantity: number
  coupon?: Pick<MemberCoupon, 'discountType' | 'money'> | null
  /** Yuan that the points pay. */
  deductMoney?: number
}

/** All other coupons are exchanged for something, and do not change the price. */
const LOWERS_PRICE = ['DISCOUNT', 'FULL', 'EXPAND']

const less = (amount: number, deduction = 0) => Math.max(0, minus(amount, deduction))

/** A stored-value card costs what it loads. The coupon goes first: the points may pay what it leaves. */
export function saleSums({ card, quantity, coupon, deductMoney }: SaleTerms) {
  const price = card?.cardType === 'store' ? card.storedValueMoney : card?.price
  const amount = times(price, quantity)
  const afterCoupon = coupon && LOWERS_PRICE.includes(coupon.discountType) ? less(amount, coupon.money) : amount
  return { amount, integralMaxDeductMoney: afterCoupon, payAmount: less(afterCoupon, deductMoney) }
}

export interface Sale {
  member: Partial<MemberInfo>
  card: CardInfo
  /** Only of physical cards. */
  numbers?: Partial<CardNumbers>
  coupon?: MemberCoupon | null
  points?: IntegralDeductInfo | null
  /** When the money was received, in local time. */
  /** Ms. */
  receiveDate: number
}

export function cardSale(
  { member, card, numbers, coupon, points, receiveDate }: Sale,
  payModes: PayModeLine[],
): CardSale {
  const { quantity = 1, buyType = 'CARD' } = numbers ?? {}
  const { useIntegral = 0, deductMoney = 0 } = points ?? {}
  const { amount, payAmount } = saleSums({ card, quantity, coupon, deductMoney })
  const chosen = numbers && numbersOf(numbers).slice(0, quantity)
  return {
    memberId: member.id ?? '',
    cardId: card.id,
    expireDate: card.expireDate,
    expireDay: card.expireDay,
    payMode: payModes.length === 1 ? payModes[0].payMode : '',
    payModes,
    rechargeDate: receiveDate,
    chargeMoney: amount,
    realMoney: payAmount,
    useIntegral,
    deductMoney,
    integralDeduct: points ?? null,
    isDeduct: deductMoney > 0,
    services: card.service,
    ...(coupon && coupon.money! > 0 && { coupon: { couponId: coupon.id, payMode: 'coupon', payMoney: coupon.money! } }),
    ...(numbers && { quantity, buyType, [buyType === 'CARD' ? 'cardNos' : 'nfcNos']: chosen }),
  }
}

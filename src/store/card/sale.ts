import { minus, times } from '@/core/money'
import type { MemberCoupon } from '@/store/coupon/types'
import type { CardInfo } from './types'

export interface SaleTerms {
  card?: CardInfo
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

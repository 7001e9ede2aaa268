import { plus } from '@/core/money'
import { isEmpty } from '@/core/text'
import type { MemberCard } from '@/store/card/types'
import type { MemberCoupon } from '@/store/coupon/types'
import type { Cart } from './cart'

/* What the cells for coupon and points ask and say. */

interface CardUse {
  /** The stored-value card that pays; an empty text is none. */
  card?: Pick<MemberCard, 'surplus' | 'discountNum'> | '' | null
  /** Its discount is the one in use. */
  useCardDiscount?: boolean
  /** The whole bill takes its discount, not only some goods. */
  fast?: boolean
}

/** Whether a coupon has to get along with a stored-value card. An empty one counts only for its discount. */
export function paysWithCard({ card, useCardDiscount, fast }: CardUse, cart: Cart) {
  if (!card) return false
  const isDiscounted = useCardDiscount && !(Number(card.discountNum) >= 1)
  return Number(card.surplus) > 0 || (isDiscounted && (fast || cart.some(line => line.memberCardDiscount))) || false
}

/** From which amount a coupon counts, and what it gives: "满100元8折". */
export function couponLabel({ discountType, faceValue, expandMoney, enoughNum }: Partial<MemberCoupon>) {
  const isKnown = !isEmpty(enoughNum) && Number(enoughNum) >= 0
  const threshold = isKnown ? (Number(enoughNum) ? `满${enoughNum}元` : '无门槛') : ''
  if (!faceValue) return threshold
  if (Number(expandMoney) > 0) return `${threshold}减${plus(faceValue, expandMoney)}元`
  return discountType === 'DISCOUNT' ? `${threshold}${faceValue}折` : `${threshold}减${faceValue}元`
}

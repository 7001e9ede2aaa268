/*
 * These tables pin down when a stored-value card counts as paying and how a coupon's terms are
 * worded. The card rows spread an argument tuple into `paysWithCard`, and the coupon rows name
 * themselves by the label they expect.
 */
import { expect, it } from 'vitest'
import type { CartLine } from '@/store/goods/types'
import { couponLabel, paysWithCard } from './deductions'

/**
 * One line is enough because the cart is only searched for a line that takes the card discount.
 */
const cart = (memberCardDiscount: boolean) => [{ memberCardDiscount } as CartLine]

// A balance above 0 settles it alone. At 0, the discount must be in use, lie below 1 and reach
// some goods, or `fast` must be set, which makes even an empty cart count.
it.each<[string, Parameters<typeof paysWithCard>, boolean]>([
  ['no card', [{ card: '' }, cart(true)], false],
  ['a balance', [{ card: { surplus: 1 } }, cart(false)], true],
  [
    'an empty card whose discount counts',
    [{ card: { surplus: 0, discountNum: 0.9 }, useCardDiscount: true }, cart(true)],
    true,
  ],
  ['but for no goods', [{ card: { surplus: 0, discountNum: 0.9 }, useCardDiscount: true }, cart(false)], false],
  ['for a bare amount', [{ card: { surplus: 0, discountNum: 0.9 }, useCardDiscount: true, fast: true }, []], true],
  ['without a discount', [{ card: { surplus: 0, discountNum: 1 }, useCardDiscount: true }, cart(true)], false],
  ['another discount is in use', [{ card: { surplus: 0, discountNum: 0.9 } }, cart(true)], false],
])('pays with card: %s', (_, question, answer) => expect(paysWithCard(...question)).toBe(answer))

// An `enoughNum` of 0 reads as no threshold, while -1 or an empty text drops that part. Expansion
// money is added to the face value, 10 + 5 = 15.
it.each<[string, Parameters<typeof couponLabel>[0]]>([
  ['满100元8折', { discountType: 'DISCOUNT', faceValue: 8, enoughNum: 100 }],
  ['无门槛减10元', { discountType: 'FULL', faceValue: 10, enoughNum: 0 }],
  ['满50元减15元', { discountType: 'EXPAND', faceValue: 10, expandMoney: 5, enoughNum: 50 }],
  ['减10元', { discountType: 'FULL', faceValue: 10, enoughNum: -1 }],
  ['减5元', { discountType: 'FULL', faceValue: 5, enoughNum: '' as never }],
  ['满20元', { discountType: 'OFFSET', faceValue: '', enoughNum: 20 }],
])('%s', (text, coupon) => expect(couponLabel(coupon)).toBe(text))

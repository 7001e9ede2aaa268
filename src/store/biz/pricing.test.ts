/*
 * Prices bills from small made-up carts, members, cards, coupons and points, and compares only the
 * fields that a row names. The table fixes which discount wins and in what order coupon, points,
 * deposit and card balance draw on what is left. Two further tests check that the parts of a price
 * add up again and which goods a discount marks.
 */
import { expect, it } from 'vitest'
import { discountLines, isDiscounted, priceBill, type Price, type Pricing } from './pricing'

/**
 * The rate is in tenths: 9.5 leaves 95 percent to pay.
 */
const level = { lvOpen: true, shoppingDiscount: 9.5 }
/**
 * `discount` is the same rate in tenths, so 0.85 goes with 8.5. A `discountNum` of 1 is a card
 * without discount, of which only the balance counts.
 */
const card = (discountNum: number, surplus = 0) => ({ discountNum, discount: discountNum * 10, surplus })
/**
 * `money` is what comes off; for a DISCOUNT coupon `faceValue` is the rate that is shown, which is
 * why the two can differ.
 */
const coupon = (discountType: string, money: number, faceValue = money) => ({ discountType, money, faceValue })
const points = (deductMoney: number) => ({ useIntegral: deductMoney * 100, deductMoney })
const cart = { cardable: 100, plain: 20 }

// With the card, 100 × 0.85 + 20 = 105, so 15 comes off; the level gives 120 × 0.95 = 114. In the
// long chain 100 falls to 90 by the level, 80 by the coupon and 75 by points, and the card pays
// those 75 out of its 100. 8.70 × 0.95 is 8.265, which rounds to 8.27 and leaves 0.43 as the
// deduction.
it.each<[string, Pricing, Partial<Price>]>([
  ['an empty cart', { member: level }, { amount: 0, payAmount: 0, mlDeduct: 0 }],
  [
    'the card covers only the goods that take its discount',
    { ...cart, card: card(0.85) },
    { discountType: 'card', discountAfterMoney: 105, discountMoney: 15, discountValue: 8.5, discountChecked: 'card' },
  ],
  [
    'the level covers everything',
    { ...cart, member: level, card: card(0.85), chosen: 'memberLevel' },
    { discountType: 'memberLevel', discountAfterMoney: 114, mlDeduct: 6, discountMoney: 0, discountValue: 9.5 },
  ],
  [
    'the card goes before the level',
    { ...cart, member: level, card: card(0.85) },
    { discountType: 'card', mlDeduct: 0 },
  ],
  [
    'also when no goods take it',
    { plain: 20, member: level, card: card(0.85) },
    { discountType: 'card', discountMoney: 0, payAmount: 20 },
  ],
  [
    'a discount coupon goes before both',
    { plain: 80, member: level, card: card(0.85), coupon: coupon('DISCOUNT', 12, 8.5) },
    { discountType: 'coupon', discountAfterMoney: 68, couponMoney: 12, discountValue: 8.5, discountChecked: '' },
  ],
  [
    'unless the clerk has tapped one of them',
    { plain: 80, member: level, coupon: coupon('DISCOUNT', 12), chosen: 'memberLevel' },
    { discountType: 'memberLevel', payAmount: 76, couponMoney: 0 },
  ],
  [
    'then coupon, points and the balance of a card without discount',
    {
      plain: 100,
      member: { lvOpen: true, shoppingDiscount: 9 },
      coupon: coupon('FULL', 10),
      points: points(5),
      card: card(1, 100),
    },
    { discountAfterMoney: 90, integralMaxDeductMoney: 80, deductMoney: 5, storeCardDeduct: 75, payAmount: 0 },
  ],
  [
    'a deposit pays before the card',
    { plain: 100, deposit: 30, card: card(1, 50) },
    { deponsitUse: 30, deponsitSurp: 0, storeCardDeduct: 50, payAmount: 20 },
  ],
  ['what is left of the deposit', { plain: 80, deposit: 100 }, { deponsitUse: 80, deponsitSurp: 20, payAmount: 0 }],
  [
    'nothing takes more than is left',
    { plain: 8, coupon: coupon('EXPAND', 10), points: points(5), card: card(1, 9) },
    { couponMoney: 8, integralMaxDeductMoney: 0, deductMoney: 0, storeCardDeduct: 0, payAmount: 0 },
  ],
  [
    'a coupon for something else lowers nothing',
    { plain: 100, coupon: coupon('OFFSET', 10) },
    { couponMoney: 10, payAmount: 100 },
  ],
  ['half a cent goes up', { plain: '8.70', member: level }, { payAmount: 8.27, mlDeduct: 0.43 }],
  [
    'a level that is off',
    { plain: 10, member: { lvOpen: false, shoppingDiscount: 9 } },
    { discountType: '', payAmount: 10, discountValue: 10 },
  ],
])('%s', (_, pricing, price) => expect(priceBill(pricing)).toMatchObject(price))

it('whatever is taken off and paid adds up to the amount', () => {
  // The card's discount takes 15, the coupon 9.9, points 3.1, the deposit 2 and the card's balance
  // 7.3. That leaves 82.7 to collect, and together they make 120.
  const price = priceBill({
    ...cart,
    card: card(0.85, 7.3),
    coupon: coupon('FULL', 9.9),
    points: points(3.1),
    deposit: 2,
  })
  // Coupon and points have no line in `discountLines`, so they are added by hand; without them the
  // sum would fall short by 13.
  const parts = [...discountLines(price).map(({ payMoney }) => Number(payMoney)), price.couponMoney, price.deductMoney]
  // Plain addition of decimals can drift in the last digits, hence the comparison to 8 places.
  expect(parts.reduce((sum, part) => sum + part, price.payAmount)).toBeCloseTo(120, 8)
})

it('marks the goods that the discount covers', () => {
  // Each pair tells first of goods that take the card's discount, then of goods that do not.
  const marks = (discountType: Price['discountType']) =>
    [true, false].map(memberCardDiscount => isDiscounted({ discountType }, { memberCardDiscount }))
  expect([marks('card'), marks('memberLevel'), marks('')]).toEqual([
    [true, false],
    [true, true],
    [false, false],
  ])
})

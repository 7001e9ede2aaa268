/*
 * Checks the sums of a card sale and the request built from them. The sums are compared through
 * Object.values, so the order of the keys that saleSums returns matters: amount, most the points
 * may pay, amount to pay. Each deduction stops at 0.
 */
import { expect, it } from 'vitest'
import type { MemberCoupon } from '@/store/coupon/types'
import type { IntegralDeductInfo } from '@/store/integral/types'
import { cardSale, saleSums, type SaleTerms } from './sale'
import type { CardInfo } from './types'

const priced = (price: number) => ({ id: 'c', cardType: 'times_count', price }) as CardInfo
const coupon = (discountType: MemberCoupon['discountType'], money: number) =>
  ({ id: 'k', discountType, money }) as MemberCoupon

/** What is asked, what the points may pay, and what is left. */
it.each<[string, Partial<SaleTerms>, [number, number, number]]>([
  ['nothing is chosen', { card: undefined }, [0, 0, 0]],
  ['exact cents', { card: priced(19.9), quantity: 3 }, [59.7, 59.7, 59.7]],
  [
    'money costs what it loads',
    { card: { cardType: 'store', price: 450, storedValueMoney: 500 } as CardInfo, quantity: 2 },
    [1000, 1000, 1000],
  ],
  ['the coupon goes before the points', { coupon: coupon('FULL', 20), deductMoney: 30 }, [100, 80, 50]],
  ['a coupon for something else', { coupon: coupon('OFFSET', 10) }, [100, 100, 100]],
  ['a deduction of an older amount', { coupon: coupon('FULL', 90), deductMoney: 30 }, [100, 10, 0]],
])('%s', (_, terms, sums) =>
  expect(Object.values(saleSums({ card: priced(100), quantity: 1, ...terms }))).toEqual(sums),
)

/**
 * A date text with a time but no zone is read as local time, matching the Date built from parts
 * below.
 */
const sale = { member: { id: 'm' }, card: priced(100), receiveDate: new Date('2024-05-01T08:30').getTime() }

it('sends the deductions beside what is paid', () => {
  const points = { companyId: 't', useIntegral: 3000, deductMoney: 30, rudoMemberId: '' } as IntegralDeductInfo
  // 100 less the coupon's 20 leaves 80, and the points' 30 leave 50. chargeMoney stays at the full
  // 100.
  expect(cardSale({ ...sale, coupon: coupon('FULL', 20), points }, [])).toMatchObject({
    chargeMoney: 100,
    realMoney: 50,
    deductMoney: 30,
    isDeduct: true,
    coupon: { couponId: 'k', payMode: 'coupon', payMoney: 20 },
    rechargeDate: new Date(2024, 4, 1, 8, 30).getTime(),
  })
})

it('sends as many numbers as there are cards, and none of a virtual one', () => {
  const numbers = { buyType: 'CARD', quantity: 2, cardNos: ['1', '', '2', '3'], nfcNos: ['a'] } as const
  // Empty numbers are dropped before the list is cut to the quantity; cutting first would leave
  // only '1'.
  const physical = cardSale({ ...sale, numbers: { ...numbers, cardNos: [...numbers.cardNos], nfcNos: ['a'] } }, [])
  expect(physical).toMatchObject({ quantity: 2, buyType: 'CARD', cardNos: ['1', '2'] })
  expect(physical).not.toHaveProperty('nfcNos')
  // Without numbers the quantity is left out, though the sums still count one card.
  expect(cardSale(sale, [])).not.toHaveProperty('quantity')
})

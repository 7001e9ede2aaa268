/*
 * Takes the form of a card sale, checks it against the present state and sells. orderOf works the
 * amounts out again on the server and refuses a form that differs. Only an order that passes
 * reaches sell, which makes the cards and the bill. The answer names the bill and the payments
 * that still wait.
 */
import { plus } from '@/core/money'
import { saleSums } from '@/store/card/sale'
import type { IntegralDeductInfo, IntegralOption } from '@/store/integral/types'
import type { CardSale, CardSaleAnswer } from '@/store/member/types'
import type { Session } from '../account/people'
import { post } from '../api'
import { receivedAt, waitingLines } from '../cashier/ledger'
import { own } from '../core/data'
import { filled, list, number, oneOf, optional, record, text, texts } from '../core/fields'
import { refuse } from '../core/refusal'
import { usableCoupons } from '../coupons/coupons'
import { memberOf } from '../members/members'
import { pointsWorth } from '../members/points'
import { cards, checkSale, soldOf } from './cards'
import { CHANNEL, sell, type Order } from './cardSales'
import { memberCards } from './memberCards'

type SaleForm = Pick<
  CardSale,
  'memberId' | 'cardId' | 'payModes' | 'chargeMoney' | 'realMoney' | 'coupon' | 'quantity' | 'cardNos' | 'nfcNos'
> & { rechargeDate?: number; integralDeduct?: Omit<IntegralDeductInfo, 'companyName' | 'isNew'> | null }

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
  // The form may send null, while an Order knows only undefined for no points.
  const integral = sale.integralDeduct ?? undefined

  checkSale(card, quantity)
  const hasOne = soldOf(card.id).some(({ memberId }) => memberId === member.id)
  // The limit holds across sales and within one: an earlier card refuses it, and so does a
  // quantity of 2.
  if (card.onlyBuyTimes && (hasOne || quantity > 1)) refuse('该会员卡每个顾客只能购买一次')
  const numbers = [...(cardNos ?? []), ...(nfcNos ?? [])]
  // A number is also refused when it comes twice in the form. In ['A1', 'B2', 'A1'] the last one
  // stands at 2 but is first found at 0.
  const taken = numbers.find((one, at) => isInUse(one) || numbers.indexOf(one) < at)
  if (taken) refuse(`卡号${taken}已被使用`)

  const memberId = member.id
  // The full price, before coupon and points. Coupons are looked up against this amount, so it has
  // to be known first.
  const { amount } = saleSums({ card, quantity })
  const offer = {
    memberId,
    discountPreMoney: amount,
    discountAfterMoney: amount,
    useBuyCard: 1,
    withStoreCard: 0,
  } as const
  // The worth must match as well as the id, because a coupon may still be usable but take off
  // another amount than the form shows.
  const held = usableCoupons(session, offer).find(
    ({ id, money }) => id === coupon?.couponId && money === coupon.payMoney,
  )
  if (coupon && !held) refuse('优惠券已不能使用，请重新选择')

  // The second reckoning includes the coupon as found on the server and the points. Its
  // integralMaxDeductMoney then caps the points offered below.
  const sums = saleSums({ card, quantity, coupon: held, deductMoney: integral?.deductMoney })
  const payment = { memberId, channel: CHANNEL, consume: amount, maxDeductMoney: sums.integralMaxDeductMoney }
  const { integralList } = pointsWorth(session, { ...payment, thirdMemberId: integral?.rudoMemberId })
  // Called only when there are points, which is why integral can be asserted. Company, money and
  // points must all equal one offer.
  const isOffered = ({ companyId, deductMoney, useIntegral }: IntegralOption) =>
    companyId === integral!.companyId && deductMoney === integral!.deductMoney && useIntegral === integral!.useIntegral
  if (integral && !integralList.some(isOffered)) refuse('积分抵扣已变化，请重新选择')

  if (sale.chargeMoney !== amount || sale.realMoney !== sums.payAmount) refuse('会员卡价格已变更，请重新选择会员卡')
  // The payments must add up exactly: for a payAmount of 500, lines of 300 and 200 pass, 300 and
  // 100 do not.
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
      integralDeduct: record({ companyId: text, rudoMemberId: text, useIntegral: number, deductMoney: number }),
      quantity: optional(number),
      cardNos: optional(texts),
      nfcNos: optional(texts),
    },
  },
  (sale, session): CardSaleAnswer => {
    // orderOf runs before sell as its argument, so a refused form leaves neither cards nor a bill.
    const bill = receivedAt(sale.rechargeDate, sell(session, orderOf(sale, session)))
    return { bizId: bill.id, onLinePayModes: waitingLines(bill) }
  },
)

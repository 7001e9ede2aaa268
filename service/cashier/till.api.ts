/*
 * Connects the till's requests to the bill functions: each route names the fields it reads and,
 * where one is needed, the right it asks for, then hands the read values and the session on.
 * Settling and clearing both run through `settle` and answer with `result`, while opening,
 * cancelling and reversing return nothing. The two `get` routes prepare a payment: one tells what
 * an open order still holds, the other prices a bill with the card, coupon and points that cost
 * the member least.
 */
import { dividedBy, plus } from '@/core/money'
import { priceBill, type Pricing } from '@/store/biz/pricing'
import type { CleanType, OrderMemberAndGoods, PayModeLine, PreferentialChoice } from '@/store/biz/types'
import type { MemberCard } from '@/store/card/types'
import type { Session } from '../account/people'
import { get, post } from '../api'
import { depositLeft } from '../bookings/bookings'
import { cardsOf } from '../cards/memberCards'
import { own } from '../core/data'
import { figure, filled, flag, list, number, oneOf, optional, record, text } from '../core/fields'
import { refuse } from '../core/refusal'
import { usableCoupons } from '../coupons/coupons'
import { skuOf } from '../goods/goods'
import { memberInfo, memberOf, pointsWorth } from '../members/members'
import { bills, cancel, piecesLeft, receivedAt, waitingLines, type Bill } from './ledger'
import { coupon, goods, openBill, openOrder, reverse, settle, type Order, type Payment } from './till'

/**
 * `tableId` is optional because an absent one and an empty one lead to different results in
 * `atTable`.
 */
const order = {
  memberId: text,
  enjoyMemberPrice: flag,
  chargeMoney: number,
  orderId: text,
  bookId: text,
  tableId: optional(text),
  tableName: text,
  goods,
}

const payment = {
  ...order,
  useIntegral: figure,
  deductMoney: figure,
  integralDeduct: record({ companyId: text }),
  cardId: text,
  packCharge: figure,
  rechargeDate: optional(number),
  payModes: list<PayModeLine>({
    payMode: filled,
    payMoney: number,
    discountRatio: optional(number),
    // Whatever a till sends as `thirdType` is dropped, so a request cannot set it.
    thirdType: () => undefined,
  }),
  coupon,
}

/**
 * `onLinePayModes` is empty when nothing is left to collect online, as with cash and a card
 * balance. The deposit is read after settling, so it is what remains then.
 */
const result = (bill: Bill) => ({
  bizId: bill.id,
  onLinePayModes: waitingLines(bill),
  surplusDepositMoney: depositLeft(bill.bookId ?? ''),
})

post<Order>('/api/openBill', { fields: order }, (request, session) => void openBill(session, request))
// `settle` runs first, since `receivedAt` works on the finished bill and hands it on to `result`.
post<Payment>('/api/addBillsDetail', { fields: payment }, (request, session) =>
  result(receivedAt(request.rechargeDate, settle(session, request))),
)

type Clearing = Payment & { remark: string; cleanType: CleanType }

post<Clearing>(
  '/api/meal/manualOperation',
  {
    right: '1004',
    fields: { ...payment, remark: text, cleanType: oneOf('STAND_CHECKOUT', 'FREE_OF_CHARGE', 'SKIPPER') },
  },
  ({ remark: shopRemark, cleanType, ...request }, session) => {
    // FREE_OF_CHARGE and SKIPPER count as free. `settle` skips its sum check for these two, as
    // nothing paid could not match a charge of, say, 30.
    const isFree = cleanType !== 'STAND_CHECKOUT'
    // Whoever pays nothing uses neither points nor card.
    const nothing = { payModes: [], coupon: undefined, deductMoney: 0, useIntegral: 0 }
    // `nothing` is spread after the request and so overwrites what the till sent. For
    // STAND_CHECKOUT the spread value is `false`, which adds no keys.
    return result(settle(session, { ...request, ...(isFree && nothing) }, { shopRemark, cleanType }))
  },
)

/* Taking back */

/** Whoever may take money by a bill may also give it up, so it asks for no right. */
post('/api/cancelBill', { fields: { bizId: filled } }, ({ bizId }, session) => {
  const bill = own(bills, bizId, session)
  // Cancelling is for bills that still wait for money; a paid one goes through `/api/reverseBill`.
  if (bill.orderStatus !== 'unpaid') refuse('订单已结账或已取消，请刷新后查看')
  cancel(bill)
})

post('/api/reverseBill', { right: '1005', fields: { bizId: filled } }, ({ bizId }, session) => {
  const bill = own(bills, bizId, session)
  // `reverse` sets `beReversed`, so a second call stops here. Bills with a refund, and bills that
  // carry an `originalId`, cannot be reversed either.
  if (bill.orderStatus !== 'paid' || bill.beReversed || bill.beRefund || bill.originalId)
    refuse('订单状态已变更，不能取消，请刷新后查看')
  reverse(session, bill)
})

/* What the tills ask */

const without = <Value extends object>(record: Value, ...keys: string[]) =>
  Object.fromEntries(Object.entries(record).filter(([key]) => !keys.includes(key))) as Value

get(
  '/api/queryOrderMemberAndGoodsForBill',
  { fields: { orderId: filled } },
  ({ orderId }, session): OrderMemberAndGoods => {
    // `openOrder` returns undefined only for an empty id, which a `filled` field is meant to
    // exclude. It also refuses an order that is settled, cancelled or partly collected.
    const bill = openOrder(orderId, session)!
    // Dishes that went back before the table has paid are not asked for.
    const goods = (bill.goods ?? []).filter(line => piecesLeft(line))
    // Figures are what is left after returns. `rMoney` is negative, so three pieces at 30 with one
    // returned for 10 give amount 2 and `saleMoney` 20. `packCharge` is divided by the ordered
    // amount to get the charge of one piece.
    return {
      member: bill.memberId ? memberInfo(memberOf(bill.memberId, session)) : null,
      orderMethod: bill.orderMethod,
      goodsList: goods.map(line => ({
        id: line.goodsId,
        goodsId: line.goodsId,
        goodsName: line.goodsName,
        coverPic: line.skus[0]?.coverPic,
        label: skuOf(line.skus[0].skuId).label,
        memberCardDiscount: line.memberCardDiscount,
        amount: piecesLeft(line),
        skus: line.skus.filter(piecesLeft).map((sku, at) => ({
          ...without(skuOf(sku.skuId, bill.shopId), 'goodsId', 'goodsName', 'skuName', 'label', 'unit'),
          orderSkuId: `${line.id}-${at}`,
          amount: piecesLeft(sku),
          packCharge: dividedBy(sku.packCharge, sku.amount),
          saleMoney: plus(sku.saleMoney, sku.rMoney),
          attributes: sku.attributes?.map(value => ({ ...value, valueId: value.valueId ?? value.valueText })),
        })),
      })),
    }
  },
)

/** Chooses like a clerk who wants the member to pay least: card, coupon, then points. */
function bestChoice(session: Session, query: BillQuestion): PreferentialChoice {
  const { memberId, canDiscountMoney: cardable, noDiscountMoney: plain, nfcNo } = query
  const member = memberInfo(memberOf(memberId, session))
  const cards = cardsOf(memberId).filter(card => card.cardType === 'store' && card.status === 'inuse')
  const money = { cardable, plain, member, deposit: query.bookSurplusDepositMoney }
  // Card balance and deposit are the member's money too, so they count as cost. Otherwise a card
  // that merely pays 12 of the bill would look like a saving of 12.
  const cost = (pricing: Pricing) => {
    const { payAmount, storeCardDeduct, deponsitUse } = priceBill({ ...money, ...pricing })
    return plus(payAmount, storeCardDeduct, deponsitUse)
  }
  // The strict `<` keeps the earlier option on a tie, so the order of `options` matters. An empty
  // list gives undefined.
  const cheapest = <One>(options: One[], pricing: (one: One) => Pricing) =>
    options.reduce((best, one) => (cost(pricing(one)) < cost(pricing(best)) ? one : best), options[0])

  // A card whose `nfcNo` matches wins whatever it costs, even with no balance. Otherwise cards
  // with a balance compete, largest first, so the fullest one wins a tie.
  const card: MemberCard | undefined =
    cards.find(one => nfcNo && one.nfcNo === nfcNo) ??
    cheapest(
      cards
        .filter(({ surplus }) => Number(surplus) > 0)
        .sort((one, other) => Number(other.surplus) - Number(one.surplus)),
      card => ({ card }),
    )
  // Coupons are looked up with the sums before and after the card's discount, so the card has to
  // be settled first.
  const { amount, discountAfterMoney } = priceBill({ ...money, card })
  const coupons = usableCoupons(session, {
    memberId,
    useBuyCard: 0,
    withStoreCard: card ? 1 : 0,
    discountPreMoney: amount,
    discountAfterMoney,
  })
  // No coupon stands first, so a coupon that saves nothing is left unused.
  const coupon = cheapest([undefined, ...coupons], coupon => ({ card, coupon }))
  // Points come last, because their limit depends on what card and coupon leave to pay.
  const { discountAfterMoney: consume, integralMaxDeductMoney: maxDeductMoney } = priceBill({ ...money, card, coupon })
  const { integralList, isNew } = pointsWorth(session, { memberId, channel: 'pay', consume, maxDeductMoney })
  // The first option worth any money is taken, in the order `pointsWorth` gives. Without one, the
  // price below is worked out without points.
  const points = integralList.find(({ deductMoney }) => deductMoney > 0)
  const price = priceBill({ ...money, card, coupon, points })
  return {
    ...price,
    chooseStoreCard: card,
    couponDeduct: coupon,
    integralDeductInfo: points && { ...points, isNew, rudoMemberId: '' },
  }
}

interface BillQuestion {
  memberId: string
  canDiscountMoney: number
  noDiscountMoney: number
  bookSurplusDepositMoney: number
  nfcNo: string
}
get<BillQuestion>(
  '/api/calcBillPreferential',
  {
    fields: {
      memberId: filled,
      canDiscountMoney: figure,
      noDiscountMoney: figure,
      bookSurplusDepositMoney: figure,
      nfcNo: text,
    },
  },
  (query, session) => bestChoice(session, query),
)

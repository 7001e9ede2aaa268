import { minus, plus } from '@/core/money'
import { priceBill, type Pricing } from '@/store/biz/pricing'
import type {
  BillGoodsLine,
  BizGoods,
  BizSku,
  CleanType,
  CouponLine,
  OrderMemberAndGoods,
  PayModeLine,
  PreferentialChoice,
} from '@/store/biz/types'
import type { MemberCard } from '@/store/card/types'
import { rightsOf, type Session } from '../account/people'
import { get, post } from '../api'
import { depositLeft } from '../bookings/bookings'
import { cardsOf } from '../cards/memberCards'
import { newId, own } from '../core/data'
import { figure, filled, flag, list, number, oneOf, optional, text, type Field } from '../core/fields'
import { refuse } from '../core/refusal'
import { usableCoupons } from '../coupons/coupons'
import { skuOf } from '../goods/goods'
import { memberInfo, memberOf, pointsWorth, takeVisit } from '../members/members'
import {
  bills,
  madeFrom,
  negative,
  payLines,
  piecesLeft,
  receivedAt,
  rewriteBill,
  spreadDiscounts,
  takeBack,
  waitingLines,
  writeBill,
  paidMoney,
  type Bill,
} from './ledger'

/* What a till sends */

type Values = { attributeId?: string; valueId?: string; valueText: string }[]
const values = list({ attributeId: text, valueId: text, valueText: text }) as Field<Values>

type SkuLine = Omit<BillGoodsLine['skus'][number], 'attrs'> & { packCharge: number; attrs: Values; attributes: Values }
const skuLine = {
  skuId: filled,
  amount: number,
  price: number,
  money: number,
  packCharge: figure,
  attrs: values,
  attributes: values,
}

type GoodsLine = Omit<BillGoodsLine, 'skus' | 'price'> & { skus: SkuLine[] }
const goods = list<GoodsLine>({
  goodsId: filled,
  amount: number,
  money: number,
  isDiscount: flag,
  skus: list<SkuLine>(skuLine),
})

const order = {
  memberId: text,
  enjoyMemberPrice: flag,
  chargeMoney: number,
  orderId: text,
  bookId: text,
  tableId: text,
  tableName: text,
  goods,
}

const coupon: Field<CouponLine | undefined> = (value, name) =>
  value ? { ...list({ couponId: filled, payMoney: number })([value], name)[0], payMode: 'coupon' } : undefined

const payment = {
  ...order,
  useIntegral: figure,
  deductMoney: figure,
  cardId: text,
  packCharge: figure,
  rechargeDate: optional(number),
  payModes: list<PayModeLine>({
    payMode: filled,
    payMoney: number,
    discountRatio: optional(number),
    thirdType: () => undefined,
  }),
  coupon,
}

interface Order {
  memberId: string
  enjoyMemberPrice: boolean
  chargeMoney: number
  orderId: string
  bookId: string
  tableId: string
  tableName: string
  goods: GoodsLine[]
}

interface Payment extends Order {
  useIntegral: number
  deductMoney: number
  cardId: string
  packCharge: number
  /** When the money was received. */
  rechargeDate?: number
  payModes: PayModeLine[]
  coupon?: CouponLine
}

/* Bills */

/** A pricing mistake of a till shows here at once. */
function checkSum(sum: number, chargeMoney: number) {
  if (sum !== chargeMoney) refuse(`金额不一致：应收${chargeMoney}元，合计${sum}元`)
}

function billGoods(lines: GoodsLine[], tableName: string, shopId: string): BizGoods[] {
  return lines.map(({ skus, ...line }) => {
    const { goodsName, label, memberCardDiscount } = skuOf(skus[0].skuId, shopId)
    return {
      ...line,
      id: newId(),
      goodsName,
      label,
      memberCardDiscount,
      dinnerTableName: tableName || undefined,
      skus: skus.map(({ attrs, attributes, money, ...sku }): BizSku => {
        const known = skuOf(sku.skuId, shopId)
        const named = [attrs, attributes, known.attributes].find(({ length }) => length) ?? []
        return {
          ...sku,
          salePrice: sku.price,
          saleMoney: money,
          coverPic: known.coverPic,
          attributes: named.map(value => ({ attributeId: value.attributeId || 'default', ...value })),
        }
      }),
    }
  })
}

function orderOf(
  { goods, tableName, chargeMoney, ...request }: Order,
  session: Session,
): Partial<Bill> & { amount: number } {
  const { shop } = session
  if (!shop) return refuse('请使用门店岗位添加流水')
  const right = goods.length ? '1004' : '1007'
  if (!rightsOf(session.post).includes(right)) refuse('您还没有此操作的权限！', 403)
  if (goods.length) checkSum(plus(...goods.map(({ money }) => money)), chargeMoney)
  if (request.memberId) memberOf(request.memberId, session)
  return {
    amount: chargeMoney,
    goods: goods.length ? billGoods(goods, tableName, shop.id) : undefined,
    memberId: request.memberId,
    enjoyMemberPrice: request.enjoyMemberPrice,
    bookId: request.bookId || undefined,
    tableId: request.tableId || undefined,
  }
}

/** The order that is extended or settled. */
function openOrder(orderId: string, { tenant }: Session) {
  if (!orderId) return
  const bill =
    bills.find(bill => bill.orderId === orderId && bill.tenantId === tenant.id && !bill.originalId) ??
    refuse('订单不存在或已删除')
  if (bill.orderStatus !== 'unpaid') refuse('订单已结账或已取消，请刷新后查看')
  if (bill.payDetail.some(({ waiting, money }) => waiting !== undefined && money))
    refuse('订单已收取部分款项，不能修改')
  return bill
}

/** Guests stay at their table unless another one is named. */
function atTable(changes: Partial<Bill>, { tableId, goods }: Bill): Partial<Bill> {
  if (changes.tableId || !tableId) return changes
  const dinnerTableName = goods?.[0]?.dinnerTableName
  return { ...changes, tableId, goods: changes.goods?.map(line => ({ ...line, dinnerTableName })) }
}

export function openBill(session: Session, request: Order, rest: Partial<Bill> = {}) {
  const changes = { ...orderOf(request, session), ...rest, payAmount: request.chargeMoney }
  const bill = openOrder(request.orderId, session)
  if (bill) return rewriteBill(bill, atTable(changes, bill))
  return writeBill(session, { bizMode: 'pay', orderStatus: 'unpaid', payDetail: [], ...changes })
}

export function settle(session: Session, request: Payment, rest: Partial<Bill> = {}) {
  const { chargeMoney, payModes, coupon, deductMoney } = request
  if (!rest.cleanType || rest.cleanType === 'STAND_CHECKOUT')
    checkSum(plus(...payModes.map(({ payMoney }) => payMoney), coupon?.payMoney, deductMoney), chargeMoney)
  const changes = { ...orderOf(request, session), payDetail: payLines(request), ...rest }
  spreadDiscounts(changes)
  const open = openOrder(request.orderId, session)
  return open ? rewriteBill(open, atTable(changes, open)) : writeBill(session, { bizMode: 'pay', ...changes })
}

const result = (bill: Bill) => ({
  bizId: bill.id,
  onLinePayModes: waitingLines(bill),
  surplusDepositMoney: depositLeft(bill.bookId ?? ''),
})

post<Order>('/api/openBill', { fields: order }, (request, session) => void openBill(session, request))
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
    const isFree = cleanType !== 'STAND_CHECKOUT'
    // Whoever pays nothing uses neither points nor card.
    const nothing = { payModes: [], coupon: undefined, deductMoney: 0, useIntegral: 0 }
    return result(settle(session, { ...request, ...(isFree && nothing) }, { shopRemark, cleanType }))
  },
)

/* Taking back */

/** Whoever may take money by a bill may also give it up, so it asks for no right. */
post('/api/cancelBill', { fields: { bizId: filled } }, ({ bizId }, session) => {
  const bill = own(bills, bizId, session)
  if (bill.orderStatus !== 'unpaid') refuse('订单已结账或已取消，请刷新后查看')
  takeBack(bill)
  bill.orderStatus = 'cancel'
})

export function reverse(session: Session, bill: Bill, createdDate?: number) {
  if (createdDate) takeVisit(bill, paidMoney(bill))
  else takeBack(bill)
  bill.beReversed = true
  const goods = bill.goods?.map(line => ({
    ...line,
    amount: -line.amount,
    money: -line.money,
    skus: line.skus.map(sku => ({ ...sku, amount: -sku.amount, saleMoney: minus(0, sku.saleMoney) })),
  }))
  return writeBill(session, {
    bizMode: bill.bizMode === 'device_pay' ? 'reverse-device-pay' : 'reverse-pay',
    ...madeFrom(bill),
    amount: minus(0, bill.amount),
    payAmount: minus(0, paidMoney(bill)),
    packCharge: bill.salePackCharge,
    distributionFee: bill.saleDistributionFee,
    payDetail: negative(bill.payDetail),
    gainIntegral: -(bill.gainIntegral ?? 0),
    goods,
    createdDate,
  })
}

post('/api/reverseBill', { right: '1005', fields: { bizId: filled } }, ({ bizId }, session) => {
  const bill = own(bills, bizId, session)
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
    const bill = openOrder(orderId, session)!
    // Dishes that went back before the table has paid are not asked for.
    const goods = (bill.goods ?? []).filter(line => piecesLeft(line))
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
          saleMoney: plus(sku.saleMoney, sku.rMoney),
          attributes: sku.attributes?.map(value => ({ ...value, valueId: value.valueId ?? value.valueText })),
        })),
      })),
    }
  },
)

/** Chooses like a clerk who wants the member to pay least: card, coupon, then points. */
function bestChoice(session: Session, query: Choice): PreferentialChoice {
  const { memberId, canDiscountMoney: cardable, noDiscountMoney: plain, nfcNo } = query
  const member = memberInfo(memberOf(memberId, session))
  const cards = cardsOf(memberId).filter(card => card.cardType === 'store' && card.status === 'inuse')
  const money = { cardable, plain, member, deposit: query.bookSurplusDepositMoney }
  const cost = (pricing: Pricing) => {
    const { payAmount, storeCardDeduct, deponsitUse } = priceBill({ ...money, ...pricing })
    return plus(payAmount, storeCardDeduct, deponsitUse)
  }
  const cheapest = <One>(options: One[], pricing: (one: One) => Pricing) =>
    options.reduce((best, one) => (cost(pricing(one)) < cost(pricing(best)) ? one : best), options[0])

  const card: MemberCard | undefined =
    cards.find(one => nfcNo && one.nfcNo === nfcNo) ??
    cheapest(
      cards
        .filter(({ surplus }) => Number(surplus) > 0)
        .sort((one, other) => Number(other.surplus) - Number(one.surplus)),
      card => ({ card }),
    )
  const { amount, discountAfterMoney } = priceBill({ ...money, card })
  const coupons = usableCoupons(session, {
    memberId,
    useBuyCard: 0,
    withStoreCard: card ? 1 : 0,
    discountPreMoney: amount,
    discountAfterMoney,
  })
  const coupon = cheapest([undefined, ...coupons], coupon => ({ card, coupon }))
  const { discountAfterMoney: consume, integralMaxDeductMoney: maxDeductMoney } = priceBill({ ...money, card, coupon })
  const { integralList, isNew } = pointsWorth(session, { memberId, channel: 'pay', consume, maxDeductMoney })
  const points = integralList.find(({ deductMoney }) => deductMoney > 0)
  const price = priceBill({ ...money, card, coupon, points })
  return {
    ...price,
    chooseStoreCard: card,
    couponDeduct: coupon,
    integralDeductInfo: points && { ...points, isNew, rudoMemberId: '' },
  }
}

interface Choice {
  memberId: string
  canDiscountMoney: number
  noDiscountMoney: number
  bookSurplusDepositMoney: number
  nfcNo: string
}
get<Choice>(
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

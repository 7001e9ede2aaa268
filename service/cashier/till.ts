/*
 * Turns a till's order or payment into a bill. `openBill` and `settle` first look for the open
 * order, then let `orderOf` check shop, rights, goods, sums, member and booking, and finally
 * rewrite that order or write a new bill. `reverse` marks a bill as given back and writes a second
 * one with negated figures. The bills themselves live in the ledger, which is asked to write only
 * after the checks here have passed.
 */
import { minus, plus } from '@/core/money'
import type { BillGoodsLine, BizGoods, BizSku, CouponLine, PayModeLine } from '@/store/biz/types'
import { rightsOf, type Session } from '../account/people'
import { bookings, type Booking } from '../bookings/bookings'
import { newId, own } from '../core/data'
import { figure, filled, flag, list, number, text, type Field } from '../core/fields'
import { refuse } from '../core/refusal'
import { formerGoods, goodsWith, skuOf } from '../goods/goods'
import { memberOf, takeVisit } from '../members/members'
import {
  bills,
  madeFrom,
  negative,
  payLines,
  rewriteBill,
  spreadDiscounts,
  takeBack,
  writeBill,
  paidMoney,
  piecesLeft,
  type Bill,
} from './ledger'

/* What a till sends */

type Values = { attributeId?: string; valueId?: string; valueText: string }[]
export const wishes = list({ attributeId: text, valueId: text, valueText: text }) as Field<Values>

/**
 * Wishes may arrive as `attrs` or as `attributes`; `billGoods` picks one of them.
 */
type SkuLine = Omit<BillGoodsLine['skus'][number], 'attrs'> & { packCharge: number; attrs: Values; attributes: Values }
const skuLine = {
  skuId: filled,
  amount: number,
  price: number,
  money: number,
  packCharge: figure,
  attrs: wishes,
  attributes: wishes,
}

type GoodsLine = Omit<BillGoodsLine, 'skus' | 'price'> & { skus: SkuLine[] }
export const goods = list<GoodsLine>({
  goodsId: filled,
  amount: number,
  money: number,
  isDiscount: flag,
  skus: list<SkuLine>(skuLine),
})

/**
 * A single coupon is wrapped in a list to use the list's field checks and then taken out again. No
 * coupon gives undefined.
 */
export const coupon: Field<CouponLine | undefined> = (value, name) =>
  value ? { ...list({ couponId: filled, payMoney: number })([value], name)[0], payMode: 'coupon' } : undefined

export interface Order {
  memberId: string
  enjoyMemberPrice: boolean
  chargeMoney: number
  orderId: string
  bookId: string
  /** Absent where the guests stay; empty where they were taken off their table. */
  tableId?: string
  tableName: string
  goods: GoodsLine[]
}

/**
 * Unless the bill is cleared for free, `payModes`, the coupon and `deductMoney` together must
 * equal `chargeMoney`, as in 22 + 5 + 3 = 30.
 */
export interface Payment extends Order {
  useIntegral: number
  deductMoney: number
  integralDeduct?: { companyId: string }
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
  // The comparison is exact, so callers add with `plus` and not with `+`, for which 0.1 + 0.2 is
  // not 0.3.
  if (sum !== chargeMoney) refuse(`金额不一致：应收${chargeMoney}元，合计${sum}元`)
}

/**
 * Names, labels and pictures come from the goods on record, not from the request. A line takes its
 * name from its first SKU and gets a new id, by which a refund later refers to it.
 */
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
        // The first list that is not empty wins: `attrs`, then `attributes`, then the SKU's own
        // attributes.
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

/** What the `open` order holds already can be paid, although it is no longer sold. */
function checkOffer(lines: GoodsLine[], { tenant }: Session, open?: Bill) {
  // Without an open order nothing is held, so every SKU must still be on sale.
  const held = open?.goods?.flatMap(({ skus }) => skus.map(({ skuId }) => skuId)) ?? []
  for (const { skuId } of lines.flatMap(({ skus }) => skus)) {
    const one = goodsWith(skuId)
    // Tested before the deletion check, and also for SKUs the open order holds.
    if (one.tenantId !== tenant.id) refuse('商品不存在或已删除')
    if (!held.includes(skuId) && formerGoods.includes(one)) refuse(`${one.goodsName}已删除，请去掉后再提交`)
  }
}

/** What was booked is collected once, unless it went back. */
export function checkUnbilled({ id, skuId }: Booking) {
  // A bill counts only while a piece of the booked SKU is still out. Once all are returned, the
  // booking can be billed again.
  const holds = ({ goods = [] }: Bill) =>
    goods.some(({ skus }) => skus.some(sku => sku.skuId === skuId && piecesLeft(sku) > 0))
  const bill = bills.find(one => one.bookId === id && !one.originalId && one.orderStatus !== 'cancel' && holds(one))
  if (bill) refuse(bill.orderStatus === 'unpaid' ? '该预约已开单，请在收款记录中结账' : '该预约已收款')
}

function orderOf(
  { goods, tableName, chargeMoney, ...request }: Order,
  session: Session,
  open?: Bill,
): Partial<Bill> & { amount: number } {
  const { shop } = session
  // The `return` lets the compiler treat `shop` as present from here on.
  if (!shop) return refuse('请使用门店岗位添加流水')
  // A bill with goods needs another right than one that is only a sum of money.
  const right = goods.length ? '1004' : '1007'
  if (!rightsOf(session.post).includes(right)) refuse('您还没有此操作的权限！', 403)
  checkOffer(goods, session, open)
  // Without goods there are no lines to add up, and `chargeMoney` stands as sent.
  if (goods.length) checkSum(plus(...goods.map(({ money }) => money)), chargeMoney)
  // Called only for its refusal of an unknown member; the result is not needed.
  if (request.memberId) memberOf(request.memberId, session)
  const booking = request.bookId && own(bookings, request.bookId, session)
  // A booking may be named just for its deposit. Whether it was billed matters only when the
  // booked SKU is among the goods.
  if (booking && goods.some(({ skus }) => skus.some(({ skuId }) => skuId === booking.skuId))) checkUnbilled(booking)
  // An order that is extended without a `bookId` keeps the booking it had.
  return {
    amount: chargeMoney,
    goods: goods.length ? billGoods(goods, tableName, shop.id) : undefined,
    memberId: request.memberId,
    enjoyMemberPrice: request.enjoyMemberPrice,
    bookId: request.bookId || open?.bookId,
    tableId: request.tableId,
  }
}

/** The order that is extended or settled. */
export function openOrder(orderId: string, { tenant }: Session) {
  // No id means a new bill, which callers recognise by undefined.
  if (!orderId) return
  const bill =
    bills.find(bill => bill.orderId === orderId && bill.tenantId === tenant.id && !bill.originalId) ??
    refuse('订单不存在或已删除')
  if (bill.orderStatus !== 'unpaid') refuse('订单已结账或已取消，请刷新后查看')
  // A line with `waiting` set is collected online, and money on it has already arrived. Rewriting
  // the order would then change a bill the customer has partly paid.
  if (bill.payDetail.some(({ waiting, money }) => waiting !== undefined && money))
    refuse('订单已收取部分款项，不能修改')
  return bill
}

/** Guests stay at their table unless something else is said. */
function atTable(changes: Partial<Bill>, { tableId, goods }: Bill): Partial<Bill> {
  // Only undefined means that nothing was said; an empty `tableId` passes through and clears the
  // table.
  if (changes.tableId !== undefined || !tableId) return changes
  // The table's name is kept on the goods lines, so it is copied from the first old line to all
  // the new ones.
  const dinnerTableName = goods?.[0]?.dinnerTableName
  return { ...changes, tableId, goods: changes.goods?.map(line => ({ ...line, dinnerTableName })) }
}

export function openBill(session: Session, request: Order, rest: Partial<Bill> = {}) {
  const bill = openOrder(request.orderId, session)
  // `payAmount` comes last, so `rest` cannot replace it.
  const changes = { ...orderOf(request, session, bill), ...rest, payAmount: request.chargeMoney }
  if (bill) return rewriteBill(bill, atTable(changes, bill))
  return writeBill(session, { bizMode: 'pay', orderStatus: 'unpaid', payDetail: [], ...changes })
}

export function settle(session: Session, request: Payment, rest: Partial<Bill> = {}) {
  const { chargeMoney, payModes, coupon, deductMoney } = request
  // A free clearing has no payments to compare, so only an ordinary settlement is checked.
  if (!rest.cleanType || rest.cleanType === 'STAND_CHECKOUT')
    checkSum(plus(...payModes.map(({ payMoney }) => payMoney), coupon?.payMoney, deductMoney), chargeMoney)
  const open = openOrder(request.orderId, session)
  // Records on each payment line which clerk took it.
  const taken = payLines(request).map(line => ({ ...line, clerkId: session.clerk.id }))
  const changes = { ...orderOf(request, session, open), payDetail: taken, ...rest }
  // Changes the goods in `changes` directly, so it must run before the bill is written. Goods of
  // 30 with a coupon of 5 and points for 3 end at a `saleMoney` of 22.
  spreadDiscounts(changes)
  return open ? rewriteBill(open, atTable(changes, open)) : writeBill(session, { bizMode: 'pay', ...changes })
}

export function reverse(session: Session, bill: Bill, createdDate?: number) {
  // With a `createdDate` only the visit and its money are taken off the member; without one,
  // `takeBack` returns what the bill took.
  if (createdDate) takeVisit(bill, paidMoney(bill))
  else takeBack(bill)
  bill.beReversed = true
  // These copies are made before the loop below marks the original lines, so the new bill does not
  // carry the return marks.
  const goods = bill.goods?.map(line => ({
    ...line,
    amount: -line.amount,
    money: -line.money,
    skus: line.skus.map(sku => ({ ...sku, amount: -sku.amount, saleMoney: minus(0, sku.saleMoney) })),
  }))
  // Marks the original as wholly returned: 3 pieces sold at 22 get `rAmount` -3 and `rMoney` -22,
  // which leaves no pieces to refund.
  for (const line of bill.goods ?? []) {
    line.refAmount = -line.amount
    for (const sku of line.skus) Object.assign(sku, { rAmount: -sku.amount, rMoney: minus(0, sku.saleMoney) })
  }
  // The second bill mirrors the first with opposite signs, so the two cancel out: 22 paid becomes
  // -22, and 22 points gained become -22.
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

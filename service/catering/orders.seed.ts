/*
 * Fills the ledger with orders that customers have placed by themselves. Bills that are already
 * there get the details of a takeaway or a table, then each normal shop with tables gets today's
 * orders in various states of cooking, payment and refund. The bills themselves are made by the
 * till's own helpers, and what is particular to these orders is laid over them. Pick-up numbers
 * come from one counter shared by all shops, and sales are counted once everything is in.
 */
import { HOUR, MINUTE, startOfDay } from '@/core/date'
import { minus, plus } from '@/core/money'
import type { BizGoods } from '@/store/biz/types'
import type { RefundApplication, RestaurantOrderState } from '@/store/saleOrderList/types'
import { shops, type Session } from '../account/people'
import { countSales, order, paid, pick, refundSome, skusIn, tillsOf } from '../cashier/bills.seed'
import { bills, payLines, type Bill } from '../cashier/ledger'
import { tables } from '../cashier/tables'
import { openBill, reverse, settle } from '../cashier/till'
import { seed } from '../core/data'
import { skuOf } from '../goods/goods'
import { goodsClasses } from '../goods/goodsClasses'

/** Orders are today's, however early it is. */
const ago = (minutes: number) => Math.max(startOfDay(), Date.now() - minutes * MINUTE)

/**
 * Address, house number and distance; only delivered orders carry them.
 */
const PLACES = [
  ['望京街10号望京SOHO塔3', 'B座2层2016室，前台代收', 1500],
  ['阜通东大街6号方恒国际', 'A座1203', 820],
  ['望京西园四区', '411号楼2单元901（门铃坏了，请打电话）', 3260],
] as const
const NAMES = ['李女士', '王先生', '欧阳先生', '张女士']
const WISHES = ['', '不要香菜，汤另装，谢谢', '', '米饭多加一份；到了请放门口，不要敲门，孩子在睡觉']
const SOLD_OUT = ['缺货时电话与我沟通', '其他商品继续配送，缺货商品退款', '缺货时直接取消订单']

const MENU = ['招牌推荐', '面食', '咖啡与茶', '甜品', '套餐']

/** What the kitchen makes, besides whatever else the shop sells. */
function dishesIn(shopId: string) {
  // Classes on the menu are flattened to the ids of their goods; a set drops goods that stand in
  // several classes.
  const menu = new Set(
    goodsClasses.flatMap(({ classificationName, goodsIds }) => (MENU.includes(classificationName) ? goodsIds : [])),
  )
  // The menu lists goods but orders are made of skus, so each sku is judged by the goods it
  // belongs to.
  return skusIn(shopId).filter(id => menu.has(skuOf(id).goodsId))
}

let counted = 0
/**
 * Runs from 001 to 900 and then starts over: the first call gives '002', the 899th '900' and the
 * 900th '001'.
 */
const pickUpNum = () => String((++counted % 900) + 1).padStart(3, '0')

/** What a takeaway has besides its bill. */
function takeaway(at: number, createdDate: number, method: string): Partial<Bill> {
  const [address, houseNumber, distance] = pick(PLACES, at)
  // Orders to be picked up are takeaways too: `orderMethod` is the same for both, and only
  // `orderMethodType` tells them apart. Those picked up have no delivery fee and no address.
  const isDelivered = method === 'TAKE_OUT_FOOD'
  const fee = isDelivered ? 5 : 0
  return {
    createdDate,
    orderMethod: 'TAKE_OUT_FOOD',
    orderMethodType: method,
    pickUpNum: pickUpNum(),
    packChargeType: 'PER_ORDER',
    packCharge: 2,
    salePackCharge: 2,
    distributionFee: fee,
    saleDistributionFee: fee,
    maxOutMealTime: createdDate + 25 * MINUTE,
    stockOutCollocateValue: pick(SOLD_OUT, at),
    memberOrderInfoOrderDetail: {
      contact: pick(NAMES, at),
      mobileNo: `1390000${String(4000 + at * 37).slice(0, 4)}`,
      remark: pick(WISHES, at) || undefined,
      estimatedDeliveryTime: new Date(createdDate + 50 * MINUTE).toTimeString().slice(0, 5),
      ...(isDelivered && { address, houseNumber, distance, latitude: '39.9965', longitude: '116.4811' }),
    },
  }
}

/** The customer asks some dishes back, or wants nothing of the order any more. */
function apply(order: Bill, applyType: RefundApplication['applyType'], dishes: BizGoods[], words: object) {
  // Judged by the number of lines, so the only dish of an order counts as the whole order.
  const isAll = dishes.length === order.goods?.length
  // Lines and skus are copied, so that a change to their fields in the application does not reach
  // the goods of the order.
  const refGoods = dishes.map(line => ({ ...line, skus: line.skus.map(sku => ({ ...sku })) }))
  // Packing and delivery are given back only with the whole order. Dishes for 68 with packing at 2
  // and delivery at 5 make 75; a part of the dishes gives back just their own money.
  const fees = isAll ? { refPackMoney: order.salePackCharge, refDistributionFee: order.saleDistributionFee } : {}
  const money = dishes.flatMap(({ skus }) => skus.map(({ saleMoney }) => saleMoney))
  const refundMoney = plus(...money, ...Object.values(fees))
  // While this state lasts `takeStep` refuses the order, as it wants a paid one.
  order.orderStatus = 'refund_applying'
  order.refApply = [
    { applyType, state: 'AUDIT', refGoods, refParams: { refundMoney, ...fees, allRefund: isAll }, ...words },
  ]
}

/**
 * The minutes say how long ago the order was placed; the further an order has come, the older it
 * is.
 */
const KITCHEN: [state: RestaurantOrderState, method: string, minutes: number][] = [
  ['WAIT_MERCHANT_RECEIVR_ORDER', 'TAKE_OUT_FOOD', 2],
  ['WAIT_MERCHANT_RECEIVR_ORDER', 'PACK_TAKE', 5],
  ['WAIT_MERCHANT_RECEIVR_ORDER', 'TAKE_OUT_FOOD', 7],
  ['MERCHANT_RECEIVR_ORDER', 'TAKE_OUT_FOOD', 14],
  ['MERCHANT_RECEIVR_ORDER', 'PACK_TAKE', 18],
  ['MEAL_SERVED', 'TAKE_OUT_FOOD', 33],
  ['MEAL_SERVED', 'PACK_TAKE', 36],
  ['RETRIEVED_MEAL', 'PACK_TAKE', 75],
  ['DELIVERED', 'TAKE_OUT_FOOD', 95],
]

function seedTakeaways(session: Session, skus: string[], place: number) {
  // `place * 24` shifts the choice of dishes from shop to shop. The customer's details depend on
  // `at` alone and repeat in each shop.
  const add = (at: number, [state, method, minutes]: (typeof KITCHEN)[number]) =>
    paid(session, skus, at + place * 24, {
      ...takeaway(at, ago(minutes), method),
      restaurantOrderState: state,
    })
  // The nine rows get the numbers 2, 5, 8 and so on to 26. The special cases below use 41 to 50,
  // so no number occurs twice within a shop.
  KITCHEN.forEach((one, at) => add(at * 3 + 2, one))
  const late = add(41, ['MERCHANT_RECEIVR_ORDER', 'TAKE_OUT_FOOD', 21])
  apply(late, 'order_cancel', late.goods!, { reasonKey: '不想要了', refundReason: '临时有事，来不及吃了' })
  const cold = add(44, ['DELIVERED', 'TAKE_OUT_FOOD', 88])
  // Only the last line is asked back, so the fees stay with the shop unless the order has just
  // that one line.
  apply(cold, 'order_refund', cold.goods!.slice(-1), {
    reasonKey: '质量问题',
    refundReason: '',
    remark: '送到已经凉了',
  })
  // Refunds must be younger than their orders: placed 110 minutes ago, refunded 60 minutes ago.
  // Shortly after midnight both fall on the start of the day.
  refundSome(session, add(47, ['DELIVERED', 'TAKE_OUT_FOOD', 110]), false, ago(60))
  reverse(session, add(50, ['MERCHANT_RECEIVR_ORDER', 'PACK_TAKE', 130]), ago(120))
}

function seedTables(session: Session, skus: string[], place: number) {
  const shopId = session.shop!.id
  const own = tables.filter(table => table.shopId === shopId)
  const request = (turn: number) => {
    const { id: tableId, dinnerName: tableName } = pick(own, turn * 5 + 2)
    // The turn fixes both the table and the dishes, so different turns give different requests to
    // the pickers.
    return { ...order(shopId, skus, turn * 3 + 2 + place * 24), tableId, tableName }
  }
  const placed = (minutes: number, payType: Bill['payType']): Partial<Bill> => ({
    createdDate: ago(minutes),
    orderMethod: 'SCAN_CODE',
    pickUpNum: pickUpNum(),
    payType,
  })
  const open = (turn: number, rest: Partial<Bill>) => openBill(session, request(turn), rest)
  /** Paid by the customer's phone, or one half of it in cash. */
  const settled = (turn: number, rest: Partial<Bill>, inCash = false) => {
    const order = request(turn)
    // For 45.5 the half is 22.75, rounded to 23 in cash, which leaves 22.5 for the phone. Taking
    // the phone's share as the remainder keeps the sum exact.
    const cash = inCash ? Math.round(order.chargeMoney / 2) : 0
    // A share of zero is dropped, so an order paid by phone alone has one payment and not an empty
    // second one.
    const payModes = [
      { payMode: 'WECHAT_MINI', payMoney: minus(order.chargeMoney, cash) },
      { payMode: 'CASH', payMoney: cash },
    ].filter(({ payMoney }) => payMoney)
    const nothing = { useIntegral: 0, deductMoney: 0, cardId: '', packCharge: 0 }
    // `rest` comes last, so the time and the state given by the caller win over the fields before
    // it.
    return settle(session, { ...order, ...nothing, payModes }, { payDetail: payLines({ payModes }), ...rest })
  }

  open(1, { ...placed(12, 'eat-first'), memberRemark: '两位大人一位小孩，麻烦拿一把儿童椅' })
  open(2, placed(16, 'pay-first'))
  // `ago(0)` is the present moment, so the booking is for two hours from now.
  open(3, { ...placed(22, 'eat-first'), bookingTime: ago(0) + 2 * HOUR })
  // No dishes are chosen, so the application holds neither goods nor fees.
  apply(open(4, placed(26, 'eat-first')), 'order_cancel', [], { reasonKey: '等待时间过长' })
  settled(5, placed(31, 'pay-first'))
  settled(6, { ...placed(48, 'eat-first'), cleanType: 'ONLINE_PAYMENT' })
  settled(7, { ...placed(57, 'pay-first'), orderMethodType: 'PACK_TAKE' })
  const one = settled(8, placed(38, 'pay-first'))
  apply(one, 'order_refund', one.goods!.slice(0, 1), { reasonKey: '上菜过慢' })
  // The only seeded order with both cash and phone payments and an application; the test of
  // refunds by way of payment looks for exactly this mixture.
  const two = settled(10, placed(42, 'pay-first'), true)
  apply(two, 'order_refund', two.goods!.slice(0, 1), { reasonKey: '缺货', refundReason: '服务员说做不了了' })
  refundSome(session, settled(11, placed(84, 'pay-first')), false, ago(70))
  reverse(session, settled(12, placed(97, 'pay-first')), ago(90))
}

/** Older orders were served long ago. */
function finish(bill: Bill, at: number) {
  const { createdDate, orderMethod, orderMethodType, goods, shopId } = bill
  // The time of the bill is kept and the details are worked out from it. Those to be picked up end
  // as delivered as well.
  if (orderMethod === 'TAKE_OUT_FOOD')
    return Object.assign(bill, takeaway(at, createdDate, orderMethodType!), { restaurantOrderState: 'DELIVERED' })
  const table = pick(
    tables.filter(one => one.shopId === shopId),
    at,
  )
  // A table name that a line already has is kept; a shop without tables leaves the name open.
  for (const line of goods ?? []) line.dinnerTableName ??= table?.dinnerName
  Object.assign(bill, { pickUpNum: pickUpNum(), payType: 'eat-first' })
  // Unpaid and cancelled bills are left without a way of clearing the table, and one that is
  // already set stays.
  if (bill.orderStatus === 'paid') bill.cleanType ??= 'ONLINE_PAYMENT'
}

seed(bills, () => {
  // Has to run before today's orders are added: `finish` would otherwise mark every new takeaway
  // as delivered. Bills that point to an original are left out, being no orders of their own.
  bills.filter(({ orderMethod, originalId }) => orderMethod && !originalId).forEach(finish)
  shops.forEach(({ id, status }, place) => {
    // Table orders need a table to be placed at, so a shop without any is passed over.
    if (status !== 'normal' || !tables.some(({ shopId }) => shopId === id)) return
    const [session] = tillsOf(id)
    const skus = dishesIn(id)
    seedTakeaways(session, skus, place)
    seedTables(session, skus, place)
  })
  // Comes last, when the orders of all shops have been added.
  countSales()
})

/*
 * Fills the bills with two months of trade for each open shop, and with a few that still wait
 * today. Nothing is drawn at random: a running number `at` decides by its remainders who buys,
 * what, how it is paid and whether it is taken back, so the same number and the same lists give
 * the same bill. `order` makes the cart, `paid` prices and settles it, and `refundSome` or
 * `reverse` may undo it. The bills are written through the same till functions that are used
 * elsewhere for a sale, with a `createdDate` in the past. The monthly sales are counted last, from
 * the finished bills.
 */
import { HOUR, MINUTE } from '@/core/date'
import { minus, plus, times } from '@/core/money'
import { pricesOf } from '@/store/biz/cart'
import { discountLines, priceBill } from '@/store/biz/pricing'
import type { CleanType } from '@/store/biz/types'
import { clerks, posts, rightsOf, sessionOf, shops, tenantNamed, type Session } from '../account/people'
import { demonstration } from '../account/people.seed'
import { bookings } from '../bookings/bookings'
import { cardsOf } from '../cards/memberCards'
import { seed } from '../core/data'
import { goods, offerOf, offers, skuOf } from '../goods/goods'
import { levelDiscount, members } from '../members/members'
import { bills, payLines, type Bill, type BillLine } from './ledger'
import { refund } from './refunds'
import { tables } from './tables'
import { openBill, reverse, settle } from './till'

/**
 * The loop runs down to 0, so today comes on top of these days.
 */
const DAYS = 60
/** When customers come. */
const HOURS = [18.4, 12.2, 19.1, 9.5, 15.3, 20.6, 11.8, 13.1]

/** The clerks of a shop who may take money. */
export const tillsOf = (shopId: string): Session[] =>
  clerks
    .filter(({ roleId }) => {
      // A clerk belongs to a shop through her post, so one whose post names no shop is in no
      // shop's list.
      const post = posts.find(({ id }) => id === roleId)!
      return post.shopId === shopId && rightsOf(post).includes('1004')
    })
    .map(clerk => sessionOf(clerk, ''))

/**
 * Goods that the shop does not offer have no offer and drop out like those that are off the
 * shelves.
 */
export const skusIn = (shopId: string) =>
  goods.filter(({ id }) => offerOf(shopId, id)?.isShelves).flatMap(({ skus }) => skus.map(({ id }) => id))

/** `at` picks one; neighbours differ. */
export const pick = <One>(list: readonly One[], at: number) => list[(at * 37 + (at >> 2)) % list.length]

function lines(shopId: string, skus: string[], at: number, isMember: boolean) {
  // One to three SKUs, by `at % 3`. In a short list two picks can meet, and the set then leaves
  // fewer lines rather than the same SKU twice.
  const chosen = [...new Set([at, at + 7, at + 19].slice(0, 1 + (at % 3)).map(one => pick(skus, one)))]
  return chosen.map((skuId, step) => {
    const sku = skuOf(skuId, shopId)
    const { mPrice, oPrice } = pricesOf(sku)
    const price = isMember ? mPrice : oPrice
    // Every fourth step takes three pieces: for `at` 2 the three lines have 1, 3 and 1.
    const amount = 1 + ((at + step) % 4 === 3 ? 2 : 0)
    const money = times(price, amount)
    const one = { skuId, amount, price, money, packCharge: 0, attrs: [], attributes: [] }
    return { goodsId: sku.goodsId, amount, money, isDiscount: false, skus: [one] }
  })
}

/**
 * The same `at` gives the same order as long as goods and members stay as they are. The enterprise
 * needs at least one member, unless `at` is a multiple of three.
 */
export function order(shopId: string, skus: string[], at: number) {
  const customers = members.filter(({ tenantId }) => tenantId === shops.find(({ id }) => id === shopId)!.tenantId)
  const buyer = pick(customers, at)
  // The sixth of every twelve customers is never named on an order, so some members have no
  // purchases; what is picked for them is sold to nobody in particular.
  const hasNeverBought = customers.indexOf(buyer) % 12 === 5
  const memberId = at % 3 && !hasNeverBought ? buyer.id : ''
  const goods = lines(shopId, skus, at, false)
  return {
    memberId,
    enjoyMemberPrice: false,
    goods,
    chargeMoney: plus(...goods.map(({ money }) => money)),
    orderId: '',
    bookId: '',
    tableId: '',
    tableName: '',
  }
}

/**
 * WECHAT stands here three times in six to be picked more often.
 */
const WAYS = ['WECHAT', 'ALIPAY', 'WECHAT', 'CASH', 'WECHAT', 'BANK_CARD']

/** Online money has long come in, with the fees of an order that was delivered. */
function collected(lines: BillLine[], fees: number) {
  // The fees go on one line only, and never on a discount. `waiting` is dropped as its money moves
  // into `money`: 60 waiting with fees of 7 become 67 received. Left in place, it would make the
  // bill count as unpaid.
  const first = lines.findIndex(({ isDiscount }) => !isDiscount)
  return lines.map(({ waiting, money, ...line }, at) => ({
    ...line,
    money: plus(waiting ?? money, at === first ? fees : 0),
  }))
}

/** A bill that was paid in one or two ways, after what level and points take off and what a stored-value card pays. */
export function paid(session: Session, skus: string[], at: number, rest: Partial<Bill>) {
  const ordered = order(session.shop!.id, skus, at)
  // A member given in `rest` replaces the picked one before pricing, so that level, card and
  // points are hers.
  const request = { ...ordered, memberId: rest.memberId ?? ordered.memberId }
  const shoppingDiscount = levelDiscount(request.memberId)
  const card = cardsOf(request.memberId).find(({ cardType }) => cardType === 'store')
  // One number in nine pays 5 yuan with 500 points, if there is a member and more than 20 yuan to
  // pay.
  const points =
    request.memberId && at % 9 === 4 && request.chargeMoney > 20 ? { useIntegral: 500, deductMoney: 5 } : null
  // The card is priced with a made-up balance: 1000 for every fifth number, so that it pays, and
  // otherwise 0, so that it does not. Its real balance is not looked at.
  const price = priceBill({
    plain: request.chargeMoney,
    member: { lvOpen: !!shoppingDiscount, shoppingDiscount },
    card: card && { surplus: at % 5 ? 0 : 1000 },
    points,
  })
  // One number in eleven pays 20 in cash and the remainder in another line: of 68 yuan, 48 are
  // left. Lines that come to 0 are filtered out below.
  const cash = at % 11 === 5 && price.payAmount > 20 ? 20 : 0
  const { useIntegral, deductMoney, payAmount } = price
  const payment = {
    ...request,
    goods: request.goods.map(line => ({ ...line, isDiscount: price.discountType === 'memberLevel' })),
    useIntegral,
    deductMoney,
    cardId: card?.id ?? '',
    packCharge: 0,
    payModes: [
      { payMode: 'CASH', payMoney: cash },
      { payMode: pick(WAYS, at), payMoney: minus(payAmount, cash) },
      ...discountLines(price),
    ].filter(({ payMoney }) => Number(payMoney)),
  }
  // The ledger works out no points for a bill that is dated back, so they are given here, one for
  // each whole yuan: 68.90 gives 68. Fees earn none. `rest` comes last and can replace either
  // value.
  return settle(session, payment, {
    payDetail: collected(payLines(payment), plus(rest.salePackCharge, rest.saleDistributionFee)),
    gainIntegral: request.memberId ? Math.floor(payAmount) : undefined,
    ...rest,
  })
}

/** Goes back by the ways the money came, the last goods first or all of it. */
export function refundSome(session: Session, bill: Bill, whole: boolean, createdDate: number) {
  // The bill must have goods. With a single line, the last goods are all of them.
  const goods = whole ? bill.goods! : bill.goods!.slice(-1)
  // `saleMoney` is what is left of the price after the discounts were spread, so no more goes back
  // for the goods than was paid for them.
  const returned = goods.map(({ id, skus }) => ({
    id,
    skus: skus.map(({ skuId, amount, saleMoney = 0 }) => ({ skuId, unum: amount, refMoney: saleMoney })),
  }))
  // Fees go back only with the whole bill: goods of 40 with 2 and 5 in fees give 47.
  const fees = {
    refPackMoney: whole ? (bill.salePackCharge ?? 0) : 0,
    refDistributionFee: whole ? (bill.saleDistributionFee ?? 0) : 0,
  }
  const refundMoney = plus(
    ...returned.flatMap(({ skus }) => skus.map(({ refMoney }) => refMoney)),
    ...Object.values(fees),
  )
  const words = {
    reason: whole ? '点错了，顾客要求全部退掉' : '',
    reasonKey: whole ? '' : '上菜过慢',
    remark: '',
    refundTime: '',
  }
  refund(session, { orderId: bill.orderId, goods: returned, payList: [], refundMoney, ...words, ...fees }, createdDate)
}

/** So many bills a day, more at the weekend, and now and then one that was taken back. Each `place` has its own. */
function seedHistory(staff: Session[], place: number, perDay: number) {
  // The first of the staff tells which shop it is, so the list must not be empty.
  const skus = skusIn(staff[0].shop!.id)
  const midnight = new Date().setHours(0, 0, 0, 0)
  for (let day = DAYS; day >= 0; day--) {
    const date = midnight - day * 24 * HOUR
    const busy = [0, 6].includes(new Date(date).getDay()) ? 2 : 0
    for (let turn = 0; turn < perDay + busy; turn++) {
      // Day, turn and shop make the number: day 3, turn 2 in the second shop is 33 + 10 + 24 = 67.
      // Changing a factor changes nearly all of the history.
      const at = day * 11 + turn * 5 + place * 24
      // The shifts by turn and shop keep bills from falling on the same minute: turn 1 in the
      // second shop is 12.2 + 0.05 + 0.14 hours, about 12:23.
      const createdDate = Math.round(date + (HOURS[turn % HOURS.length] + turn / 20 + place / 7) * HOUR)
      // The hours are not in order, so a turn that is still to come today may be followed by one
      // that has passed; the loop must go on.
      if (createdDate > Date.now()) continue
      const session = pick(staff, at)
      const bill = paid(session, skus, at, { createdDate, ...(at % 4 === 3 && online(at)) })
      // What is taken back is so an hour after the sale, but not later than now.
      const later = Math.min(createdDate + HOUR, Date.now())
      // A reversal goes first, so no bill is both reversed and refunded here. Number 6 is refunded
      // whole, 23 only in part.
      if (at % 29 === 3) reverse(session, bill, later)
      else if (at % 17 === 6) refundSome(session, bill, at % 2 === 0, later)
    }
  }
}

const delivered: Partial<Bill> = {
  orderMethod: 'TAKE_OUT_FOOD',
  orderMethodType: 'TAKE_OUT_FOOD',
  packChargeType: 'PER_ORDER',
  packCharge: 2,
  salePackCharge: 2,
  distributionFee: 5,
  saleDistributionFee: 5,
}
/**
 * It is asked only for numbers that leave 3 when divided by 4. These leave 3 or 7 by 8, so every
 * second one is delivered.
 */
const online = (at: number): Partial<Bill> => (at % 8 === 7 ? delivered : { orderMethod: 'SCAN_CODE' })

/** What waits today: open tables, a remainder to collect, what customers have asked for. */
function seedToday(session: Session, place: number) {
  const shopId = session.shop!.id
  const skus = skusIn(shopId)
  const own = tables.filter(table => table.shopId === shopId)
  const earlier = (minutes: number) => Date.now() - (minutes + place * 3) * MINUTE
  // These numbers leave 1 by 3, so each order picks two SKUs and has a member, unless hers is one
  // of the places that never buy.
  const at = (turn: number) => ({ ...order(shopId, skus, turn * 3 + 1 + place * 24), tableId: '', tableName: '' })
  const seated = (turn: number) => {
    // From an empty list `pick` gives undefined, so a shop without tables gets the order alone.
    const table = pick(own, turn * 5)
    return table ? { ...at(turn), tableId: table.id, tableName: table.dinnerName } : at(turn)
  }
  openBill(session, seated(1), { createdDate: earlier(50) })
  openBill(session, seated(2), { createdDate: earlier(35), orderMethod: own.length ? 'SCAN_CODE' : undefined })
  openBill(session, at(3), { createdDate: earlier(20) })
  openBill(session, at(4), { createdDate: earlier(90), orderStatus: 'cancel' })
  if (!own.length) return
  // The status is changed only after payment. `markPaid` sets it to `paid` together with the pay
  // time, which this bill must have too.
  paid(session, skus, 103 + place * 24, { createdDate: earlier(65) }).orderStatus = 'refunding'

  const charged = at(6)
  // 1 yuan is there in cash and the rest waits for the customer's code: of 68, 67 are open. These
  // lines do not pass through `collected`, so the bill stays unpaid.
  const payModes = [
    { payMode: 'CASH', payMoney: 1 },
    { payMode: 'WECHAT', payMoney: minus(charged.chargeMoney, 1) },
  ]
  const rest = { useIntegral: 0, deductMoney: 0, cardId: '', packCharge: 0, payModes }
  settle(session, { ...charged, ...rest }, { createdDate: earlier(15) })
  // Both kinds of table that leave without paying are closed with no pay lines at all.
  for (const cleanType of ['FREE_OF_CHARGE', 'SKIPPER'] satisfies CleanType[])
    settle(
      session,
      { ...seated(7), ...rest, payModes: [] },
      { createdDate: earlier(300), orderMethod: 'SCAN_CODE', cleanType },
    )
}

/** The first booking that is done was paid twice, since its first bill went back, and something else waits. */
function seedBooked(session: Session) {
  const { id: shopId } = session.shop!
  const booking = bookings.find(one => one.shopId === shopId && one.paidState === 'COMPLETE')
  if (!booking) return
  const { id: bookId, memberId, skuId } = booking
  // Times are counted from the end of the booking, so the steps below keep their order: paid at 0,
  // refunded at 1, paid again at 2, opened at 3.
  const after = (hours: number) => ({ bookId, createdDate: booking.bookOnDoorEndTime + hours * HOUR })
  const payment = (at: number, hours: number) => paid(session, [skuId], at, { memberId, ...after(hours) })
  // The bill is made from one SKU, so its last goods are all that it has.
  refundSome(session, payment(15, 0), false, after(1).createdDate)
  payment(27, 2)
  openBill(session, { ...order(shopId, skusIn(shopId), 30), memberId }, after(3))
}

/** What the shelves say was sold this month is what the bills say. */
export function countSales() {
  // Midnight on the first of this month, by local time.
  const month = new Date(new Date().setHours(0, 0, 0, 0)).setDate(1)
  // The key joins shop and goods, since each shop counts its own sales of the same goods.
  const sold = new Map<string, number>()
  for (const { shopId, createdDate, orderStatus, goods = [] } of bills)
    if (createdDate >= month && orderStatus !== 'cancel')
      for (const { goodsId, amount } of goods) sold.set(shopId + goodsId, (sold.get(shopId + goodsId) ?? 0) + amount)
  // Offers that sold nothing are set to 0, so no earlier figure stays.
  for (const offer of offers) offer.monthSales = sold.get(offer.shopId + offer.goodsId) ?? 0
}

seed(bills, () => {
  const open = shops.filter(({ status }) => status === 'normal')
  const busy = tenantNamed(demonstration.tenantName).id
  open.forEach(({ id, tenantId }, place) => {
    // Each open shop needs at least one clerk who may take money, as the first of them makes
    // today's bills.
    const staff = tillsOf(id)
    seedHistory(staff, place, tenantId === busy ? 5 : 1)
    seedToday(staff[0], place)
    seedBooked(staff[0])
  })
  // It must wait for all shops, as it replaces the figures of every offer with what the bills hold
  // by then.
  countSales()
})

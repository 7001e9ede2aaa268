/*
 * Answers the queries for lists of bills, for what vending cabinets sold, for the export and for
 * one bill in detail. The lists and the export share one set of query fields and one search,
 * `found`, which narrows the bills to the session's enterprise before anything else and sorts them
 * newest first. `listed` then turns the bills into rows and adds the totals, while the export only
 * counts them. The detail goes its own way: it fetches one bill by id and hands over nearly all of
 * it. Bills are only read here, and rows are built as new objects.
 */
import { plus } from '@/core/money'
import type { BillCard, BizFlowQuery, BizRecord } from '@/store/biz/types'
import { accounts, clerks, type Session } from '../account/people'
import { get, getPage } from '../api'
import { memberCards } from '../cards/memberCards'
import { among, mentions, newestFirst, own } from '../core/data'
import { figure, filled, flag, text, texts, type Field } from '../core/fields'
import { income } from '../reports/reports'
import { bills, dateOf, holdsMoney, paidMoney, sumOf, type Bill } from './ledger'
import { isOpened, payModeOf } from './payModes'
import { givenBack } from './refunds'

/* How bills are listed and shown. */

const isDerived = ({ bizMode }: Bill) => /^(reverse|refund)-/.test(bizMode)

/**
 * The kinds of business that a query can name. A kind goes by how the mode ends, so `reverse-pay`
 * and `refund-device_pay` are listed with the consumption they undo.
 */
const kinds: Record<string, (bill: Bill) => boolean> = {
  'card-selling': ({ bizMode }) => bizMode === 'card-selling',
  'write-off': ({ bizMode }) => bizMode === 'write-off',
  inStoreConsume: ({ bizMode, orderMethod }) => bizMode.endsWith('pay') && !orderMethod,
  onlineConsume: ({ bizMode, orderMethod }) => bizMode.endsWith('pay') && !!orderMethod,
}
/**
 * A bill can be in several of these at once, since the order status, the marks on a bill that was
 * taken back and the mode of the bill that takes it back are looked at separately.
 */
const states: Record<string, (bill: Bill) => boolean> = {
  // A refund or reversal can itself have the status `paid`, so the status alone would let it in
  // here.
  normal: bill => bill.orderStatus === 'paid' && !bill.beReversed && !bill.beRefund && !isDerived(bill),
  unpaid: ({ orderStatus }) => orderStatus === 'unpaid',
  refunding: ({ orderStatus }) => orderStatus === 'refunding' || orderStatus === 'refund_applying',
  beReversed: ({ beReversed }) => !!beReversed,
  reverse: ({ bizMode }) => bizMode.startsWith('reverse-'),
  beRefund: ({ beRefund }) => !!beRefund,
  refund: ({ bizMode }) => bizMode.startsWith('refund-'),
  cancel: ({ orderStatus }) => orderStatus === 'cancel',
}
/**
 * An empty list lets every bill through, but a name that the table does not know matches none:
 * asking for unknown names only gives an empty list.
 */
const isAny = (wanted: string[], of: typeof states, bill: Bill) => !wanted.length || wanted.some(one => of[one]?.(bill))

/** The workbench names a mode by its type, the sales query by its id; "other" are those that no shop has opened. */
function isPaidBy({ payMode }: Bill['payDetail'][number], wanted: string[]) {
  // One line answers to two names: WECHAT is found by `WECHAT` as well as by `wechat_micropay`.
  const { thirdType } = payModeOf(payMode)
  return wanted.some(one => one === payMode || one === thirdType || (one === 'other' && !isOpened(payMode)))
}

interface Query extends Required<Omit<BizFlowQuery, 'bizModes' | 'memberTypes' | 'status'>> {
  bizModes: string[]
  memberTypes: string[]
  status: string[]
}
/**
 * The mapped type asks for a reader for each field of `Query`, so a new field does not compile
 * until it is read here as well.
 */
const query: { [Name in keyof Query]: Field<Query[Name]> } = {
  tenantId: text,
  shopId: text,
  startTime: figure,
  endTime: figure,
  bizModes: texts,
  payTypes: texts,
  memberTypes: texts,
  status: texts,
  filter: flag,
  searchWords: text,
  memberTxt: text,
  goodsTxt: text,
  containWaitPaid: flag,
  memberId: text,
}

function found(query: Query, { tenant, shop }: Session) {
  // Without a member, the shop of the session wins over the one asked for; `shopId` from the query
  // counts only for a session that has no shop.
  const { startTime, endTime, memberId, payTypes } = query
  // A member's own bills come from all shops, as the figures of her profile do.
  const shopId = memberId ? query.shopId : (shop?.id ?? query.shopId)
  // Unpaid bills stay hidden unless one of these asks for them. `containWaitPaid` also frees them
  // from the time range, so a table left open since yesterday appears in today's list; with the
  // other three it must lie within the range.
  const withUnpaid = query.containWaitPaid || query.filter || !!memberId || query.status.includes('unpaid')
  // Both ends are included, and an `endTime` of 0 leaves the range open. What is compared is the
  // time of payment, if there is one.
  const isInTime = (bill: Bill) => dateOf(bill) >= startTime && (!endTime || dateOf(bill) <= endTime)
  return bills
    .filter(
      bill =>
        bill.tenantId === tenant.id &&
        (!shopId || bill.shopId === shopId) &&
        (!memberId || bill.memberId === memberId) &&
        (bill.orderStatus === 'unpaid' ? withUnpaid && (query.containWaitPaid || isInTime(bill)) : isInTime(bill)) &&
        isAny(query.bizModes, kinds, bill) &&
        isAny(query.status, states, bill) &&
        among(query.memberTypes, bill.memberId ? 'member' : 'fit') &&
        (!payTypes.length || bill.payDetail.some(line => isPaidBy(line, payTypes))),
    )
    .filter(bill => {
      // The general search looks at the order number, the person and the goods; the two narrower
      // texts must match in addition to it, not instead.
      const names = (bill.goods ?? []).map(({ goodsName }) => goodsName)
      const person = [bill.memberName, bill.mobileNo]
      return (
        mentions(query.searchWords, bill.orderNo, ...person, ...names) &&
        (!query.memberTxt || mentions(query.memberTxt, ...person)) &&
        (!query.goodsTxt || mentions(query.goodsTxt, ...names))
      )
    })
    .sort(newestFirst)
}

/** What has been paid; before that, what is to be. */
const paid = (bill: Bill) =>
  bill.orderStatus === 'unpaid' || !bill.payDetail.length ? bill.payAmount : paidMoney(bill)

/**
 * The picture belongs to the account, so the way leads from the bill's clerk to her account. If
 * either is not found, there is none.
 */
function avatarOf({ clerkId }: Bill) {
  const clerk = clerks.find(({ id }) => id === clerkId)
  return accounts.find(({ id }) => id === clerk?.accountId)?.avatar
}

/** What is left on the card that a bill sold. */
function remaining({ id }: Bill) {
  // A bill that sold no card finds nothing here, so its money and unit are undefined. Services
  // with 7 and 3 pieces left add up to 10, under the unit of the first.
  const [card] = memberCards.filter(({ bizId }) => bizId === id)
  const limited = card?.service?.filter(({ surplus }) => surplus > 0) ?? []
  return {
    surplusMoney: card?.surplus,
    surplusService: plus(...limited.map(({ surplus }) => surplus)),
    unit: limited[0]?.unit,
  }
}

function bizRecord(bill: Bill): BizRecord {
  // Refunds carry negative money, and the row shows how much a deduction was: -5 in points comes
  // out as 5. The amounts of goods are treated alike.
  const by = (...modes: string[]) => Math.abs(sumOf(bill.payDetail, ({ payMode }) => modes.includes(payMode)))
  // These fields are taken out because the row has them in another shape or under another name. Of
  // the rest, whatever is set further down wins, such as `payAmount`.
  const { goods, service, integral, postAmount, card, cards, ...rest } = bill
  return {
    ...rest,
    ...remaining(bill),
    operatorAvatar: avatarOf(bill),
    payAmount: paid(bill),
    refundApplyType: bill.refApply?.[0]?.applyType,
    goods: goods?.map(({ id, goodsName, amount, dinnerTableName, skus }) => ({
      id,
      goodsName,
      amount: Math.abs(amount),
      dinnerTableName,
      skus: skus.map(({ skuId, coverPic, amount }) => ({ id: skuId, coverPic, amount })),
    })),
    cardInfo: card ?? cards?.[0],
    integralDMoney: by('integral', 'rudo_integral'),
    couponDMoney: by('coupon'),
    cardDMoney: by('CARD_BALANCE'),
    service: service?.map(({ used, unit, skuName, surplus }) => ({
      num: used,
      unit,
      skuName,
      surplusService: surplus,
    })),
    integral: integral === undefined ? undefined : [{ amount: integral, postAmount }],
  }
}

/**
 * An unpaid bill counts in `total-num` but adds nothing to `sumMoney`, as it has no pay time yet.
 */
const listed = (rows: Bill[]) => ({
  rows: rows.map(bizRecord),
  totals: { sumMoney: income(rows.filter(holdsMoney)), 'total-num': rows.length },
})

getPage<Query>('/api/bizFlowV2', { fields: query }, (question, session) => listed(found(question, session)))

/** What vending cabinets have sold: one of them, or all. */
getPage<Query & { deviceId: string }>(
  '/api/order/queryDeviceOrderByPage',
  { right: '10004', fields: { ...query, deviceId: text } },
  ({ deviceId: wanted, ...question }, session) => {
    // Bills without a cabinet are dropped first, so an empty `deviceId` means all cabinets and not
    // all bills.
    const sold = found(question, session).filter(({ deviceId }) => deviceId && (!wanted || deviceId === wanted))
    return { ...listed(sold), withoutPages: true }
  },
)

get<Query & { email: string }>(
  '/api/export/orders',
  { fields: { ...query, email: filled } },
  ({ email, ...question }, session) => {
    console.log(`${found(question, session).length} bills were mailed to ${email}`)
  },
)

/** In a bill's detail discounts run from 0 to 1, and a stored-value card holds its money as a service. */
const inDetail = (card: BillCard): BillCard => ({
  ...card,
  discount: card.discount && Number(card.discount) / 10,
  service:
    card.cardType === 'store'
      ? [{ num: Number(card.storedValueMoney), giveNum: Number(card.presentMoney ?? 0) }]
      : card.service,
})

// `inDetail` makes copies, so the stored bill keeps a discount of 8 where the answer says 0.8.
get('/api/queryBizDetail', { fields: { id: filled } }, ({ id }, session) => {
  const bill = own(bills, id, session)
  return {
    ...bill,
    tableName: bill.goods?.[0]?.dinnerTableName,
    refPay: givenBack(bill),
    card: bill.card && inDetail(bill.card),
    cards: bill.cards?.map(inDetail),
  }
})

/*
 * Registers report endpoints that work out their figures from the shared bill list on each request
 * and store nothing of their own. `billsOf` narrows the list to what a session may see in a
 * period, `takings` keeps the paid bills, and `income` and `sales` then sum or count them. The
 * cashier report cuts the same bills by account and way of payment, the lists by calendar day.
 * Both paged endpoints return all matching rows along with a `shown` function, which lays out one
 * page but can still reach the full list for its sums.
 */
import { formatDate } from '@/core/date'
import { plus } from '@/core/money'
import type { CustomerFigures } from '@/store/home'
import type { BookDayBills, BookReceiptBill, CashierTakings, DayOf, PayTypeBill } from '@/store/reportForms/types'
import { get, getPage } from './api'
import { filled, number, text } from './core/fields'
import { bills, paidMoney, type Bill } from './ledger'
import { members } from './members'
import { payModeOf } from './payModes'
import { accounts, clerks, type Session } from './people'

/*
 * Figures come from the bills of the till, so that all reports agree: what came in, less what went back, which has bills
 * of its own with negative amounts.
 */

interface Period {
  /**
   * Falsy means no limit by shop, unless the session brings a shop of its own.
   */
  shopId: string
  start: number
  /**
   * Milliseconds, and inclusive like `start`: a bill made exactly at `end` counts.
   */
  end: number
}

/** The bills of a period. A shop's staff see their own shop. */
export const billsOf = ({ tenant, shop }: Session, { shopId, start, end }: Period) => {
  // The session's shop wins over the one asked for, so staff bound to a shop get its bills
  // whatever id they send.
  const place = shop?.id ?? shopId
  return bills.filter(
    bill =>
      bill.tenantId === tenant.id &&
      (!place || bill.shopId === place) &&
      bill.createdDate >= start &&
      bill.createdDate <= end,
  )
}

/** Those that moved money. */
export const takings = (session: Session, period: Period) =>
  billsOf(session, period).filter(({ orderStatus }) => orderStatus === 'paid')

/**
 * Refunds need no case of their own: a sale for which `paidMoney` gives 100 and a refund of -30
 * come to 70.
 */
export const income = (some: Bill[]) => plus(...some.map(paidMoney))

/** Bills that sold something; those that undo one are not customers. */
export const sales = (some: Bill[]) => some.filter(({ originalId }) => !originalId)

/**
 * Worked out per call, so the day moves on while the process runs. Midnight is that of the
 * process's own time zone.
 */
const today = (shopId: string) => ({ shopId, start: new Date().setHours(0, 0, 0, 0), end: Date.now() })

get('/api/dailyTurnoverData', { fields: { shopId: text } }, ({ shopId }, session) =>
  income(takings(session, today(shopId))),
)
// Adds up payment lines, not bills: one paid 4 in cash and 6 from a card adds 6 here.
get('/api/cardConsumesMoney', { fields: { shopId: text } }, ({ shopId }, session) =>
  plus(
    ...takings(session, today(shopId)).flatMap(({ payDetail }) =>
      payDetail.filter(({ payMode }) => payMode === 'CARD_BALANCE').map(({ money }) => money),
    ),
  ),
)
get(
  '/api/individualTravelerData',
  { fields: { shopId: text, type: number } },
  ({ shopId, type }, session): CustomerFigures => {
    // Type 1 keeps bills without a member, any other type those with one. `!memberId` is taken
    // first and then compared with the flag.
    const theirs = takings(session, today(shopId)).filter(({ memberId }) => !memberId === (type === 1))
    // The two figures cover different bills: a sale of 50 and its refund of -50 give sums 0 but
    // total 1.
    return { sums: income(theirs), total: sales(theirs).length }
  },
)

/* By cashier and by way of payment */

function grouped<Row>(rows: Row[], keyOf: (row: Row) => string) {
  // A Map keeps the order of insertion, so groups come out in the order of their first rows, and
  // rows keep theirs within a group. `inDays` relies on this for the order of its days.
  const groups = new Map<string, Row[]>()
  for (const row of rows) groups.set(keyOf(row), [...(groups.get(keyOf(row)) ?? []), row])
  return [...groups.entries()]
}

/** Each way by which money came in or went back. */
const payments = (bill: Bill) => bill.payDetail.filter(({ isDiscount, money }) => !isDiscount && money)
/**
 * An id without a clerk stands for itself, so those bills still form a group instead of dropping
 * out.
 */
const accountOf = (clerkId: string) => clerks.find(({ id }) => id === clerkId)?.accountId ?? clerkId
const iconOf = (payMode: string) => payModeOf(payMode).icon

get(
  '/api/statsBillByUser',
  { fields: { shopId: text, start: number, end: number } },
  (period, session): CashierTakings[] =>
    grouped(takings(session, period), ({ clerkId }) => accountOf(clerkId)).map(([accountId, theirs]) => {
      const { nickName = '', avatar } = accounts.find(({ id }) => id === accountId) ?? {}
      const ways = grouped(theirs.flatMap(payments), ({ payMode }) => payMode)
      return {
        accountId,
        nickName,
        avatar,
        total: income(theirs),
        list: ways.map(([payType, lines]) => ({
          accountId,
          payType,
          typeName: lines[0].payModeName,
          typeIcon: iconOf(payType),
          money: plus(...lines.map(({ money }) => money)),
        })),
      }
    }),
)

/**
 * Newest first, on a copy, because `sort` would reorder the caller's array.
 */
const byTime = (some: Bill[]) => [...some].sort((one, other) => other.createdDate - one.createdDate)

/** A page of bills in their days; a day's sum covers all its bills, on whatever page they are. */
function inDays<Row>(all: Bill[], some: Bill[], row: (bill: Bill) => Row, money: (bill: Bill) => number): DayOf<Row>[] {
  const dayOf = ({ createdDate }: Bill) => formatDate(createdDate, 'yyyy-MM-dd')
  // `some` arrives newest first, so the days do too. If a day has bills of 10, 20 and 30 and the
  // page holds just the first, its sum is still 60.
  return grouped(some, dayOf).map(([payDate, theirs]) => ({
    payDate,
    week: formatDate(theirs[0].createdDate, 'w'),
    money: plus(...all.filter(bill => dayOf(bill) === payDate).map(money)),
    data: theirs.map(row),
  }))
}

const person = ({ memberId, memberName, mobileNo }: Bill) => ({
  memberId,
  memberName,
  memberMobileNo: mobileNo,
  avatar: members.find(({ id }) => id === memberId)?.avatar,
})
const goodsText = ({ goods = [], cards = [], bizModeName }: Bill) =>
  [...goods.map(({ goodsName }) => goodsName), ...cards.map(({ cardName }) => cardName)].join('、') || bizModeName

getPage(
  '/api/statsBillsListByPayType',
  { fields: { shopId: text, accountId: filled, payType: filled, startTime: number, endTime: number } },
  ({ accountId, payType, startTime: start, endTime: end, shopId }, session) => {
    // Returning an empty array from `flatMap` drops a line, so other ways of payment add nothing.
    // Lines of 4 cash, 6 card and 1 cash give 5 for cash.
    const by = (bill: Bill) => plus(...payments(bill).flatMap(line => (line.payMode === payType ? line.money : [])))
    // A bill needs at least one line of the way asked for; otherwise it would be listed with no
    // money.
    const theirs = byTime(takings(session, { shopId, start, end })).filter(
      bill => accountOf(bill.clerkId) === accountId && payments(bill).some(({ payMode }) => payMode === payType),
    )
    const row = (bill: Bill): PayTypeBill => ({
      ...person(bill),
      money: by(bill),
      goods: goodsText(bill),
      payTime: bill.payTime ?? bill.createdDate,
    })
    return {
      rows: theirs,
      totals: { 'total-money': plus(...theirs.map(by)) },
      shown: (page: Bill[]) => inDays(theirs, page, row, by),
    }
  },
)

/**
 * Partial on purpose of type: a state without a name here takes the fallback given in `row`.
 */
const STATES: Partial<Record<Bill['orderStatus'], string>> = { paid: '已收款', refunding: '退款中', cancel: '已取消' }

getPage('/api/billsList', { fields: { bookId: filled } }, ({ bookId }, { tenant }) => {
  const theirs = byTime(bills.filter(bill => bill.tenantId === tenant.id && bill.bookId === bookId))
  const row = (bill: Bill): BookReceiptBill => ({
    ...person(bill),
    bizId: bill.id,
    orderAmount: plus(...(bill.goods ?? []).map(({ amount }) => amount)),
    money: bill.orderStatus === 'unpaid' ? 0 : paidMoney(bill),
    billMoney: bill.payAmount,
    goods: goodsText(bill),
    payTypeName: payments(bill)
      .map(({ payModeName }) => payModeName)
      .join(','),
    payTypeIcon: payments(bill).map(({ payMode }) => iconOf(payMode))[0],
    payTime: bill.payTime,
    billStatus: bill.orderStatus,
    orderStatus: STATES[bill.orderStatus] ?? '',
    beReversed: bill.beReversed,
    beRefund: bill.beRefund,
    originalId: bill.originalId,
  })
  const isWaiting = ({ orderStatus }: Bill) => orderStatus === 'unpaid'
  return {
    rows: theirs,
    shown: (page: Bill[]): BookDayBills[] => {
      const waiting = page.filter(isWaiting)
      // Summed over every unpaid bill of the book, not just this page's, as the day sums are.
      const billMoney = plus(...theirs.filter(isWaiting).map(({ payAmount }) => payAmount))
      const paid = page.filter(bill => !isWaiting(bill))
      // Unpaid bills stand ahead of the days in a group of their own, which appears only on a page
      // that holds some. For paid days `billMoney` equals `money`.
      return [
        ...(waiting.length ? [{ payDate: '待支付', week: '', money: 0, billMoney, data: waiting.map(row) }] : []),
        ...inDays(theirs, paid, row, paidMoney).map(day => ({ ...day, billMoney: day.money })),
      ]
    },
  }
})

/*
 * Answers requests for today's takings, takings by cashier, the receipts of a book, sales by day
 * and takings by goods, computed from the bills each time. Cashier figures are built from single
 * payment lines through `receipts`, so one bill can be shared among several accounts. Lists and
 * days go by `dateOf`, which `byTime` and `dayOf` both use and must go on sharing, or the days
 * would come out of order. Paged handlers return all rows, with totals over the full list, and
 * those grouped by day add `shown` to lay out a page.
 */
import { formatDate } from '@/core/date'
import { minus, plus, times } from '@/core/money'
import type { CustomerFigures } from '@/store/home'
import type {
  BookDayBills,
  BookReceiptBill,
  CashierTakings,
  DayOf,
  GoodsTakings,
  GoodsTakingsTotals,
  PayTypeBill,
  SalesAnalysis,
  SalesTotals,
} from '@/store/reportForms/types'
import { accounts, clerks } from '../account/people'
import { get, getPage } from '../api'
import { bills, dateOf, holdsMoney, incomeOf, isIncome, paidMoney, type Bill } from '../cashier/ledger'
import { payModeOf } from '../cashier/payModes'
import { filled, number, optional, text, texts } from '../core/fields'
import { members } from '../members/members'
import { billsOf, income, sales, takings } from './reports'

const today = (shopId?: string) => ({ shopId, start: new Date().setHours(0, 0, 0, 0), end: Date.now() })

get('/api/dailyTurnoverData', { fields: { shopId: optional(text) } }, ({ shopId }, session) =>
  income(takings(session, today(shopId))),
)
// A reversed bill adds 0: one with 2 cards sold and a reversed one with 1 give 2.
get('/api/sellCardNumber', { fields: { shopId: optional(text) } }, ({ shopId }, session) =>
  plus(...takings(session, today(shopId)).map(({ soldAmount, beReversed }) => (beReversed ? 0 : soldAmount))),
)
// This is money spent from cards, picked line by line; what is paid in cash on the same bill stays
// out.
get('/api/cardConsumesMoney', { fields: { shopId: optional(text) } }, ({ shopId }, session) =>
  plus(
    ...takings(session, today(shopId)).flatMap(({ payDetail }) =>
      payDetail.filter(({ payMode }) => payMode === 'CARD_BALANCE').map(({ money }) => money),
    ),
  ),
)
get(
  '/api/individualTravelerData',
  { fields: { shopId: optional(text), type: number } },
  ({ shopId, type }, session): CustomerFigures | undefined => {
    // Starts from `billsOf`, not `takings`, because the count below also takes in bills that hold
    // no money. Type 1 means bills without a member, any other type those with one.
    const theirs = billsOf(session, today(shopId)).filter(({ memberId }) => !memberId === (type === 1))
    // With no bills the answer is undefined, not a pair of zeros. Of three bills, one of which
    // holds no money, `total` is 3 and `sums` covers two.
    if (theirs.length) return { sums: income(theirs.filter(holdsMoney)), total: theirs.length }
  },
)

/* By cashier and by way of payment */

function grouped<Row>(rows: Row[], keyOf: (row: Row) => string) {
  // Groups keep the order in which their first rows came. The day lists depend on it, and so does
  // `goodsTakings`, which takes a group's first row as its pattern.
  const groups = new Map<string, Row[]>()
  for (const row of rows) groups.set(keyOf(row), [...(groups.get(keyOf(row)) ?? []), row])
  return [...groups.entries()]
}

/**
 * An unknown clerk id is used as the account id, so the money still shows up under some cashier.
 */
const accountOf = (clerkId: string) => clerks.find(({ id }) => id === clerkId)?.accountId ?? clerkId
/** The money that came in by a bill or went back, with whoever took or gave it. */
const receipts = ({ payDetail, clerkId: maker, nickName }: Bill) =>
  payDetail
    .filter(line => isIncome(line) && line.money)
    .map(({ clerkId = maker, ...line }) => ({ ...line, accountId: accountOf(clerkId), nickName }))
const iconOf = (payMode: string) => payModeOf(payMode).icon

// A payment line counts for the clerk named on it, and for the maker of the bill only if it names
// none. If one clerk opens a bill and another takes 4 in cash, the 4 belongs to the second.
get(
  '/api/statsBillByUser',
  { fields: { shopId: optional(text), start: number, end: number } },
  (period, session): CashierTakings[] =>
    grouped(takings(session, period).flatMap(receipts), ({ accountId }) => accountId).map(([accountId, theirs]) => {
      // Without an account the name on the first receipt serves. These defaults step in for
      // undefined, not for null.
      const { nickName = theirs[0].nickName ?? '', avatar } = accounts.find(({ id }) => id === accountId) ?? {}
      const ways = grouped(theirs, ({ payMode }) => payMode)
      // The total and the list sum the same lines, so the ways of payment add up to the total.
      return {
        accountId,
        nickName,
        avatar,
        total: plus(...theirs.map(({ money }) => money)),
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
 * Newest first by `dateOf`; the time of creation only settles ties. Sorts a copy, leaving the
 * given array as it was.
 */
const byTime = (some: Bill[]) =>
  [...some].sort((one, other) => dateOf(other) - dateOf(one) || other.createdDate - one.createdDate)
const dayOf = (bill: Bill) => formatDate(dateOf(bill), 'yyyy-MM-dd')

/** A page of bills in their days; a day's sum covers all its bills, on whatever page they are. */
function inDays<Row>(all: Bill[], some: Bill[], row: (bill: Bill) => Row, money: (bill: Bill) => number): DayOf<Row>[] {
  // Days appear in the order of `some`, so callers pass bills already sorted by `byTime`.
  return grouped(some, dayOf).map(([payDate, theirs]) => ({
    payDate,
    week: formatDate(payDate, 'w'),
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
  { fields: { shopId: optional(text), accountId: filled, payType: filled, startTime: number, endTime: number } },
  ({ accountId, payType, startTime: start, endTime: end, shopId }, session) => {
    // Account and way of payment must match on the same line. If one clerk took 4 in cash and
    // another 6 by card, asking for the first clerk's card payments finds nothing.
    const taken = (bill: Bill) =>
      receipts(bill).filter(line => line.accountId === accountId && line.payMode === payType)
    const by = (bill: Bill) => plus(...taken(bill).map(({ money }) => money))
    // A bill is listed if the clerk took any part of it, even when someone else made it; `by` then
    // shows just that part.
    const theirs = byTime(takings(session, { shopId, start, end })).filter(bill => taken(bill).length)
    const row = (bill: Bill): PayTypeBill => ({
      ...person(bill),
      money: by(bill),
      goods: goodsText(bill),
      payTime: dateOf(bill),
    })
    return {
      rows: theirs,
      totals: { 'total-money': plus(...theirs.map(by)) },
      // The full list goes in beside the page, because a day's sum needs the bills of other pages
      // too.
      shown: (page: Bill[]) => inDays(theirs, page, row, by),
    }
  },
)

/**
 * The order of the tests decides. A pending request hides everything else, and a refund's own bill
 * is named before the flags are read. `beRefund` without `allRefund` is a part refund; with
 * `allRefund` it falls through to the last line and reads as refunded.
 */
function stateName({ orderStatus, originalId, beReversed, beRefund, allRefund }: Bill) {
  if (orderStatus === 'refund_applying') return '申请退款'
  if (originalId) return '退款'
  if (beRefund && !allRefund) return '部分退款'
  return beReversed || beRefund ? '已退款' : '已收款'
}

/** Each way by which a bill was paid. */
const payments = (bill: Bill) => bill.payDetail.filter(({ isDiscount, money }) => !isDiscount && money)

getPage('/api/billsList', { fields: { bookId: filled } }, ({ bookId }, { tenant }) => {
  const booked = bills.filter(bill => bill.tenantId === tenant.id && bill.bookId === bookId)
  // Refund bills are found by the bill they undo, so one that carries no book id still appears.
  // The search goes one step only, from the booked bills.
  const refunds = bills.filter(({ originalId }) => booked.some(({ id }) => id === originalId))
  // Sorted together, so a refund stands under its own day, which may be later than that of its
  // sale.
  const theirs = byTime([...booked, ...refunds])
  const isWaiting = ({ orderStatus }: Bill) => orderStatus === 'unpaid'
  // Refund bills can carry negative amounts, hence `Math.abs`: -2 pieces show as 2, while `money`
  // keeps its sign. A waiting bill shows no money taken and no time of payment, only what is due
  // in `billMoney`.
  const row = (bill: Bill): BookReceiptBill => ({
    ...person(bill),
    bizId: bill.id,
    orderAmount: plus(...(bill.goods ?? []).map(({ amount }) => Math.abs(amount))),
    money: isWaiting(bill) ? 0 : paidMoney(bill),
    billMoney: bill.payAmount,
    goods: goodsText(bill),
    payTypeName: payments(bill)
      .map(({ payModeName }) => payModeName)
      .join(','),
    payTypeIcon: payments(bill).map(({ payMode }) => iconOf(payMode))[0],
    payTime: isWaiting(bill) ? undefined : dateOf(bill),
    billStatus: bill.orderStatus,
    orderStatus: stateName(bill),
    beReversed: bill.beReversed,
    beRefund: bill.beRefund,
    originalId: bill.originalId,
  })
  return {
    rows: theirs,
    shown: (page: Bill[]): BookDayBills[] => {
      const waiting = page.filter(isWaiting)
      // What is due covers all waiting bills of the book, so the figure is the same on each page
      // that shows the group.
      const billMoney = plus(...theirs.filter(isWaiting).map(({ payAmount }) => payAmount))
      const paid = page.filter(bill => !isWaiting(bill))
      // Waiting bills have no day of payment, so they form one group ahead of the days, left out
      // when the page has none.
      return [
        ...(waiting.length ? [{ payDate: '待支付', week: '', money: 0, billMoney, data: waiting.map(row) }] : []),
        ...inDays(theirs, paid, row, paidMoney).map(day => ({ ...day, billMoney: day.money })),
      ]
    },
  }
})

/* By day and by goods */

const piecesOf = ({ goods = [], cards = [], soldAmount }: Bill) =>
  goods.length ? plus(...goods.map(({ amount }) => amount)) : (soldAmount ?? cards.length)

/**
 * Refunds lower money and pieces but not the number of orders: a sale of 2 pieces and a refund of
 * -2 give 1 order and 0 pieces. A bill without goods counts `soldAmount`, or its card entries if
 * that is not set.
 */
const totalsOf = (some: Bill[]): SalesTotals => ({
  money: income(some),
  countOrder: sales(some).length,
  countGoods: plus(...some.map(piecesOf)),
})

/**
 * A base for chart series; the order count spreads it and then overrides `type` to become bars.
 */
const line = (name: string, data: number[]) => ({ name, type: 'line', data })

get(
  '/api/statisticalAnalysis',
  { fields: { shopId: optional(text), startTime: number, endTime: optional(number) } },
  ({ shopId, startTime: start, endTime: end = Date.now() }, session): SalesAnalysis => {
    const some = byTime(takings(session, { shopId, start, end }))
    const listData = grouped(some, dayOf).map(([payDate, theirs]) => ({ payDate, ...totalsOf(theirs) }))
    // The list runs from the newest day, the chart from the oldest. The copy is needed because
    // `reverse` would turn `listData` round as well.
    const days = [...listData].reverse()
    // Money uses the left axis and orders the right one, whose ticks are at least 1 apart because
    // orders are whole. `slice(5)` cuts the year from the day's label.
    return {
      totalData: totalsOf(some),
      listData,
      eData: {
        color: ['#a3c4f5', '#1a73e8'],
        tooltip: { trigger: 'axis' },
        legend: { data: ['销售笔数', '销售额'] },
        grid: { left: 8, right: 8, bottom: 8, containLabel: true },
        xAxis: { type: 'category', data: days.map(({ payDate }) => payDate.slice(5)) },
        yAxis: [{ type: 'value' }, { type: 'value', splitLine: { show: false }, minInterval: 1 }],
        series: [
          {
            ...line(
              '销售笔数',
              days.map(({ countOrder }) => countOrder),
            ),
            type: 'bar',
            yAxisIndex: 1,
            barMaxWidth: 24,
          },
          line(
            '销售额',
            days.map(({ money }) => money),
          ),
        ],
      },
    }
  },
)

/** What each kind of goods brought, and a bill besides: cards and fees, less what was paid by a card sold before. */
function goodsTakings(some: Bill[]): GoodsTakings[] {
  // The lines of a bill add up to its `incomeOf`. Take goods of 10 and a delivery fee of 3, paid 7
  // in cash and 6 by stored-value card: `paidMoney` is 13 and `incomeOf` 7, so the lines are 10, 3
  // and -6, which make 7.
  const lines = some.flatMap((bill): GoodsTakings[] => {
    // Goods of a bill with nothing paid count as pieces with no money. At full price, 10 of goods
    // would need a line of -10 under fees to balance it.
    const isFree = !paidMoney(bill)
    const goods = (bill.goods ?? []).map(({ goodsName, amount, skus }) => ({
      goodsType: 'goods',
      goodsName: goodsName ?? '',
      coverPic: skus[0]?.coverPic,
      countGoods: amount,
      money: isFree ? 0 : plus(...skus.map(({ saleMoney, price, amount }) => saleMoney ?? times(price, amount))),
    }))
    // Beside goods, the difference is packing and delivery, with 0 pieces because the goods lines
    // already count them. Without goods this line stands for the whole bill and carries its
    // pieces.
    const rest = goods.length
      ? { goodsType: 'packCharge', goodsName: '打包费、配送费', countGoods: 0 }
      : { goodsType: bill.cards?.length ? 'card' : 'other', goodsName: goodsText(bill), countGoods: piecesOf(bill) }
    // Comes out negative: it takes off what the card paid, which is not part of `incomeOf`.
    const byCard = { goodsType: 'card', goodsName: '储值卡支付', countGoods: 0 }
    const besides = [
      { ...rest, money: minus(paidMoney(bill), ...goods.map(({ money }) => money)) },
      { ...byCard, money: minus(incomeOf(bill), paidMoney(bill)) },
    ]
    // Extra lines without money are dropped, but goods stay even at 0, so that their pieces still
    // count.
    return [...goods, ...besides.filter(({ money }) => money)]
  })
  // Goods are merged by type and name, not by id. The type keeps a card apart from goods of the
  // same name. Picture and other details come from the first line.
  return grouped(lines, ({ goodsType, goodsName }) => `${goodsType} ${goodsName}`).map(([, same]) => ({
    ...same[0],
    countGoods: plus(...same.map(({ countGoods }) => countGoods)),
    money: plus(...same.map(({ money }) => money)),
  }))
}

getPage(
  '/api/queryAnalysisDetailGroupGoods',
  { fields: { shopId: text, startTime: number, endTime: number, sort: texts } },
  ({ shopId, startTime: start, endTime: end, sort: [sort = 'money,desc'] }, session) => {
    // A blank shop becomes undefined, as the other handlers pass it when none is given.
    const some = takings(session, { shopId: shopId || undefined, start, end })
    const rows = goodsTakings(some)
    // Only the first sort entry is used. 'num,asc' puts the fewest pieces first; any other column
    // means money, and any direction but 'asc' means largest first.
    const [column, way] = sort.split(',')
    const value = ({ money, countGoods }: GoodsTakings) => (column === 'num' ? countGoods : money)
    // Plus and minus are split over the merged rows, not over single bills. Rows of 10, 3 and -6
    // give 13 and -6, and the two together equal the sum of the rows.
    return {
      rows: rows.sort((one, other) => (way === 'asc' ? 1 : -1) * (value(one) - value(other))),
      totals: {
        'total-money': income(some),
        'total-goods': plus(...some.map(piecesOf)),
        'p-money': plus(...rows.map(({ money }) => Math.max(money, 0))),
        'n-money': plus(...rows.map(({ money }) => Math.min(money, 0))),
      } satisfies GoodsTakingsTotals,
    }
  },
)

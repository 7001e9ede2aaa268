/*
 * Lets a shop's staff list bookings, lead them from step to step, cancel or refund them, change
 * their time or clerk, and load one into the till. Importing it registers the endpoints. Handlers
 * that change something find the booking, check that its state still permits this, and alter the
 * shared row in `bookings` itself; the API layer saves after requests that are not GET. Where
 * money goes back and the state changes too, `payBack` comes first, because it may refuse and must
 * then leave the state as it was.
 */
import { plus } from '@/core/money'
import type { BookBillInfo } from '@/store/biz/types'
import { actionsOf, type BookAction } from '@/store/bookIndustry/rules'
import type {
  BookClerkOption,
  BookRecord,
  BookRefund,
  BookRow,
  BookSource,
  BookStep,
  BookTab,
} from '@/store/bookIndustry/types'
import { accounts, checkRight, clerks, posts, shops, type Clerk, type Session } from '../account/people'
import { get, getPage, post, put } from '../api'
import { bills } from '../cashier/ledger'
import { checkUnbilled } from '../cashier/till'
import { newestFirst, own } from '../core/data'
import { figure, filled, number, oneOf, text } from '../core/fields'
import { refuse } from '../core/refusal'
import { skuOf } from '../goods/goods'
import { memberInfo, memberOf, members } from '../members/members'
import { bookings, moneyLeft, paidBack, payBack, type Booking } from './bookings'

/**
 * A booking names a clerk, but name and picture belong to the account behind that clerk. Gives
 * undefined where either is not found.
 */
const personOf = (clerkId: string) => {
  const clerk = clerks.find(({ id }) => id === clerkId)
  return accounts.find(({ id }) => id === clerk?.accountId)
}

/* Lists */

const isExpired = ({ paidState, bookOnDoorEndTime }: Booking) =>
  paidState === 'BOOKED' && bookOnDoorEndTime < Date.now()

/** What both lists and details show. Spent money is gone like that which was paid back. */
function shown({ clerkId, spent, refunds, skuId, memberId, ...booking }: Booking) {
  const { memberName, mobileNo, avatar } = members.find(({ id }) => id === memberId) ?? {}
  const back = paidBack({ refunds })
  // With 12 of a deposit spent on a bill and 5 paid back, `refundDepositMoney` is 17 while
  // `back.deposit` stays 5. Fields taken out in the signature, such as `spent` and `refunds`, do
  // not reach the answer.
  return { booking: { ...booking, mobileNo, refundDepositMoney: plus(spent, back.deposit) }, memberName, avatar, back }
}

function toRow(row: Booking): BookRow {
  const { booking, memberName, avatar, back } = shown(row)
  return { ...booking, memberMame: memberName, meMavatar: avatar, refundToDoorFee: back.fee }
}

getPage(
  '/api/bookTenantOrderList',
  { fields: { state: text, fromSource: oneOf<BookSource>('bookList', 'myBookList') } },
  ({ state, fromSource }, session) => {
    const isMine = fromSource === 'myBookList'
    // Which right is needed depends on a field, so it cannot be declared as `right`, which is
    // tested before the fields are read.
    checkRight(session, isMine ? '4023' : '4022')
    const { shop, tenant, account } = session
    // A session without a shop sees the bookings of its whole tenant. Accounts are compared as
    // objects, so a booking is mine through whichever clerk entry of my account it was given to.
    // EXPIRE is computed, not stored: an overdue booking keeps BOOKED and turns up under both.
    const isShown = (booking: Booking) =>
      booking.tenantId === tenant.id &&
      (!shop || booking.shopId === shop.id) &&
      (!isMine || personOf(booking.clerkId) === account) &&
      (!state || (state === ('EXPIRE' satisfies BookTab) ? isExpired(booking) : booking.paidState === state))
    const rows = bookings.filter(isShown).sort(newestFirst)
    return { rows, shown: (page: Booking[]) => page.map(toRow) }
  },
)

get('/api/bookOrderDetail', { fields: { orderId: filled } }, ({ orderId }, session): BookRecord => {
  // `row` is kept beside `booking` because `shown` drops `clerkId` and `refunds`, both needed
  // below. `avatar` here is the clerk's, not the member's. `bookRefund` is the first refund with a
  // `cancelState`; those from `applyBookRefund` have none and count only in the totals.
  const row = own(bookings, orderId, session)
  const { booking, memberName, back } = shown(row)
  const { nickName, avatar } = personOf(row.clerkId) ?? {}
  return {
    ...booking,
    memberName,
    nickName,
    avatar,
    shopName: shops.find(({ id }) => id === row.shopId)?.shopName,
    totalRefundDepositMoney: back.deposit,
    totalRefundToDoorFee: back.fee,
    totalRefundCount: row.refunds.length,
    orderCount: bills.filter(({ bookId }) => bookId === row.id).length,
    bookRefund: row.refunds.find(({ cancelState }) => cancelState),
  }
})

/* Steps */

/** The booking, while it still offers the step: another clerk may have taken it meanwhile. */
function bookingFor(action: BookAction, id: string, session: Session) {
  const booking = own(bookings, id, session)
  return actionsOf(booking).includes(action) ? booking : refuse('预约状态已变化，请刷新后重试')
}

/** Ends a booking that nobody will serve, and pays back what is left of its money. */
function end(booking: Booking, { account }: Session, words: BookRefund) {
  // Read before `payBack`, after which nothing is left. A refund of 0 is recorded too, which keeps
  // the reason, and the result tells whether money really went back.
  const left = moneyLeft(booking)
  payBack(booking, left, { operatePerson: account.nickName, ...words })
  return left.deposit + left.fee > 0
}

const STEPS: Record<BookStep, BookAction> = { 1: 'accept', 2: 'visit', 3: 'refuse', 4: 'complete' }
const OUTCOMES = { accept: 'BOOKED', visit: 'TO_DOOR', complete: 'COMPLETE', refuse: 'REFUSE_REFUND' } as const

put(
  '/api/bookReceiveOrder',
  { fields: { bookRecordId: filled, type: oneOf<BookStep>('1', '2', '3', '4'), refundReason: text } },
  ({ bookRecordId, type, refundReason }, session) => {
    // The cast holds because `STEPS` names only actions that `OUTCOMES` covers. A step added to
    // `STEPS` alone would set `paidState` to undefined without a compile error.
    const action = STEPS[type] as keyof typeof OUTCOMES
    const booking = bookingFor(action, bookRecordId, session)
    if (action === 'refuse') end(booking, session, { cancelState: '2', refundReason })
    booking.paidState = OUTCOMES[action]
  },
)

post(
  '/api/cancelBookService',
  { fields: { bookRecordId: filled, cancelReason: text } },
  ({ bookRecordId, cancelReason }, session) => {
    const booking = bookingFor('cancel', bookRecordId, session)
    const hasPaid = end(booking, session, { cancelState: '1', refundReason: cancelReason })
    // A booking with 40 of its deposit left becomes REFUND; one with neither deposit nor fee left
    // becomes CANCEL.
    booking.paidState = hasPaid ? 'REFUND' : 'CANCEL'
  },
)

post(
  '/api/applyBookRefund',
  {
    fields: { bookRecordId: filled, refundToDoorMoney: figure, refundDepositMoney: figure, cancelOtherReason: text },
  },
  ({ bookRecordId, refundToDoorMoney: fee, refundDepositMoney: deposit, cancelOtherReason }, session) => {
    const booking = bookingFor('collect', bookRecordId, session)
    // Negated so that NaN is refused as well. Amounts of -5 and 10 would pass here with their sum
    // of 5, but `payBack` looks at each by itself.
    if (!(deposit + fee > 0)) refuse('请输入退款金额')
    const operatePerson = session.account.nickName
    payBack(booking, { deposit, fee }, { operatePerson, refundOtherReason: cancelOtherReason })
  },
)

/* Another time, another clerk */

const isOpen = ({ paidState }: Booking) => ['UN_PAID', 'PAID', 'BOOKED', 'TO_DOOR'].includes(paidState)

function openBooking(id: string, session: Session) {
  const booking = own(bookings, id, session)
  return isOpen(booking) ? booking : refuse('预约已结束，不能修改')
}

post(
  '/api/changeBookTime',
  { fields: { bookOnDoorStartTime: number, bookOnDoorEndTime: number, bookId: filled } },
  ({ bookId, ...times }, session) => {
    const booking = openBooking(bookId, session)
    if (times.bookOnDoorStartTime < Date.now() || times.bookOnDoorEndTime <= times.bookOnDoorStartTime)
      refuse('该时间不可预约，请重新选择')
    Object.assign(booking, times)
  },
)

const staffOf = ({ shopId }: Booking) =>
  clerks.filter(({ roleId }) => posts.find(({ id }) => id === roleId)?.shopId === shopId)

/** What a clerk has to do besides on the day of a booking. */
const busyWith = ({ id: clerkId }: Clerk, booking: Booking) =>
  bookings.filter(
    other =>
      other.clerkId === clerkId &&
      other !== booking &&
      isOpen(other) &&
      new Date(other.bookOnDoorStartTime).toDateString() === new Date(booking.bookOnDoorStartTime).toDateString(),
  ).length

getPage('/api/queryShopClerkByBookId', { fields: { bookId: filled } }, ({ bookId }, session) => {
  const booking = own(bookings, bookId, session)
  return staffOf(booking).map((clerk): BookClerkOption => {
    const { nickName = '', avatar } = personOf(clerk.id) ?? {}
    return { id: clerk.id, nickName, avatar, orderCount: busyWith(clerk, booking) }
  })
})

post(
  '/api/bookChangeClerk',
  { fields: { bookRecordId: filled, clerkId: text } },
  ({ bookRecordId, clerkId }, session) => {
    const booking = openBooking(bookRecordId, session)
    // Draws on the same `staffOf` as the list of clerks above, so an existing clerk of another
    // shop is refused too.
    if (!staffOf(booking).some(({ id }) => id === clerkId)) refuse('请选择服务人员')
    booking.clerkId = clerkId
  },
)

getPage(
  '/api/queryRefundListByBookId',
  { fields: { bookId: filled } },
  ({ bookId }, session): BookRefund[] => own(bookings, bookId, session).refunds,
)

/* The till */

get('/api/queryBookInfoForBill', { fields: { bookId: filled } }, ({ bookId }, session) => {
  const booking = own(bookings, bookId, session)
  // Comes first, so that a booking with an open or a paid bill is refused before the till loads
  // it.
  checkUnbilled(booking)
  const { goodsId, ...sku } = skuOf(booking.skuId, booking.shopId)
  return {
    member: memberInfo(memberOf(booking.memberId, session)),
    bookInfo: { surplusDepositMoney: moneyLeft(booking).deposit },
    goods: { ...sku, id: goodsId } as unknown as BookBillInfo['goods'],
  } satisfies BookBillInfo
})

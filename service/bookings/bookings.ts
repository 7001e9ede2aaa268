import { minus, plus } from '@/core/money'
import type { BookRecord, BookRefund } from '@/store/bookIndustry/types'
import { newId, table } from '../core/data'
import { refuse } from '../core/refusal'

/** A time that a member has booked for one service, whose name and hours are those of that day. */
export interface Booking extends Pick<
  BookRecord,
  | 'id'
  | 'tenantId'
  | 'shopId'
  | 'paidState'
  | 'configType'
  | 'bookOnDoorStartTime'
  | 'bookOnDoorEndTime'
  | 'goodsName'
  | 'goodsCoverPic'
  | 'bookUserName'
  | 'book_userMobleNo'
  | 'address'
  | 'remark'
  | 'createdDate'
  | 'payDate'
  | 'transactionId'
  | 'businessStartTime'
  | 'businessEndTime'
  | 'serviceInterval'
  | 'advanceBookTime'
> {
  memberId: string
  skuId: string
  /** Who serves; empty until somebody is named. */
  clerkId: string
  depositMoney: number
  toDoorFee: number
  /** Yuan of the deposit that bills have taken. */
  spent: number
  refunds: Refund[]
}

type Refund = BookRefund & { refundDepositMoney: number; refundTo_doorFee: number }

export const bookings = table<Booking>('bookRecords')

/** What was paid back so far. */
export const paidBack = ({ refunds }: Pick<Booking, 'refunds'>) => ({
  deposit: plus(...refunds.map(({ refundDepositMoney }) => refundDepositMoney)),
  fee: plus(...refunds.map(row => row.refundTo_doorFee)),
})

export function moneyLeft(booking: Booking) {
  const { deposit, fee } = paidBack(booking)
  return { deposit: minus(booking.depositMoney, booking.spent, deposit), fee: minus(booking.toDoorFee, fee) }
}

/** Pays back a part of what is left, or nothing, as when a booking without a deposit is cancelled. */
export function payBack(booking: Booking, { deposit, fee }: { deposit: number; fee: number }, words: BookRefund) {
  const left = moneyLeft(booking)
  if (!(deposit >= 0 && fee >= 0) || deposit > left.deposit || fee > left.fee) refuse('退款金额超出可退金额')
  booking.refunds.push({
    id: newId(),
    refundTime: Date.now(),
    outRefundNo: `R${Date.now()}${booking.refunds.length}`,
    ...words,
    refundDepositMoney: deposit,
    refundTo_doorFee: fee,
  })
}

/** Spends the deposit of a member's booking; a negative amount gives it back. */
export function useDeposit(bookId: string | undefined, memberId: string | undefined, money: number) {
  const booking =
    bookings.find(one => one.id === bookId && one.memberId === memberId) ?? refuse('该预约不属于此会员，不能使用押金')
  if (money > moneyLeft(booking).deposit) refuse('预约押金不足')
  booking.spent = plus(booking.spent, money)
}

export function depositLeft(bookId: string) {
  const booking = bookings.find(({ id }) => id === bookId)
  return booking && moneyLeft(booking).deposit
}

import { minus } from '@/core/money'
import { table } from '../core/data'
import { refuse } from '../core/refusal'

/** A time that a member has booked for one service. */
export interface Booking {
  id: string
  tenantId: string
  shopId: string
  memberId: string
  skuId: string
  /** Yuan paid in advance, and what is left of them. */
  deposit: number
  surplusDepositMoney: number
  createdDate: number
}

export const bookings = table<Booking>('bookings')

/** Spends a booking's deposit; a negative amount gives it back. */
export function useDeposit(bookId: string, money: number) {
  const booking = bookings.find(({ id }) => id === bookId) ?? refuse('预约不存在或已删除')
  if (money > booking.surplusDepositMoney) refuse('预约押金不足')
  booking.surplusDepositMoney = minus(booking.surplusDepositMoney, money)
}

export const depositLeft = (bookId: string) => bookings.find(({ id }) => id === bookId)?.surplusDepositMoney

import { minus } from '@/core/money'
import type { BookBillInfo } from '@/store/biz/types'
import { get } from '../api'
import { own, table } from '../core/data'
import { filled } from '../core/fields'
import { refuse } from '../core/refusal'
import { skuOf } from '../goods/goods'
import { memberInfo, memberOf } from '../members/members'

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

get('/api/queryBookInfoForBill', { fields: { bookId: filled } }, ({ bookId }, session) => {
  const booking = own(bookings, bookId, session)
  const { goodsId, ...sku } = skuOf(booking.skuId, booking.shopId)
  const { surplusDepositMoney } = booking
  return {
    member: memberInfo(memberOf(booking.memberId, session)),
    bookInfo: { surplusDepositMoney },
    goods: { ...sku, id: goodsId } as unknown as BookBillInfo['goods'],
  } satisfies BookBillInfo
})

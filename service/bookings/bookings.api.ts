import type { BookBillInfo } from '@/store/biz/types'
import { get } from '../api'
import { own } from '../core/data'
import { filled } from '../core/fields'
import { skuOf } from '../goods/goods'
import { memberInfo, memberOf } from '../members/members'
import { bookings } from './bookings'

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

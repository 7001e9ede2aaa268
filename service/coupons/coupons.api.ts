/*
 * Serves the till's coupon requests: which coupons fit a bill, what a member holds, what a code
 * stands for, and the write-off. The routes check the fields and whose coupon it is, then leave
 * states, refusals and amounts to the functions of `coupons`.
 */
import type { UsableCouponQuery } from '@/store/coupon/types'
import { get, getPage, post } from '../api'
import { figure, filled, number, text } from '../core/fields'
import { refuse } from '../core/refusal'
import { memberOf } from '../members/members'
import {
  couponsOf,
  definitionOf,
  held,
  heldCoupons,
  memberCoupon,
  usableCoupons,
  useRefusal,
  writeOff,
} from './coupons'

const useFlag = (value: unknown, name: string) => (number(value, name) ? 1 : 0)

getPage<UsableCouponQuery>(
  '/api/queryUsableCouponList',
  {
    fields: {
      memberId: filled,
      shopId: text,
      useBuyCard: useFlag,
      withStoreCard: useFlag,
      discountPreMoney: figure,
      discountAfterMoney: figure,
    },
  },
  (query, session) => usableCoupons(session, query),
)

/* In the member's hands */

getPage('/api/queryMemberCouponList', { fields: { memberId: filled, state: text } }, ({ memberId, state }, session) => {
  const { id } = memberOf(memberId, session)
  // Both branches filter into a new array, so the sort leaves the table's own order alone.
  return (state === '1' ? couponsOf(id) : heldCoupons.filter(coupon => coupon.memberId === id))
    .sort((one, other) => other.receiveTime - one.receiveTime)
    .map(coupon => memberCoupon(coupon, session))
})

get('/api/coupon/queryCouponDetailByCouponCode', { fields: { couponCode: filled } }, ({ couponCode }, session) => {
  const coupon = heldCoupons.find(coupon => coupon.couponCode === couponCode) ?? refuse('优惠券不存在，请核对券码')
  const { tenantId, alliance } = definitionOf(coupon)
  // An enterprise that hands out an ally's coupon may look it up too, though useRefusal lets only
  // the issuer write it off.
  if (![tenantId, alliance?.tenantId].includes(session.tenant.id)) refuse('非本企业的优惠券，不能核销')
  return memberCoupon(coupon, session)
})

post('/api/coupon/writeOff/', { fields: { id: filled } }, ({ id }, session) => {
  const coupon = held(id)
  // writeOff checks nothing itself and would overwrite an earlier usedDate.
  const refusal = useRefusal(coupon, session)
  if (refusal) refuse(refusal)
  writeOff(coupon)
})

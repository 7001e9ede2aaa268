/*
 * Answers the shop's requests about orders for coupon bags: the list, one order, its coupons,
 * refunds and remarks. Orders are read from one table, and their state, mode, buyer and coupons
 * are worked out from it for each answer. A refund answer takes one of two ways: without a mode it
 * goes to the till, otherwise to the bag order.
 */
import type { CouponBagOrder, CouponBagOrderDetail } from '@/store/coupon/types'
import { checkRight } from '../account/people'
import { get, getPage, post } from '../api'
import { audit, type Audit } from '../cashier/refunds'
import { among, newestFirst, ofTenant, own } from '../core/data'
import { filled, list, number, oneOf, text, texts } from '../core/fields'
import { refuse } from '../core/refusal'
import { bags } from './couponBags'
import {
  auditRefund,
  bagOrders,
  bizModeOf,
  buyerOf,
  couponsLine,
  delivered,
  foundBy,
  orderQuestion,
  orderState,
  type BagOrder,
} from './couponOrders'
import { memberCoupon, stateOf, type HeldCoupon } from './coupons'

/** All, expired, passed on and used; each coupon counts for one of the last three at most. */
function couponState(order: BagOrder) {
  const coupons = delivered(order)
  // The order of the tests decides. A used coupon counts as used even if it was passed on first,
  // and an expired one in other hands counts as passed on.
  const fate = (coupon: HeldCoupon) =>
    coupon.usedDate ? 'used' : coupon.memberId !== order.memberId ? 'passedOn' : stateOf(coupon)
  const count = (wanted: string) => coupons.filter(coupon => fate(coupon) === wanted).length
  // The position gives each number its meaning. Five coupons, of which one expired, one was passed
  // on and two were used, give 5-1-1-2; the fifth shows only in the first number.
  return [coupons.length, count('expire'), count('passedOn'), count('used')].join('-')
}

function orderRow(order: BagOrder): CouponBagOrder {
  const { id, payMoney, outTradeNo, createdDate, shopRemark, application } = order
  const { memberName, mobileNo = '', avatar } = buyerOf(order) ?? {}
  // This relies on deleted bags staying in the table with a mark. If their rows were removed, one
  // old order would break the whole list.
  const { couponBagName, swiperImages, bagImgs } = bags.find(bag => bag.id === order.couponBagId)!
  return {
    id,
    bizMode: bizModeOf(order),
    recordDetailState: orderState(order),
    refundState: application?.state,
    couponState: couponState(order),
    avatar,
    memberName,
    mobileNo,
    coverImgs: bagImgs || swiperImages,
    title: couponBagName,
    coupons: couponsLine(order),
    payMoney,
    outTradeNo,
    createdDate,
    shopRemark,
  }
}

// Rows are made before they are filtered, because mode and state are not stored in that form but
// worked out in orderRow.
getPage(
  '/api/coupon/buyCouponOrderList',
  { fields: { state: text, bizModes: texts, ...orderQuestion } },
  ({ state, bizModes, ...question }, { tenant }) =>
    bagOrders
      .filter(ofTenant(tenant.id))
      .sort(newestFirst)
      .map(orderRow)
      .filter(({ bizMode, recordDetailState }) => {
        // An order whose coupons are in use is a paid one.
        const tab = recordDetailState === 'VERIFICATION' ? 'PAID' : recordDetailState
        return among(bizModes, bizMode) && (!state || tab === state)
      })
      .filter(order => foundBy(question, order, order.outTradeNo)),
)

get('/api/coupon/buyCouponOrderDetail', { fields: { id: filled } }, ({ id }, session): CouponBagOrderDetail => {
  const order = own(bagOrders, id, session)
  const { memberId, couponBagId: bagId, payMoney, outTradeNo, createdDate, payDate, refundDate, shopRemark } = order
  const { memberName: nickName, mobileNo = '', avatar } = buyerOf(order) ?? {}
  const state = orderState(order)
  return {
    id,
    state,
    recordState: state,
    applyInfo: order.application,
    couponState: couponState(order),
    avatar,
    nickName,
    mobileNo,
    memberId,
    bagId,
    payMoney,
    outTradeNo,
    createdDate,
    payDate,
    refundDate,
    shopRemark,
  }
})

get('/api/couponListByOrderDetail', { fields: { orderId: filled } }, ({ orderId }, session) =>
  delivered(own(bagOrders, orderId, session)).map(coupon => memberCoupon(coupon, session)),
)

/* Answers of the shop. The till's own orders come here too, without a mode. */

const looksAfter = { right: '3042' }
/**
 * Serves as the reader of a field below and is also called by hand where the mode may be empty.
 */
const bagOnly = oneOf('couponBag')

post<Audit & { bizMode: string }>(
  '/api/order/refundAudit',
  {
    fields: {
      bizMode: text,
      orderId: filled,
      state: oneOf('PASS', 'REFUSE'),
      payList: list({ payMode: filled, refMoney: number }),
    },
  },
  ({ bizMode, ...answer }, session) => {
    // The till's orders leave here, before the right for bag orders is asked for; that is why the
    // right is not among the options, as it is for the remark.
    if (!bizMode) return void audit(session, answer)
    bagOnly(bizMode, 'bizMode')
    checkRight(session, looksAfter.right)
    const { orderId, state } = answer
    const order = own(bagOrders, orderId, session)
    // The order's own mode decides, not the one that was sent, since orders from campaigns lie in
    // the same table. The payList is used only by the till.
    return bizModeOf(order) === 'couponBag' ? auditRefund(order, state) : refuse('请在活动的订单中处理')
  },
)

// The new remark replaces the old one, and void keeps it out of the answer.
post(
  '/api/order/saveShopRemark',
  { ...looksAfter, fields: { id: filled, bizMode: bagOnly, remark: text } },
  ({ id, remark }, session) => void (own(bagOrders, id, session).shopRemark = remark),
)

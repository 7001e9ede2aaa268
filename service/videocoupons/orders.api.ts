/*
 * Serves the orders of video coupon activities: a purchase made for a customer, the list, the
 * detail and the decision on a refund. The orders live in `bagOrders`, so `activityOf` decides
 * which of them belong here, and `row` may only be given orders that passed it. Placing, paying
 * and refunding are left to the shared order functions; this code picks the order, checks whose it
 * is and shapes the answer.
 */
import type { VideoCouponOrder, VideoCouponOrderDetail } from '@/store/videoCoupon/types'
import type { Session } from '../account/people'
import { get, getPage, open, post } from '../api'
import { newestFirst, own } from '../core/data'
import { filled, oneOf, text } from '../core/fields'
import { refuse } from '../core/refusal'
import {
  askForRefund,
  auditRefund,
  bagOrders,
  buyerOf,
  couponsLine,
  foundBy,
  orderQuestion,
  orderState,
  pay,
  place,
  saleRefusal,
  type BagOrder,
} from '../coupons/couponOrders'
import { memberCalled } from '../members/members'
import { activities } from './activities'
import { promote } from './promotions'

/** Plays the customer, who buys in an app of her own; a friend may have shown her the activity. */
open.post(
  '/standin/buyActivity',
  { fields: { title: filled, mobileNo: filled, promoter: text, refundReason: text } },
  ({ title, mobileNo, promoter, refundReason }) => {
    // Every business of the demonstration has the same ones; the main one comes last.
    const activity = activities.filter(one => one.title === title && !one.deleted).pop() ?? refuse('没有这个活动')
    // Has the shape of a session, so that buyer and friend are both looked up within the business
    // that runs the activity.
    const tenant = { tenant: { id: activity.tenantId } }
    const buyer = memberCalled(mobileNo, tenant) ?? refuse('没有这个会员')
    // Checked before `place`, so a refused sale leaves no order behind.
    const refusal = saleRefusal(activity, buyer.id)
    if (refusal) refuse(refusal)
    // The order of steps matters: the order must exist before it can be paid or credited to a
    // friend, and a refund is asked for last, on an order already paid.
    const order = place(activity, { memberId: buyer.id, payMoney: activity.collagePrice })
    pay(order)
    const friend = promoter && memberCalled(promoter, tenant)
    // An empty or unknown promoter does not stop the sale; it just goes uncredited.
    if (friend) promote(activity, order, friend.id)
    if (refundReason) askForRefund(order, refundReason)
    return order.outTradeNo
  },
)

/**
 * Gives undefined for an order whose campaign is not in `activities`, which the list and
 * `ownOrder` use to leave it out.
 */
const activityOf = ({ campaignId }: BagOrder) => activities.find(({ id }) => id === campaignId)

function row(order: BagOrder): VideoCouponOrder {
  const { id, payMoney, outTradeNo, createdDate, payDate, refundDate } = order
  const { title, swiperImages } = activityOf(order)!
  const { avatar, memberName, mobileNo = '' } = buyerOf(order) ?? {}
  return {
    id,
    state: orderState(order),
    title,
    swiperImages,
    coupons: couponsLine(order),
    money: payMoney,
    outOrderNo: outTradeNo,
    avatar,
    memberName,
    mobileNo,
    createdDate,
    payDate,
    refundDate,
  }
}

// The state is filtered after `row`, because `orderState` works it out there. `foundBy` gets the
// order number separately, as the row calls it `outOrderNo`.
getPage(
  '/api/videoCoupon/videoOrderList',
  { fields: { state: text, ...orderQuestion } },
  ({ state, ...question }, { tenant }) =>
    bagOrders
      .filter(order => order.tenantId === tenant.id && activityOf(order))
      .sort(newestFirst)
      .map(row)
      .filter(order => (!state || order.state === state) && foundBy(question, order, order.outOrderNo)),
)

/**
 * An order of the same tenant that came from some other campaign is refused as if it did not
 * exist.
 */
function ownOrder(id: string, session: Session) {
  const order = own(bagOrders, id, session)
  return activityOf(order) ? order : refuse('数据不存在或已删除')
}

get('/api/videoCoupon/orderDetail', { fields: { orderId: filled } }, ({ orderId }, session) => {
  const order = ownOrder(orderId, session)
  const { id, payMoney, outTradeNo, createdDate, payDate, application } = order
  const { title, swiperImages, oriPrice } = activityOf(order)!
  const { memberName: nickName, mobileNo = '' } = buyerOf(order) ?? {}
  // `transactionId` appears only if money moved: an order of 0 yuan has none even when paid.
  // Otherwise it is built from the order number, `17` giving `4200017`.
  const detail: VideoCouponOrderDetail = {
    id,
    state: orderState(order),
    title,
    swiperImages,
    payMoney,
    price: oriPrice,
    outTradeNo,
    transactionId: payDate && payMoney ? `42000${outTradeNo}` : undefined,
    nickName,
    mobileNo,
    createdDate,
    payDate,
    applyInfo: application,
  }
  // The answer is a list with this one order in it.
  return [detail]
})

post(
  '/api/videoCoupon/refundAudit',
  { right: '3080', fields: { collageRecordDetailId: filled, state: oneOf('PASS', 'REFUSE') } },
  ({ collageRecordDetailId, state }, session) => {
    // Despite its name, `collageRecordDetailId` is matched against the order's id.
    const { recordDetailState } = auditRefund(ownOrder(collageRecordDetailId, session), state)
    return { recordDetailState }
  },
)

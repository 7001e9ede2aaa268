/*
 * Lets a customer buy goods alone or in a group, and lets the shop list orders, answer refunds and
 * follow groups. A purchase places and pays an order, joins it to a group and settles; both lists
 * settle before they read, so they show groups whose time has just run out as ended. orderRow
 * combines an order with its goods, buyer and group, and serves the order list as well as the
 * detail.
 */
import { plus } from '@/core/money'
import type { CollageOrderDetail, CollageRecord, JoinRecord } from '@/store/collage/types'
import type { Session } from '../account/people'
import { get, getPage, open, post } from '../api'
import { add, newestFirst, own } from '../core/data'
import { filled, flag, oneOf, text } from '../core/fields'
import { refuse } from '../core/refusal'
import {
  askForRefund,
  bagOrders,
  buyerOf,
  couponsLine,
  foundBy,
  freeze,
  orderQuestion,
  orderState,
  pay,
  place,
  saleRefusal,
  type BagOrder,
} from '../coupons/couponOrders'
import { memberCalled } from '../members/members'
import {
  answerRefund,
  goodsOf,
  groupGoods,
  groupOf,
  groups,
  groupState,
  ordersOf,
  settleGroups,
  soldOf,
} from './groupGoods'

/** Plays the customer, who buys alone or joins the group that waits, or opens one, in an app of her own. */
open.post(
  '/standin/buyGroupGoods',
  { fields: { title: filled, mobileNo: filled, alone: flag, refundReason: text } },
  ({ title, mobileNo, alone, refundReason }) => {
    // Has to run before a group is chosen, or the buyer could join one whose time is already over.
    settleGroups()
    const goods = groupGoods.find(one => one.title === title && !one.deleted) ?? refuse('没有这个商品')
    // This route gets no session, so the tenant is taken from the goods and the member is looked
    // up there.
    const buyer = memberCalled(mobileNo, { tenant: { id: goods.tenantId } }) ?? refuse('没有这个会员')
    const refusal = saleRefusal(goods, buyer.id)
    if (refusal) refuse(refusal)
    const ofGoods = groups.filter(({ goodsId }) => goodsId === goods.id)
    const waiting = ofGoods.find(group => groupState(group) === 'WAIT_JOIN')
    // Groups that have ended count too. With a maximum of 2 and two groups on record, a buyer can
    // still join one that waits, but cannot open a third.
    if (!alone && !waiting && goods.maxCollageNum > 0 && ofGoods.length >= goods.maxCollageNum) refuse('团已开满')

    const order = place(goods, { memberId: buyer.id, payMoney: alone ? goods.oriPrice : goods.collagePrice })
    // Payment comes before settling, because settleGroups counts only orders in PAID.
    pay(order)
    if (!alone) {
      const { tenantId, id: goodsId } = goods
      const group = waiting ?? add(groups, { tenantId, goodsId, createdDate: order.createdDate, joins: [] })
      group.joins.push({ orderId: order.id, time: order.createdDate })
      // Freezing comes before settling. If this buyer fills the group, complete unfreezes the
      // coupons at once; the other way round they would stay frozen in a complete group.
      freeze(order, true)
      settleGroups()
    }
    // Asked only after settling, so the buyer still counts as PAID and can fill the last place. In
    // a group of two the second buyer completes it and then has an open application.
    if (refundReason) askForRefund(order, refundReason)
    return order.outTradeNo
  },
)

/**
 * Gives undefined for an order of another campaign, which is how the list and ownOrder keep such
 * orders out. orderRow relies on that check having been made.
 */
const goodsOfOrder = ({ campaignId }: BagOrder) => groupGoods.find(({ id }) => id === campaignId)

function orderRow(order: BagOrder): CollageOrderDetail {
  const { id, outTradeNo, payMoney, createdDate, payDate, refundDate, application } = order
  const { title, swiperImages } = goodsOfOrder(order)!
  const { memberName, avatar, mobileNo = '' } = buyerOf(order) ?? {}
  // Without a group the order was bought alone: recordState stays undefined, and the time of
  // payment stands in for the time of completion.
  const group = groupOf(order)
  return {
    id,
    outOrderNo: outTradeNo,
    state: orderState(order),
    recordState: group && groupState(group),
    title,
    swiperImages,
    coupons: couponsLine(order),
    money: payMoney,
    memberAvatar: avatar,
    memberName,
    mobileNo,
    refundApply: application && `${application.createdDate},${application.refundReason}`,
    createdDate,
    payDate,
    outTime: refundDate,
    accedeTime: group ? group.accedeTime : payDate,
    applyInfo: application,
  }
}

/**
 * These look at finished rows, since the tabs need the group's state as well as the order's. A
 * cancelled order shows up under "all" alone.
 */
const TABS: Record<string, (order: CollageOrderDetail) => boolean> = {
  all: () => true,
  unPay: ({ state }) => state === 'UN_PAID',
  waitJoin: ({ state, recordState }) => state === 'PAID' && recordState === 'WAIT_JOIN',
  // An order bought alone has no recordState, so it belongs here as soon as it is paid.
  accede: ({ state, recordState }) => state === 'VERIFICATION' || (state === 'PAID' && recordState !== 'WAIT_JOIN'),
  refunding: ({ state }) => state === 'REFUNDING',
  refund: ({ state }) => state === 'REFUND',
}

getPage(
  '/api/collage/shopCollageListV2',
  { fields: { state: oneOf(...Object.keys(TABS)), ...orderQuestion } },
  ({ state, ...question }, { tenant }) => {
    settleGroups()
    // The filter makes a new array, so sorting does not reorder the table.
    return bagOrders
      .filter(order => order.tenantId === tenant.id && goodsOfOrder(order))
      .sort(newestFirst)
      .map(orderRow)
      .filter(TABS[state])
      .filter(order => foundBy(question, order, order.outOrderNo))
  },
)

function ownOrder(id: string, session: Session) {
  const order = own(bagOrders, id, session)
  return goodsOfOrder(order) ? order : refuse('数据不存在或已删除')
}

get('/api/collage/CollageDetail', { fields: { collageDetailId: filled } }, ({ collageDetailId }, session) => {
  settleGroups()
  // The detail sends three fields under other names than the list does, and wraps the single order
  // in an array.
  const {
    outOrderNo: outTradeNo,
    money: payMoney,
    memberName: nickName,
    ...order
  } = orderRow(ownOrder(collageDetailId, session))
  return [{ ...order, outTradeNo, payMoney, nickName }]
})

post(
  '/api/collage/refundAudit',
  { right: '3090', fields: { collageRecordDetailId: filled, state: oneOf('PASS', 'REFUSE') } },
  ({ collageRecordDetailId, state }, session) => {
    const { recordDetailState } = answerRefund(ownOrder(collageRecordDetailId, session), state)
    return { recordDetailState }
  },
)

/* Groups */

getPage(
  '/api/collage/collageStatisticsList',
  { fields: { state: oneOf('', 'WAIT_JOIN', 'ACCEDE', 'UN_JOIN'), goodsId: text } },
  ({ state, goodsId }, { tenant }) => {
    settleGroups()
    // Narrowing the goods to the tenant also narrows the groups, because a group is listed only
    // when its goods are in this array.
    const goods = groupGoods.filter(one => one.tenantId === tenant.id && (!goodsId || one.id === goodsId))
    // The totals cover the chosen goods, including sales to people who bought alone. The state
    // filter changes the rows but not these sums.
    const sold = goods.flatMap(soldOf)
    return {
      rows: groups
        .filter(group => goods.includes(goodsOf(group)) && (!state || groupState(group) === state))
        .sort(newestFirst)
        .map((group): CollageRecord => {
          const { id, title, swiperImages, collageMemberNum, collagePrice, oriPrice, activityEndTime } = goodsOf(group)
          return {
            recordId: group.id,
            goodsId: id,
            title,
            swiper_images: swiperImages,
            state: groupState(group),
            collageMemberNum,
            hasCount: ordersOf(group).length,
            collage_price: collagePrice,
            price: oriPrice,
            activity_end_time: activityEndTime,
          }
        }),
      totals: {
        collageTotalViews: plus(...goods.map(({ views }) => views)),
        collageTotalCount: sold.length,
        collageTotalMoney: plus(...sold.map(({ payMoney }) => payMoney)),
      },
    }
  },
)

get('/api/collage/joinCollageRecordDetail', { fields: { collageRecordId: filled } }, ({ collageRecordId }, session) =>
  own(groups, collageRecordId, session)
    .joins.flatMap(({ orderId, time, left }, at) => {
      const { avatar, memberName, mobileNo } = buyerOf(own(bagOrders, orderId, session)) ?? {}
      // The first join leads, and keeps that mark even after leaving, since the position in joins
      // does not change.
      const entry = { avatar, memberName, mobileNo, regimentalCommander: at ? 0 : 1 }
      const joined: JoinRecord = { ...entry, id: `${orderId}-join`, rdTime: time, rdType: 'join' }
      // Somebody who left yields two entries, told apart by the ending of their ids. The sort then
      // puts each at its own time among the others.
      return left ? [joined, { ...entry, id: `${orderId}-out`, rdTime: left, rdType: 'out' }] : joined
    })
    .sort((one, other) => one.rdTime - other.rdTime),
)

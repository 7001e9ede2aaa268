/*
 * Holds what is sold to groups, the groups themselves and the rules by which a group ends. A group
 * keeps only order ids; its state is worked out from two end times and the states of those orders,
 * so groups and orders have to change together. settleGroups ends groups through complete, which
 * unfreezes coupons, or dissolve, which gives money back. Nothing here runs it on a timer, so a
 * caller that needs current states calls it first.
 */
import { HOUR } from '@/core/date'
import type { CollageGoods, CollageGoodsDetail, GroupState } from '@/store/collage/types'
import { table } from '../core/data'
import { campaignTable, isOver, shelfState, type Campaign } from '../coupons/campaigns'
import { bags } from '../coupons/couponBags'
import { auditRefund, bagOrders, freeze, refund, type BagOrder } from '../coupons/couponOrders'
import { fileType } from '../files'

type Pictures = 'swiperImages' | 'detailImages' | 'shareImg' | 'poster'

/** Sells a coupon bag to groups. */
export interface GroupGoods extends Campaign, Record<Pictures | 'shareTitle' | 'description', string> {
  autoCollage: boolean
  collageMemberNum: number
  /** Groups, and hours for each of them; less than 0 is no limit. */
  maxCollageNum: number
  noCollageTimeNum: number
  views: number
}

export const groupGoods = campaignTable<GroupGoods>('collage')

/** Buyers who wait for each other. Their coupons are frozen until the group is complete. */
export interface Group {
  id: string
  tenantId: string
  goodsId: string
  createdDate: number
  /** In their order; the first one leads. */
  joins: { orderId: string; time: number; left?: number }[]
  /**
   * Both times are unset while a group runs. Once either is set, settleGroups and answerRefund
   * leave the group as it is.
   */
  accedeTime?: number
  failedTime?: number
}

export const groups = table<Group>('collageGroups')

export const goodsOf = ({ goodsId }: Group) => groupGoods.find(({ id }) => id === goodsId)!
/**
 * Looks at joins of people who left too, so their orders still lead to the group. An order bought
 * alone gives undefined.
 */
export const groupOf = ({ id }: BagOrder) => groups.find(({ joins }) => joins.some(({ orderId }) => orderId === id))

const orderOf = (id: string) => bagOrders.find(order => order.id === id)!
/**
 * Leaves out those who left, so head counts, states and refunds concern only the members who
 * remain.
 */
export const ordersOf = ({ joins }: Group) => joins.filter(({ left }) => !left).map(({ orderId }) => orderOf(orderId))

/**
 * An end time decides before the orders are looked at. A running group that everybody has left is
 * WAIT_JOIN, since no order in it is unpaid.
 */
export function groupState(group: Group): GroupState {
  if (group.accedeTime) return 'ACCEDE'
  if (group.failedTime) return 'UN_JOIN'
  return ordersOf(group).some(({ state }) => state === 'UN_PAID') ? 'WAIT_PAY' : 'WAIT_JOIN'
}

export function complete(group: Group, time: number) {
  group.accedeTime = time
  for (const order of ordersOf(group)) if (order.state === 'PAID') freeze(order, false)
}

/**
 * An order in REFUNDING goes through the audit, which answers its open application. Orders of
 * people who left are not in the list, so they are not paid back twice.
 */
export function dissolve(group: Group, time: number) {
  group.failedTime = time
  for (const order of ordersOf(group))
    if (order.state === 'PAID') refund(order, time)
    else if (order.state === 'REFUNDING') auditRefund(order, 'PASS')
    else if (order.state === 'UN_PAID') order.state = 'CANCEL'
}

/** The shop's answer to a buyer, who then leaves a group that still waits, or waits on with it. */
export function answerRefund(order: BagOrder, state: 'PASS' | 'REFUSE') {
  // The audit comes first: if it throws, the join stays as it was.
  const answer = auditRefund(order, state)
  const group = groupOf(order)
  if (group && !group.accedeTime && !group.failedTime) {
    // The join gets a leave time and is not removed, so the group's history can show both moments.
    // A refused buyer stays, and the coupons are frozen again because the group is not complete.
    if (state === 'PASS') group.joins.find(({ orderId }) => orderId === order.id)!.left = Date.now()
    else freeze(order, true)
  }
  return answer
}

/** Ends the groups that are full, and those whose time is over, as their goods say. */
export function settleGroups(now = Date.now()) {
  for (const group of groups.filter(({ accedeTime, failedTime }) => !accedeTime && !failedTime)) {
    const goods = goodsOf(group)
    // A member who has asked for a refund fills no place: two PAID and one REFUNDING do not
    // complete a group of three.
    const paid = ordersOf(group).filter(({ state }) => state === 'PAID').length
    // Zero hours mean no limit, just like a negative number. Infinity is never before now, and
    // Math.min below then picks now.
    const until = goods.noCollageTimeNum > 0 ? group.createdDate + goods.noCollageTimeNum * HOUR : Infinity
    const isLate = goods.deleted || until < now || isOver(goods, now)
    // With autoCollage a late group of three completes with a single paid member, but with none it
    // is dissolved. The time written is the deadline when that has passed, not the later moment at
    // which somebody looked.
    if (paid >= goods.collageMemberNum || (isLate && goods.autoCollage && paid)) complete(group, Math.min(now, until))
    else if (isLate) dissolve(group, Math.min(now, until))
  }
}

/** Everybody who has paid, alone or in a group. */
export const soldOf = ({ id }: GroupGoods) =>
  bagOrders.filter(({ campaignId, receiptId, state }) => campaignId === id && receiptId && state !== 'REFUND')

export function goodsRow(goods: GroupGoods): CollageGoods {
  const { id, title, activityStartTime, activityEndTime, stock, views, collagePrice, couponBagId } = goods
  const { swiperImages, shareTitle, shareImg, poster } = goods
  return {
    id,
    title,
    state: shelfState(goods),
    swiperImages,
    activityStartTime,
    activityEndTime,
    stock,
    views,
    collagePrice,
    shareTitle,
    shareImg,
    poster,
    couponBagId,
    couponBagName: bags.find(bag => bag.id === couponBagId)!.couponBagName,
    expireState: isOver(goods) || undefined,
  }
}

/**
 * The carousel is a comma-separated list of file ids, and empty parts are dropped: 'a,,b' gives
 * two pictures. The count includes people who bought alone.
 */
export const goodsDetail = (goods: GroupGoods): CollageGoodsDetail => ({
  id: goods.id,
  title: goods.title,
  description: goods.description,
  stock: goods.stock,
  price: goods.oriPrice,
  collage_price: goods.collagePrice,
  share_title: goods.shareTitle,
  share_img: goods.shareImg,
  poster: goods.poster,
  swiperImgs: goods.swiperImages.split(',').flatMap(id => (id ? { id, type: fileType(id) } : [])),
  swiper_images: goods.swiperImages,
  detail_images: goods.detailImages,
  activity_start_time: goods.activityStartTime,
  activity_end_time: goods.activityEndTime,
  validity_end_time: goods.validityEndTime ?? '',
  auto_collage: goods.autoCollage,
  regimental_commander_free: false,
  collage_member_num: goods.collageMemberNum,
  max_collage_num: goods.maxCollageNum,
  no_collage_time_num: goods.noCollageTimeNum,
  limit_order_num: goods.limitOrderNum,
  hasCount: soldOf(goods).length,
})

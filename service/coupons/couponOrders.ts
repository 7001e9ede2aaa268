import { formatDate, MINUTE } from '@/core/date'
import { COUPON_KINDS } from '@/store/coupon/face'
import type { BagOrderState, CouponBagOrder, RefundState } from '@/store/coupon/types'
import { add, mentions, table } from '../core/data'
import { number, optional, text } from '../core/fields'
import { refuse } from '../core/refusal'
import { members } from '../members/members'
import { campaignOf, isOver, kindOf, shelfState, type Campaign } from './campaigns'
import { bags, receive, takeBag } from './couponBags'
import { definitionOf, heldCoupons } from './coupons'

/** A customer's purchase of a bag. Customers buy in an app of their own: here orders are only looked after. */
export interface BagOrder {
  id: string
  tenantId: string
  memberId: string
  couponBagId: string
  /** The campaign that sold it. */
  campaignId?: string
  /** The set that the order delivered. */
  receiptId?: string
  state: Exclude<BagOrderState, 'VERIFICATION'>
  application?: { state: RefundState; refundReason: string; refundImg: string; createdDate?: number }
  payMoney: number
  outTradeNo: string
  createdDate: number
  payDate?: number
  /** While it lies ahead the money is on its way. */
  refundDate?: number
  /** The customer's bank takes its time. */
  slowBank?: boolean
  shopRemark?: string
}

export const bagOrders = table<BagOrder>('couponBagOrders')

export const buyerOf = ({ memberId }: BagOrder) => members.find(({ id }) => id === memberId)

const MODES = { collage: 'collage', video: 'videoCoupon' } as const

export function bizModeOf({ campaignId }: BagOrder): CouponBagOrder['bizMode'] {
  const campaign = campaignOf(campaignId)
  return campaign ? MODES[kindOf(campaign)] : 'couponBag'
}

/* Lists */

/** What all lists of orders are narrowed by. */
export const orderQuestion = {
  startTime: optional(number),
  endTime: optional(number),
  memberTxt: text,
  goodsTxt: text,
  searchWords: text,
}
type OrderQuestion = { [Name in keyof typeof orderQuestion]: ReturnType<(typeof orderQuestion)[Name]> }

interface Listed {
  createdDate: number
  title: string
  memberName?: string
  mobileNo: string
}

export const foundBy = (
  { startTime = 0, endTime = Infinity, memberTxt, goodsTxt, searchWords }: OrderQuestion,
  { createdDate, title, memberName, mobileNo }: Listed,
  orderNo: string,
) =>
  createdDate >= startTime &&
  createdDate <= endTime &&
  mentions(memberTxt, memberName, mobileNo) &&
  mentions(goodsTxt, title) &&
  mentions(searchWords, title, orderNo, memberName)

/** What an order brings, in one line. */
export const couponsLine = ({ couponBagId }: BagOrder) =>
  bags
    .find(({ id }) => id === couponBagId)!
    .contents.map(definitionOf)
    .map(({ couponName, discountType }) => `${couponName}(${COUPON_KINDS[discountType]})`)
    .join('、')

/** The coupons that an order brought. */
export const delivered = ({ receiptId }: BagOrder) =>
  receiptId ? heldCoupons.filter(coupon => coupon.receiptId === receiptId) : []

/** Paid, until the first coupon is used. */
export function orderState(order: BagOrder): BagOrderState {
  if (order.state === 'REFUND' && order.refundDate! > Date.now()) return 'REFUNDING'
  return order.state === 'PAID' && delivered(order).some(({ usedDate }) => usedDate) ? 'VERIFICATION' : order.state
}

/** Frozen coupons can't be used. */
export function freeze(order: BagOrder, isFrozen: boolean) {
  for (const coupon of delivered(order)) coupon.mark = isFrozen ? 'frozen' : undefined
}

/* Campaigns */

type Sale = Pick<BagOrder, 'memberId' | 'payMoney'> & Partial<BagOrder>

/** An order through a campaign, which need not be paid. */
export const place = (campaign: Campaign, { createdDate = Date.now(), ...sale }: Sale) =>
  add<BagOrder>(bagOrders, {
    tenantId: campaign.tenantId,
    couponBagId: campaign.couponBagId,
    campaignId: campaign.id,
    state: 'UN_PAID',
    outTradeNo: formatDate(createdDate, 'yyyyMMddHHmmss') + String(bagOrders.length % 10_000).padStart(4, '0'),
    createdDate,
    ...sale,
  })

/** The buyer gets the bag's coupons on the campaign's terms. */
export function pay(order: BagOrder, payDate = Date.now()) {
  const campaign = campaignOf(order.campaignId)!
  const bag = bags.find(({ id }) => id === order.couponBagId)!
  const terms = { useEndTime: campaign.validityEndTime, shopIds: campaign.shopList }
  const channel = kindOf(campaign) === 'collage' ? 'collage' : 'video_coupon'
  const receipt = receive(bag, order.memberId, channel, payDate, terms) ?? refuse('券包已领完')
  campaign.stock--
  return Object.assign(order, { state: 'PAID', payDate, receiptId: receipt.id })
}

/** Why a customer cannot buy now; nothing when she can. */
export function saleRefusal(campaign: Campaign, memberId: string, now = Date.now()) {
  const state = shelfState(campaign)
  if (state === 'SELL_OUT') return '商品已售罄'
  if (state !== 'RACKING' || campaign.deleted) return '商品已下架'
  if (campaign.activityStartTime > now) return '活动还未开始'
  if (isOver(campaign, now)) return '活动已结束'
  const bought = bagOrders.filter(
    ({ campaignId, state, ...order }) =>
      campaignId === campaign.id && order.memberId === memberId && (state === 'PAID' || state === 'REFUNDING'),
  )
  if (campaign.limitOrderNum > 0 && bought.length >= campaign.limitOrderNum) return '已达到限购次数'
}

/* Refunds */

export function askForRefund(order: BagOrder, refundReason: string, refundImg = '[]', createdDate = Date.now()) {
  freeze(order, true)
  Object.assign(order, { state: 'REFUNDING', application: { state: 'AUDIT', refundReason, refundImg, createdDate } })
}

/** Ends an order with its coupons, and gives the set back. */
export function refund(order: BagOrder, now = Date.now()) {
  Object.assign(order, { state: 'REFUND', refundDate: now + (order.slowBank ? MINUTE : 0) })
  if (order.receiptId) takeBag(order.receiptId)
  const campaign = campaignOf(order.campaignId)
  if (campaign) campaign.stock++
}

/** The shop's answer, which counts once; it may also refund a paid order that nobody has asked about. */
export function auditRefund(order: BagOrder, state: 'PASS' | 'REFUSE') {
  const { application } = order
  const asked = application?.state === 'AUDIT'
  if (!asked && (state === 'REFUSE' || order.state !== 'PAID')) refuse('该订单已处理，请刷新后查看')
  if (application) application.state = state
  if (state === 'PASS') refund(order)
  else {
    order.state = 'PAID'
    freeze(order, false)
  }
  return { recordDetailState: orderState(order), refundState: application?.state }
}

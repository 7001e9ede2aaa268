/*
 * Serves the commissions earned by members who brought a buyer: records, totals, detail and
 * settlement. A commission's state is not stored but derived by `commissionState` on each request,
 * from the promotion and its order. Settling stamps `rewardIssueTime` on the promotion, and from
 * then on it reads as `issued` in the list and the totals. Paying by `weixin` also goes through
 * `payCommission` for the tenant, while `offline` only records the payment.
 */
import { minus, plus } from '@/core/money'
import type { PromotionDetail, PromotionRecord, PromotionTotals } from '@/store/videoCoupon/types'
import { tenantNamed } from '../account/people'
import { get, getPage, open, post } from '../api'
import { mentions, newestFirst, ofTenant, own } from '../core/data'
import { figure, filled, number, oneOf, optional, text } from '../core/fields'
import { refuse } from '../core/refusal'
import { orderState } from '../coupons/couponOrders'
import { balanceOf, payCommission } from '../marketing/commission'
import { members } from '../members/members'
import { activities } from './activities'
import { commissionState, orderOf, planOf, promotions, writeDateOf, type Promotion } from './promotions'

/**
 * Undefined when no member has the id; `row` then leaves name and picture out.
 */
const memberOf = (wanted: string) => members.find(({ id }) => id === wanted)

/** For settlement the member is who gets the money. */
function row(promotion: Promotion, forSettlement: boolean): PromotionRecord {
  const { id, rewardMoney, rewardDateType, rewardDays, rewardIssueTime, promoterId } = promotion
  const { payMoney, createdDate, memberId, campaignId } = orderOf(promotion)
  const promoter = memberOf(promoterId)
  // The `promoteMember` fields name the promoter either way; only `memberName` and `memberAvatar`
  // switch between promoter and buyer.
  const shown = forSettlement ? promoter : memberOf(memberId)
  return {
    id,
    state: commissionState(promotion),
    title: activities.find(({ id }) => id === campaignId)!.title,
    money: payMoney,
    createdDate,
    promoteMemberName: promoter?.memberName,
    promoteMemberAvatar: promoter?.avatar,
    memberName: shown?.memberName,
    memberAvatar: shown?.avatar,
    rewardMoney,
    rewardDateType,
    rewardDays,
    planIssueTime: planOf(promotion),
    rewardIssueTime,
  }
}

// Type `0` asks for the settlement view. An end of 0 leaves a range open. A commission not yet
// issued counts as time 0 against `accountStartTime` and as Infinity against `accountEndTime`, so
// setting either bound drops it, while with neither set it stays.
getPage(
  '/api/videoCoupon/promotionRecordList',
  {
    fields: {
      state: text,
      type: optional(text),
      goodsName: text,
      startTime: figure,
      endTime: figure,
      accountStartTime: figure,
      accountEndTime: figure,
    },
  },
  ({ state, type, goodsName, startTime, endTime, accountStartTime, accountEndTime }, { tenant }) =>
    promotions
      .filter(ofTenant(tenant.id))
      .map(promotion => row(promotion, type === '0'))
      .filter(record => !state || record.state === state)
      .filter(({ title }) => mentions(goodsName, title))
      .filter(({ createdDate }) => createdDate >= startTime && createdDate <= (endTime || Infinity))
      .filter(({ rewardIssueTime = 0 }) => rewardIssueTime >= accountStartTime)
      .filter(({ rewardIssueTime = Infinity }) => !accountEndTime || rewardIssueTime <= accountEndTime)
      .sort(newestFirst),
)

get('/api/videoCoupon/promotionRecordStatistics', {}, (_, { tenant }): PromotionTotals => {
  // The state is worked out once per record here, as the sums below go through the records several
  // times.
  const records = promotions.filter(ofTenant(tenant.id)).map(one => ({ ...one, state: commissionState(one) }))
  const sum = (...states: string[]) =>
    plus(...records.filter(({ state }) => states.includes(state)).map(({ rewardMoney }) => rewardMoney))
  // States `none` and `refund_none` are in no sum. With 2 yuan issued, 3.5 waiting and 1 on its
  // way, the total is 6.5.
  return {
    totalMoney: sum('issued', 'not_issue', 'route'),
    totalIssue: sum('issued'),
    totalNotIssue: sum('not_issue'),
    totalRoute: sum('route'),
    totalNotIssueCount: records.filter(({ state }) => state === 'not_issue').length,
  }
})

get(
  '/api/videoCoupon/promotionRecordDetail',
  { fields: { recordDetailId: filled } },
  ({ recordDetailId }, session): PromotionDetail => {
    const promotion = own(promotions, recordDetailId, session)
    const order = orderOf(promotion)
    // The buyer's view of the row, with the order's and the visit's data added.
    return {
      ...row(promotion, false),
      orderNo: order.outTradeNo,
      orderState: orderState(order),
      refundDate: order.refundDate,
      viewsDate: promotion.viewsDate,
      views: promotion.views,
      writeDate: writeDateOf(order),
      rewardIssueType: promotion.rewardIssueType,
    }
  },
)

post(
  '/api/videoCoupon/modifyPromoteSettle',
  {
    right: '3080',
    fields: {
      // Accepts the number 1 as well as the text `1`, since the value is made a string before the
      // check.
      type: value => oneOf('0', '1')(String(value), 'type'),
      recordId: text,
      rewardIssueType: oneOf('offline', 'weixin'),
    },
  },
  ({ type, recordId, rewardIssueType }, { tenant }) => {
    // Type `1` settles whatever is waiting in the tenant and ignores `recordId`; type `0` settles
    // that one record.
    const wanted = type === '1' ? promotions.filter(ofTenant(tenant.id)) : [own(promotions, recordId, { tenant })]
    // Drops what is issued, refunded or still open, so sending the same request twice finds
    // nothing waiting and pays nothing again.
    const waiting = wanted.filter(promotion => commissionState(promotion) === 'not_issue')
    if (!waiting.length) refuse('没有待支付的佣金，请刷新后查看')
    // One payment covers the whole sum, and it comes before the marking: if it throws, no
    // promotion is stamped as issued.
    if (rewardIssueType === 'weixin') payCommission(tenant.id, plus(...waiting.map(({ rewardMoney }) => rewardMoney)))
    for (const promotion of waiting) Object.assign(promotion, { rewardIssueType, rewardIssueTime: Date.now() })
  },
)

/** Plays the same business on another phone, which pays commissions until so much is left. */
open.post('/standin/spendCommission', { fields: { tenantName: filled, left: number } }, ({ tenantName, left }) => {
  const { id } = tenantNamed(tenantName)
  // Pays out the difference: a balance of 50 with 8 to be left spends 42.
  payCommission(id, minus(balanceOf(id), left))
})

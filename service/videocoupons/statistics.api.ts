/*
 * Answers the statistics of video coupon activities: totals, four daily charts and the list of
 * sales. The totals and charts all start from `happened`, which picks the tenant's activities and
 * gathers their reactions, comments and paid orders within the period. The charts differ only in
 * which of those rows they draw as lines. The list of sales stands apart: it needs one activity
 * and knows no period.
 */
import { plus } from '@/core/money'
import type { ActivitySale, ActivityTotals } from '@/store/videoCoupon/types'
import type { Session } from '../account/people'
import { get, getPage } from '../api'
import { newestFirst } from '../core/data'
import { filled, number, optional, text } from '../core/fields'
import { ownCampaign } from '../coupons/campaigns'
import { dailyChart } from '../coupons/couponCharts'
import { bagOrders } from '../coupons/couponOrders'
import { members } from '../members/members'
import { activities, comments, reactions, type Reaction } from './activities'

interface Period {
  goodsId: string
  startTime?: number
  endTime?: number
}
/**
 * An empty `goodsId` means all activities of the tenant; a missing time leaves that side open.
 */
const period = { goodsId: text, startTime: optional(number), endTime: optional(number) }

/**
 * Both ends belong to the period. The row's `createdDate` decides, so an order counts on the day
 * it was placed, not the day it was paid.
 */
const within =
  ({ startTime = 0, endTime = Infinity }: Period) =>
  ({ createdDate }: { createdDate: number }) =>
    createdDate >= startTime && createdDate <= endTime

/** What happened in one activity, or in all of them, in the period that was asked for. */
function happened(query: Period, { tenant }: Session) {
  // The id of another tenant's activity leaves this set empty, so the answer is zeros, not a
  // refusal.
  const wanted = new Set(
    activities
      .filter(({ id, tenantId }) => tenantId === tenant.id && (!query.goodsId || id === query.goodsId))
      .map(({ id }) => id),
  )
  const seen = reactions.filter(({ activityId }) => wanted.has(activityId)).filter(within(query))
  const count = (kind: Reaction['kind']) => seen.filter(one => one.kind === kind)
  // Orders need a `payDate`, so unpaid ones are left out, but those refunded later still count.
  return {
    views: count('view'),
    likes: count('like'),
    shares: count('share'),
    comments: comments.filter(({ activityId }) => wanted.has(activityId)).filter(within(query)),
    orders: bagOrders.filter(({ campaignId = '', payDate }) => wanted.has(campaignId) && payDate).filter(within(query)),
  }
}
/**
 * Derived from the function, so a new kind of row added there can be used by the charts without a
 * second declaration.
 */
type Happened = ReturnType<typeof happened>

get('/api/videoCoupon/statisticsVideoActivity', { fields: period }, (query, session): ActivityTotals => {
  const { likes, comments, shares, orders } = happened(query, session)
  return {
    countLike: likes.length,
    countComment: comments.length,
    countShare: shares.length,
    countOrder: orders.length,
    totalMoney: plus(...orders.map(({ payMoney }) => payMoney)),
  }
})

const times = (rows: { createdDate: number }[]) => rows.map(({ createdDate }) => createdDate)

/** The app draws these as they are, with their legend. */
const chart = (path: string, lines: (all: Happened) => Record<string, { createdDate: number }[]>) =>
  get(path, { fields: period }, (query, session) => {
    // The keys of the object become the names of the lines, in the order they are written.
    const named = Object.entries(lines(happened(query, session))).map(([name, rows]) => ({ name, times: times(rows) }))
    const options = dailyChart(named, { from: query.startTime, to: query.endTime })
    // Two colours, as each chart below draws two lines; a third line would need one more.
    const color = ['#a3c4f5', '#1a73e8']
    const grid = { ...options.grid, top: 40 }
    return { eData: { ...options, color, legend: { icon: 'circle', itemWidth: 8 }, grid } }
  })

// Refunded orders are a part of the first line and are drawn at the time they were placed, not
// when the money went back.
chart('/api/videoCoupon/statisticsOrderDetail', ({ orders }) => ({
  下单量: orders,
  退单量: orders.filter(({ state }) => state === 'REFUND'),
}))
chart('/api/videoCoupon/statisticsViewsDetail', ({ views, orders }) => ({ 浏览量: views, 下单量: orders }))
chart('/api/videoCoupon/statisticsLikeDetail', ({ likes, shares }) => ({ 点赞量: likes, 分享量: shares }))
// The waiting comments are also contained in the first line, so the two must not be added up.
chart('/api/videoCoupon/statisticsCommentDetail', ({ comments }) => ({
  评论量: comments,
  待审核: comments.filter(({ state }) => state === 'AUDIT'),
}))

getPage('/api/videoCoupon/saleDetailByPage', { fields: { goodsId: filled } }, ({ goodsId }, session) => {
  // Unlike the charts, this looks the activity up through the session before any order is read.
  const { id: campaignId } = ownCampaign(activities, goodsId, session)
  return bagOrders
    .filter(order => order.campaignId === campaignId && order.payDate)
    .sort(newestFirst)
    .map(({ id, memberId, createdDate, payMoney }): ActivitySale => {
      const { memberName, mobileNo = '' } = members.find(member => member.id === memberId) ?? {}
      return { id, memberName, createdDate, money: payMoney, mobileNo }
    })
})

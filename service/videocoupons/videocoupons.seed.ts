/*
 * Fills the tables with sample activities for each tenant, together with orders, promotions,
 * reactions and comments. Activities come first, because the rest refers to them; orders then run
 * through the real functions for paying and refunding, so their states arise as they would in use.
 * Variety comes from remainders of the position in a list, not from chance, so the same members
 * and activities give the same pattern each time. Dates are counted back from now, which keeps
 * some activities running, some over and some ahead.
 */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { DAY, endOfDay, HOUR } from '@/core/date'
import type { CommentState } from '@/store/videoCoupon/types'
import { shops, tenants } from '../account/people'
import { add, daysAgo, newId, ofTenant, seed } from '../core/data'
import { bags } from '../coupons/couponBags'
import { askForRefund, delivered, pay, place, refund, type BagOrder } from '../coupons/couponOrders'
import { draw, store } from '../files'
import { members } from '../members/members'
import { activities, comments, commentTemplates, reactions, type Activity } from './activities'
import { commissionState, planOf, promote } from './promotions'

/** Title, bag, price, and from so many days ago to so many; negative ones lie ahead. */
const ACTIVITIES: [string, string, number, number, number, Partial<Activity>?][] = [
  ['主厨探店：三分钟看懂招牌菜', '探店视频礼', 0, 12, -18, { limitOrderNum: 1 }],
  ['周末双人套餐限时抢', '望京店周末券包', 19.9, 20, -10, { rewardDateType: 'buy', rewardDays: 0, userRewardMoney: 2 }],
  ['生日月惊喜，好友同享', '生日惊喜包', 9.9, 8, -30, { rewardDays: 7, userRewardMoney: 3.5 }],
  ['开卡礼提前领', '开卡礼', 1, 5, -3, { stock: 0, openReward: false }],
  ['周年庆直播返场', '周年庆四季超值大礼包', 99, 2, -60, { onShelf: false }],
  ['下月新品尝鲜', '新客见面礼', 0, -7, -37, { onShelf: false, publishTime: undefined }],
  ['双十二预热', '生日惊喜包', 12, -3, -20],
  ['夏日冰饮节', '往期券包5', 5, 80, 50],
  ['老客回馈', '往期券包8', 8, 120, 90, { onShelf: false, openReward: false }],
]

function seedActivities(tenantId: string) {
  // Stored once per tenant; the tenant's video activities share this one file.
  const film = store('video/webm', readFileSync(join(import.meta.dirname, 'film.webm')))
  return ACTIVITIES.map(([title, bagName, collagePrice, from, to, rest], at) => {
    // Each bag named in `ACTIVITIES` must exist for every tenant, as a missing one would fail at
    // `bag.id`.
    const bag = bags.filter(ofTenant(tenantId)).find(({ couponBagName }) => couponBagName === bagName)!
    // Positions 0, 3 and 6 become image activities with three drawn pictures, the others show the
    // film. The same remainder sets `type` and `mediaUrl` below, so the three must change
    // together.
    const ids = at % 3 ? [film] : ['招牌', '环境', '菜单'].map(text => draw(text))
    // `rest` is spread last so that a line's own values win, such as a stock of 0. A price of 19.9
    // gives an `oriPrice` of 49.8. Positions 2 and 6 get a `validityEndTime` 30 days after their
    // end, while 3 and 7 have no poster, which shows the screens with such fields empty or filled.
    return add<Activity>(activities, {
      tenantId,
      title,
      couponBagId: bag.id,
      couponBagName: bagName,
      stock: Math.min(50, bag.stock),
      oriPrice: collagePrice * 2 + 10,
      collagePrice,
      shopList: shops.filter(ofTenant(tenantId)).map(({ id }) => id),
      activityStartTime: daysAgo(from),
      activityEndTime: daysAgo(to),
      limitOrderNum: 0,
      validityEndTime: at % 4 === 2 ? endOfDay(daysAgo(to - 30)) : undefined,
      onShelf: true,
      publishTime: daysAgo(from + 1),
      createdDate: daysAgo(from + 2),
      ...(at % 3 ? { type: 'video', videoId: film } : { type: 'image', imageIds: ids }),
      mediaUrl: ids.map(id => ({ id, type: at % 3 ? 'VIDEO' : 'IMAGE' })),
      showTime: 3,
      shareTitle: title,
      shareImg: draw('分享'),
      swiperImages: draw(title.slice(0, 4)),
      poster: at % 4 === 3 ? '' : draw(title.slice(0, 8), 'poster'),
      carousel: at % 2 ? '' : [draw('一'), draw('二'), draw('三')].join(),
      openReward: true,
      userRewardMoney: 1,
      rewardDateType: 'writeOff',
      rewardDays: 0,
      bogusLike: 1280 * (at + 1),
      bogusComment: 36,
      bogusShare: 12 * at,
      bogusCommentList: commentTemplates.slice(0, at % 6).map(comment => ({ ...comment, id: newId() })),
      checked: false,
      ...rest,
    })
  })
}

/**
 * Buyers take these in turn, the tenth starting over. `SLOW` is paid and then asked back like
 * `REFUNDING`, but its order is placed with `slowBank` set.
 */
const FATES = ['PAID', 'USED', 'REFUNDING', 'UN_PAID', 'USED', 'REFUND', 'PAID', 'CANCEL', 'SLOW'] as const

/** Most buyers were brought by somebody who had shared the activity. */
function seedOrders(sold: Activity[], memberIds: string[]) {
  memberIds.forEach((memberId, at) => {
    // Deals the buyers out over the activities in turn. Each member buys once, and `sold` must not
    // be empty, or there is no activity to pick.
    const activity = sold[at % sold.length]
    const fate = FATES[at % FATES.length]
    const since = Math.max(activity.activityStartTime, daysAgo(40))
    const until = Math.min(activity.activityEndTime, daysAgo(0.1))
    // Spreads the orders backwards from `until`. For an activity that began 20 days ago and is
    // still running, the sixth of ten buyers orders about 10 days ago.
    const createdDate = until - ((until - since) * at) / memberIds.length
    const isPaid = fate !== 'UN_PAID' && fate !== 'CANCEL'
    // Paid orders also begin as `UN_PAID`; `settle` moves them on, with a payment 20 seconds after
    // the order.
    const order = place(activity, {
      memberId,
      payMoney: activity.collagePrice,
      createdDate,
      state: fate === 'CANCEL' ? 'CANCEL' : 'UN_PAID',
      slowBank: fate === 'SLOW',
    })
    if (isPaid) settle(order, fate, createdDate + 20_000)
    // Every fifth buyer, starting with the first, came without a promoter.
    if (at % 5 === 0) return
    const promotion = promote(activity, order, memberIds[(at * 7 + 3) % memberIds.length], {
      viewsDate: createdDate - (at % 3) * HOUR,
      views: 1 + (at % 4),
    })
    // Read after `settle`, so refunded orders and those with an open request are passed over. Only
    // commissions due over three days ago are marked as issued, one day after they fell due; the
    // newer ones stay waiting for the settlement screen.
    const due = commissionState(promotion) === 'not_issue' && planOf(promotion)!
    if (due && due < daysAgo(3))
      Object.assign(promotion, { rewardIssueTime: due + DAY, rewardIssueType: at % 2 ? 'weixin' : 'offline' })
  })
}

/**
 * Takes a paid order as far as its fate goes: `PAID` stops after the payment, `USED` after one
 * coupon, `REFUNDING` and `SLOW` at the request, and `REFUND` goes through to the end.
 */
function settle(order: BagOrder, fate: (typeof FATES)[number], payDate: number) {
  pay(order, payDate)
  // Capped at now, as an order paid within the last day would otherwise be used or asked back in
  // the future.
  const usedDate = Math.min(payDate + DAY, Date.now())
  // Only the first coupon is used, which leaves a bag of several partly used.
  if (fate === 'USED') for (const coupon of delivered(order).slice(0, 1)) coupon.usedDate = usedDate
  if (fate === 'PAID' || fate === 'USED') return
  askForRefund(order, '买错了，想换一个活动', `[${draw('截图')}, ${draw('小票')}]`, usedDate)
  if (fate === 'REFUND') refund(order, usedDate)
}

const SAID = [
  '味道真不错，周末还去',
  '请问节假日可以用吗？',
  '排队有点久，不过值得',
  '加我微信返现<b>100</b>',
  '地址在哪里',
]
/**
 * As long as `SAID`, and read with the same position, so each text always meets the same state:
 * the fourth, an advertisement, is the refused one. Adding to one list alone breaks the pairing.
 */
const COMMENT_STATES: CommentState[] = ['AUDIT', 'PASS', 'AUDIT', 'REFUSE', 'PASS']

function seedReactions(
  { id: activityId, tenantId, activityStartTime, activityEndTime }: Activity,
  memberIds: string[],
) {
  const until = Math.min(activityEndTime, Date.now())
  memberIds.forEach((memberId, at) => {
    // Spreads the members back over at most 90% of the running time. Ten days in, the sixth of ten
    // members acted 4.5 days ago.
    const createdDate = until - (((until - activityStartTime) * at) / memberIds.length) * 0.9
    const of = { activityId, tenantId, createdDate }
    // One to four views per member: position 6 gives three. Every third member also likes, every
    // seventh shares, and those at odd positions comment.
    for (let more = 0; more <= at % 4; more++) reactions.push({ ...of, kind: 'view' })
    if (at % 3 === 0) reactions.push({ ...of, kind: 'like' })
    if (at % 7 === 0) reactions.push({ ...of, kind: 'share' })
    // Comments go through `add`, which supplies the id that auditing needs; reactions have none
    // and are pushed directly.
    if (at % 2)
      add(comments, {
        ...of,
        memberId,
        commentContent: SAID[at % SAID.length].repeat(at % 13 === 1 ? 4 : 1),
        state: COMMENT_STATES[at % COMMENT_STATES.length],
      })
  })
}

seed(activities, () => {
  for (const { id: tenantId } of tenants) {
    const memberIds = members.filter(ofTenant(tenantId)).map(({ id }) => id)
    const made = seedActivities(tenantId)
    // Activities still ahead get neither orders nor reactions. One without stock is looked at and
    // commented on, but not sold.
    const begun = made.filter(({ activityStartTime }) => activityStartTime < Date.now())
    seedOrders(
      begun.filter(({ stock }) => stock),
      memberIds,
    )
    for (const activity of begun) seedReactions(activity, memberIds)
  }
})

/*
 * Holds the activities with the reactions and comments that customers leave on them, and turns an
 * activity into the shapes the app shows. Nothing is counted in advance: participants, views,
 * likes and sales are worked out from the orders, reactions and comments on each call.
 * `activityRow` gives the short form for lists, `activityDetail` the full one, and both rely on
 * `soldBy` for what counts as a sale.
 */
import { plus } from '@/core/money'
import type {
  ActivityForm,
  ActivityRow,
  CommentState,
  PresetComment,
  VideoCouponActivity,
} from '@/store/videoCoupon/types'
import { shops } from '../account/people'
import { table } from '../core/data'
import { campaignTable, isOver, shelfState, type Campaign } from '../coupons/campaigns'
import { bagInfo, bags } from '../coupons/couponBags'
import { bagOrders } from '../coupons/couponOrders'

/**
 * The form's fields without those `Campaign` already declares, and without `medialUrl`, which is
 * kept as the parsed `mediaUrl` instead.
 */
type Terms = Omit<ActivityForm, keyof Campaign | 'medialUrl' | 'checkValidityEndTimem'>

export interface Activity extends Campaign, Terms {
  /** Each file by its own kind, whatever `type`, `videoId` and `imageIds` still name. */
  mediaUrl: VideoCouponActivity['mediaUrl']
}

/** Somebody looked at an activity, liked it or passed it on. */
export interface Reaction {
  tenantId: string
  activityId: string
  kind: 'view' | 'like' | 'share'
  createdDate: number
}

/**
 * `state` is `AUDIT` while the comment waits for a decision; `activityRow` counts just those,
 * `activityDetail` counts them all.
 */
interface Comment {
  id: string
  tenantId: string
  activityId: string
  memberId: string
  commentContent: string
  state: CommentState
  createdDate: number
}

export const activities = campaignTable<Activity>('video')
export const reactions = table<Reaction>('videoReactions')
export const comments = table<Comment>('videoComments')

/**
 * Ids come from the position, `template0` to `template4`, so moving a line changes its id.
 */
export const commentTemplates = [
  ['小鹿', '离公司很近，下班就去试试'],
  ['吃货阿明', '味道很好，分量也足，已经推荐给同事了'],
  ['', '这个价格太划算了！'],
  ['Lily', '环境安静，适合和闺蜜一起去'],
  ['老顾客', '刚开店的时候就常来，服务一直很贴心'],
].map(([nickName, commentContent], at): PresetComment => ({ id: `template${at}`, nickName, commentContent }))

/**
 * Takes the activity first and returns a filter that fits reactions and comments alike, as both
 * carry `activityId`.
 */
export const isOf =
  ({ id }: Activity) =>
  ({ activityId }: { activityId: string }) =>
    activityId === id

/** The place of its tab: not started, on, over. */
export function tabOf({ activityStartTime, activityEndTime }: Activity, now = Date.now()) {
  // The end is tested first, and both comparisons are strict: an activity is on at the very moment
  // it starts and at the very moment it ends.
  if (activityEndTime < now) return 2
  return activityStartTime > now ? 0 : 1
}

/** Whatever was paid or free, also what was given back since. */
const soldBy = ({ id }: Activity) => bagOrders.filter(({ campaignId, payDate }) => campaignId === id && payDate)
/**
 * Counts people, not orders: three paid orders by two members give 2.
 */
const participants = (activity: Activity) => new Set(soldBy(activity).map(({ memberId }) => memberId)).size

export function activityRow(activity: Activity): ActivityRow {
  const { id, title, swiperImages, activityStartTime, activityEndTime, poster, shareTitle, shareImg } = activity
  return {
    id,
    title,
    state: shelfState(activity),
    swiperImages,
    activityStartTime,
    activityEndTime,
    hasCount: participants(activity),
    poster,
    shareTitle,
    shareImg,
    commentApplyCount: comments.filter(isOf(activity)).filter(({ state }) => state === 'AUDIT').length,
    expireState: isOver(activity),
  }
}

/**
 * `oriPrice` and `shopList` are taken out because the answer carries them differently, as `price`
 * and as shops with their names. `whole` puts them back for the helpers, which expect a complete
 * activity. The bag must still exist, since its coupons are read without a check.
 */
export function activityDetail({ oriPrice, shopList, ...activity }: Activity): VideoCouponActivity {
  const whole = { ...activity, oriPrice, shopList }
  const sold = soldBy(whole)
  const seen = reactions.filter(isOf(whole))
  const count = (wanted: Reaction['kind']) => seen.filter(({ kind }) => kind === wanted).length
  return {
    ...activity,
    price: oriPrice,
    shopList: shops.filter(({ id }) => shopList.includes(id)).map(({ id, shopName }) => ({ id, shopName })),
    coupons: bagInfo(bags.find(({ id }) => id === activity.couponBagId)!).coupons,
    state: shelfState(whole),
    goodsState: shelfState(whole),
    hasCount: participants(whole),
    views: count('view'),
    totalLike: count('like'),
    totalComment: comments.filter(isOf(whole)).length,
    totalShare: count('share'),
    totalOrderCount: sold.length,
    totalOrderMoney: plus(...sold.map(({ payMoney }) => payMoney)),
  }
}

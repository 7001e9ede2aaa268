/*
 * Serves the back office routes for video coupon activities: list by tab, detail, saving a form,
 * and the comments customers leave. Each request is narrowed to the session's tenant first, either
 * by a filter on `tenantId` or by a lookup that takes the session, and then shaped by
 * `activityRow` or `activityDetail`. Saving writes straight into the shared `activities` table,
 * and auditing writes into `comments`, so the reads here see a change at once.
 */
import type { ActivityComment } from '@/store/videoCoupon/types'
import type { Session } from '../account/people'
import { get, getPage, post } from '../api'
import { add, newestFirst, own } from '../core/data'
import { figure, filled, flag, list, number, oneOf, optional, text, texts } from '../core/fields'
import { refuse } from '../core/refusal'
import { ownCampaign } from '../coupons/campaigns'
import { bags } from '../coupons/couponBags'
import { fileType } from '../files'
import { members } from '../members/members'
import { activities, activityDetail, activityRow, comments, commentTemplates, isOf, tabOf } from './activities'

/**
 * Spread into the two routes that change data; the reads ask for no right.
 */
const manages = { right: '3080' }
const oneActivity = { goodsId: filled }
const ownActivity = (id: string, session: Session) => ownCampaign(activities, id, session)

// `notStarted` and `0` pick the same tab, as both end up as 0 for `tabOf`; `1` is running and `2`
// is over.
getPage(
  '/api/collageGoodsVideoList',
  { fields: { state: oneOf('notStarted', '0', '1', '2') } },
  ({ state }, { tenant }) =>
    activities
      .filter(activity => activity.tenantId === tenant.id && !activity.deleted)
      .filter(activity => tabOf(activity) === (state === 'notStarted' ? 0 : Number(state)))
      .sort(newestFirst)
      .map(activityRow),
)

get('/api/videoCoupon/collageGoodsVideoDetailById', { fields: oneActivity }, ({ goodsId }, session) =>
  activityDetail(ownActivity(goodsId, session)),
)

// An empty `id` creates an activity, a filled one updates it. `id` and `medialUrl` are split off
// so that the rest of the form can be stored as it is.
post(
  '/api/collage/addCollageGoodsVideo',
  {
    ...manages,
    fields: {
      id: text,
      couponBagId: filled,
      couponBagName: text,
      title: filled,
      type: oneOf('video', 'image'),
      videoId: optional(text),
      imageIds: optional(texts),
      medialUrl: filled,
      oriPrice: figure,
      collagePrice: figure,
      stock: number,
      shopList: texts,
      activityStartTime: number,
      activityEndTime: number,
      limitOrderNum: figure,
      showTime: figure,
      validityEndTime: optional(figure),
      shareTitle: text,
      shareImg: text,
      swiperImages: text,
      poster: text,
      carousel: text,
      openReward: flag,
      userRewardMoney: figure,
      rewardDateType: oneOf('writeOff', 'buy'),
      rewardDays: figure,
      bogusLike: figure,
      bogusComment: figure,
      bogusShare: figure,
      bogusCommentList: list({ id: text, nickName: text, commentContent: text }),
      checked: flag,
    },
  },
  ({ id, medialUrl, ...form }, session) => {
    const bag = own(bags, form.couponBagId, session)
    if (form.activityEndTime <= form.activityStartTime) refuse('活动结束时间必须大于开始时间')
    if (form.collagePrice < 0 || form.oriPrice < 0) refuse('价格不正确')
    // When editing, the activity's present stock counts as a floor. With 10 left in the bag and 30
    // on the activity, 30 still passes and 31 is refused; a new activity could take 10 at most.
    const stored = id ? ownActivity(id, session) : undefined
    // Whatever else sells the bag may have left less of it than the activity has.
    if (form.stock > Math.max(bag.stock, stored?.stock ?? 0)) refuse('库存数量不能超过券包剩余库存')
    // The files arrive as one string: `a,b` becomes two entries, each with a type of its own.
    const mediaUrl = medialUrl.split(',').map(file => ({ id: file, type: fileType(file) }))
    // Changes the stored record in place, so what the form lacks, such as `onShelf` and
    // `createdDate`, keeps its value.
    if (stored) return { id: Object.assign(stored, form, { mediaUrl }).id }
    const made = { ...form, mediaUrl, tenantId: session.tenant.id, onShelf: false, createdDate: Date.now() }
    return { id: add(activities, made).id }
  },
)

/* Comments */

get('/api/collageCommentTemplateList', {}, () => commentTemplates)

get(
  '/api/collageGoodsVideoBogusCommentList',
  { fields: oneActivity },
  ({ goodsId }, session) => ownActivity(goodsId, session).bogusCommentList,
)

getPage(
  '/api/videoCoupon/commentReplayList',
  { fields: { ...oneActivity, state: text } },
  ({ goodsId, state }, session) =>
    comments
      .filter(isOf(ownActivity(goodsId, session)))
      .filter(comment => !state || comment.state === state)
      .sort(newestFirst)
      .map(({ id, memberId, createdDate, state, commentContent }): ActivityComment => {
        // A comment whose member is not found is still listed, without name and picture.
        const { avatar, memberName } = members.find(member => member.id === memberId) ?? {}
        return { id, avatar, memberName, createdDate, state, commentContent }
      }),
)

post(
  '/api/videoCoupon/commentAudit',
  { ...manages, fields: { id: filled, state: oneOf('PASS', 'REFUSE') } },
  ({ id, state }, session) => {
    const comment = own(comments, id, session)
    // Only a waiting comment can be decided, so a second decision from a stale page cannot
    // overturn the first.
    if (comment.state !== 'AUDIT') refuse('该评论已审核，请刷新后查看')
    comment.state = state
  },
)

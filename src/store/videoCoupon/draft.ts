import { idsOf, type PictureTile } from '@/core/tiles'
import { isEmpty } from '@/core/text'
import type { CouponDefine } from '@/store/coupon/types'
import { endingBefore } from '@/store/couponBag/rules'
import type { CouponBagInfo } from '@/store/couponBag/types'
import { mediaOf } from './media'
import type { ActivityForm, ActivityMedia, VideoCouponActivity } from './types'

/** An activity while it is made: what is typed stays text. */
export interface ActivityDraft extends Omit<ActivityForm, 'activityEndTime' | 'checkValidityEndTimem'> {
  activityEndTime?: number
  /** The bag's, of a stored activity. */
  coupons?: CouponDefine[]
}

export const newActivity = (): ActivityDraft => ({
  oriPrice: '',
  collagePrice: '',
  shopList: [],
  swiperImages: '',
  stock: '',
  limitOrderNum: '',
  showTime: '',
  shareTitle: '',
  shareImg: '',
  poster: '',
  carousel: '',
  openReward: false,
  userRewardMoney: '',
  rewardDateType: 'writeOff',
  rewardDays: '',
  bogusLike: '',
  bogusComment: '',
  bogusShare: '',
  bogusCommentList: [],
  checked: false,
})

/** What a stored activity is when it is edited. */
export const draftOf = ({ price, shopList, mediaUrl, ...activity }: VideoCouponActivity): ActivityDraft => ({
  ...newActivity(),
  ...activity,
  ...mediaOf(mediaUrl),
  oriPrice: price,
  shopList: shopList?.map(({ id }) => id) ?? [],
  rewardDateType: (activity.openReward && activity.rewardDateType) || 'writeOff',
})

const isBelow = (amount: number | string, least: number) => amount === '' || Number(amount) < least

/** Why an activity whose fields are right cannot be saved yet. */
export function saveRefusal(draft: ActivityDraft, carousel: PictureTile[]) {
  const { shopList, swiperImages, shareImg, poster, openReward, rewardDays, bogusComment, bogusCommentList } = draft
  if (!shopList.length) return '请选择可用门店'
  if (!swiperImages) return '请上传券包封面图'
  if (!shareImg) return '请上传活动分享封面图'
  if (!poster) return '请上传海报'
  if (openReward && isBelow(rewardDays, 0)) return '请填写天数'
  if (bogusComment !== '' && bogusCommentList.length > Number(bogusComment))
    return '预设评论内容大于当前评论数，请您进行删减或增加评论数'
  if (carousel.some(({ id }) => !id)) return '请等待图片全部上传完毕后再进行保存！'
}

/** Why the reward for sharing cannot stay like this. Its limit also counts while there is none. */
export function rewardFault({ openReward, userRewardMoney }: Pick<ActivityDraft, 'openReward' | 'userRewardMoney'>) {
  if (openReward && userRewardMoney === '') return '请输入奖励金额'
  if (openReward && isBelow(userRewardMoney, 0.3)) return '奖励金额不能小于0.3'
  if (Number(userRewardMoney) > 200) return '奖励金额不能超过200'
}

/** Whether the coupons that are bought would end before the activity does. */
export const endsTooEarly = ({ validityEndTime, activityEndTime = 0 }: ActivityDraft) =>
  !!validityEndTime && validityEndTime < activityEndTime

/** How many coupons of a bag end before the activity does; one of their own end makes up for that. */
export function expiredCount({ coupons }: Partial<CouponBagInfo>, draft: ActivityDraft) {
  const { validityEndTime, activityEndTime } = draft
  if (validityEndTime || !activityEndTime) return 0
  return endingBefore(activityEndTime, coupons).length
}

/** What a picked bag brings along goes over what was typed, also where the bag has nothing. */
export const fromBag = (bag: Partial<CouponBagInfo>) => ({
  couponBagId: bag.couponBagId,
  couponBagName: bag.couponBagName,
  oriPrice: bag.originalPrice ?? '',
  collagePrice: bag.price ?? '',
  limitOrderNum: bag.receiveNumber || 1,
  shareTitle: bag.shareTitle ?? '',
  shareImg: bag.shareImg ?? '',
  stock: bag.stock ?? '',
  poster: bag.poster ?? '',
  swiperImages: bag.bagImgs ?? '',
})

/** Sharing earns, as customers are told. */
export function rewardWords({ userRewardMoney, rewardDateType, rewardDays }: ActivityDraft) {
  const money = userRewardMoney === '' ? 5 : userRewardMoney
  const event = rewardDateType === 'writeOff' ? '购买并核销券后' : '购买后'
  const days = Number(rewardDays) > 0 ? `${rewardDays}天` : ''
  return `说明：设置${money}元奖励，客户从小程序分享给好友，每当好友${event}${days}，推荐人会收到${money}元奖金`
}

/** What the record keeps from its first save on, also for the fields that were left empty. */
export const completed = (draft: ActivityDraft, bag: Partial<CouponBagInfo>, carousel: PictureTile[]) => ({
  couponBagId: bag.couponBagId,
  couponBagName: bag.couponBagName,
  showTime: isEmpty(draft.showTime) ? 3 : draft.showTime,
  bogusLike: draft.bogusLike || '0',
  bogusComment: draft.bogusComment || '0',
  bogusShare: draft.bogusShare || '0',
  carousel: idsOf(carousel),
})

/** What the service is sent. The media are those that the merchant sees. */
export const activityForm = (
  draft: ActivityDraft,
  { type, videoId, imageIds }: ActivityMedia = draft,
): ActivityForm => ({
  ...draft,
  activityEndTime: draft.activityEndTime!,
  medialUrl: type === 'image' ? imageIds?.join() : videoId,
  validityEndTime: draft.validityEndTime || undefined,
  checkValidityEndTimem: draft.validityEndTime ? 'setUp' : 'notSet',
  title: draft.shareTitle || draft.title,
})

import { publicPicture } from '@/store/common/media'
import { shareToMiniProgram } from '@/store/wechat/miniProgram'

/** Sends an invitation into a chat, and answers whether there was one to choose. */
export const shareInvitation = (shareId: string) =>
  shareToMiniProgram({
    page: '/pagesCoupon/couponShare/index',
    query: { shareId },
    title: '邀您共同联盟',
    picture: publicPicture('/mini/coupon-transfer-poster.jpg'),
  })

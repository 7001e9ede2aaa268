import type { ReceiveChannel } from './types'

/** The ways by which members come by a bag, in the order of the filters. */
export const RECEIVE_CHANNELS: { key: ReceiveChannel; value: string }[] = [
  { key: 'collage', value: '拼团' },
  { key: 'video_coupon', value: '视频券' },
  { key: 'posterShare', value: '海报分享' },
  { key: 'friendShare', value: '好友分享' },
  { key: 'couponMall', value: '券包商城' },
  { key: 'buyCard', value: '开卡赠券' },
]

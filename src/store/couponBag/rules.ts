import { getDateTime } from '@/core/date'
import type { CouponDefine } from '@/store/coupon/types'
import type { CouponBagInfo, ReceiveChannel, ReceiveQuery } from './types'

/** The ways by which members come by a bag, in the order of the filters. */
export const RECEIVE_CHANNELS: { key: ReceiveChannel; value: string }[] = [
  { key: 'collage', value: '拼团' },
  { key: 'video_coupon', value: '视频券' },
  { key: 'posterShare', value: '海报分享' },
  { key: 'friendShare', value: '好友分享' },
  { key: 'couponMall', value: '券包商城' },
  { key: 'buyCard', value: '开卡赠券' },
]

/** How many of each kind a bag holds, for its chips. The service also writes the numbers as text. */
export const kindCounts = ({ fullCount, disContCount, offSetCount, expandCount }: Partial<CouponBagInfo>) =>
  Object.entries({ 代金券: fullCount, 打折券: disContCount, 抵用券: offSetCount, 膨胀券: expandCount })
    .filter(([, count]) => Number(count))
    .map(([kind, count]) => `${kind}×${count}`)

/** Per cent with one decimal, 0 of nothing. */
export const shareOf = (part: number | string = 0, whole: number | string = 0) =>
  Number(whole) ? Number(((Number(part) / Number(whole)) * 100).toFixed(1)) : 0

/** The coupons of a bag that end before the campaign that is to sell it. */
export const endingBefore = (end: number, coupons: CouponDefine[] = []) =>
  coupons.filter(({ useEndMillisecond }) => useEndMillisecond && Number(useEndMillisecond) < end)

export const noReceiveFilter = () => ({
  memberPhone: '',
  memberNick: '',
  couponBagName: '',
  /** "yyyy-MM-dd"; both days count in full. */
  start: '',
  end: '',
  channels: [] as ReceiveChannel[],
})
export type ReceiveFilter = ReturnType<typeof noReceiveFilter>

const LAST_MOMENT = 86_399_999

/** What is empty is not asked for. */
export const receiveQuery = ({ start, end, ...filter }: ReceiveFilter): ReceiveQuery => ({
  channels: filter.channels,
  memberPhone: filter.memberPhone || undefined,
  memberNick: filter.memberNick || undefined,
  couponBagName: filter.couponBagName || undefined,
  starTime: start ? getDateTime(start) : undefined,
  endTime: end ? getDateTime(end) + LAST_MOMENT : undefined,
})

import { formatDate } from '@/core/date'
import { accAdd } from '@/core/money'
import { getExpireByDay, isEmpty } from '@/core/text'
import type { CouponKind, CouponTerms, MemberCoupon, PickedCoupon } from './types'

/** What the face of a coupon reads: a definition, a coupon that a member holds, or one that is being made. */
export type FaceCoupon = Partial<
  CouponTerms & Pick<PickedCoupon, 'receiveNum' | 'stock'> & Pick<MemberCoupon, 'useStartTime' | 'useEndTime'>
>

export const COUPON_KINDS: Record<CouponKind, string> = {
  FULL: '代金券',
  DISCOUNT: '打折券',
  OFFSET: '抵用券',
  EXPAND: '膨胀神券',
}

/** What a face says of the coupon's worth; one that grows shows from what to what. */
export function worthOf({ discountType, faceValue, expandMoney, enoughNum }: FaceCoupon, userExpand = false) {
  if (isEmpty(faceValue)) return discountType === 'OFFSET' ? { value: COUPON_KINDS.OFFSET } : {}
  const threshold = thresholdText(enoughNum)
  if (userExpand && Number(expandMoney) > 0)
    return { value: faceValue, grown: accAdd(faceValue, expandMoney), threshold }
  return { value: faceValue, unit: discountType === 'DISCOUNT' ? '折' : '元', threshold }
}

export function thresholdText(enoughNum?: number | string) {
  if (isEmpty(enoughNum) || Number(enoughNum) < 0) return ''
  return Number(enoughNum) ? `满${enoughNum}元可用` : '无门槛'
}

const day = (time: number) => formatDate(time, 'yyyy/MM/dd')

export function validityText(coupon: FaceCoupon) {
  const { expireDays, useStartMillisecond: start, useEndMillisecond: end, useStartTime, useEndTime } = coupon
  // A coupon in somebody's hands has an end of its own, whatever its definition promises.
  if (useEndTime && useEndTime > 0)
    return useStartTime ? `有效期：${day(useStartTime)}-${day(useEndTime)}` : `有效期至：${day(useEndTime)}`
  if (expireDays) return `有效期：${getExpireByDay(expireDays)}`
  if (start) return `有效期：${day(start)}-${end ? day(end) : '永久'}`
  return end && end > 0 ? `有效期至：${day(end)}` : '有效期：永久有效'
}

import { getDateTime } from '@/core/date'
import { COUPON_KINDS } from './face'
import type { CouponForm, CouponKind, UseLimit } from './types'
import { validityWords } from './validity'

/** A coupon while it is made: amounts as they are typed. */
export const newDraft = (discountType: CouponKind) => ({
  discountType,
  couponName: '',
  faceValue: '',
  enoughNum: '',
  expandMoney: '',
  maxExpandMoney: '',
  /** Valid from `start` to `end`, "yyyy/MM/dd", instead of `expireDays`; `isTime` once such a period was asked for. */
  fixed: false,
  isTime: false,
  start: '',
  end: '',
  expireDays: '-1,0,0',
  useStartType: 0 as 0 | 1,
  useWithCard: false,
  useBuyCard: false,
  canUseLimit: 'day' as UseLimit,
  limitNum: '',
  description: '',
  /** The fields that few need are shown. */
  isDown: false,
  /** None: every shop. */
  shopIds: [] as string[],
})
export type CouponDraft = ReturnType<typeof newDraft>

export const USE_LIMITS: { text: string; value: UseLimit }[] = [
  { text: '每天', value: 'day' },
  { text: '每周', value: 'week' },
  { text: '每月', value: 'month' },
]

const LAST_SECOND = 86_399_000

/** The validity from the receipt; until one is picked anew, after a fixed period, for ever is offered. */
export const countedWords = ({ expireDays }: CouponDraft) => validityWords(expireDays) || '永久有效'

/** What the service is sent, and what the preview shows. */
export function couponForm(coupon: CouponDraft): CouponForm {
  const { fixed, start, end, isTime, isDown, shopIds, maxExpandMoney, ...draft } = coupon
  /** How the form stands, which the service is told as well. */
  const look = {
    activeKey: fixed ? 2 : 1,
    isTime,
    isDown,
    activeEffectKey: draft.useStartType,
    showLimit: false,
    canUseLimitValue: draft.canUseLimit,
  } as const
  return {
    ...draft,
    discount_type_name: COUPON_KINDS[draft.discountType],
    expireDays: fixed ? '' : draft.expireDays,
    Valid_untilVal: draft.expireDays,
    Valid_until: countedWords(coupon),
    useStartMillisecond: fixed && start ? getDateTime(start) : '',
    useEndMillisecond: fixed && end ? getDateTime(end) + LAST_SECOND : '',
    coverImg: '',
    // An expansion coupon is good in every shop.
    ...(draft.discountType === 'EXPAND' ? { maxExpandMoney } : { allShop: !shopIds.length, shopIds, ...look }),
  }
}

export function hasValidity({ fixed, start, end, expireDays }: CouponDraft, now: number) {
  if (!fixed) return !!expireDays
  return !!start && start <= end && getDateTime(end) + LAST_SECOND >= now
}

export function discountFault(typed: string) {
  const discount = Number(typed)
  if (discount > 10) return '折扣最大不能超过10'
  if (discount <= 0) return '折扣必须大于0'
  if (Number.isNaN(discount)) return '请输入正确折扣'
}

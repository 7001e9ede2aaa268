/*
 * Holds the rules of the form on which a coupon bag is made, from the empty draft to the body that
 * creates it. Every switch of the mall goes through `turned`, whose patch is merged into the draft
 * and keeps free and sold apart. Before saving, `saveRefusal` names the first obstacle, and
 * `bagForm` then builds the body from the same draft, coupons and pictures. Nothing here changes
 * its arguments or keeps state.
 */
import { idsOf } from '@/core/tiles'
import type { PickedCoupon } from '@/store/coupon/types'
import { validityWords } from '@/store/coupon/validity'
import type { CouponBagForm, ExchangeCycle } from './types'

/** A bag while it is made: what is typed stays text. */
export const newBag = () => ({
  couponBagName: '',
  originalPrice: '',
  price: '',
  stock: '',
  receiveNumber: '',
  launchMall: false,
  freeReceive: false,
  cashBuy: false,
  integralExchange: false,
  integral: '',
  /** Money comes on top of the points. */
  withCash: false,
  cashMoney: '',
  exCanRef: false,
  expireDays: '',
  exCycleType: 'none' as ExchangeCycle,
  exLimitTimes: '',
  shareTitle: '',
  bagImgs: '',
  shareImg: '',
  poster: '',
})
export type BagDraft = ReturnType<typeof newBag>

type Way = 'launchMall' | 'freeReceive' | 'cashBuy' | 'integralExchange'

/** What else a switch of the mall turns off: what is free is not sold, and nothing is offered outside the mall. */
export function turned(way: Way, on: boolean): Partial<Pick<BagDraft, Way>> {
  // Opening the mall leaves the ways as they are; closing it hands its own false on to all three.
  if (way === 'launchMall')
    return on ? { launchMall: on } : { launchMall: on, freeReceive: on, cashBuy: on, integralExchange: on }
  // Turning a way off touches no other, so the mall can end up without one; `saveRefusal` holds
  // that back.
  if (!on) return { [way]: on }
  return way === 'freeReceive'
    ? { freeReceive: on, cashBuy: false, integralExchange: false }
    : { [way]: on, freeReceive: false }
}

/**
 * Needs an entry for each `ExchangeCycle`: `bagForm` looks up the text without a fallback and
 * would throw on a value that is not listed.
 */
export const CYCLES: { text: string; value: ExchangeCycle }[] = [
  { text: '不限', value: 'none' },
  { text: '每天', value: 'day' },
  { text: '每周', value: 'week' },
  { text: '每月', value: 'month' },
  { text: '每年', value: 'year' },
  { text: '终生', value: 'lifetime' },
]

/**
 * A picture has no `id` until its upload is done.
 */
interface Pictures {
  swipers: { id?: string }[]
  details: { id?: string }[]
}

/** Why a bag whose fields are right cannot be saved yet. */
export function saveRefusal(draft: BagDraft, coupons: PickedCoupon[], { swipers, details }: Pictures) {
  const { launchMall, freeReceive, cashBuy, integralExchange } = draft
  if (!coupons.length) return '请添加礼券'
  // A bag outside the mall needs no way of getting it.
  if (launchMall && !freeReceive && !cashBuy && !integralExchange) return '若投放到券包商城，请至少开启一种购券方式'
  if ([...details, ...swipers].some(({ id }) => !id)) return '请等待图片全部上传完毕后再进行保存！'
}

export function bagForm(draft: BagDraft, coupons: PickedCoupon[], { swipers, details }: Pictures): CouponBagForm {
  // `withCash` is taken out because it merely steers the two money fields below and is no field of
  // the form that is sent.
  const { withCash, integral, cashMoney, exCanRef, expireDays, exCycleType, exLimitTimes, ...form } = draft
  // Without `withCash`, an amount typed earlier is blanked and the refund is off: 5 yuan in the
  // draft go out as an empty text.
  const exchange = {
    integral: integral || undefined,
    cashMoney: withCash ? cashMoney : '',
    exCanRef: withCash && exCanRef,
    expireDays,
    exCycleType,
    exLimitTimes: exLimitTimes || undefined,
  }
  // The exchange terms are left out just for a bag in the mall without an exchange; outside the
  // mall they go along. The two names are sent in either case, "1,0,5" as "1年0月5天".
  return {
    ...form,
    ...(form.launchMall && !form.integralExchange ? {} : exchange),
    expireDaysName: validityWords(expireDays),
    exCycleTypeName: CYCLES.find(({ value }) => value === exCycleType)!.text,
    ...(details.length ? { detailImgs: idsOf(details) } : {}),
    ...(swipers.length ? { swiperImages: idsOf(swipers) } : {}),
    couponDefines: coupons.map(({ id, receiveNum }) => ({ couponDefineId: id, receiveNum })),
    crossStore: false,
  }
}

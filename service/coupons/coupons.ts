import { dividedBy, minus, plus, times, toCents } from '@/core/money'
import type { CouponDefine, MemberCoupon, UsableCouponQuery, UseLimit } from '@/store/coupon/types'
import { shops, tenants, type Session } from '../account/people'
import { add, table } from '../core/data'
import { refuse } from '../core/refusal'
import { members } from '../members/members'

/** A coupon that an enterprise issues. It is never changed; a deleted one is only listed no more. */
export interface IssuedCoupon extends Omit<CouponDefine, 'shops'> {
  tenantId: string
  /** None: every shop. */
  shopIds: string[]
  createdDate: number
  deleted?: boolean
  alliance?: Alliance
}

/** A batch that was made for another enterprise, which hands it out. */
interface Alliance {
  /** The invitation that it came with. */
  shareId: string
  count: number
  /** Yuan that the issuer pays for each that is used. */
  newKickback: number
  oldKickback: number
  refundKickback: boolean
  /** Who took it, and when. */
  tenantId?: string
  receiveTime?: number
}

/** One coupon in a member's hands; what it gives stands in its definition. */
export interface HeldCoupon {
  id: string
  /** The enterprise that issued it. */
  tenantId: string
  couponDefineId: string
  couponCode: string
  memberId: string
  /** The member who passed it on. */
  fromMemberId?: string
  /** The bag's receipt by which it came. */
  receiptId?: string
  receiveTime: number
  /** Of a campaign that sold it: when it ends and where it works, within what its definition says. */
  useEndTime?: number
  shopIds?: string[]
  /** Written off at the counter, or used on the bill of that order. */
  usedDate?: number
  orderId?: string
  /** When it grew because a friend had spent. */
  growths?: number[]
  /** Frozen while a refund is asked for. */
  mark?: 'frozen' | 'del'
}

export const issuedCoupons = table<IssuedCoupon>('issuedCoupons')
export const heldCoupons = table<HeldCoupon>('heldCoupons')

export const definitionOf = ({ couponDefineId }: { couponDefineId: string }) =>
  issuedCoupons.find(({ id }) => id === couponDefineId) ?? refuse('优惠券不存在或已删除')

/** A coupon that the enterprise issues, or hands out for an ally. */
export const couponOf = (wanted: string, { tenant }: Pick<Session, 'tenant'>) =>
  issuedCoupons.find(
    ({ id, tenantId, alliance }) => id === wanted && [tenantId, alliance?.tenantId].includes(tenant.id),
  ) ?? refuse('优惠券不存在或已删除')

/** Local midnight, so many days later. */
const midnight = (time: number, days = 0) => {
  const date = new Date(time)
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + days).getTime()
}

/** When a coupon received at that time can be used. An end of 0 is none. */
export function validity(
  { expireDays, useStartMillisecond, useEndMillisecond, useStartType }: Partial<CouponDefine>,
  receiveTime: number,
) {
  if (!expireDays) return { useStartTime: useStartMillisecond || 0, useEndTime: useEndMillisecond || 0 }
  const useStartTime = useStartType ? midnight(receiveTime, 1) : receiveTime
  const [years, months, days] = expireDays.split(',').map(Number)
  if (years === -1) return { useStartTime, useEndTime: 0 }
  const end = new Date(useStartTime)
  end.setFullYear(end.getFullYear() + years, end.getMonth() + months, end.getDate() + days)
  return { useStartTime, useEndTime: end.getTime() }
}

const lifeOf = (coupon: HeldCoupon) => {
  const life = validity(definitionOf(coupon), coupon.receiveTime)
  return { ...life, useEndTime: coupon.useEndTime ?? life.useEndTime }
}

export function stateOf(coupon: HeldCoupon, now = Date.now()) {
  if (coupon.usedDate) return 'used'
  if (coupon.mark) return coupon.mark
  const { useEndTime } = lifeOf(coupon)
  return useEndTime && useEndTime < now ? 'expire' : 'normal'
}

/** The coupons that a member can still use, now or later. */
export const couponsOf = (memberId: string) =>
  heldCoupons.filter(coupon => coupon.memberId === memberId && stateOf(coupon) === 'normal')

export const worksIn = ({ shopIds = [] }: { shopIds?: string[] }, shopId = '') =>
  !shopIds.length || shopIds.includes(shopId)

/** The shops that take a coupon. */
export const shopsOf = (define: IssuedCoupon) =>
  shops
    .filter(({ id, tenantId }) => tenantId === define.tenantId && worksIn(define, id))
    .map(({ id, shopName }) => ({ id, shopName }))

const tenantName = (wanted?: string) => tenants.find(({ id }) => id === wanted)?.tenantName

export function allianceTerms({ alliance, tenantId, createdDate }: IssuedCoupon) {
  if (!alliance) return {}
  const { newKickback, oldKickback, receiveTime } = alliance
  return {
    provideTenantId: tenantId,
    provideTenantName: tenantName(tenantId),
    receiveTenantName: tenantName(alliance.tenantId),
    provideTime: createdDate,
    receiveTime,
    newKickback,
    oldKickback,
  }
}

export function memberCoupon(coupon: HeldCoupon, session: Pick<Session, 'tenant' | 'shop'>): MemberCoupon {
  const define = definitionOf(coupon)
  const { id, couponCode, memberId } = coupon
  const state = stateOf(coupon)
  const shopList = shopsOf(define).filter(shop => worksIn(coupon, shop.id))
  return {
    ...define,
    ...lifeOf(coupon),
    ...allianceTerms(define),
    id,
    couponCode,
    memberId,
    state: state === 'del' || state === 'expire' ? state : 'normal',
    detailState: state === 'used' ? 'normal' : state,
    writeOffState: state === 'used',
    shopCanUse: !useRefusal(coupon, session),
    shops: shopList.map(shop => shop.id),
    shopList,
  }
}

/** Makes a batch of a coupon for another enterprise. */
export function makeForAlly({ id: _, ...define }: IssuedCoupon, alliance: Alliance, createdDate = Date.now()) {
  return add(issuedCoupons, { ...define, stock: alliance.count, alliance, createdDate })
}

/** Gives a member one coupon of a definition. */
export function issue(define: IssuedCoupon, memberId: string, rest: Partial<HeldCoupon> = {}) {
  if (define.stock !== undefined) define.stock--
  return add(heldCoupons, {
    tenantId: define.tenantId,
    couponDefineId: define.id,
    couponCode: String(Math.floor(Math.random() * 9e11) + 1e11),
    memberId,
    receiveTime: Date.now(),
    ...rest,
  })
}

/* At the till */

/** The first moment of the current day, week or month. A week begins on Monday. */
function periodStart(period: UseLimit = 'day', now = Date.now()) {
  const date = new Date(now)
  if (period === 'month') return new Date(date.getFullYear(), date.getMonth()).getTime()
  return midnight(now, period === 'week' ? -((date.getDay() + 6) % 7) : 0)
}

/** Why a coupon cannot be used in this shop now; nothing when it can. */
export function useRefusal(coupon: HeldCoupon, { tenant, shop }: { tenant: { id: string }; shop?: { id: string } }) {
  const define = definitionOf(coupon)
  if (coupon.tenantId !== tenant.id) return '联盟券只有制券方可以核销！'
  const state = stateOf(coupon)
  if (state === 'used') return '该优惠券已核销'
  if (state === 'expire') return '该优惠券已过期'
  if (state === 'del') return '该优惠券已删除'
  if (state === 'frozen') return '该优惠券已冻结'
  if (!shop) return '请使用门店岗位核销优惠券'
  if (!worksIn(define, shop.id) || !worksIn(coupon, shop.id)) return '该优惠券无法在此门店使用！'
  if (lifeOf(coupon).useStartTime > Date.now()) return '该优惠券还未到使用时间'
  const since = periodStart(define.canUseLimit)
  const usedLately = heldCoupons.filter(
    ({ memberId, couponDefineId, usedDate = 0 }) =>
      memberId === coupon.memberId && couponDefineId === define.id && usedDate >= since,
  )
  if (Number(define.limitNum) && usedLately.length >= Number(define.limitNum)) return '该优惠券已达到使用次数上限'
}

/** What a coupon takes off a bill. A discount replaces the one that a card or level gives. */
export function deduction(
  { discountType, faceValue, expandMoney }: Pick<CouponDefine, 'discountType' | 'faceValue' | 'expandMoney'>,
  before: number,
  after: number,
) {
  if (discountType === 'OFFSET') return 0
  if (discountType === 'DISCOUNT') return toCents(times(before, dividedBy(minus(10, faceValue), 10)))
  const grown = discountType === 'EXPAND' ? Number(expandMoney) : 0
  return Math.min(plus(faceValue, grown), after)
}

/** A member, and whoever she is at allies: there she may have got a coupon of this enterprise. */
export const everywhere = (memberId: string) => {
  const mobileNo = members.find(({ id }) => id === memberId)?.mobileNo
  return members.filter(member => member.id === memberId || (mobileNo && member.mobileNo === mobileNo))
}

/** The coupons that a member can use on a bill, with what each takes off it, the largest first. */
export function usableCoupons(session: Pick<Session, 'tenant' | 'shop'>, query: UsableCouponQuery): MemberCoupon[] {
  const [before, after] = [Number(query.discountPreMoney), Number(query.discountAfterMoney)]
  return everywhere(query.memberId)
    .flatMap(({ id }) => couponsOf(id))
    .filter(coupon => !useRefusal(coupon, session))
    .map(coupon => memberCoupon(coupon, session))
    .filter(({ enoughNum }) => Number(enoughNum) <= before)
    .filter(({ useBuyCard }) => !query.useBuyCard || useBuyCard)
    .filter(({ useWithCard }) => !query.withStoreCard || useWithCard)
    .map(coupon => ({ ...coupon, money: deduction(coupon, before, after) }))
    .filter(({ money }) => money) // what is exchanged for something is written off by itself
    .sort((one, other) => other.money - one.money)
}

export const held = (id: string) => heldCoupons.find(coupon => coupon.id === id) ?? refuse('优惠券不存在或已删除')

/** Who hears of alliance coupons that were used, and that came back; `wasPaid` tells whether their bill had been paid. */
interface Watcher {
  used(coupon: HeldCoupon, define: IssuedCoupon): void
  returned(coupon: HeldCoupon, define: IssuedCoupon, wasPaid: boolean): void
}
let watcher: Watcher
export const watchAlliance = (newest: Watcher) => void (watcher = newest)

/** At the counter, or on the bill of an order. */
export function writeOff(coupon: HeldCoupon, orderId?: string) {
  Object.assign(coupon, { usedDate: Date.now(), orderId })
  const define = definitionOf(coupon)
  if (define.alliance) watcher.used(coupon, define)
}

interface Use {
  tenantId: string
  shopId?: string
  memberId?: string
  orderId: string
}

/** Uses a member's coupon on her bill. */
export function useCoupon(id: string, { tenantId, shopId, memberId = '', orderId }: Use) {
  const coupon = held(id)
  const isHers = everywhere(memberId).some(member => member.id === coupon.memberId)
  const place = { tenant: { id: tenantId }, shop: shopId ? { id: shopId } : undefined }
  if (!isHers || useRefusal(coupon, place)) refuse('该优惠券已不能使用，请重新选择')
  writeOff(coupon, orderId)
}

/** The bill was taken back. */
export function returnCoupon(id: string, wasPaid: boolean) {
  const coupon = held(id)
  delete coupon.usedDate
  delete coupon.orderId
  const define = definitionOf(coupon)
  if (define.alliance) watcher.returned(coupon, define, wasPaid)
}

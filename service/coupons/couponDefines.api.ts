/*
 * Answers requests about the kinds of coupon that an enterprise issues: lists with figures,
 * details, statistics, making and deleting. Lists start from the issued coupons that the session's
 * tenant and shop may see, and their figures are counted from held coupons and bags when asked
 * for. The right to make or delete depends on the kind of coupon, so the handlers check it
 * themselves once the kind is known. They check everything before they write, so a refusal changes
 * nothing.
 */
import { COUPON_KINDS } from '@/store/coupon/face'
import type { CouponDefine, CouponKind, CouponStatistics, DiscountTypeCount } from '@/store/coupon/types'
import { checkRight, shops, type Session } from '../account/people'
import { get, getPage, post } from '../api'
import { add, mentions, newestFirst, own } from '../core/data'
import { figure, filled, flag, oneOf, text, texts } from '../core/fields'
import { refuse } from '../core/refusal'
import { bags, receipts } from './couponBags'
import { dailyChart } from './couponCharts'
import { couponOf, heldCoupons, issuedCoupons, shopsOf, worksIn, type HeldCoupon, type IssuedCoupon } from './coupons'

/**
 * The keys of COUPON_KINDS set the order of the kinds in the answer below and the values that a
 * new coupon may have. A kind added there also needs its test in isWorth.
 */
const kinds = Object.keys(COUPON_KINDS) as CouponKind[]

/** What a post needs to make and delete coupons of a kind. */
const rightFor = (kind: CouponKind) => (kind === 'EXPAND' ? '3060' : '3030')

/** A shop sees the coupons that it takes. */
const issued = ({ tenant, shop }: Session) =>
  issuedCoupons
    .filter(define => define.tenantId === tenant.id && !define.deleted && !define.alliance)
    .filter(define => !shop || worksIn(define, shop.id))
    .sort(newestFirst)

/* Lists */

/** How many there are, with those that still wait in bags, and what became of them. */
function withFigures(define: IssuedCoupon): CouponDefine {
  const coupons = heldCoupons.filter(({ couponDefineId }) => couponDefineId === define.id)
  // Each set still in stock holds back its coupons: 2 per set and 10 sets left make 20, and with 7
  // already held the total is 27. Deleted bags hold nothing back.
  const waiting = bags
    .filter(bag => !bag.deleted)
    .flatMap(({ stock, contents }) =>
      contents.map(({ couponDefineId, receiveNum }) => (couponDefineId === define.id ? receiveNum * stock : 0)),
    )
  return {
    ...define,
    totalCount: waiting.reduce((sum, count) => sum + count, coupons.length),
    receiveCount: coupons.length,
    couponWriteOffCount: coupons.filter(({ usedDate }) => usedDate).length,
    couponTransferCount: coupons.filter(({ fromMemberId }) => fromMemberId).length,
  }
}

get('/api/queryCouponDiscountTypeCount', {}, (): DiscountTypeCount[] => [
  { id: 'ALL', discountType: 'ALL', discountTypeName: '全部' },
  ...kinds.map(kind => ({ id: kind, discountType: kind, discountTypeName: COUPON_KINDS[kind] })),
])

// An empty discountType lists all kinds. The figures come last, as each of them goes through all
// held coupons and bags.
getPage(
  '/api/queryCouponTypeByPage',
  { fields: { discountType: text, couponName: text } },
  ({ discountType, couponName }, session) =>
    issued(session)
      .filter(define => !discountType || define.discountType === discountType)
      .filter(define => mentions(couponName, define.couponName))
      .map(withFigures),
)
getPage('/api/coupon/queryExpandListByPage', {}, (_, session) =>
  issued(session)
    .filter(({ discountType }) => discountType === 'EXPAND')
    .map(withFigures),
)
/** For new bags, also with what allies have made, and for alliances. What has ended is no longer handed out. */
getPage('/api/queryCouponList', { fields: { fromPartner: flag } }, ({ fromPartner }, session) => {
  // Coupons an ally shares carry an alliance, and issued leaves those out, so the two lists cannot
  // name the same row twice.
  const received = issuedCoupons.filter(({ alliance }) => alliance?.tenantId === session.tenant.id)
  // A coupon without a fixed end, such as one that lasts some days, passes the test and stays in
  // the list.
  return [...issued(session), ...(fromPartner ? [] : received)].filter(
    ({ useEndMillisecond }) => !useEndMillisecond || Number(useEndMillisecond) > Date.now(),
  )
})

/* One coupon, alone or as a part of a bag */

const one = { couponId: filled, couponBagId: text }

const detail = ({ couponId, couponBagId }: { couponId: string; couponBagId: string }, session: Session) => {
  const define = couponOf(couponId, session)
  const bag = couponBagId ? own(bags, couponBagId, session) : undefined
  // The count stays undefined when no bag is named or the bag does not hold this coupon.
  const count = bag?.contents.find(({ couponDefineId }) => couponDefineId === couponId)?.receiveNum
  return { ...define, count, shops: shopsOf(define) }
}
get('/api/couponDefineByCouponId', { fields: one }, detail)
get('/api/coupon/expandDetailById', { fields: one }, detail)

/** A customer is new with the first coupon that she ever got here. */
const isFirst = ({ memberId, receiveTime }: HeldCoupon) =>
  !heldCoupons.some(coupon => coupon.memberId === memberId && coupon.receiveTime < receiveTime)

const counted = { couponId: text, partnerCouponId: text, couponBagId: text }

get('/api/coupon/statisticsExpandDetail', { fields: counted }, (question, session): CouponStatistics => {
  const { couponBagId } = question
  // couponId wins when both are sent.
  const couponId = question.couponId || question.partnerCouponId
  const { discountType } = couponOf(couponId, session)
  // Without a couponBagId this set is not consulted, and coupons from all sources count.
  const ofBag = new Set(receipts.filter(receipt => receipt.couponBagId === couponBagId).map(({ id }) => id))
  const coupons = heldCoupons.filter(
    ({ couponDefineId, receiptId = '' }) => couponDefineId === couponId && (!couponBagId || ofBag.has(receiptId)),
  )
  const used = coupons.filter(({ usedDate }) => usedDate)
  const passedOn = coupons.filter(({ fromMemberId }) => fromMemberId)
  // Growths are times, and one coupon can have several: three growths add three to expandCount,
  // which can so exceed the number of coupons.
  const grown = coupons.flatMap(({ growths = [] }) => growths)
  // Use is placed on the day it happened, unlike in the chart of a bag, which goes by the day of
  // receipt. A passed-on coupon is placed by its receiveTime.
  const lines = [
    { name: '领取', times: coupons.map(({ receiveTime }) => receiveTime) },
    { name: '核销', times: used.map(({ usedDate }) => usedDate!) },
    { name: '转赠', times: passedOn.map(({ receiveTime }) => receiveTime) },
  ]
  // isFirst looks at all coupons of the member, not only at this one. Its comparison is strict, so
  // coupons of one set, which share their receiveTime, all count as new if the set was her first.
  const newReceiveCount = coupons.filter(isFirst).length
  const newWriteOffCount = used.filter(isFirst).length
  // No period is passed on, so the chart covers the last 31 days while cData covers all time. New
  // and old add up: of 10 coupons with 4 new ones, 6 are old.
  return {
    eData: dailyChart(discountType === 'EXPAND' ? [...lines, { name: '膨胀', times: grown }] : lines),
    cData: {
      newReceiveCount,
      oldReceiveCount: coupons.length - newReceiveCount,
      newWriteOffCount,
      oldWriteOffCount: used.length - newWriteOffCount,
      couponTransferCount: passedOn.length,
      expandCount: grown.length,
    },
  }
})

/* Making and deleting */

const isWorth: Record<CouponKind, (value: number) => boolean> = {
  FULL: value => value > 0,
  // Above 0 and up to 10 inclusive: 8.5 passes, 0 and 12 do not.
  DISCOUNT: value => value > 0 && value <= 10,
  // Nothing to test, since the handler below stores an empty face value for this kind.
  OFFSET: () => true,
  EXPAND: value => value > 0,
}

post(
  '/api/createCouponType',
  {
    fields: {
      discountType: oneOf(...kinds),
      couponName: filled,
      faceValue: figure,
      enoughNum: figure,
      expandMoney: figure,
      maxExpandMoney: figure,
      expireDays: text,
      useStartMillisecond: figure,
      useEndMillisecond: figure,
      useStartType: figure,
      useWithCard: flag,
      useBuyCard: flag,
      canUseLimit: oneOf('day', 'week', 'month'),
      limitNum: text,
      description: text,
      shopIds: texts,
    },
  },
  ({ useStartType, shopIds, ...form }, session) => {
    const { discountType, faceValue, expandMoney, maxExpandMoney, expireDays, useStartMillisecond, useEndMillisecond } =
      form
    checkRight(session, rightFor(discountType))
    if (!isWorth[discountType](faceValue)) refuse('优惠券的面值不正确')
    // One step of growth may equal the maximum but not exceed it: 5 of 20 passes, 30 of 20 does
    // not. The condition is negated as a whole so that NaN is refused as well.
    if (discountType === 'EXPAND' && !(expandMoney > 0 && expandMoney <= maxExpandMoney)) refuse('膨胀面值不正确')
    // With expireDays the dates are not looked at. Without it the end must not be past nor lie
    // before the start, and a missing end that reads as 0 counts as past.
    if (!expireDays && (useEndMillisecond < Date.now() || useEndMillisecond < useStartMillisecond))
      refuse('请选择有效日期')
    // The row is built before add runs, so a shop id that own rejects stops the request with
    // nothing added. For a shop's session the shops sent along are ignored.
    add(issuedCoupons, {
      ...form,
      faceValue: discountType === 'OFFSET' ? '' : faceValue,
      useStartType: useStartType ? 1 : 0,
      discountTypeName: COUPON_KINDS[discountType],
      tenantId: session.tenant.id,
      // What a shop makes is its own.
      shopIds: session.shop ? [session.shop.id] : shopIds.map(id => own(shops, id, session).id),
      createdDate: Date.now(),
    })
  },
)

post('/api/coupon/updateCouponDefineById', { fields: { couponDefineList: texts } }, ({ couponDefineList }, session) => {
  // Three passes: find all, check all, then mark all. One refused coupon thus keeps the whole
  // selection from being deleted.
  const defines = couponDefineList.map(id => own(issuedCoupons, id, session))
  for (const { discountType, shopIds } of defines) {
    checkRight(session, rightFor(discountType))
    // An array as a string joins its ids with commas, so this holds only when the session's shop
    // is the only one: two shops give two ids and never equal one.
    if (session.shop && String(shopIds) !== session.shop.id) refuse('门店账号只能删除本店的优惠券！')
  }
  // The row is only marked, because held coupons and bags still refer to its id.
  for (const define of defines) define.deleted = true
})

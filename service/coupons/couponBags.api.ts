/*
 * Answers the shop's requests about coupon bags, from making them to the charts of who received
 * and used them, and lets a customer's side be played. Each handler reads or changes the shared
 * tables of bags, receipts, views and held coupons, and keeps nothing of its own. Giving a set
 * goes through receive, which writes to all of these, while lists and charts count the rows again
 * on each request. Receipts, views and both charts share one test for tenant, bag, period and
 * channel. Deleted bags stay as marked rows, because receipts still point to them.
 */
import { DAY } from '@/core/date'
import type { BagCoupon, ReceiveRecord, ViewStatistics, WriteOffStatistics } from '@/store/couponBag/types'
import type { Session } from '../account/people'
import { get, getPage, open, post } from '../api'
import { add, among, mentions, newestFirst, own } from '../core/data'
import { figure, filled, flag, list, number, oneOf, optional, text, texts } from '../core/fields'
import { refuse } from '../core/refusal'
import { draw } from '../files'
import { members } from '../members/members'
import { isLaunched } from './campaigns'
import { bagInfo, bags, ofBag, receipts, receive, views, type View } from './couponBags'
import { dailyChart } from './couponCharts'
import { couponOf, definitionOf, heldCoupons } from './coupons'

/** Plays the customer, who receives bags in an app of her own. */
open.post(
  '/standin/receiveBag',
  { fields: { couponBagName: filled, mobileNo: filled } },
  ({ couponBagName, mobileNo }) => {
    // There is no session here, so the name is sought among the bags of all tenants and the first
    // match wins. The bag then decides the tenant in which the member is sought. The next lines
    // use the bag, so refuse has to end the request.
    const bag = bags.find(bag => bag.couponBagName === couponBagName && !bag.deleted) ?? refuse('没有这个券包')
    const member =
      members.find(one => one.mobileNo === mobileNo && one.tenantId === bag.tenantId) ?? refuse('没有这个会员')
    // A set that takeBag took back has lost its receipt, so it no longer counts towards the limit.
    const taken = receipts.filter(({ couponBagId, memberId }) => couponBagId === bag.id && memberId === member.id)
    // An empty or zero receiveNumber sets no limit. With 2, a third request finds two receipts and
    // is refused.
    if (bag.receiveNumber && taken.length >= Number(bag.receiveNumber)) refuse('已达到领取次数上限')
    // receive checks the stock of the bag and of each coupon before it changes anything, so a
    // refusal here leaves no half-given set.
    const receipt = receive(bag, member.id, 'friendShare') ?? refuse('券包已领完')
    return heldCoupons.filter(({ receiptId }) => receiptId === receipt.id).map(({ couponCode }) => couponCode)
  },
)

/**
 * Ties the places in the query to flags of bagInfo. launchMall is stored with the bag, the other
 * two are worked out from campaigns. A place that is not listed here matches no bag.
 */
const PLACES = { mall: 'launchMall', video: 'launchVideo', collage: 'launchCollage' } as const

// The places are filtered after bagInfo, since the campaign flags exist only from there on; one
// matching place is enough. Both price bounds are inclusive, and an endPrice of 0 leaves the top
// open.
getPage(
  '/api/couponBagList',
  { fields: { keyWord: text, startPrice: figure, endPrice: figure, launchs: texts } },
  ({ keyWord, startPrice, endPrice, launchs }, { tenant }) =>
    bags
      .filter(bag => bag.tenantId === tenant.id && !bag.deleted && mentions(keyWord, bag.couponBagName))
      .filter(({ price }) => Number(price) >= startPrice && (!endPrice || Number(price) <= endPrice))
      .sort(newestFirst)
      .map(bagInfo)
      .filter(bag => !launchs.length || launchs.some(place => bag[PLACES[place as keyof typeof PLACES]])),
)

const oneBag = { couponBagId: filled }

get('/api/coupon/couponBagDetailById', { fields: oneBag }, ({ couponBagId }, session) =>
  bagInfo(own(bags, couponBagId, session)),
)
getPage('/api/coupon/couponListByBagId', { fields: oneBag }, ({ couponBagId }, session) => {
  const bag = own(bags, couponBagId, session)
  const given = new Set(ofBag(bag).map(({ id }) => id))
  return bag.contents.map((entry): BagCoupon => {
    // Both tests are needed: the same coupon can also be held through another bag or without one.
    const coupons = heldCoupons.filter(
      ({ couponDefineId, receiptId = '' }) => couponDefineId === entry.couponDefineId && given.has(receiptId),
    )
    // The total is what is left and what was given: 2 per set, 10 sets in stock and 3 receipts
    // make 2 * 13 = 26. Giving a set moves one from stock to receipts and leaves the total alone.
    return {
      ...definitionOf(entry),
      receiveNum: entry.receiveNum,
      totalNum: entry.receiveNum * (bag.stock + given.size),
      totalReceiveCount: coupons.length,
      totalWriteOffCount: coupons.filter(({ usedDate }) => usedDate).length,
      transferNum: coupons.filter(({ fromMemberId }) => fromMemberId).length,
    }
  })
})

/* Changing */

const manages = { right: '3041' }

post(
  '/api/createCouponBag',
  {
    ...manages,
    fields: {
      couponBagName: filled,
      originalPrice: figure,
      price: figure,
      stock: number,
      receiveNumber: figure,
      launchMall: flag,
      swiperImages: text,
      detailImgs: text,
      bagImgs: text,
      shareTitle: text,
      shareImg: text,
      poster: text,
      couponDefines: list({ couponDefineId: filled, receiveNum: number }),
    },
  },
  ({ couponDefines: contents, ...form }, session) => {
    if (!contents.length || contents.some(({ receiveNum }) => receiveNum < 1)) refuse('请添加礼券')
    // The results are not used; the calls are there for what they throw. They come before add, so
    // that a bad id leaves no bag behind.
    for (const { couponDefineId } of contents) couponOf(couponDefineId, session)
    add(bags, { ...form, contents, state: '1', tenantId: session.tenant.id, createdDate: Date.now() })
  },
)

post(
  '/api/changeStockData',
  { ...manages, fields: { ...oneBag, stock: number } },
  ({ couponBagId, stock }, session) => {
    // Zero is allowed and means sold out. The integer test also stops NaN and Infinity.
    if (stock < 0 || !Number.isInteger(stock)) refuse('库存数量不正确')
    // This replaces the sets that are left, not the total: after 3 receipts, a stock of 10 shows
    // as a total of 13.
    own(bags, couponBagId, session).stock = stock
  },
)
post(
  '/api/changeCouponBagState',
  { ...manages, fields: { ...oneBag, state: oneOf('1', '0') } },
  ({ couponBagId, state }, session) => void (own(bags, couponBagId, session).state = state),
)
post('/api/delCouponBag/', { ...manages, fields: { id: filled } }, ({ id }, session) => {
  const bag = own(bags, id, session)
  // A campaign that is over or off the shelf still blocks this, because isLaunched leaves out only
  // the deleted ones.
  if (isLaunched(bag.id, 'video') || isLaunched(bag.id, 'collage')) refuse('该券包正在活动中使用，不能删除')
  bag.deleted = true
})

/* Receipts and figures */

/** A day chosen as an end counts in full. */
const endOf = (time: number) => (new Date(time).getHours() + new Date(time).getMinutes() ? time : time + DAY - 1)

const period = { couponBagId: text, starTime: optional(number), endTime: optional(number), channels: texts }
type Period = { couponBagId: string; starTime?: number; endTime?: number; channels: string[] }

/**
 * Takes the question once and returns the test for a row; receipts extend views, so it serves
 * both. An empty couponBagId lets all bags of the tenant through. Without an end, endOf gets
 * Infinity and gives Infinity back, so nothing is cut off.
 */
const within =
  ({ couponBagId, starTime = 0, endTime = Infinity, channels }: Period, { tenant }: Session) =>
  (row: View) =>
    row.tenantId === tenant.id &&
    (!couponBagId || row.couponBagId === couponBagId) &&
    row.createdDate >= starTime &&
    row.createdDate <= endOf(endTime) &&
    among(channels, row.channelType)

// The searches by phone, nickname and bag name come last, because a receipt holds only ids and the
// names are joined in the map. A receipt whose member is not found stays in the list without a
// name.
getPage(
  '/api/coupon/queryReceiveList',
  { fields: { ...period, memberPhone: text, memberNick: text, couponBagName: text } },
  ({ memberPhone, memberNick, couponBagName, ...query }, session) =>
    receipts
      .filter(within(query, session))
      .sort(newestFirst)
      .map(({ couponBagId, memberId, createdDate, channelType }): ReceiveRecord => {
        const { memberName, avatar: memberAvatar, mobileNo = '' } = members.find(({ id }) => id === memberId) ?? {}
        const bag = own(bags, couponBagId, session)
        return { memberName, memberAvatar, mobileNo, couponBagName: bag.couponBagName, createdDate, channelType }
      })
      .filter(row => mentions(memberPhone, row.mobileNo) && mentions(couponBagName, row.couponBagName))
      .filter(row => mentions(memberNick, row.memberName)),
)

const times = (rows: View[]) => rows.map(({ createdDate }) => createdDate)
/**
 * A missing end stays undefined, so that dailyChart puts the present time in its place.
 */
const span = ({ starTime, endTime }: Period) => ({ from: starTime, to: endTime && endOf(endTime) })

get('/api/statisticsCouponPersonDetail', { fields: period }, (query, session): ViewStatistics => {
  const seen = views.filter(within(query, session))
  const received = receipts.filter(within(query, session))
  const lines = [
    { name: '浏览人数', times: times(seen) },
    { name: '领取人数', times: times(received) },
  ]
  // The totals can exceed the sum of the lines: without a start the chart shows 31 days, and never
  // more than 365, while the totals count all matching rows. As receive records a view too, each
  // set it gives adds to both figures.
  return { eData: dailyChart(lines, span(query)), totalView: seen.length, totalReceive: received.length }
})
get('/api/statisticsCouponDetail', { fields: period }, (query, session): WriteOffStatistics => {
  // Bag, period and channels choose the receipts, and the coupons follow by receipt id. Coupons
  // that came without a bag therefore stay out.
  const wanted = new Set(receipts.filter(within(query, session)).map(({ id }) => id))
  const coupons = heldCoupons.filter(({ receiptId = '' }) => wanted.has(receiptId))
  const used = coupons.filter(({ usedDate }) => usedDate)
  // Both lines follow the day of the receipt, so that a period counts the same coupons twice.
  const lines = [
    { name: '领取', times: coupons.map(({ receiveTime }) => receiveTime) },
    { name: '核销', times: used.map(({ receiveTime }) => receiveTime) },
  ]
  return { eData: dailyChart(lines, span(query)), totalReceive: coupons.length, totalWro: used.length }
})

get('/api/generateBagPoster', { fields: oneBag }, ({ couponBagId }, session) => {
  const bag = own(bags, couponBagId, session)
  // Drawn at the first request and kept with the bag. The address is put together each time, so it
  // follows the origin of the session that asks.
  bag.codePicture ??= draw(bag.couponBagName, 'poster')
  return `${session.origin}/api/getFile/${bag.codePicture}`
})

/*
 * Fills the coupon tables with sample data for each enterprise. Definitions come first, then the
 * bags that point at them by position, then receipts and fates of the coupons that members hold,
 * and then orders; the coupons that two enterprises exchange follow at the end. Each step reads
 * what earlier ones left in the shared tables, so their order matters. Choices hang on remainders
 * of running indexes rather than on chance, which spreads the states evenly.
 */
import { DAY, formatDate, HOUR } from '@/core/date'
import { COUPON_KINDS } from '@/store/coupon/face'
import type { CouponKind } from '@/store/coupon/types'
import type { ReceiveChannel } from '@/store/couponBag/types'
import { shops, tenantNamed, tenants } from '../account/people'
import { demonstration, trials } from '../account/people.seed'
import { add, daysAgo, newId, ofTenant, seed } from '../core/data'
import { draw } from '../files'
import { members } from '../members/members'
import { bags, receive, views, type Bag } from './couponBags'
import { bagOrders, type BagOrder } from './couponOrders'
import { definitionOf, heldCoupons, issue, issuedCoupons, makeForAlly, type IssuedCoupon } from './coupons'

type Terms = Partial<IssuedCoupon>

/**
 * The three numbers are years, months and days; validity reads -1 years as no end at all.
 */
const FOR_EVER = { expireDays: '-1,0,0' }
const A_MONTH = { expireDays: '0,1,0' }

function define(tenantId: string, discountType: CouponKind, couponName: string, terms: Terms) {
  // The length is read before the row is added, so each definition is a day younger than the last:
  // with 12 in the table the next one dates from 108 days ago. The terms are spread last and can
  // replace any default.
  return add(issuedCoupons, {
    tenantId,
    shopIds: [],
    discountType,
    discountTypeName: COUPON_KINDS[discountType],
    couponName,
    enoughNum: 0,
    useStartType: 0,
    useWithCard: true,
    useBuyCard: false,
    canUseLimit: 'day',
    createdDate: daysAgo(120 - issuedCoupons.length),
    ...terms,
  })
}

/** From so many days ago, or in so many days when negative, each day counted in full. */
const fixed = (from: number, to: number) => ({
  useStartMillisecond: new Date(daysAgo(from)).setHours(0, 0, 0, 0),
  useEndMillisecond: new Date(daysAgo(to)).setHours(23, 59, 59, 0),
})

function seedDefinitions(tenantId: string) {
  // An enterprise with a single shop uses that one for the shop-only coupon as well.
  const [first, wangjing = first] = shops.filter(ofTenant(tenantId))
  // Positions in this list are what BAGS and the loops below refer to, so a new definition belongs
  // at the end. The last one, long expired, is in no bag and is issued to nobody.
  return [
    define(tenantId, 'FULL', '新客代金券', { faceValue: 20, enoughNum: 100, ...A_MONTH }),
    define(tenantId, 'DISCOUNT', '生日八五折', { faceValue: 8.5, useBuyCard: true, ...FOR_EVER }),
    define(tenantId, 'OFFSET', '免费洗剪吹一次', { ...A_MONTH, description: '仅限普通发型师，长发需补差价' }),
    define(tenantId, 'EXPAND', '分享膨胀券', { faceValue: 10, expandMoney: 5, maxExpandMoney: 50, ...FOR_EVER }),
    define(tenantId, 'FULL', '周年庆典超值大礼回馈', {
      faceValue: 100,
      enoughNum: 500,
      ...fixed(20, -40),
      description:
        '全场通用，特价商品、酒水与储值除外；每桌限用一张，不与店内其他优惠同时享受，最终解释以门店公告为准。',
    }),
    define(tenantId, 'DISCOUNT', '会员日九折', { faceValue: 9, enoughNum: 50, useStartType: 1, expireDays: '0,0,7' }),
    define(tenantId, 'FULL', '午市五元券', { faceValue: 5, canUseLimit: 'week', limitNum: '2', ...A_MONTH }),
    define(tenantId, 'OFFSET', '手冲咖啡兑换券', { useWithCard: false, ...fixed(60, -1) }),
    define(tenantId, 'FULL', '望京店专享券', { faceValue: 30, enoughNum: 200, shopIds: [wangjing.id], ...FOR_EVER }),
    define(tenantId, 'EXPAND', '闺蜜同行膨胀券', {
      faceValue: 150,
      enoughNum: 1000,
      expandMoney: 50.5,
      maxExpandMoney: 500,
      expireDays: '1,0,0',
    }),
    define(tenantId, 'DISCOUNT', '五折体验', { faceValue: 5, stock: 200, useWithCard: false, ...A_MONTH }),
    define(tenantId, 'FULL', '去年的老券', { faceValue: 15, ...fixed(400, 30) }),
  ]
}

const CHANNELS: ReceiveChannel[] = ['couponMall', 'friendShare', 'posterShare', 'buyCard', 'collage', 'video_coupon']

/** Name, price, sets left, and which of the definitions it holds how often. */
const BAGS: [string, number, number, [number, number][], Partial<Bag>?][] = [
  [
    '新客见面礼',
    0,
    120,
    [
      [0, 2],
      [6, 1],
    ],
    { launchMall: true, receiveNumber: 1 },
  ],
  [
    '生日惊喜包',
    19.9,
    45,
    [
      [1, 1],
      [2, 1],
      [3, 1],
    ],
    { launchMall: true, originalPrice: 88 },
  ],
  [
    '周年庆四季超值大礼包',
    199,
    12_345,
    [
      [4, 3],
      [5, 4],
      [7, 2],
      [9, 1],
      [0, 2],
    ],
    { launchMall: true, receiveNumber: 3 },
  ],
  ['咖啡月卡', 39.9, 0, [[7, 10]], { launchMall: true, state: '0' }],
  [
    '拼团专享',
    9.9,
    60,
    [
      [0, 1],
      [10, 1],
    ],
  ],
  ['探店视频礼', 0, 300, [[6, 1]]],
  [
    '开卡礼',
    0,
    80,
    [
      [0, 1],
      [5, 2],
    ],
  ],
  [
    '望京店周末券包',
    29.9,
    25,
    [
      [8, 2],
      [9, 1],
    ],
    { launchMall: true },
  ],
]
const MORE_BAGS = 16

function seedBags(tenantId: string, definitions: IssuedCoupon[]) {
  const make = (
    couponBagName: string,
    price: number,
    stock: number,
    contents: [number, number][],
    rest: Partial<Bag> = {},
  ) =>
    add(bags, {
      tenantId,
      couponBagName,
      price,
      stock,
      contents: contents.map(([at, receiveNum]) => ({ couponDefineId: definitions[at].id, receiveNum })),
      state: '1',
      bagImgs: bags.length % 3 ? draw(couponBagName.slice(0, 4)) : '',
      createdDate: daysAgo(60 - bags.filter(ofTenant(tenantId)).length),
      ...rest,
    })
  // Added first, these get the oldest dates: 60 days ago for the first, while the first of BAGS,
  // with 16 before it, gets 44. They are not returned, so they have no receipts or orders.
  for (let month = 1; month <= MORE_BAGS; month++) make(`往期券包${month}`, month, 10 * month, [[month % 7, 1]])
  return BAGS.map(bag => make(...bag))
}

/** The stock of a seeded bag is what is left of it today. */
function received(bag: Bag, memberId: string, channel: ReceiveChannel, time: number) {
  // Makes up for the set that receive takes out, and gives a bag with a stock of 0, such as the
  // coffee one, a set to hand out.
  bag.stock++
  return receive(bag, memberId, channel, time)!
}

/** Each bag has gone to a fifth of the members, and others have looked at it. */
function seedReceipts(given: Bag[], memberIds: string[]) {
  given.forEach((bag, which) =>
    memberIds.forEach((memberId, at) => {
      // Bag 0 goes to members 0, 5, 10 and so on, bag 1 to members 4, 9, 14.
      if ((at + which) % 5) return
      // The sums that get here are multiples of 5, and with six channels they still reach each
      // one: 0, 5, 10, 15, 20, 25 give 0, 5, 4, 3, 2, 1.
      const channelType = CHANNELS[(at + which) % CHANNELS.length]
      const createdDate = daysAgo((at * 1.7 + which) % 40)
      received(bag, memberId, channelType, createdDate)
      for (let more = 0; more < at % 4; more++)
        views.push({ tenantId: bag.tenantId, couponBagId: bag.id, channelType, createdDate })
    }),
  )
}

/** What became of the coupons that members hold: most wait, some are used, and a few have gone to a friend. */
function seedFates(tenantId: string, memberIds: string[]) {
  // The conditions overlap on purpose of the remainders: coupon 5 is both used and passed on, and
  // coupon 45 is used and marked as deleted, which stateOf reports as used.
  heldCoupons.filter(ofTenant(tenantId)).forEach((coupon, at) => {
    // Coupon 5 is used five days and an hour after its receipt; the minimum keeps a recent one
    // from being used in the future.
    if (at % 4 === 1) coupon.usedDate = Math.min(Date.now(), coupon.receiveTime + (at % 9) * DAY + HOUR)
    if (at % 11 === 5)
      Object.assign(coupon, { fromMemberId: coupon.memberId, memberId: memberIds[at % memberIds.length] })
    if (at % 13 === 6 && definitionOf(coupon).discountType === 'EXPAND') coupon.growths = [coupon.receiveTime + HOUR]
    if (at % 37 === 8) coupon.mark = 'del'
  })
}

const REASONS = ['买错了，想换成另一个券包', '门店离家太远，一直没有时间过去使用，麻烦尽快退款，谢谢', '']

function seedOrders(tenantId: string, memberIds: string[], sold: Bag[]) {
  const states: BagOrder['state'][] = ['PAID', 'REFUNDING', 'UN_PAID', 'PAID', 'REFUND', 'PAID', 'CANCEL', 'REFUNDING']
  // One order for every three members, rounded up; order 1 goes to member 7, order 2 to member 14,
  // wrapping round at the end of the list.
  for (let at = 0; at < memberIds.length / 3; at++) {
    const state = states[at % states.length]
    const bag = sold[at % sold.length]
    const createdDate = daysAgo(at * 4 + 0.2)
    const memberId = memberIds[(at * 7) % memberIds.length]
    const isPaid = state !== 'UN_PAID' && state !== 'CANCEL'
    const payDate = createdDate + 20_000
    // An unpaid or cancelled order delivers nothing, so it has no receipt and the list of its
    // coupons below stays empty.
    const receipt = isPaid ? received(bag, memberId, 'couponMall', payDate) : undefined
    const coupons = heldCoupons.filter(({ receiptId }) => receipt && receiptId === receipt.id)
    // Order 5 has up to two coupons used, which makes orderState report VERIFICATION; order 0 has
    // none used and stays PAID. Coupons of the other orders are frozen or deleted, as askForRefund
    // and refund would leave them.
    if (state === 'PAID') for (const coupon of coupons.slice(0, at % 3)) coupon.usedDate = payDate + HOUR
    else for (const coupon of coupons) coupon.mark = state === 'REFUND' ? 'del' : 'frozen'
    const asked = state === 'REFUNDING' || state === 'REFUND'
    // Without a campaignId, bizModeOf counts these as plain bag orders. The refund date is a day
    // after payment and already past, since the first refunded order is 16 days old; orderState
    // would otherwise still say REFUNDING.
    add(bagOrders, {
      tenantId,
      memberId,
      couponBagId: bag.id,
      receiptId: receipt?.id,
      state,
      application: asked
        ? {
            state: state === 'REFUND' ? 'PASS' : 'AUDIT',
            refundReason: REASONS[at % REASONS.length],
            refundImg: at % 2 ? `[${draw('截图')}, ${draw('小票')}]` : '[]',
          }
        : undefined,
      payMoney: Number(bag.price),
      outTradeNo: `${formatDate(createdDate, 'yyyyMMddHHmmss')}${1000 + at}`,
      createdDate,
      payDate: isPaid ? payDate : undefined,
      refundDate: state === 'REFUND' ? payDate + DAY : undefined,
      shopRemark: at % 5 === 3 ? '已电话联系，顾客同意改天再来' : undefined,
    })
  }
}

/** Each of two enterprises hands out what the other one has made. */
function seedAlliance(ours: string, theirs: string) {
  for (const [issuer, giver] of [
    [ours, theirs],
    [theirs, ours],
  ]) {
    const terms = { shareId: newId(), count: 100, newKickback: 5, oldKickback: 2, refundKickback: true }
    // The dates follow the life of a batch: made 12 days ago, taken 11 days ago, handed out from
    // 10 days ago on.
    const taken = { tenantId: giver, receiveTime: daysAgo(11) }
    // A copy, so that the new name does not reach the issuer's own definition.
    const define = { ...issuedCoupons.find(ofTenant(issuer))!, couponName: '邻里互惠券' }
    // The batch keeps the issuer's tenantId and names the giver only in its alliance, so the
    // coupons issued from it belong to the issuer while the giver's members hold them.
    const batch = makeForAlly(define, { ...terms, ...taken }, daysAgo(12))
    const [first, ...others] = members.filter(ofTenant(giver))
    issue(batch, first.id, { receiveTime: daysAgo(3) })
    for (const { id } of others.slice(0, 12)) issue(batch, id, { receiveTime: daysAgo(10) })
  }
}

seed(issuedCoupons, () => {
  for (const { id } of tenants) {
    const memberIds = members.filter(ofTenant(id)).map(member => member.id)
    const definitions = seedDefinitions(id)
    const given = seedBags(id, definitions)
    memberIds.forEach((memberId, at) => {
      // Member 0 gets definitions 3, 4 and 7, member 12 gets 5 and 6, and member 1 none. The
      // remainder of 10 leaves out the last two definitions.
      for (const step of [3, 4, 7])
        if (at % step === 0) issue(definitions[(at + step) % 10], memberId, { receiveTime: daysAgo((at * 3) % 50) })
    })
    seedReceipts(given, memberIds)
    seedFates(id, memberIds)
    seedOrders(
      id,
      memberIds,
      given.filter(({ price }) => Number(price)),
    )
  }
  // Waits for the loop, because it needs definitions and members of both enterprises.
  seedAlliance(tenantNamed(demonstration.tenantName).id, tenantNamed(trials[0].tenantName).id)
})

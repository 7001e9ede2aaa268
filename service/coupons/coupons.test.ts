// @vitest-environment node
import { beforeAll, expect, it } from 'vitest'
import type { CouponBagOrder, CouponDefine, MemberCoupon } from '@/store/coupon/types'
import type { CouponBagInfo, WriteOffStatistics } from '@/store/couponBag/types'
import type { MemberInfo } from '@/store/member/types'
import { ask, clerk } from '../testing'
import { deduction, validity } from './coupons'

/**
 * Three sign-ins are shared by the tests: the owner reads and manages, and two shop clerks show
 * where a coupon works.
 */
type Clerk = Awaited<ReturnType<typeof clerk>>
let owner: Clerk
let guomao: Clerk
let wangjing: Clerk
beforeAll(async () => {
  owner = await clerk()
  guomao = await clerk('13800138003')
  wangjing = await clerk('13800138005')
})
/**
 * The fields that the new coupons have in common: no minimum spend and no end.
 */
const FORM = { enoughNum: '0', expireDays: '-1,0,0', canUseLimit: 'day', useWithCard: true }

/**
 * Whoever creates the coupon, the owner looks it up by name and takes the first hit, so the name
 * must differ from the seeded ones.
 */
async function newCoupon(who: Clerk, couponName: string, rest: object) {
  expect(await who.post('/api/createCouponType', { ...FORM, couponName, ...rest })).toMatchObject({ code: 200 })
  return (await owner.get<CouponDefine[]>('/api/queryCouponTypeByPage', { couponName })).data[0]
}
/**
 * Two sets are in stock, which the figures in the first test build on.
 */
async function newBag(couponBagName: string, coupons: [CouponDefine, number][]) {
  const couponDefines = coupons.map(([{ id }, receiveNum]) => ({ couponDefineId: id, receiveNum }))
  await owner.post('/api/createCouponBag', { couponBagName, stock: '2', price: '5', couponDefines })
  return (await owner.get<CouponBagInfo[]>('/api/couponBagList', { keyWord: couponBagName })).data[0]
}
const receive = (couponBagName: string, { mobileNo }: MemberInfo) =>
  ask<string[]>('/standin/receiveBag', { couponBagName, mobileNo })
/**
 * The first listed member is enough, as the test only needs a mobile number to receive the bag
 * with.
 */
const aMember = async () => (await owner.get<MemberInfo[]>('/api/queryMemberByPage')).data[0]

it('counts a bag, its coupons and their use together', async () => {
  const voucher = await newCoupon(owner, '十元券', { discountType: 'FULL', faceValue: '10' })
  const shopOnly = await newCoupon(guomao, '国贸折扣', { discountType: 'DISCOUNT', faceValue: '8' })
  const { couponBagId, counponCount } = await newBag('两券包', [
    [voucher, 2],
    [shopOnly, 1],
  ])
  expect(counponCount).toBe(3)

  const member = await aMember()
  const { data: codes } = await receive('两券包', member)
  const found = async (code: string) =>
    (await owner.get<MemberCoupon>('/api/coupon/queryCouponDetailByCouponCode', { couponCode: code })).data
  // The codes follow the bag's contents: two vouchers, then the discount that the clerk of one
  // shop made.
  const coupon = await found(codes[2])
  const writeOff = (who: Clerk) => who.post(`/api/coupon/writeOff/${coupon.id}`)
  // The wrong shop has to try first: useRefusal looks at the state before the shop, so after the
  // write-off it would only say that the coupon is used.
  expect((await writeOff(wangjing)).message).toBe('该优惠券无法在此门店使用！')
  expect((await writeOff(guomao)).code).toBe(200)
  expect((await writeOff(guomao)).message).toBe('该优惠券已核销')

  const { data: bag } = await owner.get<CouponBagInfo>('/api/coupon/couponBagDetailById', { couponBagId })
  // One of the two sets is gone; totalNum still counts both.
  expect(bag).toMatchObject({ stock: 1, receiveCount: 1, totalNum: 2 })
  await owner.post('/api/changeStockData', { couponBagId, stock: '5' })
  const { data: figures } = await owner.get<WriteOffStatistics>('/api/statisticsCouponDetail', { couponBagId })
  expect(figures).toMatchObject({ totalReceive: 3, totalWro: 1 })
  const { data: defines } = await owner.get<CouponDefine[]>('/api/queryCouponTypeByPage', { couponName: '十元券' })
  // Five sets in stock and one received make six, with two vouchers each: 12. The coupon written
  // off was the discount, so the voucher's count stays 0.
  expect(defines[0]).toMatchObject({ totalCount: 12, receiveCount: 2, couponWriteOffCount: 0 })

  await owner.post('/api/changeStockData', { couponBagId, stock: '0' })
  expect((await receive('两券包', member)).message).toBe('券包已领完')
})

it('ends an order and its unused coupons by a refund, once', async () => {
  const orders = async (state: string) =>
    (await owner.get<CouponBagOrder[]>('/api/coupon/buyCouponOrderList', { state, bizModes: 'couponBag' })).data
  // Needs two orders with an open application; the seed's cycle of states has REFUNDING at
  // positions 1 and 7.
  const [one, other] = await orders('REFUNDING')
  const audit = (orderId: string, state: string) =>
    owner.post('/api/order/refundAudit', { bizMode: 'couponBag', orderId, state })
  const coupons = async (orderId: string) =>
    (await owner.get<MemberCoupon[]>('/api/couponListByOrderDetail', { orderId })).data.map(coupon => coupon.state)

  // The order has no slow bank, so its refund date is now and the state is REFUND at once.
  expect((await audit(one.id, 'PASS')).data).toEqual({ recordDetailState: 'REFUND', refundState: 'PASS' })
  expect(new Set(await coupons(one.id))).toEqual(new Set(['del']))
  // The application has left AUDIT and the order is no longer PAID, so a second answer is refused
  // and cannot give the set back twice.
  expect((await audit(one.id, 'PASS')).message).toContain('已处理')
  // A refusal makes the order PAID again and unfreezes its coupons; none was used, so it does not
  // become VERIFICATION.
  expect((await audit(other.id, 'REFUSE')).data).toEqual({ recordDetailState: 'PAID', refundState: 'REFUSE' })
  expect(await coupons(other.id)).not.toContain('del')
})

it.each<[string, Partial<CouponDefine>, number, number, number]>([
  ['a voucher', { discountType: 'FULL', faceValue: 20 }, 100, 95, 20],
  ['never more than the bill', { discountType: 'FULL', faceValue: 20 }, 10, 9.5, 9.5],
  ['a discount in the place of the card’s', { discountType: 'DISCOUNT', faceValue: 8.5 }, 99.9, 89.91, 14.99],
  ['an expansion coupon that has grown', { discountType: 'EXPAND', faceValue: 10, expandMoney: 5.5 }, 100, 100, 15.5],
  ['a deduction coupon', { discountType: 'OFFSET', faceValue: '' }, 100, 100, 0],
])('takes off a bill: %s', (_, coupon, before, after, money) =>
  expect(deduction(coupon as CouponDefine, before, after)).toBe(money),
)

/**
 * With a T and no zone the text is read as local time, which is also how validity finds midnight.
 */
const at = (text: string) => new Date(text.replace(' ', 'T')).getTime()

// Each row has the terms, then the expected start and end for a receipt on 10 January at 12:30.
// With useStartType the seven days run from the next midnight, so they end on the 18th at 00:00; a
// missing end stands for 0.
it.each<[string, Partial<CouponDefine>, string, string | undefined]>([
  ['a month from the receipt', { expireDays: '0,1,0' }, '2025-01-10 12:30', '2025-02-10 12:30'],
  ['from the next day on', { expireDays: '0,0,7', useStartType: 1 }, '2025-01-11 00:00', '2025-01-18 00:00'],
  ['for ever', { expireDays: '-1,0,0' }, '2025-01-10 12:30', undefined],
])('valid: %s', (_, terms, from, to) =>
  expect(validity(terms, at('2025-01-10 12:30'))).toEqual({ useStartTime: at(from), useEndTime: to ? at(to) : 0 }),
)

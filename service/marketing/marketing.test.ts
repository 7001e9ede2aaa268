// @vitest-environment node
import { beforeAll, expect, it } from 'vitest'
import type {
  CommissionChargeRecord,
  CommissionRechargeOrder,
  CommissionRefundAnswer,
} from '@/store/commissionRecharge/types'
import type { KickbackRecord, PartnerCoupon, PartnerKickback } from '@/store/cooperation/types'
import type { CouponDefine } from '@/store/coupon/types'
import type { DrawConfig, DrawRow } from '@/store/draw/types'
import type { MemberInfo } from '@/store/member/types'
import type { TenantInfo } from '@/store/tenant/types'
import { payOrders } from '../account/payOrders'
import { shops, tenants } from '../account/people'
import { receive, type Bag } from '../coupons/couponBags'
import {
  heldCoupons,
  issue,
  issuedCoupons,
  makeForAlly,
  memberCoupon,
  returnCoupon,
  writeOff,
} from '../coupons/coupons'
import { ask, clerk, signIn } from '../testing'
import { kickbacks, sumOf } from './alliance'

/**
 * Whatever clerk() resolves to; its get and post answer with an object from which the tests read
 * code, message, data and header.
 */
type Clerk = Awaited<ReturnType<typeof clerk>>
let owner: Clerk
let shop: Clerk
let ally: Clerk
let ours: string
// These sign-ins serve all the tests below, which therefore share the service's data: what one
// test leaves behind is there for the next. Hence amounts are compared with an earlier reading
// rather than with zero.
beforeAll(async () => {
  owner = await clerk()
  shop = await clerk('13800138003')
  ally = await clerk('canyin', '岚络餐饮体验店')
  ours = (await signIn()).tenant.id
})

/**
 * Asks for 99 rows so that the coupon is not missed on a later page. A name that is not listed
 * gives undefined despite the assertion, and the caller fails when it destructures it.
 */
const myCoupon = async (who: Clerk, name: string) =>
  (await who.get<CouponDefine[]>('/api/queryCouponList', { fromPartner: 'true', size: '99' })).data.find(
    ({ couponName }) => couponName === name,
  )!

/**
 * Sends the figures as strings, as a form does, and resolves to the share id that an ally needs
 * for receiving. Fields in rest come last in the line and so replace the defaults.
 */
async function invite(rest: object = {}) {
  const { id: couponId, couponName } = await myCoupon(owner, '新客代金券')
  const line = { couponId, couponName, num: '3', newKickback: '6', oldKickback: '1.5', refundKickback: true, ...rest }
  return (await owner.post<string>('/api/createPartnerCoupon', { couponList: [line], remark: '' })).data
}

it('an alliance coupon is received once, given away in a bag, and its use is owed, paid and confirmed', async () => {
  const shareId = await invite()
  // The same invitation is posted three times: by its sender, by the ally, and by the ally again.
  // Only the middle one may succeed.
  const invitation = { shareId, partnerTenantId: ours }
  expect((await owner.post('/api/receivePartnerShare', invitation)).message).toBe('不能领取自己发出的联盟券')
  expect((await ally.post('/api/receivePartnerShare', invitation)).code).toBe(200)
  expect((await ally.post('/api/receivePartnerShare', invitation)).message).toBe('该联盟券已被领取')

  // The batch is the ally's own record of what she received, and its count of 3 comes from the num
  // of the invitation. Its id is what goes into her bag as couponDefineId.
  const [batch] = (await ally.get<PartnerCoupon[]>('/api/queryPartnerCouponByPage', { type: 'receive' })).data
  expect(batch).toMatchObject({ shareId, count: 3, provideTenantName: '岚络体验店' })
  expect((await owner.post(`/api/deletePartnerCoupon/${batch.id}`)).message).toBe('该联盟券已被领取，不能删除')

  // Two coupons in one bag, so that one can be used before the debt is read and the other after
  // it.
  const couponDefines = [{ couponDefineId: batch.id, receiveNum: 2 }]
  await ally.post('/api/createCouponBag', { couponBagName: '邻居送的', stock: '1', price: '0', couponDefines })
  const [{ mobileNo }] = (await ally.get<MemberInfo[]>('/api/queryMemberByPage')).data
  const { data: codes } = await ask<string[]>('/standin/receiveBag', { couponBagName: '邻居送的', mobileNo })

  // Reads one side of the account, "pay" for who owes and "collect" for who is owed. The header
  // holds totals, row is the first line whatever its state, and open is the line not yet settled.
  const owed = async (who: Clerk, type: string) => {
    const { data, header } = await who.get<PartnerKickback[]>('/api/queryPartnerKickbackData', { type })
    return { row: data[0], header, open: data.find(({ state }) => state === 'un_settle') }
  }
  // Has to be read before the first use, because only the rise in unSettle belongs to this test.
  const before = (await owed(owner, 'pay')).header
  // A write-off takes the coupon's id, while the customer shows a code, so the code is looked up
  // first.
  const useCoupon = async (code: string) => {
    const path = '/api/coupon/queryCouponDetailByCouponCode'
    const { data } = await shop.get<{ id: string }>(path, { couponCode: code })
    return shop.post(`/api/coupon/writeOff/${data.id}`)
  }
  expect((await useCoupon(codes[0])).code).toBe(200)

  const { row, header } = await owed(owner, 'pay')
  // The member is simply the first in the ally's roster, so she may count as a new customer (6) or
  // an old one (1.5).
  expect(header.unSettle - before.unSettle).toBeOneOf([6, 1.5])
  await useCoupon(codes[1]) // comes too late for what is paid now
  // Money and time are those of the reading above. The second coupon was used after that time, so
  // it stays out of this payment and must turn up in a new open line.
  const settle = { type: 'one', tenantId: row.toTenantId, recordId: row.id, money: row.money, time: header.currentTime }
  // A sum that differs from what is owed at that time is refused, so nobody pays an amount other
  // than the one shown.
  expect((await owner.post('/api/payPartnerCouponKickback', { ...settle, money: 1 })).message).toContain('已变动')
  const { data: paid } = await owner.post<{ id: string }>('/api/payPartnerCouponKickback', settle)
  // The payment gets an id of its own. The details and the confirmation below must use that id,
  // not the one of the line that was open.
  expect(paid.id).not.toBe(row.id)
  // By now she has been there before.
  expect((await owed(owner, 'pay')).open).toMatchObject({ times: 1, money: 1.5 })

  const detail = { type: 'collect', settleId: paid.id, partnerTenantId: ours, time: String(header.currentTime) }
  const { data: uses } = await ally.get<KickbackRecord[]>('/api/queryPartnerKickbackDetail', detail)
  // As many uses as the line counted when it was read: the second write-off has not slipped into
  // the settlement.
  expect(uses.length).toBe(row.times)
  // A function, because it is called twice: the first call confirms and the second must be
  // refused.
  const confirm = () => ally.post('/api/confirmPartnerCouponKickback', { ...settle, recordId: paid.id })
  expect((await confirm()).code).toBe(200)
  expect((await confirm()).message).toContain('已确认')
  // At least the sum just paid, since the ally may have collected other kickbacks before.
  expect((await owed(ally, 'collect')).header.complete).toBeGreaterThanOrEqual(row.money)
})

// The columns are wasPaid, refundKickback and the sum left over. With 4 yuan per use, a paid bill
// that is refunded leaves 4 - 4 = 0 if the kickback is refundable and 4 if not; an unpaid bill
// leaves 0 even where no refund was agreed.
it.each([
  ['a refund takes it back', true, true, 0],
  ['unless that was not agreed', true, false, 4],
  ['a bill that nobody has paid was none', false, false, 0],
])('a kickback is owed for a bill: %s', (_, wasPaid, refundKickback, owed) => {
  const define = issuedCoupons.find(({ tenantId }) => tenantId === ours)!
  // New and old customers bring the same 4 yuan, so the result does not hang on which of them
  // "somebody" is.
  const terms = { shareId: 's', count: 1, newKickback: 4, oldKickback: 4, refundKickback, tenantId: 'ally' }
  const coupon = issue(makeForAlly(define, terms), 'somebody')
  writeOff(coupon, 'order')
  returnCoupon(coupon.id, wasPaid)
  // Filtered by this coupon, because kickbacks also holds the entries of other cases.
  expect(sumOf(kickbacks.filter(({ couponId }) => couponId === coupon.id))).toBe(owed)
})

it('a coupon that an ally sells in a campaign for her shops is used where it was made', () => {
  // A coupon without shops of its own, so that the only restriction in play is the one that the
  // campaign passes to receive.
  const define = issuedCoupons.find(({ tenantId, shopIds }) => tenantId === ours && !shopIds.length)!
  const terms = { shareId: 's', count: 1, newKickback: 4, oldKickback: 4, refundKickback: true, tenantId: 'ally' }
  const contents = [{ couponDefineId: makeForAlly(define, terms).id, receiveNum: 1 }]
  // The bag is a stub with just these fields, hence the cast. The campaign names the shop "hers",
  // which must not keep the coupon from being used at the enterprise that made it.
  receive({ id: 'bag', tenantId: 'ally', stock: 1, contents } as Bag, 'somebody', 'collage', undefined, {
    shopIds: ['hers'],
  })
  const tenant = tenants.find(({ id }) => id === ours)!
  const shop = shops.find(({ tenantId }) => tenantId === ours)
  // The last held coupon is the one just received, so nothing else may be handed out between the
  // two steps.
  expect(memberCoupon(heldCoupons.at(-1)!, { tenant, shop }).shopCanUse).toBe(true)
})

it('a recharge counts once, when WeChat has told of it, and a refund blocks the next', async () => {
  const question = { tenantId: ours }
  const balance = async () => (await owner.get<TenantInfo>('/sysapi/queryTenantInfo', question)).data.rewardBalance!
  const before = await balance()
  const recharge = { ...question, money: '47.5', pay_type: '1', userName: '老板' }
  // The ally asks for a recharge on behalf of the other enterprise and is turned away.
  expect((await ally.post('/sysapi/promote/createUnifiedorder', recharge)).code).toBe(400)
  const { data } = await owner.post<CommissionRechargeOrder>('/sysapi/promote/createUnifiedorder', recharge)
  const payInfo = data.wxRecord!.prepayid
  // The payment is reported twice, yet the balance below may rise only once.
  for (const result of ['paid', 'paid']) await ask('/standin/pay', { payInfo, result })
  const state = async () =>
    (await ask<{ tradeState: string }>(`/sysapi/queryOrderSettleState?outTradeNo=${data.outTradeNo}`)).data.tradeState
  // Elements are awaited from left to right, so the state is asked before the balance is read.
  // Right after the payment nothing is credited yet.
  expect([await state(), await balance()]).toEqual(['WAIT', before])
  // Moves the payment five seconds into the past instead of waiting. After that the order
  // succeeds, and 47.21 of the 47.5 yuan reach the balance.
  payOrders.find(({ outTradeNo }) => outTradeNo === data.outTradeNo)!.paidDate! -= 5_000
  expect([await state(), (await balance()) - before]).toEqual(['SUCCESS', expect.closeTo(47.21)])

  const refund = (totalMoney: number) =>
    owner.post<CommissionRefundAnswer>('/sysapi/promote/doRefund', { ...question, totalMoney })
  // More than the last recharge brought, so an earlier one has to give the rest: 50 - 47.21 =
  // 2.79.
  const { data: accepted } = await refund(50)
  expect(accepted.result).toBe('1')
  // The refusal comes as result "0" inside the data. The balance check after it shows that only
  // the first refund took money.
  expect((await refund(1)).data).toMatchObject({ result: '0', message: expect.stringContaining('正在处理') })
  expect(before + 47.21 - (await balance())).toBeCloseTo(50)
  const { data: record } = await owner.get<CommissionChargeRecord>('/sysapi/promote/orderDetail', {
    orderId: accepted.RefundRecord!.id,
    type: 'REFUND',
  })
  // The newest recharges go back first.
  expect(record.transactionList!.map(({ refundMoney }) => refundMoney)).toEqual([47.21, 2.79])
})

it('a lottery is kept as it was made, by a shop', async () => {
  const { id: couponId, couponName: name } = await myCoupon(owner, '新客代金券')
  const prize = { rewardName: '咖啡', couponId, name, probability: '33.33' }
  const form = { blockNum: 3, enoughNum: '88', number: 2, winningRule: '2', remark: '', timeList: [] }
  const days = { startTime: Date.now(), endTime: Date.now() + 1 }
  // Only the third probability varies: 33.33 + 33.33 + 33.34 is exactly 100 and refused, while
  // three times 33.33 is 99.99 and accepted.
  const save = (probability: string) =>
    shop.post('/api/lucky/saveDrawConfig', { ...form, ...days, rewardList: [prize, prize, { ...prize, probability }] })
  expect((await save('33.34')).message).toContain('<100%')
  expect((await save('33.33')).code).toBe(200)
  const [row] = (await shop.get<DrawRow[]>('/api/lucky/queryDrawConfigList')).data
  const { data } = await shop.get<DrawConfig>(`/api/lucky/queryDrawConfigDetail/${row.id}`)
  // Text figures come back as numbers, but the prizes keep their probability as the string that
  // was sent. rewardList and timeList return as rewards and times.
  expect(data).toMatchObject({ enoughNum: 88, number: 2, rewards: [prize, prize, prize], times: [] })
  expect((await ally.get(`/api/lucky/statDrawData/${row.id}`)).code).toBe(400)
})

// @vitest-environment node
import { expect, it, onTestFinished, vi } from 'vitest'
import { MINUTE } from '@/core/date'
import type {
  BillPayResult,
  BillSaveResult,
  BizDetail,
  OrderMemberAndGoods,
  PayStateResult,
  RefundDetail,
} from '@/store/biz/types'
import type { IntegralCalcResult } from '@/store/integral/types'
import type { OpenPayMode } from '@/store/shop/types'
import { partnerAccounts } from '../account/partners'
import { administrators, sessionOf, shops, tenants } from '../account/people'
import { demonstration, trials } from '../account/people.seed'
import { bookings, moneyLeft } from '../bookings/bookings'
import { memberCards, type HeldCard } from '../cards/memberCards'
import { add } from '../core/data'
import { heldCoupons, issuedCoupons } from '../coupons/coupons'
import { formerGoods, goods, offerOf } from '../goods/goods'
import { enrol, spending } from '../members/members'
import { ask, clerk, service } from '../testing'
import { bills, writeBill } from './ledger'

/**
 * Looked up anew on each call, so it reads the shops as they are at that moment.
 */
const shop = () => shops.find(({ shopName }) => shopName === '国贸店')!
const till = () => clerk('13800138003')

/** A goods with stock, sold at 10, three pieces, to a member with a card, points and a coupon. */
function stage(mobileNo = '13000000000') {
  const { id: shopId, tenantId } = shop()
  // The name alone is not enough, since another enterprise may sell goods of the same name.
  const one = goods.find(({ goodsName, tenantId: owner }) => goodsName === '冰柠檬茶' && owner === tenantId)!
  // Stock belongs to the shop's offer, not to the goods. Setting it to 20 gives each test the same
  // start, whatever earlier tests sold.
  const stock = offerOf(shopId, one.id)!.skus[one.skus[0].id]
  stock.surplus = 20
  const tenant = tenants.find(({ id }) => id === tenantId)!
  // A test that needs two members calls `stage` twice with different numbers.
  const member = enrol({ tenant, shop: undefined }, { mobileNo, integral: 1000 })
  // `state` reads this very object later, so the tests see a change only if the service works on
  // the same record.
  const card = add(memberCards, {
    tenantId,
    memberId: member.id,
    cardType: 'store',
    cardName: '储值卡',
    status: 'inuse',
    surplus: 12,
    createdDate: 0,
  } as unknown as HeldCard)
  const terms = { tenantId, couponName: '满减', discountType: 'FULL', faceValue: 5, enoughNum: 0, expireDays: '-1,0,0' }
  const define = add(issuedCoupons, { ...terms, shopIds: [], createdDate: 0 } as never) as { id: string }
  // There is no `usedDate` yet, which is what `state` reports as a free coupon.
  const coupon = add(heldCoupons, {
    tenantId,
    couponDefineId: define.id,
    couponCode: '1',
    memberId: member.id,
    receiveTime: 1,
  })
  const sku = { skuId: one.skus[0].id, amount: 3, price: 10, money: 30 }
  // The charge of 30 is made up of 5 by coupon, 3 by points and 22 that each test adds as
  // `payModes`. 300 points are worth 3 here.
  const request = {
    memberId: member.id,
    chargeMoney: 30,
    goods: [{ goodsId: one.id, amount: 3, money: 30, isDiscount: true, skus: [sku] }],
    cardId: card.id,
    useIntegral: 300,
    deductMoney: 3,
    coupon: { couponId: coupon.id, payMoney: 5 },
  }
  /** Stock, balance, points, and whether the coupon is free. */
  const state = () => [stock.surplus, card.surplus, member.integral, !coupon.usedDate]
  return { request, state, member, shopId }
}
/**
 * Card and cash together make the missing 22, and the card line uses up the whole balance of 12.
 */
const CARD = { payMode: 'CARD_BALANCE', payMoney: 12 }
const CASH = { payMode: 'CASH', payMoney: 10 }
/**
 * Same sum as `CASH`, so it can take its place in a request, but it has to be collected by a code
 * afterwards.
 */
const WECHAT = { payMode: 'WECHAT', payMoney: 10 }

it('a bill takes everything it is paid with, and gives all of it back when it is reversed', async () => {
  const { get, post } = await till()
  const { request, state } = stage()
  const { data } = await post<BillSaveResult>('/api/addBillsDetail', { ...request, payModes: [CASH, CARD] })
  // Cash and card balance are settled at once, so no line waits.
  expect(data.onLinePayModes).toEqual([])
  // Three of 20 pieces are sold, the card is emptied, 300 points are spent and 22 earned on the 22
  // paid, which leaves 722.
  expect(state()).toEqual([17, 0, 1000 - 300 + 22, false])
  const { data: bill } = await get<BizDetail>('/api/queryBizDetail', { id: data.bizId! })
  // Coupon and points come off the goods; the card's balance is money.
  expect(bill).toMatchObject({ orderStatus: 'paid', gainIntegral: 22, goods: [{ skus: [{ saleMoney: 22 }] }] })
  expect((await post('/api/reverseBill', { bizId: data.bizId })).code).toBe(200)
  // Points return to 1000 because the 300 spent come back and the 22 earned are taken away.
  expect(state()).toEqual([20, 12, 1000, true])
  // The first reversal marked the bill, so the second is refused and cannot return stock or money
  // again.
  expect((await post('/api/reverseBill', { bizId: data.bizId })).code).toBe(400)
  const { data: reversed } = await get<BizDetail>('/api/queryBizDetail', { id: data.bizId! })
  // The original bill now shows its goods as returned. The money is 22, what the goods cost after
  // coupon and points, and not the listed 30.
  expect(reversed.goods).toMatchObject([{ skus: [{ amount: 3, rAmount: -3, rMoney: -22 }] }])
})

it('refuses what does not add up or is not there, and then takes nothing', async () => {
  const { post } = await till()
  const { request, state } = stage()
  // `rest` is spread last, so each case replaces just the part it names.
  const save = (rest: object) => post('/api/addBillsDetail', { ...request, payModes: [CASH, CARD], ...rest })
  // 10 in cash, 5 by coupon and 3 by points make 18, not 30.
  expect((await save({ payModes: [CASH] })).message).toContain('金额不一致')
  // The sum is right here, 22 + 5 + 3, so it is the balance of 12 that fails.
  expect((await save({ payModes: [{ ...CARD, payMoney: 22 }] })).message).toBe('储值卡余额不足')
  // `deductMoney` stays 3 and the sum still fits; only the number of points exceeds the 1000 held.
  expect((await save({ useIntegral: 2000 })).message).toBe('会员积分不足')
  // All three refusals must leave stock, card, points and coupon as they were, including those
  // found after the sum check.
  expect(state()).toEqual([20, 12, 1000, true])
})

it("refuses another member's card, coupon and deposit, and another enterprise's goods", async () => {
  const { post } = await till()
  const { request, state, shopId } = stage()
  // The second call makes another member with a card and coupon of their own, and only these two
  // are used.
  const { cardId, coupon } = stage('13000000001').request
  // The deposit covers the 12 asked for, so the refusal below can only come from whose booking it
  // is.
  const { id: bookId } = bookings.find(one => one.shopId === shopId && moneyLeft(one).deposit >= 12)!
  const deposit = { payMode: 'BOOK_DEPOSIT', payMoney: 12 }
  const [line] = request.goods
  const foreign = goods.find(({ tenantId }) => tenantId !== shop().tenantId)!
  // Only the SKU is exchanged; amount and money stay, so the sums still agree.
  const skus = [{ ...line.skus[0], skuId: foreign.skus[0].id }]
  // Each case changes one thing and still adds up to 30, so the sum check cannot be what refuses
  // it.
  for (const [rest, message] of [
    [{ cardId }, '会员卡不存在或已删除'],
    [{ coupon }, '该优惠券已不能使用，请重新选择'],
    [{ bookId, payModes: [CASH, deposit] }, '该预约不属于此会员，不能使用押金'],
    [{ goods: [{ ...line, skus }] }, '商品不存在或已删除'],
  ] as const)
    expect(await post('/api/addBillsDetail', { ...request, payModes: [CASH, CARD], ...rest })).toMatchObject({
      message,
    })
  expect(state()).toEqual([20, 12, 1000, true])
})

it('an open order is extended, settled twice, and collected by a code that is decided later', async () => {
  const { get, post } = await till()
  const { request, state } = stage()
  const { data: before } = await get<BizDetail[]>('/api/bizFlowV2', { containWaitPaid: 'true' })
  // An order without card, coupon or points.
  const plain = { ...request, cardId: '', coupon: undefined, useIntegral: 0, deductMoney: 0 }
  expect((await post('/api/openBill', plain)).code).toBe(200)
  const { data: after } = await get<BizDetail[]>('/api/bizFlowV2', { containWaitPaid: 'true' })
  // The newest bill comes first. This makes sure that `after[0]` is the order just opened and not
  // an older one.
  expect(after[0].id).not.toBe(before[0].id)
  const { orderId, id: bizId } = after[0]
  // Opening an order takes the stock at once, before anything is paid.
  expect(state()[0]).toBe(17)

  const settle = () => post<BillSaveResult>('/api/addBillsDetail', { ...request, orderId, payModes: [WECHAT, CARD] })
  // Settling rewrites the open bill and keeps its id. The WECHAT line comes back as the one to
  // collect, with a `thirdType` the request did not contain.
  expect((await settle()).data).toMatchObject({ bizId, onLinePayModes: [{ ...WECHAT, thirdType: 'wechat_micropay' }] })
  // Settling again is allowed as long as no money has been collected online.
  expect((await settle()).data.bizId).toBe(bizId)
  // The second settlement takes nothing twice: the card is at 0 and 300 points are gone once. The
  // 22 points to be earned are missing until the bill is paid.
  expect(state()).toEqual([17, 0, 700, false])

  // In these tests the last digit of the code decides how the payment ends: 0 succeeds at once, 1
  // stays open until asked about, 3 fails.
  const pay = (authCode: string, payMoney = 10) =>
    post<BillPayResult>('/api/doBillPay', { bizId, authCode, payMoney, payMode: 'WECHAT' })
  expect((await pay('130000000000000003')).code).toBe(400)
  // A part of the sum may be collected: 4 of 10 leaves 6.
  expect((await pay('130000000000000000', 4)).data).toEqual({ surplusMoney: 6 })
  const { outTradeNo = '' } = (await pay('130000000000000001', 6)).data
  // While one payment is undecided, another for the same bill is refused.
  expect((await pay('130000000000000000', 6)).message).toContain('还在处理中')
  const ask = async () => (await get<PayStateResult>('/api/queryBillPayState', { outTradeNo })).data.tradeState
  // The elements are awaited from left to right, so the first question finds the payment waiting
  // and the second finds it done.
  expect([await ask(), await ask()]).toEqual(['WAIT_CHARGE', 'SUCCESS'])
  // 4 and 6 complete the 10, which turns the bill to paid.
  expect((await get<BizDetail>('/api/queryBizDetail', { id: bizId })).data.orderStatus).toBe('paid')
})

it('a part refund gives goods and money; coupon and points come with the last piece', async () => {
  const { get, post } = await till()
  const { request, state } = stage()
  const { data } = await post<BillSaveResult>('/api/addBillsDetail', { ...request, payModes: [CASH, CARD] })
  const { data: bill } = await get<BizDetail>('/api/queryBizDetail', { id: data.bizId! })
  const [{ id, skus }] = bill.goods!
  // Returns `unum` pieces for `refMoney`, paid out in a single way. The goods and the payment line
  // carry the same sum.
  const give = (unum: number, refMoney: number, payMode: string) =>
    post('/api/refundBill', {
      orderId: bill.orderId,
      goods: [{ id, skus: [{ skuId: skus[0].skuId, unum, refMoney }] }],
      payList: [{ payMode, refMoney }],
      refundMoney: refMoney.toFixed(2),
    })
  expect((await give(1, 10, 'CASH')).code).toBe(200)
  // One piece is back in stock, but the 22 earned points stay and the coupon remains used while
  // pieces are still out.
  expect(state()).toEqual([18, 0, 722, false])
  const { data: rest } = await get<RefundDetail>('/api/queryOrderForRefund', { id: bill.orderId })
  // Returned amounts and money are kept as negative figures.
  expect(rest).toMatchObject({ refundMoney: 10, goods: [{ skus: [{ refAmount: -1 }] }], rpayDetail: [{ money: -10 }] })
  // The money would fit, 22 less 10 is 12, but only two pieces are left to return.
  expect((await give(3, 12, 'CARD_BALANCE')).message).toBe('退货数量超出可退数量')
  expect((await give(2, 12, 'CARD_BALANCE')).code).toBe(200)
  // With the last piece the coupon is free again, and 722 + 300 - 22 brings the points back to
  // 1000.
  expect(state()).toEqual([20, 12, 1000, true])
})

it('a refund gives back a deposit, shares a changed sum among the goods, and counts no points or visits twice', async () => {
  const { get, post } = await till()
  const { request, member, shopId } = stage()
  const booking = bookings.find(one => one.shopId === shopId && moneyLeft(one).deposit >= 12)!
  // The booking has to belong to the paying member, or its deposit would be refused.
  booking.memberId = member.id
  // The deposit in the prepared data may be any sum from 12 up, so it is noted here for the
  // comparison at the end.
  const deposit = moneyLeft(booking).deposit
  const { earned } = member
  const payModes = [CASH, { payMode: 'BOOK_DEPOSIT', payMoney: 12 }]
  const { data } = await post<BillSaveResult>('/api/addBillsDetail', { ...request, bookId: booking.id, payModes })
  const { data: bill } = await get<BizDetail>('/api/queryBizDetail', { id: data.bizId! })
  const [{ id, skus }] = bill.goods!
  // `refMoney` is the goods' share as the till lists it, `money` what is really paid out. The two
  // may differ.
  const give = (unum: number, refMoney: number, money: number, payMode: string) =>
    post('/api/refundBill', {
      orderId: bill.orderId,
      goods: [{ id, skus: [{ skuId: skus[0].skuId, unum, refMoney }] }],
      payList: [{ payMode, refMoney: money }],
      refundMoney: money,
    })
  // Only 10 was paid in cash, so 11 cannot go back that way.
  expect((await give(1, 7, 11, 'CASH')).message).toBe('退款金额超出可退金额')
  expect((await give(1, 7, 10, 'CASH')).code).toBe(200)
  // A piece may come back without any money.
  expect((await give(1, 7, 0, 'CASH')).code).toBe(200)
  // The payouts 10, 0 and 12 make up the 22 paid, as do the shares 7, 7 and 8.
  expect((await give(1, 8, 12, 'BOOK_DEPOSIT')).code).toBe(200)
  expect(moneyLeft(booking).deposit).toBe(deposit)
  // Points earned by the sale are taken back once, although the goods came back in three refunds.
  expect([member.earned, member.integral]).toEqual([earned, 1000])
  // Three refunds of one sale take away one visit, so the count ends at 0 and not below.
  expect(spending(member)).toMatchObject({ conMoney: 0, conTimes: 0 })
  const { data: end } = await get<BizDetail>('/api/queryBizDetail', { id: bill.id })
  expect(end).toMatchObject({ allRefund: true, goods: [{ skus: [{ rAmount: -3, rMoney: -22 }] }] })
})

it('a payment that is decided after its bill was cancelled takes nothing', async () => {
  const { get, post } = await till()
  const { request, state } = stage()
  const { data } = await post<BillSaveResult>('/api/addBillsDetail', { ...request, payModes: [WECHAT, CARD] })
  const pay = { bizId: data.bizId, authCode: '130000000000000001', payMoney: 10, payMode: 'WECHAT' }
  const { outTradeNo = '' } = (await post<BillPayResult>('/api/doBillPay', pay)).data
  // The payment is still undecided, so no money has come in and the bill can be cancelled.
  expect((await post('/api/cancelBill', { bizId: data.bizId })).code).toBe(200)
  expect(state()).toEqual([20, 12, 1000, true])
  // The first question would have found it waiting on a live bill; here it is reversed straight
  // away.
  expect((await get<PayStateResult>('/api/queryBillPayState', { outTradeNo })).data.tradeState).toBe('REVERSE')
})

it('a payment that nobody asks about any more ends by itself, and another can follow', async () => {
  const { post } = await till()
  const { request } = stage()
  const { data } = await post<BillSaveResult>('/api/addBillsDetail', { ...request, payModes: [WECHAT, CARD] })
  const pay = async (ending: number, payMoney: number) => {
    const authCode = `13000000000000000${ending}`
    return (await post<BillPayResult>('/api/doBillPay', { bizId: data.bizId, authCode, payMoney, payMode: 'WECHAT' }))
      .data
  }
  // Registered before the clock is replaced, so the real one returns even if an expectation fails.
  onTestFinished(() => void vi.useRealTimers())
  // Only `Date` is replaced. Real timers keep running for the requests and for `waitUntil`.
  vi.useFakeTimers({ toFake: ['Date'] })
  const later = async (ending: number, payMoney: number) => {
    // Moves the clock on by a minute and then repeats the payment until it brings data, for ten
    // seconds at most.
    vi.setSystemTime(Date.now() + MINUTE)
    return vi.waitUntil(() => pay(ending, payMoney), 10_000)
  }
  expect(await pay(2, 4)).toMatchObject({ needQuery: true })
  // A new payment of 4 is accepted, so the first one has ended without being asked about. It
  // brought no money, or less than 10 would remain for the two that follow.
  expect(await later(1, 4)).toMatchObject({ needQuery: true })
  // Only the second has brought money.
  expect(await later(0, 6)).toEqual({ surplusMoney: 0 })
})

it('an order that is extended while its customer pays waits for the whole sum', async () => {
  const { get, post } = await till()
  const { request } = stage()
  const { data } = await post<BillSaveResult>('/api/addBillsDetail', { ...request, payModes: [WECHAT, CARD] })
  const pay = { bizId: data.bizId, authCode: '130000000000000001', payMoney: 10, payMode: 'WECHAT' }
  const { outTradeNo = '' } = (await post<BillPayResult>('/api/doBillPay', pay)).data
  const { orderId, id } = bills.at(-1)!
  // The order is written anew for the full 30 while a payment of 10 is under way. That is allowed
  // because nothing has been collected yet.
  expect((await post('/api/openBill', { ...request, orderId })).code).toBe(200)
  const ask = async () => (await get<PayStateResult>('/api/queryBillPayState', { outTradeNo })).data.tradeState
  // The payment of 10 no longer fits the order and is undone; asking again does not change that.
  expect([await ask(), await ask()]).toEqual(['REVERSE', 'REVERSE'])
  expect((await get<BizDetail>('/api/queryBizDetail', { id })).data.orderStatus).toBe('unpaid')
  // Closes the order, so that it does not stay open for the tests that follow.
  await post('/api/cancelBill', { bizId: id })
})

it('a table is not charged for a dish that went back before it paid', async () => {
  const { get, post } = await till()
  const { request, state } = stage()
  await post('/api/openBill', request)
  const bill = bills.at(-1)!
  // Set on the stored bill itself, since the request to `/api/openBill` has no field for it.
  bill.orderMethod = 'SCAN_CODE'
  const [{ id, skus }] = bill.goods!
  const goods = [{ id, skus: [{ skuId: skus[0].skuId, unum: 1, refMoney: 10 }] }]
  // There is no `payList`, as nothing has been paid that could go back.
  expect((await post('/api/refundBill', { orderId: bill.orderId, goods, refundMoney: 10 })).code).toBe(200)
  expect(state()[0]).toBe(18)
  const { data } = await get<OrderMemberAndGoods>('/api/queryOrderMemberAndGoodsForBill', { orderId: bill.orderId })
  // Two of three pieces are left, at 30 less 10. The request named no pack charge, so it is 0 for
  // each piece.
  expect(data.goodsList).toMatchObject([{ amount: 2, skus: [{ amount: 2, saleMoney: 20, packCharge: 0 }] }])
  expect(bill).toMatchObject({ amount: 20, payAmount: 20, orderStatus: 'unpaid' })
  expect((await post('/api/cancelBill', { bizId: bill.id })).code).toBe(200)
  // Cancelling returns just the two pieces still out: 18 + 2 is 20, not 21.
  expect(state()).toEqual([20, 12, 1000, true])
})

it('guests keep their table until they are taken off it', async () => {
  const { get, post } = await till()
  const { request } = stage()
  await post('/api/openBill', { ...request, tableId: 't1', tableName: '1号桌' })
  const { orderId } = bills.at(-1)!
  const tables = async () => (await get('/api/order/queryTables', { orderId })).data
  // This request has no `tableId` at all, so the guests stay at t1.
  await post('/api/openBill', { ...request, orderId })
  expect(await tables()).toEqual([{ tableId: 't1', tableName: '1号桌' }])
  // Empty strings, unlike missing fields, take the guests off their table.
  await post('/api/openBill', { ...request, orderId, tableId: '', tableName: '' })
  expect(await tables()).toEqual([])
})

it('two wishes of one SKU go back as two lines', async () => {
  const { post } = await till()
  const { request } = stage()
  const [line] = request.goods
  // Same SKU and price each time; only the wish tells the lines apart.
  const wished = (valueText: string, amount: number) => {
    const attributes = [{ attributeId: 'ice', valueText }]
    return { ...line.skus[0], amount, money: amount * 10, attributes }
  }
  // The two wishes hold 2 and 1 pieces for 20 and 10, so the line's own 3 pieces and 30 remain
  // right.
  const goods = [{ ...line, skus: [wished('少冰', 2), wished('去冰', 1)] }]
  const plain = { ...request, cardId: '', coupon: undefined, useIntegral: 0, deductMoney: 0 }
  await post('/api/addBillsDetail', { ...plain, goods, payModes: [{ ...CASH, payMoney: 30 }] })
  const bill = bills.at(-1)!
  const [{ id, skus }] = bill.goods!
  // Returns one piece of each line passed in, for 10 each. The attributes go along, so the service
  // can find the right line.
  const give = (...some: typeof skus) =>
    post('/api/refundBill', {
      orderId: bill.orderId,
      goods: [{ id, skus: some.map(sku => ({ ...sku, unum: 1, refMoney: 10 })) }],
      payList: [{ payMode: 'CASH', refMoney: some.length * 10 }],
      refundMoney: some.length * 10,
    })
  expect((await give(...skus)).code).toBe(200)
  // `skus` belongs to the stored bill, so it shows the returns without another query.
  expect(skus.map(({ rAmount }) => rAmount)).toEqual([-1, -1])
  // The second wish had one piece, which is back already. The piece still out under the first wish
  // must not stand in for it.
  expect((await give(skus[1])).message).toBe('退货数量超出可退数量')
})

it('an open order outlives its goods, which nobody else can buy any more', async () => {
  const { get, post } = await till()
  const { request } = stage()
  await post('/api/openBill', request)
  const { orderId } = bills.at(-1)!
  const [{ goodsId }] = request.goods
  // Moves the goods from the ones on sale to the former ones, where `checkOffer` looks for what
  // was deleted.
  const gone = goods.splice(
    goods.findIndex(({ id }) => id === goodsId),
    1,
  )
  formerGoods.push(...gone)
  const { data } = await get<OrderMemberAndGoods>('/api/queryOrderMemberAndGoodsForBill', { orderId })
  expect(data.goodsList).toMatchObject([{ goodsId, amount: 3 }])
  const payment = { ...request, payModes: [CASH, CARD] }
  expect((await post('/api/addBillsDetail', payment)).message).toBe('冰柠檬茶已删除，请去掉后再提交')
  // The same payment passes with the `orderId`, because the open order already holds this SKU.
  expect((await post('/api/addBillsDetail', { ...payment, orderId })).code).toBe(200)
  // Puts the goods back on sale; `stage` looks them up by name and would find none in later tests.
  goods.push(...formerGoods.splice(0))
})

it('points of a partner company pay, and go back there', async () => {
  const { get, post } = await till()
  const { request, member, state } = stage()
  const [{ id: companyId, memberId: thirdMemberId }] = partnerAccounts
  // Reads the balance on each call, so it can be compared before and after.
  const points = () => partnerAccounts[0].integral
  const before = points()
  const query = { memberId: member.id, channel: 'pay', consume: '30', maxDeductMoney: '3', thirdMemberId }
  const { data } = await get<IntegralCalcResult>('/api/calcIntegral', query)
  const integralDeduct = data.integralList.find(option => option.companyId === companyId)!
  // The partner's points have the same worth here: 300 for 3, which fits the `useIntegral` and
  // `deductMoney` of the request.
  expect(integralDeduct).toMatchObject({ deductMoney: 3, useIntegral: 300 })
  const { data: saved } = await post<BillSaveResult>('/api/addBillsDetail', {
    ...request,
    integralDeduct,
    payModes: [CASH, CARD],
  })
  // The 300 come from the partner's account. The member's own 1000 are untouched and grow by the
  // 22 earned.
  expect([points(), state()[2]]).toEqual([before - 300, 1022])
  expect((await post('/api/reverseBill', { bizId: saved.bizId })).code).toBe(200)
  expect(points()).toBe(before)
})

it.each([
  ['of the only shop', trials[0].tenantName, true],
  ['of no shop when there are several', demonstration.tenantName, false],
])('what an owner sells as the enterprise is %s', (_, name, isOfShop) => {
  const [owner] = administrators({ tenantId: tenants.find(({ tenantName }) => tenantName === name)!.id })
  // Calls `writeBill` directly, as the question is only which shop it puts on a bill for such a
  // session.
  expect(!!writeBill(sessionOf(owner, ''), { bizMode: 'pay', amount: 0 }).shopId).toBe(isOfShop)
})

it('each way of paying has a picture of its own, which a reset leaves', async () => {
  // The reset comes first, so the pictures fetched below are the ones that outlast it.
  await ask('/standin/reset', {})
  const { get } = await till()
  const { data } = await get<OpenPayMode[]>('/api/queryTenantPayOpend')
  const pictures = await Promise.all(
    data.map(async ({ icon }) => (await fetch(`${service.address}/api/getFile/${icon}`)).text()),
  )
  // Texts that are not SVG are filtered out and equal ones fall together in the set. The sizes
  // match only if every way of paying has a picture unlike the others.
  expect(new Set(pictures.filter(picture => picture.startsWith('<svg'))).size).toBe(data.length)
})

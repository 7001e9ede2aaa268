// @vitest-environment node
import { expect, it } from 'vitest'
import type { Overview } from '@/store/dataCenter/types'
import type { OrderEvaluate } from '@/store/evaluateList/types'
import type { SalesAnalysis } from '@/store/reportForms/types'
import type { MealOrder, MealOrderDetail } from '@/store/saleOrderList/types'
import { shops } from '../account/people'
import { bills, incomeOf } from '../cashier/ledger'
import { remove } from '../core/data'
import { clerk } from '../testing'
import { printers } from './printers'

const till = () => clerk('13800138003')
const shopId = () => shops.find(({ shopName }) => shopName === '国贸店')!.id
/**
 * Reads the ledger itself instead of asking the server, so the bills found are the stored ones and
 * show what a later request does to them. Bills that refer to an original are left out.
 */
const orders = (some: (order: MealOrderDetail) => unknown) =>
  bills.filter(bill => bill.shopId === shopId() && !bill.originalId && some(bill))

it('a takeaway goes from step to step, and none twice', async () => {
  const { get, post } = await till()
  // The query is spread last, so a caller can replace the defaults, as the final check does with
  // `inProgress`.
  const list = async (query: Record<string, string>) =>
    (await get<MealOrder[]>('/api/queryMealOrderList', { size: '50', inProgress: 'true', ...query })).data
  const [{ id, orderId }] = await list({ tabKey: 'waitTaking' })
  const step = async (type: string) => (await post('/api/takeOutMeal/makeMeal', { type, orderId })).code
  // The requests run one after the other: serving comes too early, accepting works, and accepting
  // again is refused because the next step is by then another.
  expect([await step('2'), await step('1'), await step('1')]).toEqual([400, 200, 400])
  expect((await list({ tabKey: 'waitOutMeal' })).some(order => order.id === id)).toBe(true)
  // The last step depends on the kind of order: '3' when the customer fetches it, '4' when it is
  // delivered.
  const last = (await list({})).find(order => order.id === id)!.orderMethodType === 'PACK_TAKE' ? '3' : '4'
  expect([await step('2'), await step(last)]).toEqual([200, 200])
  // With no step left the order drops out of the work in progress but stays in the full list.
  expect((await list({})).some(order => order.id === id)).toBe(false)
  expect((await list({ inProgress: 'false' })).some(order => order.id === id)).toBe(true)
})

/**
 * Midnight of today in milliseconds, as text, since it travels in a query.
 */
const today = () => String(new Date().setHours(0, 0, 0, 0))
/** What the workbench says has come in today. */
const income = async (get: Awaited<ReturnType<typeof till>>['get']) =>
  (await get('/api/bizFlowV2', { startTime: today() })).header.sumMoney

it('an application for some dishes gives back what was chosen, by no way more than it holds', async () => {
  const { get, post } = await till()
  // Two payments and an application together single out the order that was paid half in cash.
  const [{ id, orderId, refApply, payDetail }] = orders(
    ({ orderMethod, refApply, payDetail }) => orderMethod === 'SCAN_CODE' && refApply && payDetail?.length === 2,
  )
  const { refundMoney } = refApply![0].refParams!
  const [inCash] = payDetail!.filter(({ payMode }) => payMode === 'CASH')
  // Cash can give back no more than it took in: with 23 paid in cash and 30 to refund, 23 go back
  // in cash and 7 to the phone.
  const cash = Math.min(inCash.money, refundMoney)
  const before = await income(get)
  // The two amounts always add up to the refund, so only their division is put to the test.
  // Rounding removes the remainder of binary fractions: 30.1 - 23 would otherwise be
  // 7.100000000000001.
  const audit = (cash: number) =>
    post('/api/order/refundAudit', {
      state: 'PASS',
      orderId,
      payList: [
        { payMode: 'CASH', refMoney: cash },
        { payMode: 'WECHAT_MINI', refMoney: Number((refundMoney - cash).toFixed(2)) },
      ],
    })
  // One cent above the cash paid is refused. This comes before the valid request, after which any
  // further one fails for having been dealt with.
  expect((await audit(inCash.money + 0.01)).message).toBe('退款金额超出可退金额')
  expect((await audit(cash)).code).toBe(200)
  expect((await audit(cash)).message).toContain('已处理')
  expect(await income(get)).toBeCloseTo(before - refundMoney, 2)
  const { data } = await get<MealOrderDetail>('/api/queryBizDetail', { id })
  // The order goes back to paid, as only some dishes were returned, and is marked as refunded.
  expect(data).toMatchObject({ orderStatus: 'paid', beRefund: true, refundMoney, refApply: [{ state: 'PASS' }] })
  expect(data.refPay).toContainEqual({ payType: 'CASH', refMoney: cash })
})

it('whoever no longer wants an order gets all of it back, or goes without paying', async () => {
  const { get, post } = await till()
  // Finds a paid takeaway and an unpaid table order, the two outcomes that are compared below.
  const cancelled = () => orders(({ refApply }) => refApply?.[0].applyType === 'order_cancel')
  const [takeaway] = cancelled().filter(({ orderMethod }) => orderMethod === 'TAKE_OUT_FOOD')
  const [table] = cancelled().filter(({ orderMethod }) => orderMethod === 'SCAN_CODE')
  /** How many have paid today, and how many takeaways were not given back since. */
  const sold = async () => [
    (await get<SalesAnalysis>('/api/statisticalAnalysis', { startTime: today() })).data.totalData!.countOrder,
    (await get<Overview>('/api/dataCenterOverviewNow')).data.todayOrderNum,
  ]
  const before = await income(get)
  const [paid, valid] = await sold()
  const count = bills.length
  // No division of the money is sent: the whole order is given back.
  for (const { orderId } of [takeaway, table])
    expect((await post('/api/order/refundAudit', { state: 'PASS', orderId })).code).toBe(200)
  expect(takeaway).toMatchObject({ orderStatus: 'paid', allRefund: true, beReversed: true })
  // Only the takeaway lowers the income; the table had paid nothing.
  expect(await income(get)).toBeCloseTo(before - incomeOf(takeaway), 2)
  expect(table.orderStatus).toBe('cancel')
  // The number of payments stays, since the takeaway did pay and the table never had. The number
  // of valid takeaways falls by one.
  expect(await sold()).toEqual([paid, valid! - 1])
  // Two applications were passed but the ledger grows by a single bill.
  expect(bills.length).toBe(count + 1)
})

it('a refused application leaves the order as it was', async () => {
  const { get, post } = await till()
  // Earlier tests have settled some applications, so the state is checked to find one that is
  // still open.
  const [order] = orders(({ refApply, orderStatus }) => refApply && orderStatus === 'refund_applying')
  const before = await income(get)
  expect((await post('/api/order/refundAudit', { state: 'REFUSE', orderId: order.orderId })).code).toBe(200)
  expect(order).toMatchObject({ orderStatus: 'paid', refApply: [{ state: 'REFUSE' }] })
  expect(await income(get)).toBe(before)
})

it("a table's orders are found by table, state and payment, with their sum", async () => {
  const { get } = await till()
  const list = (query: Record<string, string>) => get<MealOrder[]>('/api/meal/queryOrderList', { size: '50', ...query })
  const { data, header } = await list({ tabKey: 'unPay' })
  // Without this, an empty list and a sum of zero would satisfy the next check.
  expect(data.length).toBeGreaterThan(0)
  // The header sums up all orders found and the rows only one page, so the two agree only while a
  // page of 50 holds them all.
  expect(header.sumMoney).toBeCloseTo(
    data.reduce((sum, { amount }) => sum + amount, 0),
    2,
  )
  const [{ dinnerTableName = '' }] = data
  const found = (await list({ searchWords: dinnerTableName })).data
  // Comparing sets demands that at least one order is found and that none belongs to another
  // table.
  expect(new Set(found.map(order => order.dinnerTableName))).toEqual(new Set([dinnerTableName]))
  const skippers = (await list({ cleanType: 'SKIPPER,FREE_OF_CHARGE', payTypes: '' })).data
  expect(new Set(skippers.map(({ cleanType }) => cleanType))).toEqual(new Set(['SKIPPER', 'FREE_OF_CHARGE']))
})

it('a ticket is printed where the shop has a printer', async () => {
  const [{ orderId }] = orders(({ orderMethod }) => orderMethod === 'SCAN_CODE')
  const print = async () => (await (await till()).post('/api/takeOutMeal/patchReceipt', { orderId })).code
  expect(await print()).toBe(200)
  // Takes the printers out of the shared table for good, so no later test in this file can count
  // on one in this shop.
  remove(printers, printer => printer.shopId === shopId())
  expect(await print()).toBe(400)
})

it('reviews are counted, found by their last day too, answered and pinned', async () => {
  const { get, post } = await till()
  const list = async (query: Record<string, string>) =>
    (await get<OrderEvaluate[]>('/api/takeOutMeal/evaluateList', { shopId: shopId(), size: '50', date: '1', ...query }))
      .data
  // Compared with the total below, so the page has to be large enough for all reviews.
  const all = await list({})
  expect(
    (await get<{ totalCount: number }>('/api/takeOutMeal/evaluateInfoByShopId', { shopId: shopId() })).data.totalCount,
  ).toBe(all.length)
  const newest = (await list({ newest: '1' }))[0]
  const day = String(new Date(newest.createdDate).setHours(0, 0, 0, 0))
  // Start and end are the same midnight. The review is found only if the last day counts to its
  // end.
  expect((await list({ date: '2', cStartDate: day, eEndDate: day }))[0].id).toBe(newest.id)
  // These are the reviews without a reply. The first is pinned already, so the second is the one
  // to answer and to pin.
  const [pinned, { id }] = await list({ reply: '1' })
  expect(pinned.commentTop).toBe(true)
  await post('/api/takeOutMeal/merchantReply', { orderEvaluateId: id, replyText: '谢谢' })
  expect((await list({ reply: '1' })).some(one => one.id === id)).toBe(false)
  await post('/api/takeOutMeal/commentTop', { orderEvaluateId: id, shopId: shopId() })
  // Two reviews may now be pinned, and either may stand first.
  expect((await list({})).slice(0, 2).map(one => one.id)).toContain(id)
})

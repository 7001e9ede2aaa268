// @vitest-environment node
import { expect, it } from 'vitest'
import { billGoods, bookedCart } from '@/store/biz/cart'
import type { BillSaveResult, BookBillInfo } from '@/store/biz/types'
import { configBody, newConfig } from '@/store/bookIndustry/config'
import type {
  BookRecord,
  BookRow,
  BookServiceConfigDetail,
  BookServiceRow,
  ConfigType,
  PaidState,
  ShopBookIndustry,
} from '@/store/bookIndustry/types'
import type { GoodsInfo } from '@/store/goods/types'
import { bills } from '../cashier/ledger'
import { ask, clerk, signIn } from '../testing'
import { bookings } from './bookings'

/** The manager of the first shop, and its bookings. */
async function manager() {
  const { token, shop } = await signIn('13800138003')
  const { get, post } = await clerk('13800138003')
  // Answers with the whole envelope, so that a test can look at the code or at the message of a
  // refusal.
  const step = (bookRecordId: string, type: string, refundReason = '') =>
    ask('/api/bookReceiveOrder', { bookRecordId, type, refundReason }, token, 'PUT')
  const detail = async (orderId: string) => (await get<BookRecord>('/api/bookOrderDetail', { orderId })).data
  // Looks into the table itself, which the service shares with the tests. Bookings that have a
  // bill are passed over, so one that an earlier test billed is not taken again. Without a match
  // the `!` hides undefined, and the caller fails when it destructures.
  const find = (paidState: PaidState, configType: ConfigType, deposit = 0) =>
    bookings.find(
      one =>
        one.shopId === shop!.id &&
        one.paidState === paidState &&
        one.configType === configType &&
        one.depositMoney >= deposit &&
        !bills.some(({ bookId }) => bookId === one.id),
    )!
  return { get, post, step, detail, find }
}

it('has bookings in every state, and one list for those whose time has passed', async () => {
  const { get } = await manager()
  // Asks for 50 rows, as the service gives 12 when no size is named.
  const list = async (state: string) =>
    (await get<BookRow[]>('/api/bookTenantOrderList', { state, fromSource: 'bookList', size: '50' })).data
  for (const state of 'UN_PAID PAID BOOKED TO_DOOR COMPLETE CANCEL REFUNDING REFUND REFUSE_ING REFUSE_REFUND'.split(
    ' ',
  ))
    expect(await list(state), state).not.toEqual([])
  const overdue = await list('EXPIRE')
  // An empty list would let the loop below pass without checking a single row.
  expect(overdue).not.toEqual([])
  for (const row of overdue) expect(row.bookOnDoorEndTime).toBeLessThan(Date.now())
})

it('leads a visit from the customer’s payment to its end, one step after the other', async () => {
  const { step, find, detail } = await manager()
  const { id } = find('PAID', 'TO_DOOR')
  // A visit cannot start before the booking is accepted. The refused step leaves it PAID, which
  // the first round of the loop relies on.
  expect((await step(id, '2')).message).toBe('预约状态已变化，请刷新后重试')
  for (const [type, state] of [
    ['1', 'BOOKED'],
    ['2', 'TO_DOOR'],
    ['4', 'COMPLETE'],
  ]) {
    expect((await step(id, type)).code).toBe(200)
    expect((await detail(id)).paidState).toBe(state)
  }
  // COMPLETE does not offer completion again, so repeating the last step is refused.
  expect((await step(id, '4')).code).toBe(400)
})

it('pays back everything when it refuses', async () => {
  const { step, find, detail } = await manager()
  // Needs a deposit of at least 1, or the amounts compared below could be 0 and prove little.
  const { id, depositMoney } = find('PAID', 'TO_SHOP', 1)
  await step(id, '3', '门店客满')
  expect(await detail(id)).toMatchObject({
    paidState: 'REFUSE_REFUND',
    totalRefundDepositMoney: depositMoney,
    bookRefund: { cancelState: '2', refundReason: '门店客满', refundDepositMoney: depositMoney },
  })
})

it('tells what of a deposit was spent from what was paid back, and has it again when the bill is reversed', async () => {
  const { post, find, detail } = await manager()
  // At least 20, since 12 is spent and 5 paid back below. The bill must name the booking's own
  // member, or `useDeposit` refuses.
  const { id, memberId, depositMoney } = find('COMPLETE', 'TO_SHOP', 20)
  const { orderCount = 0 } = await detail(id)
  const payModes = [{ payMode: 'BOOK_DEPOSIT', payMoney: 12 }]
  const bill = { memberId, chargeMoney: 12, bookId: id, payModes, goods: [] }
  const { data } = await post<BillSaveResult>('/api/addBillsDetail', bill)
  expect(data.surplusDepositMoney).toBe(depositMoney - 12)

  const refund = (refundDepositMoney: number | string) =>
    post('/api/applyBookRefund', { bookRecordId: id, refundToDoorMoney: '', refundDepositMoney })
  // With a deposit of 20, only 8 is left after the bill, so 20 is refused. `payBack` checks before
  // it records, hence the refund count of 1 further down.
  expect((await refund(depositMoney)).message).toBe('退款金额超出可退金额')
  expect((await refund('5')).code).toBe(200)
  expect(await detail(id)).toMatchObject({
    refundDepositMoney: 17,
    totalRefundDepositMoney: 5,
    totalRefundCount: 1,
    orderCount: orderCount + 1,
  })

  await post('/api/reverseBill', { bizId: data.bizId })
  // The reversal takes the 12 spent back to 0, while the 5 paid back stay: 17 becomes 5.
  expect(await detail(id)).toMatchObject({ refundDepositMoney: 5, totalRefundDepositMoney: 5 })
})

it('keeps a bill with its booking when it is settled later at another till, and collects it once', async () => {
  const { get, post, find, detail } = await manager()
  const { id: bookId } = find('COMPLETE', 'TO_SHOP')
  const { goods } = (await get<BookBillInfo>('/api/queryBookInfoForBill', { bookId })).data
  const bill = { chargeMoney: 9, goods: billGoods(bookedCart({ ...goods, shopSkuPrice: 9 }, false), () => false) }
  const { orderCount = 0 } = await detail(bookId)
  const info = async () => (await get('/api/queryBookInfoForBill', { bookId })).message
  expect((await post('/api/openBill', { ...bill, bookId })).code).toBe(200)
  expect(await info()).toBe('该预约已开单，请在收款记录中结账')
  // Settling needs the id of the open bill, found here by booking and amount. The settling request
  // sends this `orderId` and no `bookId`, so the checks after it show that the bill itself
  // remembers its booking.
  const { orderId } = bills.find(one => one.bookId === bookId && one.amount === 9)!
  const paid = await post('/api/addBillsDetail', { ...bill, orderId, payModes: [{ payMode: 'CASH', payMoney: 9 }] })
  expect(paid.code).toBe(200)
  // Opened and then settled, it is still one bill, so the count grows by one and not by two.
  expect((await detail(bookId)).orderCount).toBe(orderCount + 1)
  expect(await info()).toBe('该预约已收款')
  // A till that was opened before does not take the money a second time.
  expect((await post('/api/openBill', { ...bill, bookId })).message).toBe('该预约已收款')
})

it('offers a goods until it can be booked in that way, and again when that is deleted', async () => {
  const { get, post } = await manager()
  const [{ id: shopBookIndustryId }] = (await get<ShopBookIndustry[]>('/api/queryShopBookIndustryList')).data
  const kind = { configType: 'TO_DOOR', shopBookIndustryId } as const
  // Asks for 500 at once, because a list cut to a shorter page would spoil the lengths compared
  // below.
  const offered = async () =>
    (await get<GoodsInfo[]>('/api/goodsv2/queryGoodsListOfBookForTenant', { ...kind, size: '500' })).data
  const all = await offered()
  // The interval goes in as the text '45' and is expected back as the number 45.
  const body = configBody({ ...newConfig('TO_DOOR', shopBookIndustryId), serviceInterval: '45' }, all.slice(0, 2), [])
  expect((await post('/api/createBookService', body)).code).toBe(200)
  expect(await offered()).toHaveLength(all.length - 2)
  expect((await post('/api/createBookService', body)).message).toBe(`${all[0].goodsName}已设置过预约`)

  const rows = (await get<BookServiceRow[]>('/api/queryBookServiceByPage', { ...kind, size: '500' })).data
  const bookServiceConfigId = rows.find(({ goodsName }) => goodsName === all[0].goodsName)!.id
  const { data } = await get<BookServiceConfigDetail>('/api/queryBookServiceDetailById', { bookServiceConfigId })
  expect(data).toMatchObject({ bookServiceConfig: { goodsId: all[0].id, serviceInterval: 45 }, goodsInfo: all[0] })
  await post('/api/deleteBookService', { bookServiceConfigId })
  // Two goods were set up and one setting is deleted, so one goods is still missing from the
  // offer.
  expect(await offered()).toHaveLength(all.length - 1)
})

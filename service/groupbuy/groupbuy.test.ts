// @vitest-environment node
import { beforeAll, expect, it } from 'vitest'
import type { CollageGoods, CollageGoodsDetail, CollageOrder, CollageRecord, GoodsTotals } from '@/store/collage/types'
import type { CouponBagInfo } from '@/store/couponBag/types'
import type { MemberInfo } from '@/store/member/types'
import { ask, clerk } from '../testing'

const DAY = 86_400_000

let owner: Awaited<ReturnType<typeof clerk>>
/**
 * Shared by the tests, which pick buyers by position: 0 and 1, then 2, then 4 and 5, then 3. Where
 * a position is used again, it buys other goods, so the limit of one order is not met by accident.
 */
let buyers: MemberInfo[]
beforeAll(async () => {
  owner = await clerk()
  buyers = (await owner.get<MemberInfo[]>('/api/queryMemberByPage')).data
})

/**
 * Fetched anew on every call, so that a test can compare the stock before and after a sale.
 */
const bag = async () => (await owner.get<CouponBagInfo[]>('/api/couponBagList', { keyWord: '往期券包9' })).data[0]
const goodsCalled = async (wanted: string) =>
  (await owner.get<CollageGoods[]>('/api/collageGoodsList', { state: 'All', size: '99' })).data.find(
    ({ title }) => title === wanted,
  )!
/**
 * The defaults describe goods on sale from yesterday until tomorrow, for groups of two and one
 * order per buyer. With an id among the changes it edits existing goods, and then the defaults are
 * sent again for whatever the changes leave out.
 */
const save = async (title: string, changes: object = {}) =>
  owner.post('/api/collage/addGoods', {
    title,
    couponBagId: (await bag()).couponBagId,
    stock: 5,
    oriPrice: '9',
    collagePrice: '5',
    limitOrderNum: 1,
    activityStartTime: Date.now() - DAY,
    activityEndTime: Date.now() + DAY,
    collageMemberNum: 2,
    autoCollage: false,
    validityEndTime: '',
    maxCollageNum: -1,
    noCollageTimeNum: -1,
    swiperImages: 'a,b',
    shopList: ['s'],
    ...changes,
  })
/**
 * Goes through ask and not through the owner, as the customer is no clerk. The data of the answer
 * is the order number, which orders can search for.
 */
const buy = (title: string, at: number, rest = {}) =>
  ask<string>('/standin/buyGroupGoods', { title, mobileNo: buyers[at].mobileNo, ...rest })
const orders = async (searchWords: string, state = 'all') =>
  (await owner.get<CollageOrder[]>('/api/collage/shopCollageListV2', { searchWords, state })).data
const groupsOf = async ({ id }: CollageGoods) =>
  (await owner.get<CollageRecord[]>('/api/collage/collageStatisticsList', { goodsId: id, state: '' })).data

it('shows goods, orders and groups in every state at the start', async () => {
  // A set ignores how often a state occurs. The large page is there to bring in the rare ones as
  // well.
  const statesOf = async (path: string, state: string) =>
    new Set((await owner.get<{ state: string }[]>(path, { state, size: '300' })).data.map(row => row.state))
  expect(await statesOf('/api/collageGoodsList', 'All')).toEqual(new Set(['RACKING', 'SOLD_OUT', 'SELL_OUT']))
  // The sets must match exactly, so a change to the seed that loses a state, or adds one, fails
  // here.
  expect(await statesOf('/api/collage/shopCollageListV2', 'all')).toEqual(
    new Set(['UN_PAID', 'PAID', 'VERIFICATION', 'REFUNDING', 'REFUND', 'CANCEL']),
  )
  expect(await statesOf('/api/collage/collageStatisticsList', '')).toEqual(
    new Set(['WAIT_JOIN', 'WAIT_PAY', 'ACCEDE', 'UN_JOIN']),
  )
})

it('sells a bag to a group, keeps it from being deleted, and gives it back with a refund, once', async () => {
  // Read before the sale, as the numbers that the later checks count from.
  const { couponBagId: id, stock, receiveCount = 0 } = await bag()
  await save('两人团')
  expect(await bag()).toMatchObject({ launchCollage: true })
  expect((await owner.post(`/api/delCouponBag/${id}`)).message).toContain('不能删除')

  await buy('两人团', 0)
  // The same buyer is refused by the limit of one. The refused attempt takes no stock, as the drop
  // of only 2 further down confirms.
  expect((await buy('两人团', 0)).message).toBe('已达到限购次数')
  const goods = await goodsCalled('两人团')
  expect(await groupsOf(goods)).toMatchObject([{ state: 'WAIT_JOIN', hasCount: 1 }])
  // The second buyer fills the group and asks for a refund in one call. The group is complete by
  // then, so the request does not undo it.
  const { data: no } = await buy('两人团', 1, { refundReason: '买错了' })
  expect(await groupsOf(goods)).toMatchObject([{ state: 'ACCEDE', hasCount: 2 }])
  expect(await bag()).toMatchObject({ stock: stock - 2, receiveCount: receiveCount + 2 })

  const [order] = await orders(no, 'refunding')
  const audit = (state: string) => owner.post('/api/collage/refundAudit', { collageRecordDetailId: order.id, state })
  expect((await audit('PASS')).data).toEqual({ recordDetailState: 'REFUND' })
  // The second answer must be refused, or the coupon would return to the bag twice.
  expect((await audit('PASS')).message).toContain('已处理')
  // Two were sold and one came back, so the bag is down by one, and the goods have 5 - 2 + 1 = 4
  // left.
  expect(await bag()).toMatchObject({ stock: stock - 1, receiveCount: receiveCount + 1 })
  expect(await goodsCalled('两人团')).toMatchObject({ stock: 4 })
})

// The first column completes the name of the test and is also the title of the goods, which keeps
// the two runs apart. One of two places is paid in both, so autoCollage alone decides the outcome.
it.each([
  ['dissolves the groups that wait and refunds them', false, 'UN_JOIN', 'REFUND'],
  ['completes them where that is set', true, 'ACCEDE', 'PAID'],
])('deleting goods %s', async (title, autoCollage, groupState, orderState) => {
  await save(title, { autoCollage })
  const { data: no } = await buy(title, 2)
  const goods = await goodsCalled(title)
  await owner.post('/api/modifyCollageGoods', { type: 1, id: goods.id, value: 1 })
  // Listing the groups settles them, and deleted goods count as late, so the group ends although
  // its day is not over.
  expect(await groupsOf(goods)).toMatchObject([{ state: groupState }])
  expect(await orders(no)).toMatchObject([{ state: orderState }])
})

it('gives everybody the money back once: who leaves a group that waits, and who still asks when it is dissolved', async () => {
  // A size of three keeps the group waiting, because the two buyers below cannot fill it.
  await save('散了吧', { collageMemberNum: 3 })
  const goods = await goodsCalled('散了吧')
  const { data: left } = await buy('散了吧', 4, { refundReason: '不等了' })
  const [{ id }] = await orders(left)
  await owner.post('/api/collage/refundAudit', { collageRecordDetailId: id, state: 'PASS' })
  // The only member has left, yet the group goes on waiting, and the next buyer joins it.
  expect(await groupsOf(goods)).toMatchObject([{ state: 'WAIT_JOIN', hasCount: 0 }])

  const { data: asking } = await buy('散了吧', 5, { refundReason: '不等了' })
  // Read after the first refund and the second purchase. Only the second buyer's coupon may still
  // come back, so a repeated refund for the first would show as 2 more.
  const { stock } = await bag()
  await owner.post('/api/modifyCollageGoods', { type: 1, id: goods.id })
  for (const no of [left, asking]) expect(await orders(no)).toMatchObject([{ state: 'REFUND' }])
  expect((await bag()).stock).toBe(stock + 1)
})

it('changes goods, but not the size of groups that are under way', async () => {
  await save('改一改')
  const { id } = await goodsCalled('改一改')
  // Nothing has been sold yet, so the size may still go from 2 to 3.
  expect((await save('改好了', { id, collageMemberNum: 3, validityEndTime: 5 })).code).toBe(200)
  const { data } = await owner.get<CollageGoodsDetail>('/api/collageGoodsDetailById', { id })
  expect(data).toMatchObject({ title: '改好了', collage_member_num: 3, validity_end_time: 5, hasCount: 0 })
  // Buying alone opens no group, but this sale is already enough to have the next change of size
  // refused.
  await buy('改好了', 3, { alone: true })
  expect((await save('改好了', { id, collageMemberNum: 2 })).message).toContain('不能修改成团人数')
})

it('counts by shelf, and takes sold-out goods off it without a value', async () => {
  const totals = async () => (await owner.get<GoodsTotals[]>('/api/collageGoodsTotalByState')).data[0]
  const { sellOutCount, soldCount } = await totals()
  // These goods are seeded with stock 0, so they begin among the sold-out ones.
  const { id } = await goodsCalled('周末家庭券包')
  // The type is sent as text here and as a number in the tests above; both forms have to work.
  await owner.post('/api/modifyCollageGoods', { type: '2', id })
  expect(await totals()).toMatchObject({ sellOutCount: sellOutCount - 1, soldCount: soldCount + 1 })
})

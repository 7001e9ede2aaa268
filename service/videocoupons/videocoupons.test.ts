// @vitest-environment node
import { beforeAll, expect, it } from 'vitest'
import type { CouponBagInfo } from '@/store/couponBag/types'
import type { MemberInfo } from '@/store/member/types'
import type {
  ActivityRow,
  PresetComment,
  PromotionRecord,
  PromotionTotals,
  VideoCouponActivity,
  VideoCouponOrder,
} from '@/store/videoCoupon/types'
import { tenantNamed } from '../account/people'
import { demonstration } from '../account/people.seed'
import { balanceOf, payCommission } from '../marketing/commission'
import { ask, clerk } from '../testing'

/**
 * Milliseconds in a day, 24 × 3600 × 1000. The form in `save` starts one day ago and ends one day
 * ahead, so its activity is running whenever the tests are.
 */
const DAY = 86_400_000

let owner: Awaited<ReturnType<typeof clerk>>
let friend: MemberInfo
let buyers: MemberInfo[]
// One clerk serves all the tests. The first member of the page promotes and only the others buy,
// so nobody earns a commission on a purchase of their own.
beforeAll(async () => {
  owner = await clerk()
  ;[friend, ...buyers] = (await owner.get<MemberInfo[]>('/api/queryMemberByPage')).data
})

/**
 * Reads the bag anew at each call, which is what lets the tests compare its stock before and after
 * a purchase.
 */
const bagNamed = async (keyWord: string) =>
  (await owner.get<CouponBagInfo[]>('/api/couponBagList', { keyWord })).data[0]
const detailOf = async (goodsId = '') =>
  (await owner.get<VideoCouponActivity>('/api/videoCoupon/collageGoodsVideoDetailById', { goodsId })).data
const inProgress = async () => (await owner.get<ActivityRow[]>('/api/collageGoodsVideoList', { state: '1' })).data

/**
 * `changes` is spread last and so wins over the defaults. With an `id` among them the same call
 * edits that activity instead of adding one.
 */
const save = async (title: string, changes: object = {}) => {
  const { couponBagId } = await bagNamed('往期券包12')
  const form = {
    couponBagId,
    title,
    type: 'image',
    medialUrl: 'a,b',
    collagePrice: '5',
    stock: '3',
    activityStartTime: Date.now() - DAY,
    activityEndTime: Date.now() + DAY,
    openReward: true,
    userRewardMoney: '3',
    rewardDateType: 'buy',
    rewardDays: '0',
    ...changes,
  }
  return owner.post<{ id: string }>('/api/collage/addCollageGoodsVideo', form)
}
/**
 * With type 2 the value 1 puts an activity on the shelf; type 1, used further down, takes it out
 * of the list instead.
 */
const publish = (id: string) => owner.post('/api/modifyCollageGoods', { type: 2, value: 1, id })
/**
 * `friend` is the promoter of every purchase, so each one also leaves a commission record. A
 * `refundReason` in `rest` makes it an order that waits for its refund.
 */
const buy = (title: string, { mobileNo }: MemberInfo, rest = {}) =>
  ask('/standin/buyActivity', { title, mobileNo, promoter: friend.mobileNo, ...rest })

// Comparing sets makes a missing state fail as well as an unexpected one, while the number and
// order of the rows do not matter.
it('shows every state of orders, comments and commissions at the start', async () => {
  const statesOf = async (path: string, query = {}) =>
    new Set((await owner.get<{ state: string }[]>(path, { size: '200', ...query })).data.map(({ state }) => state))
  expect(await statesOf('/api/videoCoupon/videoOrderList')).toEqual(
    new Set(['UN_PAID', 'PAID', 'VERIFICATION', 'REFUNDING', 'REFUND', 'CANCEL']),
  )
  expect(await statesOf('/api/videoCoupon/promotionRecordList')).toEqual(
    new Set(['not_issue', 'route', 'issued', 'none', 'refund_none']),
  )
  const [{ id: goodsId }] = await inProgress()
  expect(await statesOf('/api/videoCoupon/commentReplayList', { goodsId })).toEqual(
    new Set(['AUDIT', 'PASS', 'REFUSE']),
  )
})

it('keeps an activity under its id, puts it on the shelf when it is published, and its bag stays', async () => {
  const bogusCommentList: PresetComment[] = [{ id: '1', nickName: '', commentContent: '好吃' }]
  const { id } = (await save('新的活动', { bogusCommentList })).data
  expect((await save('改过的活动', { id, bogusCommentList, validityEndTime: 5 })).data).toEqual({ id })
  // Both the old and the new title end like this, so an edit that added a second activity would
  // show up as a second row. Later tests create titles with the same ending, so this one has to
  // run before them.
  expect((await inProgress()).filter(({ title }) => title.endsWith('的活动'))).toMatchObject([
    { id, state: 'SOLD_OUT' },
  ])
  expect(await publish(id)).toMatchObject({ code: 200 })
  // Saves once more after publishing: the activity must stay on the shelf. This form has no
  // `validityEndTime`, so the 5 of the save before it must be gone from the detail.
  await save('改过的活动', { id, bogusCommentList })

  const activity = await detailOf(id)
  expect(activity).toMatchObject({ goodsState: 'RACKING', mediaUrl: [{ id: 'a' }, { id: 'b' }], bogusCommentList })
  expect(activity.publishTime).toBeGreaterThan(0)
  expect(activity.validityEndTime).toBeUndefined()
  expect(activity.coupons).toHaveLength(1)

  const remove = () => owner.post(`/api/delCouponBag/${activity.couponBagId}`)
  // A bag cannot be deleted while an activity uses it; the answer is a message and the bag
  // remains.
  expect((await remove()).message).toContain('正在活动中')
  await owner.post('/api/modifyCollageGoods', { type: '1', id })
  expect((await inProgress()).some(row => row.id === id)).toBe(false)
})

it('saves an activity as it is when its bag was sold elsewhere too, but offers no more than there is', async () => {
  const { stock } = await bagNamed('往期券包12')
  const { id } = (await save('全部库存', { stock })).data
  // This second activity draws on the same bag, so its one sale lowers what is left for the first
  // from `stock` to `stock - 1`.
  await publish((await save('另一个活动')).data.id)
  await buy('另一个活动', buyers[0])
  // `stock` is now one more than the bag holds, yet it passes because the activity already had
  // that number. Raising it to `stock + 1` is refused, and so is a new activity that asks for
  // `stock`.
  expect(await save('全部库存', { id, stock })).toMatchObject({ code: 200 })
  expect((await save('全部库存', { id, stock: stock + 1 })).message).toContain('不能超过')
  expect((await save('又一个活动', { stock })).message).toContain('不能超过')
})

it('refunds an order once, and the bag and the commission follow', async () => {
  const title = '退款的活动'
  await publish((await save(title)).data.id)
  // Read after the activity was saved and published, so that the purchase alone accounts for the
  // difference of one below.
  const { stock } = await bagNamed('往期券包12')
  await buy(title, buyers[0], { refundReason: '买错了' })
  expect((await bagNamed('往期券包12')).stock).toBe(stock - 1)

  const query = { goodsTxt: title, state: 'REFUNDING' }
  const [order] = (await owner.get<VideoCouponOrder[]>('/api/videoCoupon/videoOrderList', query)).data
  const audit = () => owner.post('/api/videoCoupon/refundAudit', { collageRecordDetailId: order.id, state: 'PASS' })
  expect((await audit()).data).toEqual({ recordDetailState: 'REFUND' })
  // The second audit must change nothing: the stock goes from `stock - 1` back to `stock`, and not
  // on to `stock + 1`.
  expect((await audit()).message).toContain('已处理')
  expect((await bagNamed('往期券包12')).stock).toBe(stock)
  const { data } = await owner.get<PromotionRecord[]>('/api/videoCoupon/promotionRecordList', { goodsName: title })
  expect(data).toMatchObject([{ state: 'refund_none' }])
})

it('pays commissions by WeChat until the balance is short, and each once', async () => {
  const title = '分享的活动'
  await publish((await save(title)).data.id)
  // Three purchases with a reward of 3 each make three open commissions, all owed to the promoter
  // and none to the buyers.
  for (const buyer of buyers.slice(0, 3)) await buy(title, buyer)
  const query = { goodsName: title, type: '0' }
  const records = (await owner.get<PromotionRecord[]>('/api/videoCoupon/promotionRecordList', query)).data
  expect(records.map(({ memberName }) => memberName)).toEqual(Array(3).fill(friend.memberName))

  const { id: tenantId } = tenantNamed(demonstration.tenantName)
  // Spends the balance down to 8. The first commission leaves 5 and the second 2, which is too
  // little for the third.
  payCommission(tenantId, balanceOf(tenantId) - 8)

  const pay = (recordId: string, rewardIssueType = 'weixin') =>
    owner.post('/api/videoCoupon/modifyPromoteSettle', { type: 0, recordId, rewardIssueType })
  expect(await pay(records[0].id)).toMatchObject({ code: 200 })
  // A refused repeat must not cost anything either: had it taken another 3, only 2 would be left
  // and the second commission would fail.
  expect((await pay(records[0].id)).message).toContain('没有待支付')
  expect(await pay(records[1].id)).toMatchObject({ code: 200 })
  expect((await pay(records[2].id)).message).toContain('余额不足')

  // Type 1 names no record and settles whatever is still open. Offline payment goes through
  // although the balance is short, and the totals, which are not limited to this title, drop to
  // zero.
  await owner.post('/api/videoCoupon/modifyPromoteSettle', { type: 1, rewardIssueType: 'offline' })
  const { data: totals } = await owner.get<PromotionTotals>('/api/videoCoupon/promotionRecordStatistics')
  expect(totals).toMatchObject({ totalNotIssue: 0, totalNotIssueCount: 0 })
})

// @vitest-environment node
import { expect, it } from 'vitest'
import { plus } from '@/core/money'
import type { BizRecord } from '@/store/biz/types'
import type { CustomerFigures } from '@/store/home'
import type { CashierTakings, GoodsTakings, SalesAnalysis } from '@/store/reportForms/types'
import { shops } from '../account/people'
import { bills } from '../cashier/ledger'
import { canPay, memberCards } from '../cards/memberCards'
import { goods, offerOf } from '../goods/goods'
import { clerk } from '../testing'

const DAY = 86_400_000

/** A shop's manager with an order of 10 yuan, and what each report says of today. */
async function today() {
  const { get, post } = await clerk('13800138003')
  const shop = shops.find(({ shopName }) => shopName === '国贸店')!
  // Takes goods on the shelves of this very shop, since an offer differs from shop to shop.
  const one = goods.find(({ tenantId, id }) => tenantId === shop.tenantId && offerOf(shop.id, id)?.isShelves)!
  const sku = { skuId: one.skus[0].id, amount: 1, price: 10, money: 10 }
  const order = { chargeMoney: 10, goods: [{ goodsId: one.id, amount: 1, money: 10, isDiscount: false, skus: [sku] }] }

  const start = new Date().setHours(0, 0, 0, 0)
  const end = start + DAY - 1
  // Carries both pairs of names because some endpoints read `start` and `end`, others `startTime`
  // and `endTime`. The cast lets numbers pass as query strings.
  const period = { start, end, startTime: start, endTime: end } as unknown as Record<string, string>
  // A query passed in replaces the default, so waiting bills must then be asked for again.
  const flow = (query: object = { containWaitPaid: 'true' }) =>
    get<BizRecord[]>('/api/bizFlowV2', { ...period, size: '200', ...query })
  const cashiers = async () => (await get<CashierTakings[]>('/api/statsBillByUser', period)).data
  // The large page size is there to get all rows at once; a sum over one page would fall short.
  const ofGoods = () => get<GoodsTakings[]>('/api/queryAnalysisDetailGroupGoods', { ...period, size: '200' })
  // Five separate routes to the same figure, so one expected value can check them all.
  const sums = async () => [
    (await get<number>('/api/dailyTurnoverData')).data,
    (await flow()).header.sumMoney,
    (await get<SalesAnalysis>('/api/statisticalAnalysis', period)).data.totalData!.money,
    plus(...(await cashiers()).map(({ total }) => total)),
    plus(...(await ofGoods()).data.map(({ money }) => money)),
  ]
  return { get, post, order, start, flow, cashiers, sums }
}

it('a table opened yesterday waits on the workbench, and its money counts today in every report', async () => {
  const { post, order, start, flow, sums } = await today()
  // The ledger already holds bills, so the test measures the change. One figure is enough: the
  // comparison with five equal values at the end shows that the reports agree.
  const [before] = await sums()

  expect((await post('/api/openBill', order)).code).toBe(200)
  const { id, orderId } = (await flow()).data[0]
  // Changes the live record in the ledger, since an order can't be opened in the past through the
  // endpoint.
  bills.find(bill => bill.id === id)!.createdDate = start - DAY
  // The bill was made before the period asked for, yet it is still listed, now last.
  expect((await flow()).data.at(-1)).toMatchObject({ id, orderStatus: 'unpaid' })

  const payModes = [{ payMode: 'CASH', payMoney: 10 }]
  expect((await post('/api/addBillsDetail', { ...order, orderId, payModes })).code).toBe(200)
  // Created yesterday but paid today, the full 10 must count for today on all five routes.
  expect(await sums()).toEqual(Array(5).fill(plus(before, 10)))
})

it('what a stored-value card pays is no income again, and cash is that of the clerk who took it', async () => {
  const { get, post, order, flow, cashiers, sums } = await today()
  // A second login, so that one clerk opens the bill and another takes the payment.
  const other = await clerk('13800138004')
  const takenBy = async (name: string) => (await cashiers()).find(({ nickName }) => nickName === name)?.total ?? 0
  const [before] = await sums()
  const [manager, cashier] = [await takenBy('王小美'), await takenBy('李雷')]

  await post('/api/openBill', order)
  const { orderId } = (await flow()).data[0]
  // The card must be usable and hold at least the 6 it is to pay; its member goes along with the
  // payment.
  const { id: cardId, memberId } = memberCards.find(card => canPay(card) && Number(card.surplus) >= 6)!
  const payModes = [
    { payMode: 'CASH', payMoney: 4 },
    { payMode: 'CARD_BALANCE', payMoney: 6 },
  ]
  expect((await other.post('/api/addBillsDetail', { ...order, orderId, memberId, cardId, payModes })).code).toBe(200)
  // Only the 4 in cash is new income, though the order is worth 10.
  expect(await sums()).toEqual(Array(5).fill(plus(before, 4)))
  // The manager opened the bill but gains nothing; the 4 goes to the clerk who took it.
  expect([await takenBy('王小美'), await takenBy('李雷')]).toEqual([manager, plus(cashier, 4)])

  const kinds = await Promise.all(['1', '2'].map(type => get<CustomerFigures>('/api/individualTravelerData', { type })))
  // Types 1 and 2 split the bills into guests and members, so together they must match the count
  // of the bill flow, with none lost or counted twice.
  expect(plus(...kinds.map(({ data }) => data.total))).toBe((await flow({ filter: 'true' })).header['X-Total-Count'])
})

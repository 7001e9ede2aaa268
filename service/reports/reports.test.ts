// @vitest-environment node
import { expect, it } from 'vitest'
import { plus } from '@/core/money'
import type { BizRecord } from '@/store/biz/types'
import type { CashierTakings, SalesAnalysis } from '@/store/reportForms/types'
import { shops } from '../account/people'
import { bills } from '../cashier/ledger'
import { goods, offerOf } from '../goods/goods'
import { clerk } from '../testing'

const DAY = 86_400_000

it('a table opened yesterday waits on the workbench, and its money counts today in every report', async () => {
  const { get, post } = await clerk('13800138003')
  const shop = shops.find(({ shopName }) => shopName === '国贸店')!
  const one = goods.find(({ tenantId, id }) => tenantId === shop.tenantId && offerOf(shop.id, id)?.isShelves)!
  const sku = { skuId: one.skus[0].id, amount: 1, price: 10, money: 10 }
  const order = { chargeMoney: 10, goods: [{ goodsId: one.id, amount: 1, money: 10, isDiscount: false, skus: [sku] }] }

  const start = new Date().setHours(0, 0, 0, 0)
  const end = start + DAY - 1
  const period = { start, end, startTime: start, endTime: end } as unknown as Record<string, string>
  const flow = () => get<BizRecord[]>('/api/bizFlowV2', { ...period, containWaitPaid: 'true', size: '200' })
  const sums = async () => [
    (await get<number>('/api/dailyTurnoverData')).data,
    (await flow()).header.sumMoney,
    (await get<SalesAnalysis>('/api/statisticalAnalysis', period)).data.totalData!.money,
    plus(...(await get<CashierTakings[]>('/api/statsBillByUser', period)).data.map(({ total }) => total)),
  ]
  const [before] = await sums()

  expect((await post('/api/openBill', order)).code).toBe(200)
  const { id, orderId } = (await flow()).data[0]
  bills.find(bill => bill.id === id)!.createdDate = start - DAY
  expect((await flow()).data.at(-1)).toMatchObject({ id, orderStatus: 'unpaid' })

  const payModes = [{ payMode: 'CASH', payMoney: 10 }]
  expect((await post('/api/addBillsDetail', { ...order, orderId, payModes })).code).toBe(200)
  expect(await sums()).toEqual(Array(4).fill(plus(before, 10)))
})

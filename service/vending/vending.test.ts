// @vitest-environment node
import { beforeAll, expect, it, vi } from 'vitest'
import type { BizRecord, RefundDetail } from '@/store/biz/types'
import type {
  DeviceApplication,
  DeviceDetailData,
  DeviceItem,
  DeviceSettingData,
  DeviceSlot,
  ReplenishDetailData,
  ReplenishRow,
} from '@/store/machine/types'
import { ask, clerk } from '../testing'

type Page<Row> = { list: Row[]; total: number }

let owner: Awaited<ReturnType<typeof clerk>>
// Signing in needs the running service, which the beforeAll of '../testing' starts; that import
// registers its hook first.
beforeAll(async () => {
  owner = await clerk()
})

/**
 * Bounds in ms, as text because they travel in the query, wide enough for any date that the seed
 * or a test produces.
 */
const EVER = { startTime: '0', endTime: '9999999999999' }
/**
 * The seed makes twelve approved cabinets, so 99 rows have room for all of them.
 */
const listed = async () =>
  (await owner.get<Page<DeviceItem>>('/api/device/queryMyDeviceByPage', { size: '99' })).data.list
const slots = async (deviceId: string) =>
  (await owner.get<DeviceSlot[]>('/api/device/queryDeviceStockDetail', { deviceId })).data

it('turns an application into a cabinet that joins the network, but takes a code only once', async () => {
  const [known] = await listed()
  const { device } = (await owner.get<DeviceDetailData>('/api/device/queryDeviceDetail', { deviceId: known.deviceId }))
    .data
  // Province and city have the same name here, and the detail empties the province, so the two
  // joined give it once.
  expect(device.provinceName + device.cityName).toBe('北京市')
  const form = { ...device, deviceName: '新柜', deviceCode: 'NEW1' }
  const bind = () => owner.post('/api/device/bindDevice', form)
  expect((await bind()).code).toBe(200)
  // The first application is still under review, and already holds the code.
  expect((await bind()).message).toBe('该货柜已被绑定或正在申请')
  const rename = (deviceCode: string) => owner.post('/api/device/updateDeviceInfo', { ...device, deviceCode })
  // The known cabinet may not take the code of the waiting one, but may be saved with its own.
  expect([await rename('NEW1'), await rename(device.deviceCode)].map(({ code }) => code)).toEqual([400, 200])

  const state = async () => {
    const { data } = await owner.get<Page<DeviceApplication>>('/api/device/queryDeviceApplyByPage', EVER)
    const cabinet = (await listed()).find(({ deviceName }) => deviceName === '新柜')
    // Applications come newest first, so the first row is the new one. The second value is
    // undefined until the cabinet is approved and listed.
    return [data.list[0].approvateStateName, cabinet?.deviceState]
  }
  const now = Date.now()
  // The service runs in the same process as the test, so it sees this clock too.
  const clock = vi.spyOn(Date, 'now')
  const states = []
  // Approval takes 8 seconds and joining another 8, so these moments fall before, between and
  // after the two.
  for (const seconds of [0, 10, 20]) {
    clock.mockReturnValue(now + seconds * 1000)
    states.push(await state())
  }
  // Before the assertion, so that a mismatch does not leave the clock standing for the tests that
  // follow.
  clock.mockRestore()
  expect(states).toEqual([
    ['审核中', undefined],
    ['已通过', 'WAITING_NETWORK'],
    ['已通过', 'ONLINE'],
  ])
})

it('sells out of its slots what was filled in, as bills of the till', async () => {
  const { deviceId } = (await listed()).find(({ deviceName }) => deviceName === '大堂饮品柜')!
  const before = await slots(deviceId)
  const sold = before.find(({ skuid }) => skuid)!
  // Exists because the seed leaves every ninth slot without goods.
  const empty = before.find(({ skuid }) => !skuid)!
  const stockOf = async ({ stockId }: DeviceSlot) => (await slots(deviceId)).find(one => one.stockId === stockId)!.stock
  // Takes the goods of the other slot, which the grouping of the refill below depends on. The
  // price is sent as text and comes back as the number 7.5.
  const chosen = { stockId: empty.stockId, skuid: sold.skuid, price: '7.5', alarmStock: 1 }
  const save = (...deviceStocks: object[]) =>
    owner.post('/api/device/saveDeviceStockDetail', { deviceId, deviceStocks })
  const refill = (...replenishDetails: object[]) =>
    owner.post('/api/replenish/saveDeviceReplenish', { deviceId, replenishType: 'HANDLE', replenishDetails, pics: [] })

  expect((await save(chosen, { ...chosen, stockId: 'of another cabinet' })).code).toBe(400)
  expect(await stockOf(empty)).toBe(0)
  await save(chosen)
  // New goods start with a stock of 0, which is within the warning level of 1.
  expect((await slots(deviceId)).find(({ stockId }) => stockId === empty.stockId)).toMatchObject({
    skuName: sold.skuName,
    price: 7.5,
    state: 'ALARM',
  })

  // More than the slot holds, whatever is in it now.
  const tooMany = { stockId: sold.stockId, supplyNum: sold.capacity! + 1 }
  // The valid supply comes first: were supplies stored one by one, its 3 pieces would be in the
  // slot before the second is refused.
  expect((await refill({ stockId: empty.stockId, supplyNum: 3 }, tooMany)).message).toContain('库存已变更')
  expect(await stockOf(empty)).toBe(0)
  await refill({ stockId: empty.stockId, supplyNum: 3 }, { stockId: sold.stockId, supplyNum: -1 })
  expect([await stockOf(empty), await stockOf(sold)]).toEqual([3, sold.stock - 1])
  const { data } = await owner.get<Page<ReplenishRow>>('/api/replenish/queryReplenishByPage', { deviceId, ...EVER })
  // 3 in and 1 out. The list is newest first, so this refill stands before the seeded ones.
  expect(data.list[0].supplyTotal).toBe(2)
  const { replenishId } = data.list[0]
  const record = (await owner.get<ReplenishDetailData>('/api/replenish/queryReplenishDetail', { replenishId })).data
  // Both slots sell the same goods, so they share one group.
  expect(record.replenishDetail![0].children).toHaveLength(2)

  const figures = async () => (await owner.get<DeviceDetailData>('/api/device/queryDeviceDetail', { deviceId })).data
  // Kept for comparison, since the number of seeded sales today depends on the hour.
  const { todaySaleMoney, todayOrderNum } = await figures()
  const { deviceCode } = (await figures()).device
  const { rowNum, colNum } = empty
  // Asked without a token: the customer is not signed in.
  await ask('/standin/buyFromCabinet', { deviceCode, rowNum, colNum, payMode: 'INTEGRAL' })
  // One of the 3 pieces filled in above is gone.
  expect(await stockOf(empty)).toBe(2)
  expect(await figures()).toMatchObject({ todaySaleMoney: todaySaleMoney + 7.5, todayOrderNum: todayOrderNum + 1 })
  const query = { deviceId, ...EVER, payTypes: 'INTEGRAL' }
  const orders = await owner.get<BizRecord[]>('/api/order/queryDeviceOrderByPage', query)
  expect(orders.data[0]).toMatchObject({ bizMode: 'device_pay', payAmount: 7.5 })

  // Nobody is asked by which way the money goes back.
  const { orderId } = orders.data[0]
  // A refund names the line of the bill and its sku, and both ids come from this answer.
  const [{ id, skus }] = (await owner.get<RefundDetail>('/api/queryOrderForRefund', { id: orderId })).data.goods!
  const goods = [{ id, skus: [{ skuId: skus[0].skuId, unum: 1, refMoney: 7.5 }] }]
  await owner.post('/api/refundBill', { orderId, goods, payList: [], refundMoney: 7.5 })
  // The refund takes its 7.5 off today's money, while the sale still counts as an order.
  expect(await figures()).toMatchObject({ todaySaleMoney, todayOrderNum: todayOrderNum + 1 })
})

it('saves one part of the settings and keeps the others', async () => {
  // The seed gave this cabinet a stored setting, with periods for the light and the compressor.
  const { deviceId } = (await listed()).find(({ deviceName }) => deviceName === '大堂饮品柜')!
  const stored = async () => (await owner.get<DeviceSettingData>('/api/device/queryDeviceSetting', { deviceId })).data
  const before = await stored()
  const ledTimeDetail = [{ startTime: '20:00:00', endTime: '06:00:00' }]
  const save = (deviceSettingId: string) =>
    owner.post('/api/device/saveDeviceLedSetting', { deviceId, deviceSettingId, ledOpen: false, ledTimeDetail })
  // An empty id stands for a first save, and is refused because a setting is already stored.
  expect((await save('')).code).toBe(400)
  await save(before.deviceSetting.id)
  // The kept periods come first and the new one last, in the order in which setTimes joins them;
  // toEqual compares that order too.
  expect(await stored()).toEqual({
    deviceSetting: { ...before.deviceSetting, ledOpen: false },
    timeDetails: [
      ...before.timeDetails!.filter(({ type }) => type !== 'LED_STRIP'),
      { ...ledTimeDetail[0], type: 'LED_STRIP' },
    ],
  })
})

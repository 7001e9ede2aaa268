// @vitest-environment node
import { beforeAll, expect, it } from 'vitest'
import type { DinnerArea, DinnerTable, DinnerTableDetail } from '@/store/areaAndTable/types'
import type { ShopOpenTime } from '@/store/businessHours/types'
import type { ClerkInfo } from '@/store/clerk/types'
import type { SaleOrderConfig, ScanOrderConfig } from '@/store/goodsSaleOrderConfig/types'
import { clerk } from '../testing'

/** The manager of a shop that has set up nothing yet. */
let manager: Awaited<ReturnType<typeof clerk>>
// One clerk is fetched before the tests and shared by them, so what one test saves may still be
// stored when the next one runs.
beforeAll(async () => {
  manager = await clerk('13800138005')
})

/**
 * Goes along as the query when settings are read and is spread into the body when receivers are
 * saved, so both speak of the same settings.
 */
const scanConfig = { type: 'SCAN_CODE' }

it('keeps of the settings what a save leaves out, and gives codes and clerks back as records', async () => {
  const { get, post } = manager
  const [{ id, shopId }] = (await get<ClerkInfo[]>('/api/queryClerk', { searchKey: '诺敏' })).data
  // Asks again at each call, so the checks look at what has been stored and not at the answer to a
  // save.
  const stored = async () => (await get<ScanOrderConfig>('/api/mealConfig/queryGoodsSaleOrderConfig', scanConfig)).data

  const pickup = {
    pickupMethod: 'self-service',
    pickupPrefix: 'A',
    minPickUpNum: '1',
    maxPickUpNum: '9',
    ignoreNum: [],
  }
  const answer = await post('/api/mealConfig/settingPickupMethod', pickup)
  // The numbers are sent as the texts '1' and '9' and must come back as 1 and 9, with the other
  // parts unchanged.
  expect(answer.data).toEqual({ ...pickup, minPickUpNum: 1, maxPickUpNum: 9 })
  expect((await stored()).id, 'a part is no whole record').toBeUndefined()

  // This save says nothing of picking up, so the prefix 'A' found below must stem from the save
  // before it. A code is sent as `code` and read back as `qrCode`.
  await post('/api/mealConfig/saveAllConfig', { shopCodes: [{ code: 'abc', codeName: '前台' }], payType: 'pay-first' })
  // Only ids go in; reading gives back a record with the clerk's name.
  await post('/api/saveNoticeReceivers', { ...scanConfig, shopId, userIds: [id] })
  expect(await stored()).toMatchObject({
    id: expect.any(String),
    openState: 'OPEN',
    pickupPrefix: 'A',
    shopCodes: [{ qrCode: 'abc', codeName: '前台' }],
    receivers: [{ id, nickName: '诺敏·巴雅尔图其木格' }],
  })
})

it('closes the other way of ordering without losing how it is set up', async () => {
  const { get, post } = manager
  const stored = async () => (await get<SaleOrderConfig>('/api/goodsv3/queryGoodsSaleOrderConfig')).data
  await post('/api/goodsv3/saveGoodsSaleOrderConfig', { openState: 'OPEN', distributionFee: '5', leadtime: '15' })
  const before = await stored()
  // `leadtime` is left out here and must survive as '15', while the empty fee is sent and must
  // replace the '5': an empty text is a value, not an omission.
  await post('/api/goodsv3/saveGoodsSaleOrderConfig', { id: before.id, openState: 'CLOSE', distributionFee: '' })
  expect(await stored()).toEqual({ ...before, openState: 'CLOSE', distributionFee: '' })
})

it('answers the hours as ranges to whoever asks for them', async () => {
  const { get, post } = manager
  const leaveTimeList = ['2-6 00:00,2-12 23:59']
  await post('/api/addShopTime', { weekList: [1, 7], openTimeList: ['09:00,12:00', '13:00,18:00'], leaveTimeList })
  // Neither request names a shop, so both paths have to fall back on the shop of the session.
  for (const path of ['/api/queryOpenTimeByShop', '/api/queryShopOpenTime'])
    expect((await get<ShopOpenTime>(path)).data).toMatchObject({
      week: [{ time: 1 }, { time: 7 }],
      openTimes: [{ startTime: '09:00', endTime: '12:00' }, { startTime: '13:00' }],
      leavesTime: [{ startTime: '2-6 00:00', endTime: '2-12 23:59' }],
    })
})

it.each([
  ['counts on with the zeros that were typed', '包厢', '09', ['包厢09', '包厢10']],
  ['begins at 01 and needs no prefix', '', '', ['01', '02']],
])('a batch of tables %s', async (areaName, dinnerPrefix, dinnerStartNo, names) => {
  const { get, post } = manager
  await post('/api/dinner/addArea', { id: '', areaName })
  const areas = (await get<DinnerArea[]>('/api/dinner/queryAreaList')).data
  // The id is looked up by name, because the answer to adding the area is not used here.
  const areaId = areas.find(area => area.areaName === areaName)!.id
  const batch = { dinnerCount: '2', areaId, maxMealCount: '6', dinnerPrefix, dinnerStartNo }
  await post('/api/dinner/addBatchDinnerTable', batch)

  const { data: rows } = await get<DinnerTable[]>('/api/dinner/queryTableListByPage', { areaId })
  // The order counts as well: from '09' a batch of two gives 09 and then 10, keeping two digits.
  expect(rows.map(({ dinnerName }) => dinnerName)).toEqual(names)
  const [{ id: tableId }] = rows
  const { data: table } = await get<DinnerTableDetail>('/api/dinner/queryDinnerTableDetail', { tableId })
  expect(table).toMatchObject({ areaId, areaName, maxMealCount: 6, codes: [{ codeName: names[0] }] })
  // The two tables just made still stand in the area, so deleting it must be refused.
  expect((await post(`/api/dinner/delArea/${areaId}`)).message).toBe('该区域下还有餐台，请先删除餐台')
})

import { defineStore } from 'pinia'
import { get, getList, getPage, getPageInData, post } from '@/core/http'
import type { BizFlowQuery, BizRecord } from '@/store/biz/types'
import type { Offer } from './slotGoods'
import type {
  CopyDeviceRow,
  DeviceApplication,
  DeviceDetailData,
  DeviceItem,
  DeviceProfile,
  DeviceSalesFigures,
  DeviceSettingData,
  DeviceSlot,
  DeviceStateCounts,
  LedForm,
  LockForm,
  ReplenishDetailData,
  ReplenishForm,
  ReplenishRow,
  SlotGoodsChoice,
  TemperatureForm,
} from './types'

interface Period {
  startTime: number
  endTime: number
}
type OneDevice = { deviceId: string }

/** Vending cabinets. */
export const useMachineStore = defineStore('machine', {
  state: () => ({
    /** What was chosen for one slot, or for several, until the template takes it over. */
    skuData: undefined as SlotGoodsChoice | undefined,
    skuDataList: [] as SlotGoodsChoice[],
    /** The cabinet whose goods are to be copied. */
    checkedId: '',
    /** What the cabinet on screen takes for each SKU. */
    skuPrice: {} as Record<string, number>,
    /** Its slots as they stand on the template, unsaved, while a screen above it is open, and what was stored before. */
    template: undefined as { slots?: DeviceSlot[]; seen?: Partial<Offer> } | undefined,
  }),
  actions: {
    queryMyDeviceByPage: getPageInData<object, DeviceItem>('/api/device/queryMyDeviceByPage'),
    deviceStateStatistics: get<void, DeviceStateCounts>('/api/device/deviceStateStatistics'),
    deviceSalesStatistics: get<void, DeviceSalesFigures>('/api/deviceSalesStatistics'),
    queryDeviceDetail: get<OneDevice, DeviceDetailData | undefined>('/api/device/queryDeviceDetail'),
    updateDeviceInfo: post<DeviceProfile>('/api/device/updateDeviceInfo'),
    /** Applies for it. */
    bindDevice: post<DeviceProfile>('/api/device/bindDevice'),
    queryDeviceApplyByPage: getPageInData<Period, DeviceApplication>('/api/device/queryDeviceApplyByPage'),
    /** `header.sumMoney` is what all of them came to. Without a `deviceId` those of all cabinets. */
    queryDeviceOrderByPage: getPage<BizFlowQuery & Partial<OneDevice>, BizRecord>('/api/order/queryDeviceOrderByPage'),

    /** Shelf by shelf. */
    queryDeviceStockDetail: getList<OneDevice & { keyword?: string }, DeviceSlot>('/api/device/queryDeviceStockDetail'),
    saveDeviceStockDetail: post<
      OneDevice & { deviceStocks: Pick<DeviceSlot, 'stockId' | 'skuid' | 'price' | 'alarmStock'>[] }
    >('/api/device/saveDeviceStockDetail'),
    queryCopyDeviceList: getPageInData<OneDevice & { keyword: string }, CopyDeviceRow>(
      '/api/device/queryCopyDeviceList',
    ),
    saveDeviceReplenish: post<ReplenishForm>('/api/replenish/saveDeviceReplenish'),
    queryReplenishByPage: getPageInData<OneDevice & Period, ReplenishRow>('/api/replenish/queryReplenishByPage'),
    queryReplenishDetail: get<{ replenishId: string }, ReplenishDetailData | undefined>(
      '/api/replenish/queryReplenishDetail',
    ),

    queryDeviceSetting: get<OneDevice, DeviceSettingData | undefined>('/api/device/queryDeviceSetting'),
    saveDeviceLedSetting: post<LedForm>('/api/device/saveDeviceLedSetting'),
    saveDeviceOverTemLockSetting: post<LockForm>('/api/device/saveDeviceOverTemLockSetting'),
    saveDeviceTemSetting: post<TemperatureForm>('/api/device/saveDeviceTemSetting'),
    /** Asks the cabinet to measure its temperature, which then is the actual one. */
    setDeviceGetActualTem: get<OneDevice>('/api/device/setDeviceGetActualTem'),
    queryDeviceActualTem: get<OneDevice, number | undefined>('/api/device/queryDeviceActualTem', { quiet: true }),

    setSkuData(choice?: SlotGoodsChoice) {
      this.skuData = choice
    },
    setSkuDataList(choices: SlotGoodsChoice[] = []) {
      this.skuDataList = choices
    },
    setCheckedId(deviceId = '') {
      this.checkedId = deviceId
    },
    setSkuPrice(prices: Record<string, number> = {}) {
      this.skuPrice = prices
    },
  },
})

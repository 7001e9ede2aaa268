/** One lane of a cabinet. */
export interface DeviceSlot {
  stockId: string
  deviceId: string
  /** Shelf and place on it, from 1; shelf 1 is on top. */
  rowNum: number
  colNum: number
  /** Empty where nothing is sold. */
  skuid: string
  skuName?: string
  /** The SKU's specification. */
  attributeValue?: string
  price?: number
  coverPic?: string
  /** At this stock, and below, the slot is short of goods. */
  alarmStock?: number
  /** Absent where nobody knows it. */
  capacity?: number
  stock: number
  /** "FULL", "NOT_FULL", "ALARM" for short of goods, or "FAULT"; other words mean nothing. */
  state?: string
}

/** What a cabinet's drawing needs of a slot. */
export type SlotCell = Pick<DeviceSlot, 'rowNum'> & Partial<Pick<DeviceSlot, 'colNum' | 'state' | 'stock'>>

/** A row of the cabinets' list. */
export interface DeviceItem {
  deviceId: string
  deviceName: string
  /** "OFFLINE", "WAITING_NETWORK" while it joins the network; anything else is online. */
  deviceState?: string
  /** 1 when a slot is short of goods. */
  alarmStock?: number
  /** Today's orders. */
  orderNum?: number
  /** Absent until the cabinet has told its slots. */
  slotDetail?: SlotCell[]
}

export interface DeviceStateCounts {
  onlineNum: number
  offlineNum: number
  /** Cabinets short of goods. */
  alarmStockNum: number
  disableNum: number
  faultNum: number
}

/** Yuan, and numbers of orders. */
export interface DeviceSalesFigures {
  todaySaleMoney: number
  todayOrderNum: number
  monthSaleMoney: number
  monthOrderNum: number
}

/** What a cabinet is called and where it stands. */
export interface DeviceProfile {
  deviceId?: string
  deviceCode: string
  deviceName: string
  shopId: string
  provinceCode: string
  provinceName: string
  cityCode: string
  cityName: string
  distinctCode: string
  distinctName: string
  /** Typed, beside the region that the map has named. */
  address: string
  longitude: string
  latitude: string
  afterSalePhone: string
}

export interface DeviceDetailData extends DeviceSalesFigures {
  device: DeviceProfile & {
    /** "ENABLE"; anything else is not enabled. */
    enablingStatus?: string
    /** As in `DeviceItem`. */
    deviceState?: string
  }
  /** Pieces in the whole cabinet. */
  stock: number
}

export interface DeviceSetting {
  id: string
  deviceId: string
  ledOpen?: boolean
  /** Whether the cabinet locks itself outside `startTem` to `endTem` (°C), looked at every `temCheckTime` minutes. */
  overTemLock?: boolean
  startTem?: string
  endTem?: string
  temCheckTime?: string
  /** 0 locks the cabinet, 1 its slots; a text once it was chosen. */
  lockMode?: 0 | 1 | '0' | '1'
  /** °C */
  targetTemperature?: number
  tempOpen?: boolean
}

/** A period of every day, "HH:mm:ss"; it may end before it starts. */
export interface TimeDetail {
  type?: 'LED_STRIP' | 'COMPRESSOR' | 'GLASS_HEATING'
  startTime: string
  endTime: string
  /** Both, joined by "~". */
  startEndTime?: string
}

export interface DeviceSettingData {
  deviceSetting: DeviceSetting
  timeDetails?: TimeDetail[]
}

/** What every part of the settings is saved with. */
interface SettingForm {
  deviceId: string
  deviceSettingId: string
}
export interface LedForm extends SettingForm {
  ledOpen: boolean
  ledTimeDetail: TimeDetail[]
}
export interface TemperatureForm extends SettingForm {
  threshold: ''
  targetTemperature: number
  tempOpen: boolean
  workMode: 1
  glassTimeDetail: TimeDetail[]
  compressorTimeDetail: TimeDetail[]
}
export type LockForm = SettingForm & { threshold: '' } & Required<
    Pick<DeviceSetting, 'overTemLock' | 'startTem' | 'endTem' | 'temCheckTime' | 'lockMode'>
  >

/** Binding a cabinet is applied for. */
export interface DeviceApplication {
  id: string
  deviceName: string
  /** "AGREE" is approved. */
  approvateState: string
  approvateStateName: string
  /** As it is shown. */
  applyTime: string
  rejectReason?: string
}

/** A slot and what goes into it; negative is taken out. */
export type SlotSupply = DeviceSlot & { supplyNum: number }

/** `stockNum` is what the slot is to hold then. */
export type PlannedSlot = SlotSupply & { stockNum: number }

/** What went into the slots of one goods. */
export interface SupplyGroup {
  skuName: string
  attributeValue?: string
  supplyNum?: number
  children: { rowNum: number; colNum: number; supplyNum: number }[]
}

export interface ReplenishForm {
  deviceId: string
  /** Planned slot by slot, or every short slot at once. */
  replenishType: 'HANDLE' | 'ONE_CLICK'
  replenishDetails: SlotSupply[]
  /** File ids. */
  pics: string[]
  remark: string
}

export interface ReplenishRow {
  id: string
  replenishId: string
  deviceName: string
  /** Negative when more came out than went in. */
  supplyTotal: number
  replenishTime: number
}

export interface ReplenishDetailData {
  device: { deviceName: string; deviceCode?: string }
  replenishRecord: {
    supplyTotal: number
    supplyUserName?: string
    createdDate?: number
    remark?: string
    /** File ids joined by commas, some with backslashes around them. */
    pics?: string
  }
  /** One for each goods, with its slots. */
  replenishDetail?: SupplyGroup[]
}

/** A cabinet whose goods can be copied. */
export interface CopyDeviceRow {
  id: string
  deviceId: string
  deviceName: string
  address?: string
}

/** What was chosen for a slot. */
export interface SlotGoodsChoice {
  stockId: string
  skuId: string
  price: number
  alarmStock: number
  name: string
  pic?: string
  /** The SKU's specification. */
  attrs?: string
}

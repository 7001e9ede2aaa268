import { minus, plus } from '@/core/money'
import type { BizGoods } from '@/store/biz/types'
import type { DeviceProfile, DeviceSetting, DeviceSlot, TimeDetail } from '@/store/machine/types'
import { administrators, ownInReach, sessionOf, shops, type Session } from '../account/people'
import { payLines, writeBill } from '../cashier/ledger'
import { newId, table } from '../core/data'
import { refuse } from '../core/refusal'
import { skuOf } from '../goods/goods'
import { income, sales, takings } from '../reports/reports'

/** Ms from an application to its approval, and from there until the cabinet is online. */
const REVIEW = 8_000
const JOINING = 8_000

/** Names and picture are those that the goods had when they were given the slot. */
type Slot = Omit<DeviceSlot, 'deviceId' | 'state'> &
  Required<Pick<DeviceSlot, 'price' | 'alarmStock' | 'capacity'>> & { isFaulty?: boolean }

/** Also the application that it began as. */
export interface Cabinet extends Omit<DeviceProfile, 'deviceId'> {
  id: string
  tenantId: string
  appliedDate: number
  rejectReason?: string
  enabled: boolean
  /** Keeps it from being online. */
  trouble?: 'OFFLINE' | 'WAITING_NETWORK'
  slots: Slot[]
  /** Nothing is stored, and its id empty, until somebody saves a part of it. */
  setting: Omit<DeviceSetting, 'deviceId'>
  times: TimeDetail[]
  /** °C, as last measured. */
  actualTem?: number
}

export const cabinets = table<Cabinet>('cabinets')

/** Shelves of so many slots each. */
export const emptySlots = (shelves: number[]): Slot[] =>
  shelves.flatMap((places, shelf) =>
    Array.from({ length: places }, (_, place) => ({
      stockId: newId(),
      rowNum: shelf + 1,
      colNum: place + 1,
      skuid: '',
      price: 0,
      alarmStock: 0,
      capacity: places > 5 ? 10 : 6,
      stock: 0,
    })),
  )

type Form = Omit<DeviceProfile, 'deviceId'>

/** Each code is on one cabinet. */
export function checkCode(deviceCode: string, own?: string) {
  if (cabinets.some(one => one.deviceCode === deviceCode && one.id !== own && !one.rejectReason))
    refuse('该货柜已被绑定或正在申请')
}

export function applyFor({ tenant }: Pick<Session, 'tenant'>, form: Form, rest: Partial<Cabinet> = {}) {
  checkCode(form.deviceCode)
  const cabinet: Cabinet = {
    id: newId(),
    tenantId: tenant.id,
    ...form,
    appliedDate: Date.now(),
    enabled: true,
    slots: emptySlots([5, 5, 10, 10, 10, 10]),
    setting: { id: '', ledOpen: false, overTemLock: false, lockMode: 0, targetTemperature: 6, tempOpen: true },
    times: [],
    ...rest,
  }
  cabinets.push(cabinet)
  return cabinet
}

/** Nobody reviews here, so waiting is enough. */
export const isApproved = ({ appliedDate, rejectReason }: Cabinet) =>
  !rejectReason && appliedDate + REVIEW <= Date.now()

export const isReached = ({ tenant, shop }: Session, { tenantId, shopId }: Pick<Cabinet, 'tenantId' | 'shopId'>) =>
  tenantId === tenant.id && (!shop || shopId === shop.id)

/** Those that the asker looks after, the newest first. */
export const cabinetsOf = (session: Session) =>
  cabinets
    .filter(one => isReached(session, one) && isApproved(one))
    .sort((one, other) => other.appliedDate - one.appliedDate)

export const ownCabinet = (deviceId: string, session: Session) => ownInReach(cabinets, deviceId, session)

export const stateOf = ({ trouble, appliedDate }: Cabinet) =>
  trouble ?? (appliedDate + REVIEW + JOINING <= Date.now() ? 'ONLINE' : 'WAITING_NETWORK')

/* Slots */

function slotState({ skuid, isFaulty, stock, alarmStock, capacity }: Slot) {
  if (isFaulty) return 'FAULT'
  if (!skuid) return 'EMPTY'
  if (stock <= alarmStock) return 'ALARM'
  return stock < capacity ? 'NOT_FULL' : 'FULL'
}

export const slotsOf = ({ id: deviceId, slots }: Cabinet): DeviceSlot[] =>
  slots.map(({ isFaulty, ...slot }) => ({ ...slot, deviceId, state: slotState({ isFaulty, ...slot }) }))

export const isShort = (cabinet: Cabinet) => slotsOf(cabinet).some(({ state }) => state === 'ALARM')

export const slotOf = ({ slots }: Cabinet, stockId: string) =>
  slots.find(slot => slot.stockId === stockId) ?? refuse('货道不存在')

/** Other goods begin with an empty slot: what was in it has been taken out. */
export function stockWith({ shopId }: Cabinet, slot: Slot, skuid: string, price: number, alarmStock: number) {
  if (skuid !== slot.skuid) {
    const { goodsName, attributes, coverPic } = skuid ? skuOf(skuid, shopId) : {}
    const attributeValue = attributes?.map(({ valueText }) => valueText).join('/')
    Object.assign(slot, { skuid, skuName: goodsName, attributeValue, coverPic, stock: 0 })
  }
  Object.assign(slot, { price, alarmStock })
}

/* Sales */

/** One piece, to a customer at the cabinet: a bill of the till like any other. */
export function sell(cabinet: Cabinet, slot: Slot, payMode: string, memberId?: string, createdDate?: number) {
  const { id: deviceId, shopId, tenantId, deviceName } = cabinet
  const { skuid: skuId, price } = slot
  if (!createdDate) {
    if (!skuId || !slot.stock) refuse('该商品已售罄')
    slot.stock = minus(slot.stock, 1)
  }
  const { goodsId, goodsName, label, coverPic, attributes } = skuOf(skuId, shopId)
  const sku = { skuId, coverPic, amount: 1, price, salePrice: price, saleMoney: price, attributes }
  const line: BizGoods = {
    id: newId(),
    goodsId,
    goodsName,
    label,
    coverPic,
    amount: 1,
    price,
    money: price,
    skus: [sku],
  }
  return writeBill(sessionOf(administrators({ tenantId })[0], ''), {
    bizMode: 'device_pay',
    bizType: 'device_pay',
    deviceId,
    clerkId: deviceId,
    nickName: deviceName,
    shopId,
    shopName: shops.find(({ id }) => id === shopId)?.shopName,
    memberId,
    amount: price,
    goods: [line],
    payDetail: payLines({ payModes: [{ payMode, payMoney: price }] }),
    createdDate,
  })
}

/** What was sold since then, by one cabinet or by all. */
export function soldSince(start: number, session: Session, deviceId?: string) {
  const sold = takings(session, { start, end: Date.now() }).filter(
    bill => bill.deviceId && (!deviceId || bill.deviceId === deviceId),
  )
  return { money: income(sold), orders: sales(sold).length }
}

export const stockIn = ({ slots }: Cabinet) => plus(...slots.map(({ stock }) => stock))

/*
 * Answers the requests about vending cabinets: applying for one, listing and changing it, its
 * sales figures, and what its slots sell. The handlers hold little logic and no state of their
 * own: the rules and the stored table are in './cabinets', and states and figures are worked out
 * anew at each request, from the clock and the bills. Requests with a session get at cabinets
 * through ownCabinet, cabinetsOf or isReached, which take that session; the played purchase has
 * none and goes by the device code. Handlers that write make their checks first and change the
 * cabinet last.
 */
import { formatDate } from '@/core/date'
import type {
  CopyDeviceRow,
  DeviceApplication,
  DeviceDetailData,
  DeviceItem,
  DeviceProfile,
  DeviceSalesFigures,
  DeviceStateCounts,
} from '@/store/machine/types'
import { checkReach, shops, type Session } from '../account/people'
import { get, getPageInData, open, post } from '../api'
import { mentions, own } from '../core/data'
import { figure, filled, list, number, oneOf, readFields, text } from '../core/fields'
import { refuse } from '../core/refusal'
import { skuOf } from '../goods/goods'
import {
  applyFor,
  cabinets,
  cabinetsOf,
  checkCode,
  isApproved,
  isReached,
  isShort,
  ownCabinet,
  sell,
  slotOf,
  slotsOf,
  soldSince,
  stateOf,
  stockIn,
  stockWith,
  type Cabinet,
} from './cabinets'

/** Plays a customer, who takes one piece. */
open.post(
  '/standin/buyFromCabinet',
  { fields: { deviceCode: filled, rowNum: number, colNum: number, payMode: oneOf('WECHAT_SCAN_CODE', 'INTEGRAL') } },
  ({ deviceCode, rowNum, colNum, payMode }) => {
    // There is no session here, so the cabinets of all tenants are looked through. A rejected
    // application does not block its code, so the same code may stand on several entries;
    // isApproved passes over those rejected or still waiting.
    const cabinet = cabinets.find(one => one.deviceCode === deviceCode && isApproved(one)) ?? refuse('货柜不存在')
    const slot = cabinet.slots.find(one => one.rowNum === rowNum && one.colNum === colNum) ?? refuse('货道不存在')
    // Without a createdDate, sell counts as happening now: it refuses a slot that is empty or sold
    // out and takes one piece from the stock.
    return sell(cabinet, slot, payMode).id
  },
)

/**
 * Local time, in ms. A function rather than a constant, so that a service left running past
 * midnight moves on to the new day.
 */
const midnight = () => new Date().setHours(0, 0, 0, 0)

/**
 * Without a deviceId, the bills of all cabinets that takings yields for the session are counted.
 * The month starts at midnight of its first day: on the 17th, setDate(1) goes back sixteen days
 * and keeps 00:00, so today is part of the month.
 */
function salesFigures(session: Session, deviceId?: string): DeviceSalesFigures {
  const today = soldSince(midnight(), session, deviceId)
  const month = soldSince(new Date(midnight()).setDate(1), session, deviceId)
  return {
    todaySaleMoney: today.money,
    todayOrderNum: today.orders,
    monthSaleMoney: month.money,
    monthOrderNum: month.orders,
  }
}

// Applications under review or rejected are missing, since cabinetsOf leaves them out. alarmStock
// is a flag, 1 as soon as one slot is in ALARM, not a number of slots.
getPageInData('/api/device/queryMyDeviceByPage', {}, (_, session) =>
  cabinetsOf(session).map((cabinet): DeviceItem => ({
    deviceId: cabinet.id,
    deviceName: cabinet.deviceName,
    deviceState: stateOf(cabinet),
    alarmStock: isShort(cabinet) ? 1 : 0,
    orderNum: soldSince(midnight(), session, cabinet.id).orders,
    // It tells them once it is in the network.
    slotDetail: stateOf(cabinet) === 'WAITING_NETWORK' ? undefined : slotsOf(cabinet),
  })),
)
// The counts overlap and need not add up to the number of cabinets: a disabled one may be online
// as well, and one waiting for the network is neither online nor offline.
get('/api/device/deviceStateStatistics', {}, (_, session): DeviceStateCounts => {
  const count = (is: (cabinet: Cabinet) => boolean) => cabinetsOf(session).filter(is).length
  return {
    onlineNum: count(one => stateOf(one) === 'ONLINE'),
    offlineNum: count(one => stateOf(one) === 'OFFLINE'),
    alarmStockNum: count(isShort),
    disableNum: count(({ enabled }) => !enabled),
    faultNum: count(({ slots }) => slots.some(({ isFaulty }) => isFaulty)),
  }
})
get('/api/deviceSalesStatistics', {}, (_, session) => salesFigures(session))

const oneDevice = { deviceId: filled }
/**
 * Serves both ways: it checks what a form sends, and picks the same properties out of a stored
 * cabinet for the detail. A field added here is accepted and shown.
 */
const profile = {
  deviceCode: filled,
  deviceName: filled,
  shopId: filled,
  provinceCode: text,
  provinceName: text,
  cityCode: text,
  cityName: text,
  distinctCode: text,
  distinctName: text,
  address: filled,
  longitude: text,
  latitude: text,
  afterSalePhone: filled,
}

get('/api/device/queryDeviceDetail', { fields: oneDevice }, ({ deviceId }, session): DeviceDetailData => {
  const cabinet = ownCabinet(deviceId, session)
  const enablingStatus = cabinet.enabled ? 'ENABLE' : 'DISABLE'
  // Picks the profile out of the cabinet, so that its slots, settings and tenant stay out of the
  // device part of the answer.
  const found = readFields({ ...cabinet }, profile)
  // A city that is its own province is named once.
  const provinceName = found.provinceName === found.cityName ? '' : found.provinceName
  return {
    device: { ...found, provinceName, deviceId, enablingStatus, deviceState: stateOf(cabinet) },
    stock: stockIn(cabinet),
    ...salesFigures(session, deviceId),
  }
})
post<Omit<DeviceProfile, 'deviceId'>>(
  '/api/device/bindDevice',
  { right: '10002', fields: profile },
  (form, session) => {
    // Before applyFor, so that a shop refused here leaves no application behind.
    checkReach(session, own(shops, form.shopId, session).id)
    // Nothing has to be called later to approve it: isApproved and stateOf compare appliedDate
    // with the clock.
    applyFor(session, form)
  },
)
post<Omit<DeviceProfile, 'deviceId'> & { deviceId: string }>(
  '/api/device/updateDeviceInfo',
  { right: '10003', fields: { ...profile, ...oneDevice } },
  ({ deviceId, ...changes }, session) => {
    const cabinet = ownCabinet(deviceId, session)
    checkReach(session, own(shops, changes.shopId, session).id)
    // The cabinet's own id is passed along, or saving a form with an unchanged code would clash
    // with itself.
    checkCode(changes.deviceCode, deviceId)
    // Holds the profile's fields without deviceId, so slots, settings and appliedDate stay, and
    // the cabinet does not go through its review again.
    Object.assign(cabinet, changes)
  },
)

/**
 * The rejection is looked at first, since isApproved is false for rejected and waiting ones alike.
 */
const approval = ({ rejectReason, ...one }: Cabinet) =>
  rejectReason ? ['REJECT', '已拒绝'] : isApproved(one) ? ['AGREE', '已通过'] : ['WAIT', '审核中']

// Filters by isReached instead of cabinetsOf, because waiting and rejected applications belong in
// this list. Both ends of the period are included.
getPageInData(
  '/api/device/queryDeviceApplyByPage',
  { fields: { startTime: number, endTime: number } },
  ({ startTime, endTime }, session) =>
    cabinets
      .filter(one => isReached(session, one) && one.appliedDate >= startTime && one.appliedDate <= endTime)
      .sort((one, other) => other.appliedDate - one.appliedDate)
      .map((one): DeviceApplication => {
        const [approvateState, approvateStateName] = approval(one)
        const { id, deviceName, rejectReason } = one
        const applyTime = formatDate(one.appliedDate, 'yyyy-MM-dd HH:mm:ss')
        return { id, deviceName, approvateState, approvateStateName, applyTime, rejectReason }
      }),
)

/* What its slots sell */

get(
  '/api/device/queryDeviceStockDetail',
  { fields: { ...oneDevice, keyword: text } },
  ({ deviceId, keyword }, session) =>
    slotsOf(ownCabinet(deviceId, session)).filter(
      ({ skuid, skuName, attributeValue }) =>
        !keyword || (skuid && mentions(keyword, skuName, attributeValue, skuOf(skuid).skuCode)),
    ),
)
post(
  '/api/device/saveDeviceStockDetail',
  {
    right: '10005',
    fields: {
      ...oneDevice,
      deviceStocks: list({ stockId: filled, skuid: text, price: figure, alarmStock: figure }),
    },
  },
  ({ deviceId, deviceStocks }, session) => {
    const cabinet = ownCabinet(deviceId, session)
    // Finds each slot before anything is changed: one unknown stockId refuses the request while
    // all slots are still as they were.
    const changes = deviceStocks.map(change => ({ ...change, slot: slotOf(cabinet, change.stockId) }))
    // Zero is allowed. With alarmStock 0 a slot is in ALARM once its stock is 0.
    if (changes.some(({ price, alarmStock }) => price < 0 || alarmStock < 0)) refuse('价格与预警值不能小于0')
    // The stock survives a new price or warning level, but starts at 0 when the goods change; an
    // empty skuid clears the slot.
    for (const { slot, skuid, price, alarmStock } of changes) stockWith(cabinet, slot, skuid, price, alarmStock)
  },
)
getPageInData(
  '/api/device/queryCopyDeviceList',
  { fields: { ...oneDevice, keyword: text } },
  ({ deviceId, keyword }, session) =>
    cabinetsOf(session)
      .filter(({ id, deviceName, deviceCode }) => id !== deviceId && mentions(keyword, deviceName, deviceCode))
      .map(({ id, deviceName, address }): CopyDeviceRow => ({ id, deviceId: id, deviceName, address })),
)

/*
 * Stores the settings of a cabinet in parts, each saved by its own request, and plays its
 * thermometer. A save goes through change, which checks the setting's id and merges that part into
 * the rest; where there are periods, setTimes then replaces those of one type. Measuring takes two
 * requests: the first puts a temperature on the cabinet, the second reads it.
 */
import type { DeviceSettingData, TimeDetail } from '@/store/machine/types'
import type { Session } from '../account/people'
import { get, post } from '../api'
import { newId } from '../core/data'
import { filled, flag, list, number, text } from '../core/fields'
import { refuse } from '../core/refusal'
import { ownCabinet, stateOf, type Cabinet } from './cabinets'

/**
 * °C, measured while cooling is off; also the target where none is set.
 */
const ROOM = 24

const oneDevice = { deviceId: filled }
/** Those that are not shown, since nothing is cooled, need not be picked. */
const periods = list({ startTime: text, endTime: text })
const common = { ...oneDevice, deviceSettingId: text }

// Answers nothing as long as the id is empty, even though the cabinet already holds default
// values.
get('/api/device/queryDeviceSetting', { fields: oneDevice }, ({ deviceId }, session): DeviceSettingData | undefined => {
  const { setting, times } = ownCabinet(deviceId, session)
  if (setting.id) return { deviceSetting: { ...setting, deviceId }, timeDetails: times }
})

function change(
  { deviceId, deviceSettingId }: { deviceId: string; deviceSettingId: string },
  session: Session,
  changes: Partial<Cabinet['setting']>,
) {
  const cabinet = ownCabinet(deviceId, session)
  // The sender must name the setting as it stands: an empty id before the first save, the stored
  // one afterwards. An empty id sent once something is stored is refused.
  if (cabinet.setting.id !== deviceSettingId) refuse('设备设置不存在')
  // The first save gives the setting its id; later ones keep it.
  Object.assign(cabinet.setting, changes, { id: deviceSettingId || newId() })
  return cabinet
}

function setTimes(cabinet: Cabinet, type: TimeDetail['type'], times: TimeDetail[]) {
  // Builds a new array instead of changing the old one, which seeded cabinets share. An empty list
  // removes the periods of this type.
  cabinet.times = [...cabinet.times.filter(time => time.type !== type), ...times.map(time => ({ ...time, type }))]
}

post(
  '/api/device/saveDeviceLedSetting',
  { right: '10007', fields: { ...common, ledOpen: flag, ledTimeDetail: periods } },
  ({ ledOpen, ledTimeDetail, ...which }, session) =>
    setTimes(change(which, session, { ledOpen }), 'LED_STRIP', ledTimeDetail),
)
post(
  '/api/device/saveDeviceOverTemLockSetting',
  {
    right: '10006',
    fields: {
      ...common,
      overTemLock: flag,
      startTem: text,
      endTem: text,
      temCheckTime: text,
      // '1' and 2 give 1; 0, a missing value and text that is no number give 0.
      lockMode: (mode: unknown) => (Number(mode) ? 1 : 0),
    },
  },
  ({ deviceId, deviceSettingId, ...lock }, session) => void change({ deviceId, deviceSettingId }, session, lock),
)
post(
  '/api/device/saveDeviceTemSetting',
  {
    right: '10008',
    fields: {
      ...common,
      targetTemperature: number,
      tempOpen: flag,
      workMode: number,
      glassTimeDetail: periods,
      compressorTimeDetail: periods,
    },
  },
  ({ targetTemperature, tempOpen, glassTimeDetail, compressorTimeDetail, ...which }, session) => {
    // Comes before the periods, so that a refused id leaves them untouched.
    const cabinet = change(which, session, { targetTemperature, tempOpen })
    setTimes(cabinet, 'GLASS_HEATING', glassTimeDetail)
    setTimes(cabinet, 'COMPRESSOR', compressorTimeDetail)
  },
)

/** A cabinet without a connection measures nothing. */
get('/api/device/setDeviceGetActualTem', { fields: oneDevice }, ({ deviceId }, session) => {
  const cabinet = ownCabinet(deviceId, session)
  const { tempOpen, targetTemperature = ROOM } = cabinet.setting
  // Otherwise the last measurement stays. With cooling on and a target of 6 it is 7.
  if (stateOf(cabinet) === 'ONLINE') cabinet.actualTem = tempOpen ? targetTemperature + 1 : ROOM
})
get(
  '/api/device/queryDeviceActualTem',
  { fields: oneDevice },
  ({ deviceId }, session) => ownCabinet(deviceId, session).actualTem,
)

import type { DeviceProfile, DeviceSettingData, SlotCell, TimeDetail } from './types'

/** Two shelves of five and four of ten. */
const UNTOLD: SlotCell[] = [5, 5, 10, 10, 10, 10].flatMap((places, shelf) =>
  Array.from({ length: places }, () => ({ rowNum: shelf + 1 })),
)

/** A cabinet's slots by their shelves, from the top. One that hasn't told them has empty ones. */
export function shelvesOf<Cell extends SlotCell>(slots?: Cell[]) {
  const shelves = new Map<number, Cell[]>()
  for (const slot of Array.isArray(slots) ? slots : (UNTOLD as Cell[]))
    shelves.set(slot.rowNum, [...(shelves.get(slot.rowNum) ?? []), slot])
  return [...shelves].sort(([one], [other]) => one - other).map(([, cells]) => cells)
}

/** What a cabinet's QR code says: its code, or a link that carries it. */
export function deviceCodeOf(text: string) {
  if (!text.startsWith('https')) return text
  try {
    return new URL(text).searchParams.get('c') ?? ''
  } catch {
    return '' // a link that can't be read
  }
}

const NO_PROFILE: Omit<DeviceProfile, 'deviceId'> = {
  deviceCode: '',
  deviceName: '',
  shopId: '',
  provinceCode: '',
  provinceName: '',
  cityCode: '',
  cityName: '',
  distinctCode: '',
  distinctName: '',
  address: '',
  longitude: '',
  latitude: '',
  afterSalePhone: '',
}

/** What a form holds of a cabinet, and nothing else that its record has; without one all of it is empty. */
export function profileOf(device: Partial<DeviceProfile> = {}): DeviceProfile {
  const form = { ...NO_PROFILE }
  for (const name of Object.keys(form) as (keyof typeof form)[]) form[name] = device[name] ?? ''
  return form
}

/** What the forms of a cabinet begin with while nothing is stored: one period of each kind is to be picked. */
export const NEW_SETTING: DeviceSettingData = {
  deviceSetting: { id: '', deviceId: '', tempOpen: true },
  timeDetails: (['LED_STRIP', 'GLASS_HEATING', 'COMPRESSOR'] as const).map(type => ({
    type,
    startTime: '',
    endTime: '',
  })),
}

/** The stored periods of one kind, as a form shows them. */
export const periodsOf = (times: TimeDetail[] = [], type: TimeDetail['type']): TimeDetail[] =>
  times
    .filter(time => time.type === type)
    .map(time => ({ ...time, startEndTime: time.startTime && `${time.startTime}~${time.endTime}` }))

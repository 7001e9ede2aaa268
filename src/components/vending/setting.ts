/*
 * Loads the settings for the `deviceId` in the address, or falls back to `NEW_SETTING`, and gives
 * `useStored` the part to edit.
 */
import { useStored } from '@/core/catchUp'
import { routeQuery } from '@/core/router'
import { useMachineStore } from '@/store/machine'
import { NEW_SETTING } from '@/store/machine/rules'
import type { DeviceSettingData } from '@/store/machine/types'

/** One part of a cabinet's settings, to be edited and saved. */
export function useSetting<Part extends object>(partOf: (stored: DeviceSettingData) => Part) {
  const { deviceId = '' } = routeQuery()
  const { queryDeviceSetting } = useMachineStore()
  return useStored(async () => {
    const stored = await queryDeviceSetting({ deviceId })
    const setting = stored?.deviceSetting ? stored : NEW_SETTING
    // Both ids come last, so they win over fields of the same name in the part.
    return { ...partOf(setting), deviceId, deviceSettingId: setting.deviceSetting.id }
  })
}

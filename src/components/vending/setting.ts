import { useStored } from '@/core/catchUp'
import { routeQuery } from '@/core/router'
import { useMachineStore } from '@/store/machine'
import type { DeviceSettingData } from '@/store/machine/types'

/** One part of a cabinet's settings, to be edited and saved. Without what is stored there is nothing to save. */
export function useSetting<Part extends object>(partOf: (stored: DeviceSettingData) => Part) {
  const { deviceId = '' } = routeQuery()
  const { queryDeviceSetting } = useMachineStore()
  return useStored(async () => {
    const stored = await queryDeviceSetting({ deviceId })
    const { id: deviceSettingId } = stored?.deviceSetting ?? {}
    if (stored && deviceSettingId) return { ...partOf(stored), deviceId, deviceSettingId }
  })
}

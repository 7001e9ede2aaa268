import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { useTenantStore } from '@/store/tenant'
import type { TenantInfo } from '@/store/tenant/types'
import { whenStored } from './ready'

it.each<[string, id: unknown, stored: string | null, isAnew: boolean]>([
  ['as another enterprise', 1, '2', true],
  ['as the same one', 1, '1', false],
  ['out: it may sign in again', 1, null, false],
  ['in, while nobody is here', undefined, '2', false],
])('a page starts anew when another tab has signed %s', (_, id, newValue, isAnew) => {
  setActivePinia(createPinia())
  useTenantStore().info = { id } as TenantInfo
  const reload = vi.spyOn(location, 'reload').mockReset()
  whenStored(new StorageEvent('storage', { key: 'tenantId', newValue }))
  expect(reload).toHaveBeenCalledTimes(Number(isAnew))
})

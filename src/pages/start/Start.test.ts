/*
 * Opens the start screen while the clipboard read stays pending, expects the home page within two
 * seconds, and then lets the read finish with an invitation.
 */
import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { router, screens } from '@/core/router'
import { shell } from '@/core/shell'
import { useCommonStore } from '@/store/common'
import { later } from '../../../tests/later'
import Start from './Start.vue'

it('nobody is kept at the start by a clipboard that does not answer, whose invitation still opens', async () => {
  vi.useFakeTimers()
  setActivePinia(createPinia())
  screens.load = async () => ({})
  localStorage.setItem('token', 'Bearer a')
  localStorage.setItem('tenantId', 't1')
  const data = { tenant: { id: 't1' }, userInfo: { id: 'u1' }, authList: [], accountRoles: [] }
  vi.stubGlobal('fetch', async () => Response.json({ code: 200, data }))
  // Stays pending until `resolve` below, so the move to `/home` cannot depend on it.
  const copied = later<string>()
  shell.clipboard = { read: () => copied.promise, write: async () => {} }

  await router.push('/start')
  useCommonStore().setReady(true)
  mount(Start)
  await vi.advanceTimersByTimeAsync(2000)
  expect(router.currentRoute.value.path).toBe('/home')
  copied.resolve('share?{"shareId":"a1"}')
  // The late text still navigates: its JSON part becomes the query of `/share`.
  await vi.waitFor(() => expect(router.currentRoute.value.fullPath).toBe('/share?shareId=a1'))
  vi.useRealTimers()
})

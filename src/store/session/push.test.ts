import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { shell } from '@/core/shell'
import { useUserStore } from '@/store/user'
import { startPush } from './push'

it('notices reach the account although the first start came before the phone was ready', async () => {
  vi.useFakeTimers()
  setActivePinia(createPinia())
  useUserStore().setUserInfo({ accountId: 'a1' })
  let isReady = false
  let hasStarted = false
  let alias: string | undefined
  const nothing = () => {}
  shell.push = {
    init: () => void (hasStarted ||= isReady),
    onError: nothing,
    setDebugMode: nothing,
    resume: nothing,
    isStopped: async () => 0,
    getAlias: async () => alias,
    deleteAlias: async () => (alias = undefined),
    setAlias: async (_, name) => hasStarted && (alias = name),
    setBadge: nothing,
    resetBadge: nothing,
    setApplicationIconBadgeNumber: nothing,
  }

  startPush()
  isReady = true
  startPush()
  await vi.advanceTimersByTimeAsync(20_000)
  expect(alias).toBe('a1')
  vi.useRealTimers()
})

/*
 * Runs the real stores through sign-in, refresh, change of enterprise, change of post and
 * sign-out, and checks what survives each step. Every test starts from `initLoginData` or
 * `addTimer` of the common store and then reads the other stores or the browser's storage, because
 * one call there writes to several of them. The tenant's id decides whether stores are emptied;
 * the user's id decides what `shelveHandOvers` has to put back.
 */
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { setFlag, takeFlag } from '@/core/flags'
import { useShopStore } from '@/store/shop'
import { useUserStore } from '@/store/user'
import type { LoginRecord } from '@/store/user/types'
import { useWechatStore } from '@/store/wechat'
import type { WxCardInfo } from '@/store/wechat/types'
import { shelveHandOvers, useCommonStore } from './index'

beforeEach(() => {
  setActivePinia(createPinia())
  // The fake clock has to stand before a test calls `addTimer`, or its interval would run in real
  // time.
  vi.useFakeTimers()
})
afterEach(() => vi.useRealTimers())

/**
 * It has no shop, so signing in with it sets the manage type to "tenant" and leaves the shop's
 * info empty.
 */
const record = {
  tenant: { id: 't1', tenantName: '岚络' },
  token: 'abc',
  realmName: 'https://tenant',
  userInfo: { id: 'u1', accountId: 'a1' },
  authList: [],
  currentRole: { id: 'r1' },
  accountRoles: [],
} as unknown as LoginRecord

it('a refresh without token or base URL keeps the stored ones, and a sign-out ends the session', () => {
  const common = useCommonStore()
  common.initLoginData(record)
  common.initLoginData({ ...record, token: undefined, realmName: undefined })
  expect(localStorage.getItem('token')).toBe('Bearer abc')
  expect([common.realmName, useUserStore().manageType, useShopStore().info]).toEqual(['https://tenant', 'tenant', {}])

  common.clearDataAndGoLogin()
  // The base URL is not among the keys that a sign-out removes.
  expect([localStorage.getItem('token'), localStorage.getItem('realmName')]).toEqual([null, 'https://tenant'])
  expect(useUserStore().hasAuth('9901')).toBe('none')
})

it('what an enterprise has left in the stores is forgotten when another signs in, and outlives a refresh', () => {
  const common = useCommonStore()
  common.initLoginData(record)
  common.setReady(true)
  useShopStore().setShopIds(['s1'])
  useWechatStore().setWxcard({ cardId: 'c1' } as WxCardInfo)
  setFlag('refreshPage')
  const left = () => [useShopStore().shopIds, useWechatStore().wxcard, takeFlag('refreshPage')]

  common.initLoginData(record)
  expect(left()).toEqual([['s1'], { cardId: 'c1' }, true])
  // Set afresh, so that the false below comes from the change of enterprise and not from the
  // earlier `takeFlag`.
  setFlag('refreshPage')
  common.initLoginData({ ...record, tenant: { ...record.tenant, id: 't2' } })
  expect(left()).toEqual([[], {}, false])
  // The common store is one of the lasting ones, which a change of enterprise does not reset.
  expect(common.isReady).toBe(true)
})

it.each([
  ['waits for its own post', 'first', ['u1', { cardId: 'c1' }]],
  ['is forgotten when nobody can go back to that post', undefined, ['u2', {}]],
])('what was begun under another post %s', (_, token, found) => {
  const common = useCommonStore()
  const accountRoles = [{ userId: 'u1', token }, { userId: 'u2' }] as LoginRecord['accountRoles']
  common.initLoginData({ ...record, accountRoles })
  useWechatStore().setWxcard({ cardId: 'c1' } as WxCardInfo)
  const putBack = shelveHandOvers()
  // The tenant is the same, so signing in as u2 empties nothing: the card is still there until
  // `putBack` restores or resets it.
  common.initLoginData({ ...record, accountRoles, userInfo: { ...record.userInfo, id: 'u2' } })
  expect(putBack()).toBe(!!token)
  expect([useUserStore().user.id, useWechatStore().wxcard]).toEqual(found)
})

it('a timer ends by its count, or when its action ends it, and survives failures', async () => {
  const common = useCommonStore()
  const action = vi.fn().mockRejectedValue(new Error('offline'))
  const paid = vi.fn(({ timerKey }) => common.removeTimer(timerKey))
  common.addTimer({ timerKey: 'a', action, frequency: 30_000, times: 3, actionParm: { order: 1 } })
  common.addTimer({ timerKey: 'b', action: paid, frequency: 30_000, actionParm: {} })
  await vi.advanceTimersByTimeAsync(29_999)
  expect(action).not.toHaveBeenCalled()
  // Ten periods have passed by now, so 3 calls and 1 call show that both timers stopped.
  await vi.advanceTimersByTimeAsync(300_000)
  expect([action.mock.calls.length, paid.mock.calls.length, common.timers.length]).toEqual([3, 1, 0])
  expect(action).toHaveBeenCalledWith({ order: 1, timerKey: 'a' })
})

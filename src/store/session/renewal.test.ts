import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { takeFlag } from '@/core/flags'
import { useCommonStore } from '@/store/common'
import { useUserStore } from '@/store/user'
import type { AccountRole, LoginRecord } from '@/store/user/types'
import { renewSession, restoreSession } from './renewal'

const owner: AccountRole = { id: 'r1', userId: 'u1', roleName: '超级管理员', token: 'of the owner' }
const manager: AccountRole = { id: 'r2', userId: 'u2', roleName: '店长', token: 'of the shop', shopId: 's1' }

/** What the service answers to the token of a post. */
const recordOf = (post: AccountRole) =>
  ({
    tenant: { id: 't1' },
    userInfo: { id: post.userId, shopId: post.shopId },
    onlyShop: '1',
    authList: [{ id: '4003', roles: ['r2'], shopCanUse: true, comCanUse: false }],
    currentRole: post,
    accountRoles: [owner, manager],
    shop: post.shopId ? { id: 's1' } : undefined,
    cacheShop: { id: 's1' },
  }) as LoginRecord

it('the owner of a single shop is still the owner when a tap has put the shop to work and the app starts again', async () => {
  vi.stubGlobal('fetch', async (_: string, { headers }: { headers: { Authorization: string } }) => {
    const post = [owner, manager].find(({ token }) => headers.Authorization === `Bearer ${token}`)!
    return Response.json({ code: 200, data: recordOf(post) })
  })
  setActivePinia(createPinia())
  useCommonStore().initLoginData({ ...recordOf(owner), token: owner.token })
  expect(useUserStore().hasAuth('4003')).toBe('ok')
  expect(localStorage.getItem('token')).toBe(`Bearer ${manager.token}`)
  expect(takeFlag('refreshPage')).toBe(true) // what the owner was waiting for is asked for anew

  setActivePinia(createPinia())
  restoreSession()
  await renewSession()
  const user = useUserStore()
  expect([user.role, user.manageType, localStorage.getItem('token')]).toEqual([
    owner,
    'tenant',
    `Bearer ${owner.token}`,
  ])
})

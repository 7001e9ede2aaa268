/*
 * Checks that sharing asks for permission first, completes the page's path and the picture's
 * address, and doesn't pass on a failed share.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { shell } from '@/core/shell'
import { useCommonStore } from '@/store/common'
import { useTenantStore } from '@/store/tenant'
import type { TenantInfo } from '@/store/tenant/types'
import { shareToMiniProgram } from './miniProgram'

const picture = 'f'.repeat(32)
const bag = { page: '/pagesCoupon/bagReceive/index', query: { bagId: 'b1' }, title: '大礼包', description: '', picture }

it('a page is shared with its enterprise, once the phone allows it, and a failure is nobody else’s trouble', async () => {
  setActivePinia(createPinia())
  useCommonStore().setRealmName('https://tenant')
  useTenantStore().setTenantInfo({ id: 't1' } as TenantInfo)
  // The share fails every time, yet the second call below still answers true.
  const share = vi.fn().mockRejectedValue('用户取消')
  // Refused at the first call, granted from then on.
  const request = vi.fn().mockResolvedValueOnce(false).mockResolvedValue(true)
  Object.assign(shell, { wechat: { share }, permissions: { request } })

  expect(await shareToMiniProgram(bag)).toBe(false)
  expect(share).not.toHaveBeenCalled()
  expect(await shareToMiniProgram(bag)).toBe(true)
  // The tenant's id joins the page's own query, and the picture's id becomes a full address under
  // the realm name.
  expect(share.mock.lastCall![0]).toMatchObject({
    path: '/pagesCoupon/bagReceive/index?bagId=b1&tenantId=t1',
    title: '大礼包',
    picture: `https://tenant/api/getFile/${picture}`,
  })
})

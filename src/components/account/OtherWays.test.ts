/*
 * Holds back the answer of WeChat or Apple until the test releases it, and counts the requests
 * that follow. Nothing but the sign-in itself may call `fetch` after the tap, so one request means
 * that the answer was used and none that it was dropped.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { router, screens } from '@/core/router'
import { shell } from '@/core/shell'
import { useCommonStore } from '@/store/common'
import { later } from '../../../tests/later'
import OtherWays from './OtherWays.vue'

it.each([
  ['微信登录', 'signs in who has waited for it', false],
  ['微信登录', 'leaves whoever has signed in since alone', true],
  ['Apple登录', 'leaves whoever has signed in since alone', true],
])('%s that answers late %s', async (way, _, hasGoneOn) => {
  setActivePinia(createPinia())
  useCommonStore().setReady(true)
  screens.load = async () => ({})
  const ask = vi.fn(async () => Response.json({ code: 200, data: {} }))
  vi.stubGlobal('fetch', ask)
  // Both ways of signing in wait for this one promise, which lets the test act between the tap and
  // the answer.
  const answer = later<object>()
  Object.assign(shell, {
    device: { platform: 'iOS' },
    wechat: { isInstalled: async () => true, authorize: () => answer.promise },
    apple: { signIn: () => answer.promise },
  })

  await router.push('/login')
  const ways = mount(OtherWays, { props: { tenantName: '岚络', allowed: async () => true } })
  await flushPromises()
  await ways.find(`[aria-label=${way}]`).trigger('click')
  await flushPromises()
  // Somebody else's sign-in is complete by now: a token is stored, the route has changed and the
  // buttons are gone. A late answer that still went through would replace that session.
  if (hasGoneOn) {
    localStorage.setItem('token', 'Bearer a')
    await router.replace('/home')
    ways.unmount()
  }
  answer.resolve({ code: 'c', user: 'u' })
  await flushPromises()
  expect(ask).toHaveBeenCalledTimes(Number(!hasGoneOn))
})

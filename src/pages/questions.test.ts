/*
 * Mounts real screens with the network stubbed and checks the fields of the request that each
 * sends to a given path. `sentBy` signs in a user with a tenant but an empty `shopId`, lets the
 * screen load, submits its form if it has one, and gives back the query or body as an object. The
 * first table checks how `shopId` is sent, the second which values an untouched form saves.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { h, KeepAlive, type Component } from 'vue'
import FormPage from '@/components/FormPage.vue'
import { forever } from '@/core/polling'
import { useUserStore } from '@/store/user'

// Vitest hoists this above the imports. The rest of the router module stays real, as the screens
// need it too.
vi.mock('@/core/router', async original => ({
  ...(await original<object>()),
  routeQuery: () => ({ startTime: '1', endTime: '2' }),
}))

/** What a screen sends there when an owner opens it, and saves it if it is a form. Nothing is stored yet. */
async function sentBy(screen: { default: unknown }, path: string) {
  const Screen = screen.default as Component & { __name: string }
  setActivePinia(createPinia())
  useUserStore().user = { tenantId: 't', shopId: '' }
  // Reads succeed with no data, so forms keep their first values.
  const send = vi.fn(async (_: string, { method }: RequestInit) =>
    method === 'GET' ? Response.json({ code: 200, data: null }) : forever(),
  )
  vi.stubGlobal('fetch', send)
  // `shallow` would stub the screen as well, being a child of `KeepAlive`; `false` under its own
  // name keeps it real.
  const stubs = { [Screen.__name]: false, RouterLink: true }
  // Inside `KeepAlive` the `onActivated` hooks of a screen run as well.
  const page = mount(KeepAlive, { slots: { default: () => h(Screen) }, shallow: true, global: { stubs } })
  await flushPromises()
  // `FormPage` is a stub here, so nothing but this emit can submit it.
  page.findAllComponents(FormPage).forEach(form => form.vm.$emit('submit'))
  await flushPromises()
  // The first call to the path counts. If there was none, the destructuring throws and the test
  // fails.
  const [url, { body }] = send.mock.calls.find(([url]) => url.split('?')[0] === path)!
  return body ? JSON.parse(String(body)) : Object.fromEntries(new URLSearchParams(url.split('?')[1]))
}

it.each([
  ['posts', '/api/queryStationList', () => import('./account/Position.vue'), undefined],
  ['the number of goods', '/api/goodsv3/stGoodsAmount', () => import('./account/My.vue'), undefined],
  ['sales', '/api/statisticalAnalysis', () => import('./reports/Analysis.vue'), undefined],
  ['the sales of a day', '/api/queryAnalysisDetailGroupGoods', () => import('./reports/AnalysisDetails.vue'), ''],
  ['cashiers', '/api/statsBillByUser', () => import('./reports/CashierReconciliation.vue'), undefined],
  ['a cashier', '/api/statsBillsListByPayType', () => import('./reports/CashierReconciliationDetails.vue'), undefined],
  ['a booking', '/api/billsList', () => import('./reports/BookSalesQuery.vue'), undefined],
  ['bills', '/api/bizFlowV2', () => import('./reports/SalesQuery.vue'), undefined],
  ["today's bills", '/api/bizFlowV2', () => import('./reports/Home.vue'), ''],
  ['cabinets', '/api/order/queryDeviceOrderByPage', () => import('./vending/DeviceOrder.vue'), undefined],
  ['a new card', '/api/addCardInfo', () => import('./cards/RecordingCard.vue'), undefined],
])('an owner leaves the shop out, or empty, as the service wants it for %s', async (_, path, screen, shopId) => {
  const sent = await sentBy(await screen(), path)
  expect(sent).toMatchObject({ tenantId: 't' })
  // `undefined` means that the field was left out, `''` that it was sent empty.
  expect(sent.shopId).toBe(shopId)
})

/**
 * `toMatchObject` compares the length of arrays, so exactly one empty row is expected.
 */
const TO_PICK = [{ startTime: '', endTime: '', startEndTime: '' }]
it.each([
  ['/api/device/saveDeviceLedSetting', () => import('./vending/Led.vue'), { ledOpen: false, ledTimeDetail: TO_PICK }],
  [
    '/api/device/saveDeviceTemSetting',
    () => import('./vending/CoolingAndHeating.vue'),
    { tempOpen: true, targetTemperature: 0, glassTimeDetail: TO_PICK, compressorTimeDetail: TO_PICK },
  ],
  [
    '/api/device/saveDeviceOverTemLockSetting',
    () => import('./vending/LockDevice.vue'),
    { overTemLock: false, startTem: '', lockMode: '0' },
  ],
])('%s: the settings of a new cabinet begin with their first values', async (path, screen, form) => {
  expect(await sentBy(await screen(), path)).toMatchObject(form)
})

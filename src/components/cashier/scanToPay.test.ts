/*
 * Drives real payments through mounted tills, with only `fetch` and the confirm module replaced.
 * Each faked answer carries the current `tradeState`, so a test settles a payment by changing that
 * variable between two queries. The tests leave a payment undecided in different ways and then
 * charge again, to see what the clerk is asked.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { asker } from '@/core/asker'
import { reactions } from '@/core/http'
import { giveUp, underWay } from '@/core/overlay'
import { useScanToPay } from './scanToPay'

const { confirm, notice } = vi.hoisted(() => ({ confirm: vi.fn(), notice: vi.fn() }))
vi.mock('@/core/confirm', () => ({ confirm, notice, tellLateSuccess: vi.fn() }))

const done = vi.fn()
let tradeState = 'WAIT_CHARGE'
let tenants = 0
beforeEach(() => {
  vi.resetAllMocks()
  localStorage.setItem('tenantId', String(tenants++)) // nobody is asked about what another one has sent
  setActivePinia(createPinia())
  reactions.asker = asker
  tradeState = 'WAIT_CHARGE'
  // Built anew for each request, so it reads `tradeState` as it is then. One answer serves both
  // the charge, whose `needQuery` starts the asking, and the queries after it.
  const answer = () => ({ code: 200, data: { needQuery: true, outTradeNo: '1', tradeState } })
  vi.stubGlobal('fetch', async () => Response.json(answer()))
})

/** A screen that has saved a bill of so much for a coffee. */
function aTill(bizId: string, use = useScanToPay) {
  let pay!: ReturnType<typeof useScanToPay>['pay']
  const screen = mount({ setup: () => (({ pay } = use(done, () => ['coffee'])), () => null) })
  const payWith = (payMoney: number | string) =>
    pay(bizId, { payMode: 'WECHAT', payMoney, thirdType: 'WECHAT' }, '130000000000000002')
  return { screen, payWith }
}
/**
 * This message is set once the charge is answered and its fate is unknown; leaving earlier would
 * test another case.
 */
const isWatched = () => vi.waitFor(() => expect(underWay.value?.work?.msg).toContain('正在查询'))

it('who charges a code again while the last payment is undecided hears that nobody knows how it has ended', async () => {
  const { payWith } = aTill('bill')
  void payWith(30)
  await isWatched()
  giveUp()
  // `pay` compares amounts as numbers: 30 and '30.0' both become 30, so this counts as the same
  // payment.
  await payWith('30.0')
  expect(confirm.mock.lastCall?.[0]).toContain('没有收到结果')
})

it('an undecided payment is not held for a success after a reload', async () => {
  void aTill('bill').payWith(30)
  await isWatched()
  window.dispatchEvent(new Event('pagehide'))
  // Drops the modules' memory as a reload does; the import below is needed because the one at the
  // top still holds the old instance.
  vi.resetModules()
  void aTill('bill', (await import('./scanToPay')).useScanToPay).payWith(30)
  await vi.waitFor(() => expect(confirm.mock.lastCall?.[0]).toContain('没有收到结果'))
})

it.each([
  ['the customer is still typing her password', 'WAIT_CHARGE', '没有收到结果'],
  ['she has paid meanwhile', 'SUCCESS', '已经成功'],
  ['it came to nothing', 'FAIL', undefined],
])('the same goods, begun anew after an undecided payment was left: %s', async (_, state, question) => {
  const first = aTill('first')
  void first.payWith(30).catch(() => {})
  await isWatched()
  first.screen.unmount()
  // Changed only after the first till is gone, so the new state is learned when the second one
  // asks.
  tradeState = state
  void aTill('second').payWith(30)
  await flushPromises()
  // After a failure nothing is asked: `lastCall` is undefined, and so is the expected value.
  expect(confirm.mock.lastCall?.[0]).toEqual(question && expect.stringContaining(question))
})

it('a payment that nobody waits for any more is still watched while its till is there', async () => {
  vi.useFakeTimers()
  void aTill('watched').payWith(40)
  await vi.advanceTimersByTimeAsync(0)
  giveUp()
  tradeState = 'SUCCESS'
  await vi.advanceTimersByTimeAsync(10_000)
  vi.useRealTimers()
  // A payment given up succeeds with a notice instead of a toast, and `done` still runs, once.
  expect([notice.mock.lastCall, done.mock.calls.length]).toEqual([['上一笔付款已经成功'], 1])
  void aTill('begun anew').payWith(40)
  await flushPromises()
  expect(confirm.mock.lastCall?.[0]).toContain('已经成功')
})

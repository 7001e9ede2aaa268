/*
 * Opens the same refund on two screens in turn, with a service whose answer is lost each time.
 * What the first attempt leaves behind has to outlive its screen for the second one to ask.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { lostAnswer } from '@/core/http'
import { useBizStore } from '@/store/biz'
import type { RefundDetail } from '@/store/biz/types'
import { useRefund, type Refund } from './refund'

/**
 * `vi.mock` is lifted above the imports, so the mock it uses must be hoisted too.
 */
const { confirm } = vi.hoisted(() => ({ confirm: vi.fn(async () => false) }))
vi.mock('@/core/confirm', () => ({ confirm }))
vi.mock('@/core/router', async original => ({
  ...(await original<object>()),
  routeQuery: () => ({ orderId: 'order' }),
}))

it('who begins a refund anew, because the answer to the last one was lost, is asked before it is sent', async () => {
  setActivePinia(createPinia())
  const refundBill = vi.fn(async () => Promise.reject(lostAnswer()))
  const payDetail = [{ payMode: 'CASH', money: 100 }]
  Object.assign(useBizStore(), { refundBill, queryOrderForRefund: async () => ({ payDetail }) as RefundDetail })
  async function refund() {
    let screen!: Refund
    const words = () => ({}) as never
    const setup = () => ((screen = useRefund({ success: '', isReturned: () => true, words })), () => null)
    const page = mount({ setup })
    await flushPromises()
    screen.amount = '30'
    // The lost answer rejects the commit; it is swallowed so that the page can still be unmounted.
    await Promise.resolve(screen.goCommit()).catch(() => {})
    page.unmount()
  }
  await refund()
  expect(confirm).not.toHaveBeenCalled()
  await refund()
  // The second attempt asks, gets false, and sends nothing more.
  expect([confirm.mock.calls.length, refundBill.mock.calls.length]).toEqual([1, 1])
})

/*
 * Plays both sources of news about a payment, the answer of Alipay and the state that the service
 * reports, against each other. The stores and the shell are replaced by stubs and the clock is a
 * fake one, so a test decides when Alipay is left and how much time goes by. Stopping the effect
 * scope stands for leaving the screen.
 */
import { createPinia, setActivePinia } from 'pinia'
import { effectScope } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { shell } from '@/core/shell'
import { useCommonStore } from '@/store/common'
import { useMessageCenterStore } from '@/store/messageCenter'
import { useSmsPayment } from './smsPayment'

beforeEach(() => {
  setActivePinia(createPinia())
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
  // `shell` is shared by the whole module, so a stub left on it would reach the next test.
  delete shell.alipay
})

const order = { smsOrderId: 'o1', payInfo: 'pay', money: 45, outTradeNo: '1', createdDate: 0, expireTime: 60_000 }

it.each([
  ['paid, and not confirmed yet: announced later', '9000', 'WAIT_CHARGE', 'waitPay', 1],
  ['perhaps paid: not to be paid twice', '8000', 'WAIT_CHARGE', 'waitPay', 1],
  ['called off', '6001', 'WAIT_CHARGE', 'payFail', 0],
  ['confirmed by the service, whatever Alipay says', '6001', 'TRADE_SUCCESS', 'paySucc', 0],
])('%s', async (_, resultStatus, payStatus, state, followed) => {
  const query = vi.fn(async () => ({ payStatus }))
  Object.assign(useMessageCenterStore(), { createAlipayInfo: async () => order, querySmsOrderStateByTradeNo: query })
  let leaveAlipay!: (result: { resultStatus: string }) => void
  shell.alipay = { pay: () => new Promise(resolve => (leaveAlipay = resolve)) }

  const screen = effectScope()
  const { payState, createPayOrder } = screen.run(() => useSmsPayment({ id: '1', smsCount: 500, smsPrice: 45 }))!
  await createPayOrder()
  // Long enough for one query, at 2 seconds, but not for the next one at 4.
  await vi.advanceTimersByTimeAsync(3000)
  leaveAlipay({ resultStatus })
  await vi.advanceTimersByTimeAsync(150_000) // past the payment window
  // Still a single query after 150 seconds: the asking ends with the answer of Alipay or with a
  // confirmed payment.
  expect([payState.value, query.mock.calls.length]).toEqual([state, 1])

  screen.stop()
  // Only a payment still in `waitPay` leaves a timer behind when the screen goes, to follow the
  // order from there.
  expect(useCommonStore().timers).toHaveLength(followed)
})

it('an answer that comes after the screen was left changes nothing, and opens no Alipay', async () => {
  let answer!: (created: typeof order) => void
  Object.assign(useMessageCenterStore(), { createAlipayInfo: () => new Promise(resolve => (answer = resolve)) })
  shell.alipay = { pay: vi.fn() }
  const screen = effectScope()
  const { createPayOrder } = screen.run(() => useSmsPayment({ id: '1', smsCount: 500, smsPrice: 45 }))!
  const ordering = createPayOrder()
  // The scope ends while the order is still being created, so its `payInfo` arrives too late to be
  // used.
  screen.stop()
  answer(order)
  await ordering
  expect(shell.alipay.pay).not.toHaveBeenCalled()
})

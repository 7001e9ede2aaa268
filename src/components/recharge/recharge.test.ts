/*
 * Drives the recharge flow through Alipay and WeChat with fake stores, fake apps and fake time. An
 * effect scope stands for the screen: stopping it is what leaving does, and an order that still
 * waits for payment must then be handed to a follower, seen as one timer in the common store. The
 * number of questions put to the service shows when the asking ended.
 */
import { createPinia, setActivePinia } from 'pinia'
import { effectScope } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { shell } from '@/core/shell'
import { useCommonStore } from '@/store/common'
import { useMessageCenterStore } from '@/store/messageCenter'
import { useCommissionRechargeStore } from '@/store/commissionRecharge'
import { commissionRecharge } from './commissionRecharge'
import { useRecharge } from './recharge'
import { smsRecharge } from './smsRecharge'

beforeEach(() => {
  setActivePinia(createPinia())
  vi.useFakeTimers()
})
afterEach(() => {
  // The shell is shared by all tests, so an app left in it would still be there for the next one.
  vi.useRealTimers()
  delete shell.alipay
  delete shell.wechat
})

const sms = { id: '1', smsCount: 500, smsPrice: 45 }
const order = { smsOrderId: 'o1', payInfo: 'pay', money: 45, outTradeNo: '1', createdDate: 0, expireTime: 60_000 }

// The columns are the title, Alipay's answer, the service's answer, the final state and how many
// orders are followed after leaving.
it.each([
  ['paid, and not confirmed yet: announced later', '9000', 'WAIT_CHARGE', 'waitPay', 1],
  ['perhaps paid: not to be paid twice', '8000', 'WAIT_CHARGE', 'waitPay', 1],
  ['called off', '6001', 'WAIT_CHARGE', 'payFail', 0],
  ['confirmed by the service, whatever Alipay says', '6001', 'TRADE_SUCCESS', 'paySucc', 0],
])('%s', async (_, resultStatus, payStatus, state, followed) => {
  const query = vi.fn(async () => ({ payStatus }))
  Object.assign(useMessageCenterStore(), { createAlipayInfo: async () => order, querySmsOrderStateByTradeNo: query })
  let leaveAlipay!: (result: { resultStatus: string }) => void
  // Stays open until the test calls leaveAlipay, so the service can be asked while the user is
  // still in the app.
  shell.alipay = { pay: () => new Promise(resolve => (leaveAlipay = resolve)) }

  const screen = effectScope()
  const { payState, createPayOrder } = screen.run(() => useRecharge(smsRecharge(sms)))!
  await createPayOrder()
  // Time for one question. In the last row it already confirms the payment, so the 6001 that
  // follows cannot turn paySucc into payFail.
  await vi.advanceTimersByTimeAsync(3000)
  leaveAlipay({ resultStatus })
  await vi.advanceTimersByTimeAsync(150_000) // past the payment window
  // Still one question after 150 seconds: Alipay's answer has ended the asking, also where the
  // state stays waitPay.
  expect([payState.value, query.mock.calls.length]).toEqual([state, 1])

  screen.stop()
  expect(useCommonStore().timers).toHaveLength(followed)
})

// Questions come every 2 seconds and the first one after 2, so 20 seconds allow 10. A payment
// called off at once ends the asking before the first, hence 0.
it.each([
  ['paid, and asked about until that is known', undefined, 'SUCCESS', 'paySucc', 2, 0],
  ['paid, and still unknown: announced later', undefined, 'WAIT', 'waitPay', 10, 1],
  ['called off', '取消支付', 'WAIT', 'payFail', 0, 0],
])('WeChat: %s', async (_, reason, told, state, questions, followed) => {
  const query = vi.fn<() => Promise<{ tradeState: string }>>()
  const common = useCommonStore()
  Object.assign(common, { queryOrderSettleState: query })
  const wxOrder = { outTradeNo: '1', money: 100, createdDate: 0, expireTime: 300_000, wxRecord: {} }
  Object.assign(useCommissionRechargeStore(), { createPromRechargeOrder: async () => wxOrder })
  const screen = effectScope()
  const recharge = screen.run(() => useRecharge(commissionRecharge('100')))!
  // The first answer is WAIT in each row, so a paid order needs a second question to be known as
  // paid.
  query.mockResolvedValueOnce({ tradeState: 'WAIT' }).mockResolvedValue({ tradeState: told })
  shell.wechat = { pay: async () => (reason ? Promise.reject(reason) : undefined) } as unknown as typeof shell.wechat
  await recharge.createPayOrder()
  await vi.advanceTimersByTimeAsync(20_000)
  expect([recharge.payState.value, query.mock.calls.length]).toEqual([state, questions])
  screen.stop()
  expect(common.timers).toHaveLength(followed)
  // The poll has ended with its screen.
  await vi.advanceTimersByTimeAsync(20_000)
  expect(query).toHaveBeenCalledTimes(questions)
})

it('an answer that comes after the screen was left changes nothing, and opens no Alipay', async () => {
  let answer!: (created: typeof order) => void
  Object.assign(useMessageCenterStore(), { createAlipayInfo: () => new Promise(resolve => (answer = resolve)) })
  shell.alipay = { pay: vi.fn() }
  const screen = effectScope()
  const { createPayOrder } = screen.run(() => useRecharge(smsRecharge(sms)))!
  const ordering = createPayOrder()
  // The screen has to stop before the order arrives, or the flow would go on to pay.
  screen.stop()
  answer(order)
  // Dropping the answer must still let the promise settle, otherwise the test would hang here.
  await ordering
  expect(shell.alipay.pay).not.toHaveBeenCalled()
})

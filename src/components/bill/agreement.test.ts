/*
 * Shows a refund of 80, lets the reload bring another answer, and checks whether the agreement is
 * still sent.
 */
import { createPinia, setActivePinia } from 'pinia'
import { effectScope } from 'vue'
import { expect, it, vi } from 'vitest'
import { useToastStore } from '@/store/toast'
import { useAgreement } from './agreement'

it.each([
  ['what was shown is agreed to', 80, 1, ''],
  ['less than was shown is not', 10, 0, '退款申请已变更，请核对后再处理'],
])('%s', async (_, now, sent, message) => {
  setActivePinia(createPinia())
  let asked = { refundMoney: 80, readAt: 1 }
  // `readAt` changes in both cases but is not among the compared fields, so 80 read again counts
  // as unchanged while 10 holds the sending back.
  const agree = effectScope().run(() => useAgreement(async () => void (asked = { refundMoney: now, readAt: 2 })))!
  const send = vi.fn(async () => {})
  await agree(() => asked, send)
  expect([send.mock.calls.length, useToastStore().tipMsg]).toEqual([sent, message])
})

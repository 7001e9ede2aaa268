/*
 * Checks which message wins when toasts meet, by driving the store with fake timers and reading
 * its state back. Messages come in through `toast` and `tellFailure`; passing time, `closeToast`
 * or a tap on the page moves things on. Steps within a test build on the toast left by the step
 * before, so their order matters.
 */
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { useOverlay } from '@/core/overlay'
import { tellFailure, toast, useToastStore } from './index'

beforeEach(() => {
  setActivePinia(createPinia())
  vi.useFakeTimers()
})
afterEach(() => vi.useRealTimers())

it('a toast shown by the end of another one is seen, and a newer success starts its time anew', () => {
  const state = useToastStore()
  toast.success('一')
  vi.advanceTimersByTime(2000)
  toast.success('二', { onClose: () => toast.fail('三') })
  vi.advanceTimersByTime(2000)
  expect(state.tipMsg).toBe('二')
  // The second success came at 2000 ms and lasts until 5000, when its `onClose` brings up the
  // failure. At 4000 it still stood, so the first one's time no longer counted.
  vi.advanceTimersByTime(1000)
  expect([state.showFail, state.tipMsg]).toEqual([true, '三'])
  vi.advanceTimersByTime(60_000)
  expect(state.showFail).toBe(true)
})

it('the way back that a message offers is not lost to what else has failed', () => {
  const stepBack = vi.fn()
  toast.fail('店员列表加载失败', { onClose: stepBack })
  tellFailure('门店信息加载失败')
  useToastStore().closeToast()
  expect(stepBack).toHaveBeenCalledOnce()
  toast.success('重新加载后才能打开', { hasBtn: true, refusal: '稍后再说', onClose: stepBack })
  tellFailure('岗位已被删除', true) // it would look as if that had succeeded
  expect(useToastStore().tipMsg).toBe('岗位已被删除')
  useToastStore().closeToast()
  tellFailure('系统错误')
  expect(useToastStore().tipMsg).toBe('系统错误')
})

it('a success is still told when the list behind it cannot load, but not with what a later action or change has met with', async () => {
  const state = useToastStore()
  toast.success('清台成功')
  tellFailure('网络连接失败')
  tellFailure('网络连接失败') // of a second load
  expect([state.showFail, state.tipTitle, state.tipMsg]).toEqual([false, '清台成功', '最新内容加载失败：网络连接失败'])
  toast.success('清台成功')
  // Taken before the tap, so the failure passed with it belongs to work begun under the success
  // and must not replace it.
  const before = performance.now()
  vi.advanceTimersByTime(500)
  document.body.click()
  tellFailure('网络连接失败', false, before)
  expect(state.showFail).toBe(false)
  toast.success('清台成功')
  document.body.click()
  tellFailure('订单已结账', false, performance.now()) // of the screen that the tap has opened
  expect([state.showFail, state.tipMsg]).toEqual([true, '订单已结账'])
  toast.success('接单成功')
  await useOverlay().run('处理中', async () => tellFailure('订单状态已变更'))
  expect([state.showFail, state.tipMsg]).toEqual([true, '订单状态已变更'])
  toast.success('回复成功')
  tellFailure('设置失败', true)
  expect([state.showFail, state.tipMsg]).toEqual([true, '设置失败'])
})

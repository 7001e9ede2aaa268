import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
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
  tellFailure('系统错误')
  expect(useToastStore().tipMsg).toBe('系统错误')
})

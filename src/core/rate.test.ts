/*
 * Checks on fake timers which calls of a burst get through, and when: the last, the first, or the
 * first and then the last.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { debounce, throttle, throttleKeepingLast } from './rate'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

it('runs the last call of a burst', () => {
  const search = vi.fn()
  const searchLater = debounce(search, 100)
  searchLater('a')
  vi.advanceTimersByTime(99)
  searchLater('ab')
  // The second call, at 99 ms, restarted the wait: 198 ms have passed, and the action is due at
  // 199.
  vi.advanceTimersByTime(99)
  expect(search).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1)
  expect(search.mock.calls).toEqual([['ab']])
})

it('keeps one pending call per key', () => {
  const save = vi.fn<(change: { configType: string; on: boolean }) => void>()
  const saveLater = debounce(save, 1000, 'configType')
  saveLater({ configType: 'a', on: true })
  saveLater({ configType: 'b', on: true })
  saveLater({ configType: 'a', on: false })
  vi.advanceTimersByTime(1000)
  // The later call for 'a' replaced its timer, so 'b' now comes first.
  expect(save.mock.calls).toEqual([[{ configType: 'b', on: true }], [{ configType: 'a', on: false }]])
})

it('drops further taps on a save button, also when the clock is set back', () => {
  const save = vi.fn()
  const saveOnce = throttle(save, 1000)
  saveOnce(1)
  saveOnce(2)
  // Only the wall clock jumps; the throttle measures with `performance.now()`, which goes on from
  // where it was.
  vi.setSystemTime(0)
  vi.advanceTimersByTime(1000)
  expect(save.mock.calls).toEqual([[1]])
  saveOnce(3)
  expect(save.mock.calls).toEqual([[1], [3]])
})

it('runs the last early call at the end of the period, which starts the next one', () => {
  const start = vi.fn()
  const startPush = throttleKeepingLast(start, 10_000)
  startPush(1)
  startPush(2)
  startPush(3)
  expect(start.mock.calls).toEqual([[1]])
  vi.advanceTimersByTime(10_000)
  expect(start.mock.calls).toEqual([[1], [3]])
  startPush(4)
  expect(start).toHaveBeenCalledTimes(2)
  // The run of 3 at 10,000 began a new period, so 4 waits until 20,000. At 30,000 nothing is left
  // to run.
  vi.advanceTimersByTime(20_000)
  expect(start.mock.calls).toEqual([[1], [3], [4]])
})

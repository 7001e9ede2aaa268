/*
 * Checks what follows a new day or a long sleep of the phone. Fake timers start on 1 May at
 * 18:30:20, and the composables are mounted in an empty component, because they clean up with its
 * scope.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { onNewDay, useBookingTime } from './days'
import { SECOND, usePolling } from './polling'

beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 4, 1, 18, 30, 20) }))
afterEach(() => void vi.useRealTimers())

const within = <Used>(use: () => Used) => {
  let used!: Used
  mount({ setup: () => ((used = use()), () => null) })
  return used
}
/** Timers stand still while a phone sleeps; its clock goes on. */
async function wakeAt(time: Date) {
  // Moves the clock without firing a timer; the event then stands for the phone waking up.
  vi.setSystemTime(time)
  document.dispatchEvent(new Event('visibilitychange'))
  await vi.advanceTimersByTimeAsync(0)
}

// The first waking comes 100 of 240 seconds into the turn, too early to run. The night covers many
// turns, but is made up for by one run.
it('a poll makes up for the turn that the phone has slept through, and only for that', async () => {
  const run = vi.fn()
  within(() => usePolling(run, 240 * SECOND))
  await wakeAt(new Date(2026, 4, 1, 18, 32))
  expect(run).not.toHaveBeenCalled()
  await wakeAt(new Date(2026, 4, 2, 8))
  expect(run).toHaveBeenCalledOnce()
})

it('a time that nobody has picked stays on the day of the sale', async () => {
  const [untouched, picked] = within(() => [useBookingTime(), useBookingTime()])
  picked.value = new Date(2026, 4, 1, 12).getTime()
  await wakeAt(new Date(2026, 4, 1, 23, 59))
  expect(new Date(untouched.value)).toEqual(new Date(2026, 4, 1, 18, 30))
  await wakeAt(new Date(2026, 4, 2, 8, 15, 40))
  expect(new Date(untouched.value)).toEqual(new Date(2026, 4, 2, 8, 15))
  expect(new Date(picked.value)).toEqual(new Date(2026, 4, 1, 12))
})

it('a new day is asked for until it has come', async () => {
  // The failed first call leaves the old day in place, so the next tick after midnight asks again.
  // Once that succeeds the day moves on, and a third call would fail the count.
  const renew = vi.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue(undefined)
  mount({ setup: () => (onNewDay(renew), () => null) }, { global: { config: { errorHandler: () => {} } } })
  await vi.advanceTimersByTimeAsync(5 * 3600 * SECOND)
  expect(renew).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(3600 * SECOND)
  expect(renew).toHaveBeenCalledTimes(2)
})

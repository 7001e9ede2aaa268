/*
 * Runs `useOverlay` in bare effect scopes, without a component, so each overlay joins the module's
 * shared list at once. These scopes are not stopped, so a test has to end with its work closed, or
 * `shownOverlay` would still find it in the next one.
 */
import { expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { later } from '../../tests/later'
import { giveUp, shownOverlay, useOverlay } from './overlay'

/** As a screen has it. */
const anOverlay = () => effectScope().run(useOverlay)!

it('a second tap does nothing, and the overlay closes after a failure too', async () => {
  const { run } = anOverlay()
  const save = later<void>()
  let runs = 0
  const work = () => (runs++, save.promise)
  const first = run('保存中', work)
  // Answers at once, since the first work still holds the overlay.
  await run('保存中', work)
  expect([runs, shownOverlay.value?.work?.msg]).toEqual([1, '保存中'])
  save.reject(new Error('no'))
  await expect(first).rejects.toThrow('no')
  expect(shownOverlay.value).toBeUndefined()
})

it('what was given up is not awaited, whatever is waited for since', async () => {
  const { run } = anOverlay()
  const [first, second] = [later<void>(), later<void>()]
  const work = (answer: Promise<void>) => () => answer.then(() => true)
  const signIns = [run('登录中...', work(first.promise))]
  giveUp()
  signIns.push(run('登录中...', work(second.promise)))
  // The first work ends while the second holds the overlay, which it must leave alone; its own
  // answer is dropped.
  first.resolve()
  second.resolve()
  expect(await Promise.all(signIns)).toEqual([undefined, true])
})

it('another app that never answers leaves the screen free again', async () => {
  vi.useFakeTimers()
  const { openApp } = anOverlay()
  const open = vi.fn(() => new Promise(() => {}))
  // Not awaited, because `openApp` hands on the app's own promise, which never settles here.
  void openApp('微信登录中...', open)
  expect(await openApp('微信登录中...', open)).toBeUndefined()
  expect([open.mock.calls.length, !!shownOverlay.value]).toEqual([1, true])
  await vi.advanceTimersByTimeAsync(1000)
  expect(shownOverlay.value).toBeUndefined()
  vi.useRealTimers()
})

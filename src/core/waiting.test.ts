import { effectScope } from 'vue'
import { expect, it, vi } from 'vitest'
import { useNewest } from './newest'
import { useOverlay } from './overlay'

function later<Value>() {
  let resolve!: (value: Value) => void
  let reject!: (reason: Error) => void
  const promise = new Promise<Value>((yes, no) => ((resolve = yes), (reject = no)))
  return { promise, resolve, reject }
}

it('only the newest answer lands, and none once the screen is gone', async () => {
  const scope = effectScope()
  const { ask, asking } = scope.run(useNewest)!
  const landed: string[] = []
  const land = (answer: string) => landed.push(answer)
  const [first, second, third] = [later<string>(), later<string>(), later<string>()]

  const all = [ask(first.promise, land), ask(second.promise, land)]
  second.resolve('second')
  await all[1]
  expect(asking.value).toBe(false)
  first.resolve('first')
  await all[0]

  const last = ask(third.promise, land)
  scope.stop()
  third.resolve('third')
  await last
  expect(landed).toEqual(['second'])
})

it('a second tap does nothing, and the overlay closes after a failure too', async () => {
  const { overlay, run } = useOverlay()
  const save = later<void>()
  let runs = 0
  const work = () => (runs++, save.promise)
  const first = run('保存中', work)
  await run('保存中', work)
  expect([runs, overlay.show, overlay.msg]).toEqual([1, true, '保存中'])
  save.reject(new Error('no'))
  await expect(first).rejects.toThrow('no')
  expect(overlay.show).toBe(false)
})

it('another app that never answers leaves the screen free again', async () => {
  vi.useFakeTimers()
  const { overlay, visit } = useOverlay()
  const open = vi.fn(() => new Promise(() => {}))
  void visit('微信登录中...', open)
  expect(await visit('微信登录中...', open)).toBeUndefined()
  expect([open.mock.calls.length, overlay.show]).toEqual([1, true])
  await vi.advanceTimersByTimeAsync(1000)
  expect(overlay.show).toBe(false)
  vi.useRealTimers()
})

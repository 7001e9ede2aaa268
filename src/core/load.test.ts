/*
 * Settles hand-held promises in a chosen order to show which answers may still land. The loads run
 * in an effect scope in place of a component, and stopping it stands for leaving the screen.
 */
import { expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { later } from '../../tests/later'
import { RequestFailure } from './http'
import { thenReload, useLoad, useNewest } from './load'

it('only the newest answer lands, and none once the screen is gone', async () => {
  const scope = effectScope()
  const { ask, asking } = scope.run(useNewest)!
  const landed: string[] = []
  const land = (answer: string) => landed.push(answer)
  const [first, second, third] = [later<string>(), later<string>(), later<string>()]

  const all = [ask(first.promise, land), ask(second.promise, land)]
  second.resolve('second')
  await all[1]
  // The first question is still open, but `asking` follows the newest one only.
  expect(asking.value).toBe(false)
  first.resolve('first')
  await all[0]

  const last = ask(third.promise, land)
  // Stopping runs `forget`, which raises the counter, so the third answer no longer holds the
  // newest turn.
  scope.stop()
  third.resolve('third')
  await last
  expect(landed).toEqual(['second'])
})

it('an answer that comes when its screen was left changes nothing outside it', async () => {
  const scope = effectScope()
  const answer = later<string>()
  const land = vi.fn()
  const { reload } = scope.run(() => useLoad(() => answer.promise, { later: true, land }))!
  const loaded = reload()
  scope.stop()
  answer.resolve('late')
  await loaded
  expect(land).not.toHaveBeenCalled()
})

it('a reload that fails late takes nothing away that has come since', async () => {
  const [late, newer] = [later<string>(), later<string>()]
  const question = vi.fn().mockResolvedValueOnce('old').mockReturnValueOnce(late.promise).mockReturnValue(newer.promise)
  const load = effectScope().run(() => useLoad<string>(question, { later: true }))!
  await load.reload()
  const change = thenReload(load, async () => {})
  // `thenReload` asks only after the change has been sent; pulling earlier would give the two
  // reloads each other's promises.
  await vi.waitFor(() => expect(question).toHaveBeenCalledTimes(2))
  const pulled = load.reload()
  newer.resolve('new')
  await pulled
  // An overtaken failure leaves `failed` false, and `lapse` clears the value only while that is
  // true, so "new" stays.
  late.reject(new RequestFailure({ status: -3 }))
  await change
  expect(load.value).toBe('new')
})

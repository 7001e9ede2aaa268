/*
 * Switches marks in one place while the stored set changes in another, and checks what `catchUp`
 * makes of the two. `stored` is what the service has; nothing here writes to it but the tests, so
 * a mark that should count as sent has to be added by hand.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { effectScope } from 'vue'
import { useSold } from './sold'

/** A shop that sells a and b, opened by somebody who switches marks on and off: `tap('b')`. */
async function aShop(markNow?: (mark: string) => string | undefined) {
  const stored = new Set('ab')
  const sold = effectScope().run(() => useSold(async () => [...stored], markNow && (async () => markNow)))!
  await flushPromises()
  function tap(mark: string) {
    const marks = new Set(sold.value)
    if (!marks.delete(mark)) marks.add(mark)
    sold.value = marks
  }
  // Gives whether every switched mark was found, and the marks now shown as a sorted string.
  return { stored, tap, catchUp: async () => [await sold.catchUp(), [...sold.value!].sort().join('')] }
}

it('what others have switched since a shop was opened stays, and so does what was switched here', async () => {
  const { stored, tap, catchUp } = await aShop()
  tap('a')
  tap('c')
  stored.delete('b')
  stored.add('d')
  // Stored are a and d by now. Taking a off and putting c on gives "cd"; b stays away because it
  // was not switched here.
  expect(await catchUp()).toEqual([true, 'cd'])
  stored.delete('d')
  expect(await catchUp()).toEqual([true, 'c'])
})

it('what is switched back after its answer was lost is stored as it was', async () => {
  const { stored, tap, catchUp } = await aShop()
  tap('c')
  await catchUp()
  // Plays a save that arrived although its answer was lost. Only the memory of having switched c
  // makes the next `catchUp` take it off again.
  stored.add('c')
  tap('c')
  expect(await catchUp()).toEqual([true, 'ab'])
})

it('a mark is switched under the name that it has by now, and nothing is sent for one that is gone', async () => {
  const { stored, tap, catchUp } = await aShop(mark => (mark === 'c' ? undefined : mark.toUpperCase()))
  tap('b')
  stored.delete('b')
  stored.add('B')
  expect(await catchUp()).toEqual([true, 'a'])
  tap('c')
  // There is no name for c any more, so it is dropped and reported once; the next call has nothing
  // missing and answers true.
  expect(await catchUp()).toEqual([false, 'a'])
  expect(await catchUp()).toEqual([true, 'a'])
})

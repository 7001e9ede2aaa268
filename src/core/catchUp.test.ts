/*
 * Checks how a form takes in what others have saved to the same record, from the plain merge up to
 * the round of reading, asking and reading again. The composables run in a bare effect scope, and
 * the tests change a local `stored` object to play the other user.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { takeOver, useCatchUp, useStored } from './catchUp'
import { confirm } from './confirm'

vi.mock('./confirm')

interface Card {
  price?: number | string
  gift?: string
  shops?: string[]
  limit?: { count: number | string }
}

// "8.00" and 8 are alike because one side is a number, and the typed text stays. "007" and "7" are
// both texts, so they differ and the field is disputed.
it.each<[string, form: Card, now: Card, saved: Card, disputed: string[]]>([
  [
    'what only others have changed is taken over',
    { price: 5, gift: 'mug' },
    { price: 8 },
    { price: 8, gift: 'mug' },
    [],
  ],
  [
    'what only she has changed stays',
    { price: '6', shops: ['a'] },
    { price: 5, shops: ['a'] },
    { price: '6', shops: ['a'] },
    [],
  ],
  ['both have changed the same', { price: '6' }, { price: 8 }, { price: '6' }, ['price']],
  ['both have changed it alike', { price: '8.00' }, { price: 8 }, { price: '8.00' }, []],
  ['a number within', { limit: { count: '010' } }, { limit: { count: 10 } }, { limit: { count: '010' } }, []],
  ['a code is another one without its zeros', { gift: '007' }, { gift: '7' }, { gift: '007' }, ['gift']],
  [
    'what was empty and is filled in by others',
    { price: 5, shops: ['a'] },
    { price: 5, shops: ['a'], gift: 'mug' },
    { price: 5, shops: ['a'], gift: 'mug' },
    [],
  ],
  ['a list is one field', { shops: ['a', 'b'] }, { price: 5, shops: ['c'] }, { shops: ['a', 'b'] }, ['shops']],
])('of a record that was shown with a price of 5 and shop a: %s', (_, form, now, saved, disputed) => {
  expect(takeOver(form, { price: 5, shops: ['a'] }, now)).toEqual(disputed)
  expect(form).toEqual(saved)
})

it('a mistake that was stored though its answer was lost can be put right', async () => {
  const stored: Card = { price: 5, gift: 'mug' }
  const { begin, catchUp } = effectScope().run(() => useCatchUp<Card>(async () => stored))!
  const form: Card = { ...begin(stored), price: '050.50' }
  expect(await catchUp(form)).toBe(true)
  // The store now holds the 50.5 that was sent, so going back to 5 raises no question. The gift is
  // not what was sent, and is taken over.
  Object.assign(stored, { price: 50.5, gift: 'cup' })
  form.price = 5
  expect(await catchUp(form)).toBe(true)
  expect(form).toEqual({ price: 5, gift: 'cup' })
})

it('a form is saved with what others have changed since it was loaded, or was last found current', async () => {
  const stored: Card = { price: 5, gift: 'mug' }
  const card = effectScope().run(() => useStored(async () => ({ ...stored })))!
  await flushPromises()
  card.value!.gift = 'cup'
  // The second turn needs the first to have moved the base from 5 to 8: against 5, the form's 8
  // would pass for the user's own change.
  for (const price of [8, 9]) {
    stored.price = price
    expect(await card.isCurrent()).toBe(true)
    expect(card.value).toEqual({ price, gift: 'cup' })
  }
})

it('what others save while the question stands is not overwritten, and the same is not asked again', async () => {
  const stored: Card = { price: 5, gift: 'mug' }
  const { begin, catchUp } = effectScope().run(() => useCatchUp<Card>(async () => ({ ...stored })))!
  const form: Card = { ...begin(stored), price: 6 }
  stored.price = 8
  // Agrees only after the store has gone on from 8 to 9. The second read skips the price, which
  // was insisted on, but still brings in the gift.
  vi.mocked(confirm).mockImplementationOnce(async () => !!Object.assign(stored, { price: 9, gift: 'cup' }))
  expect(await catchUp(form)).toBe(true)
  expect(form).toEqual({ price: 6, gift: 'cup' })
})

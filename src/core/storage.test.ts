/*
 * Runs the storage functions both without a shell, where the text in `localStorage` is all there
 * is, and with a fake one. `storageGet` chooses by whether `shell.storage` exists, so it is
 * deleted after each test. `localStorage` is not emptied in between: a test writes its key before
 * it reads it.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { takeFlag, takeRecord, setFlag } from './flags'
import { shell } from './shell'
import { storageGet, storageRemove, storageSet, storedText } from './storage'

afterEach(() => delete shell.storage)

// Absent values are stored as the words "undefined" and "null", which `storedText` turns back into
// undefined. The text "{晨" looks like JSON but fails to parse, and so comes back unchanged.
it.each([
  ['a record', { a: 1 }, { a: 1 }],
  ['a flag comes back as text', true, 'true'],
  ['nothing', undefined, undefined],
  ['null', null, undefined],
  ['words that begin like a record', '{晨', '{晨'],
])('a browser keeps %s', async (_, value, expected) => {
  storageSet('key', value)
  expect(await storageGet('key')).toEqual(expected)
})

it('a full storage ends nothing: what it refuses lasts as long as the page, and what it held is gone', () => {
  storageSet('token', 'former')
  const full = vi.spyOn(localStorage, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  storageSet('token', 'new')
  full.mockRestore()
  expect([storedText('token'), localStorage.getItem('token')]).toEqual(['new', null])
  storageRemove('token')
  expect(storedText('token')).toBeUndefined()
})

it('the value of the shell wins over the copy, and its errors are nothing', async () => {
  const get = vi.fn().mockResolvedValueOnce(true).mockRejectedValueOnce(new Error('no such key'))
  // `storageSet` chains a `catch` to the answer, so `set` has to return a promise.
  shell.storage = { get, set: vi.fn().mockResolvedValue(undefined), remove: vi.fn() }
  storageSet('key', true)
  // The second read rejects and gives undefined, although the copy still holds "true": there is no
  // falling back to it.
  expect([await storageGet('key'), await storageGet('key'), localStorage.getItem('key')]).toEqual([
    true,
    undefined,
    'true',
  ])
})

it('a flag is taken once, and only by those it is meant for', () => {
  setFlag('refreshPage', 'r')
  expect([takeFlag('refreshPage'), takeFlag('refreshPage', 'r'), takeFlag('refreshPage', 'r')]).toEqual([
    false,
    true,
    false,
  ])
  setFlag('GetPositioning', { poiname: '店' })
  expect([takeRecord('GetPositioning'), takeRecord('GetPositioning')]).toEqual([{ poiname: '店' }, undefined])
})

import { expect, it } from 'vitest'
import { seriesFrom, withTag } from './numbers'

it.each([
  ['0099', 3, ['0099', '0100', '0101']],
  ['999', 2, ['999', '1000']],
  ['6222021234567890445', 3, ['6222021234567890445', '6222021234567890446', '6222021234567890447']],
  ['A12', 2, ['', '']],
])('from %s', (first, quantity, numbers) => expect(seriesFrom(first, quantity)).toEqual(numbers))

it('puts a tag where one is missing', () => {
  expect(withTag(['a', '', ''], 'b')).toEqual(['a', 'b', ''])
  expect(withTag(['a'], 'b')).toEqual(['a', 'b'])
})

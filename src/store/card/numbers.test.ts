/*
 * Checks the numbers typed or scanned for physical cards: counting a series on, placing tags,
 * changing the quantity and refusing a sale that lacks numbers.
 */
import { expect, it } from 'vitest'
import { changeQuantity, numbersFault, seriesFrom, withTag } from './numbers'

// The 19 digits exceed what a plain number holds exactly. Padding only sets a minimum width, so
// 999 may grow to 1000.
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

it('counts a series on when there are more cards', () => {
  const numbers = { isSeries: true, cardNos: ['08', '09'], quantity: 2 }
  expect(changeQuantity(numbers, 3)).toMatchObject({ quantity: 3, cardNos: ['08', '09', '10'] })
  // Going down to one card ends the series but keeps both numbers; the surplus one is harmless, as
  // numbersFault asks only for enough.
  expect(changeQuantity(numbers, 1)).toMatchObject({ quantity: 1, isSeries: false, cardNos: ['08', '09'] })
  expect(changeQuantity({ ...numbers, isSeries: false }, 3)).toMatchObject({ quantity: 3, cardNos: ['08', '09'] })
})

it.each([
  [{ quantity: 3, cardNos: ['1', '2'] }, '卡号不能为空'],
  [{ buyType: 'NFC' as const, quantity: 1, cardNos: ['1'] }, '请录入nfc'],
  [{ quantity: 1, cardNos: ['1', '2'] }, undefined],
])('%o: %s', (numbers, fault) => expect(numbersFault(numbers)).toBe(fault))

/*
 * Checks how slots are grouped into sorted shelves, and how a cabinet's code is read from plain
 * text or a link.
 */
import { expect, it } from 'vitest'
import { deviceCodeOf, shelvesOf } from './rules'

// The second element, colNum, is the slot's index in the list, so shelf 1 holds 1 and 3 in list
// order. Untold slots have no colNum and join to bare commas, four for five places.
it.each([
  [
    'the lowest number on top, each in its order',
    [3, 1, 2, 1].map((rowNum, colNum) => ({ rowNum, colNum })),
    '1,3 2 0',
  ],
  ['none told: two shelves of five, four of ten', undefined, ',,,, ,,,, ,,,,,,,,, ,,,,,,,,, ,,,,,,,,, ,,,,,,,,,'],
  ['told that there are none', [], ''],
])('a cabinet is drawn shelf by shelf: %s', (_, slots, shelves) =>
  expect(
    shelvesOf(slots)
      .map(cells => cells.map(({ colNum }) => colNum).join())
      .join(' '),
  ).toBe(shelves),
)

it.each([
  ['LL80210000', 'LL80210000'],
  ['https://example.com/m?a=1&c=LL80210000#top', 'LL80210000'],
  ['https://example.com/m', ''],
  ['https://', ''],
  ['http://example.com/?c=1', 'http://example.com/?c=1'],
])('the code on a cabinet, %s, is %s', (text, code) => expect(deviceCodeOf(text)).toBe(code))

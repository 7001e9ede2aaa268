/*
 * Checks how a supply plan is worked out from each slot's stock, and how its amounts are grouped
 * and summed by goods.
 */
import { expect, it } from 'vitest'
import { fullSupply, planned, supplyGroups, totalled } from './supply'
import type { DeviceSlot } from './types'

const slot = (colNum: number, rest: Partial<DeviceSlot> = {}): DeviceSlot => ({
  stockId: String(colNum),
  deviceId: '1',
  rowNum: 1,
  colNum,
  skuid: 'A',
  skuName: '酸奶',
  capacity: 10,
  stock: 3,
  ...rest,
})

// Each slot holds 3, so the plans come to +4, +1, -1, +2 and 0. Slots 1 and 4 add up to 6, slot 2
// stands apart by its specification, and slot 5 is left out because nothing changes.
it('groups a plan by goods, and what comes out apart from what goes in', () => {
  const plan = [
    planned(slot(1), 7),
    planned(slot(2, { attributeValue: '原味' }), 4),
    planned(slot(3), 2),
    planned(slot(4), 5),
    planned(slot(5), 3),
  ]
  expect(
    supplyGroups(plan).map(({ supplyNum, children }) => [supplyNum, children.map(({ colNum }) => colNum).join()]),
  ).toEqual([
    [6, '1,4'],
    [1, '2'],
    [-1, '3'],
  ])
})

// Slot 6 has no capacity, so its room is its stock of 3 and the supply of 0 drops it.
it('fills up the slots that are short of goods, on all shelves', () => {
  const slots = [
    slot(1, { state: 'ALARM' }),
    slot(2, { state: 'alarm', rowNum: 7 }),
    slot(3, { state: 'ALARM', skuid: '' }),
    slot(4, { state: 'NOT_FULL' }),
    slot(5),
    slot(6, { state: 'ALARM', capacity: undefined }),
  ]
  expect(fullSupply(slots).map(({ colNum, supplyNum }) => [colNum, supplyNum])).toEqual([
    [1, 7],
    [2, 7],
  ])
})

// The goods' own number is added to those of the slots: 1 + 4 + 2 = 7.
it.each([
  [undefined, 6],
  [1, 7],
])('sums a record up, of which the goods bring %s', (supplyNum, total) => {
  const children = [4, 2].map(supplyNum => ({ rowNum: 1, colNum: 1, supplyNum }))
  expect(totalled({ skuName: '酸奶', supplyNum, children }).supplyNum).toBe(total)
})

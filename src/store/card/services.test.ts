/*
 * Checks the order and content of the services picked for a card.
 */
import { expect, it } from 'vitest'
import { keyOf, pickedServices } from './services'
import type { PickedService } from './types'

const service = (sku_id: string | number, num?: number) => ({ sku_id, sku_name: '', num }) as PickedService

it('hands over what is ticked in the order of the rows, then what a search hides or a page still to come holds', () => {
  // Tick order differs from row order on purpose, and the number 2 must match the row's '2'. The
  // ticked entry is returned, keeping its 5 units.
  const ticked = [service('far', 3), service(2, 5), service('hidden'), service('1')]
  const rows = [service('1'), service('2'), service('3')]
  const picked = pickedServices(rows, new Map(ticked.map(one => [keyOf(one), one])))
  expect(picked).toEqual([service('1'), service(2, 5), service('far', 3), service('hidden')])
})

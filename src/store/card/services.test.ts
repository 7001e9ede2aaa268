import { expect, it } from 'vitest'
import { pickedServices } from './services'
import type { PickedService } from './types'

const service = (sku_id: string | number, num?: number) => ({ sku_id, sku_name: '', num }) as PickedService

it('keeps the units of what was picked before, also of what stands on a page still to come', () => {
  const before = [service('far', 3), service(2, 5), service('dropped', 1)]
  const rows = [service('1'), service('2'), service('3')]
  expect(pickedServices(rows, ['3', '2', 'far'], before)).toEqual([service(2, 5), service('3'), service('far', 3)])
})

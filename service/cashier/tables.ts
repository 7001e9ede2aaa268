import type { DinnerTable } from '@/store/areaAndTable/types'
import { shops } from '../account/people'
import { add, seed, table } from '../core/data'

export interface Placed {
  id: string
  tenantId: string
  shopId: string
}

export const areas = table<Placed & { areaName: string }>('dinnerAreas')
export const tables = table<Placed & Omit<DinnerTable, 'areaName'> & { areaId: string }>('dinnerTables')

const AREAS: [areaName: string, tables: number][] = [
  ['大厅', 24],
  ['包间', 6],
  ['露天花园与观景平台（夏季开放）', 8],
  ['吧台', 0],
]

/** Shops that cook have tables; the others have none. */
seed(areas, () => {
  for (const { id: shopId, tenantId, shopName } of shops.filter(({ shopName }) => !/美发|健身|养生/.test(shopName)))
    AREAS.forEach(([areaName, count], at) => {
      const { id: areaId } = add(areas, { tenantId, shopId, areaName })
      for (let number = 1; number <= count; number++)
        add(tables, { tenantId, shopId, areaId, dinnerName: `${'ABCD'[at]}${String(number).padStart(2, '0')}` })
      if (at === 1 && shopName) add(tables, { tenantId, shopId, areaId, dinnerName: '岚山听雨阁豪华大包间' })
    })
})

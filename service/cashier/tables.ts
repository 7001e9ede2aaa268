import type { DinnerTableDetail } from '@/store/areaAndTable/types'
import { shops } from '../account/people'
import { add, newId, seed, table } from '../core/data'

export interface Placed {
  id: string
  tenantId: string
  shopId: string
}

export const areas = table<Placed & { areaName: string }>('dinnerAreas')
export const tables = table<Placed & Omit<DinnerTableDetail, 'areaName'>>('dinnerTables')

/** The text of a code to order with, as it is printed. */
export const newCode = () => `https://www.example.com/order?code=${newId()}`

/** A new table has one code, which bears its name. */
export const addTable = ({ tenantId, shopId, id: areaId }: Placed, dinnerName: string, maxMealCount: number) =>
  add(tables, {
    tenantId,
    shopId,
    areaId,
    dinnerName,
    maxMealCount,
    codes: [{ qrCode: newCode(), codeName: dinnerName.slice(0, 10) }],
  })

const AREAS: [areaName: string, tables: number, guests: number][] = [
  ['大厅', 24, 4],
  ['包间', 6, 10],
  ['露天花园与观景平台（夏季开放）', 8, 6],
  ['吧台', 0, 1],
]

/** Shops that cook have tables; the others have none. */
seed(areas, () => {
  for (const { id: shopId, tenantId, shopName } of shops.filter(({ shopName }) => !/美发|健身|养生/.test(shopName)))
    AREAS.forEach(([areaName, count, guests], at) => {
      const area = add(areas, { tenantId, shopId, areaName })
      for (let number = 1; number <= count; number++)
        addTable(area, `${'ABCD'[at]}${String(number).padStart(2, '0')}`, guests)
      if (at === 1 && shopName) addTable(area, '岚山听雨阁豪华大包间', 16)
    })
})

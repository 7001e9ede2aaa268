import type { DinnerTable } from '@/store/areaAndTable/types'
import { shops, type Session } from '../account/people'
import { get, getPage } from '../api'
import { add, seed, table } from '../core/data'
import { text } from '../core/fields'
import { bills } from './ledger'

interface Placed {
  id: string
  tenantId: string
  shopId: string
}

export const areas = table<Placed & { areaName: string }>('dinnerAreas')
export const tables = table<Placed & Omit<DinnerTable, 'areaName'> & { areaId: string }>('dinnerTables')

const inShop =
  ({ tenant, shop }: Session) =>
  (one: Placed) =>
    one.tenantId === tenant.id && (!shop || one.shopId === shop.id)

get('/api/dinner/queryAreaList', {}, (_, session) =>
  areas.filter(inShop(session)).map(({ id, areaName }) => ({
    id,
    areaName,
    tableCount: tables.filter(({ areaId }) => areaId === id).length,
  })),
)
getPage('/api/dinner/queryTableListByPage', { fields: { areaId: text } }, ({ areaId }, session) =>
  tables
    .filter(inShop(session))
    .filter(one => !areaId || one.areaId === areaId)
    .map(one => ({ ...one, areaName: areas.find(({ id }) => id === one.areaId)?.areaName })),
)
get('/api/dinner/statAreaAndTableCount', {}, (_, session) => ({
  areaCount: areas.filter(inShop(session)).length,
  tableCount: tables.filter(inShop(session)).length,
}))

get('/api/order/queryTables', { fields: { orderId: text } }, ({ orderId }, { tenant }) =>
  bills
    .filter(bill => bill.orderId === orderId && bill.tenantId === tenant.id && bill.tableId && !bill.originalId)
    .map(({ tableId, goods }) => ({ tableId, tableName: goods?.[0]?.dinnerTableName })),
)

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

/*
 * Answers questions about dining areas and tables within the caller's session. `inShop` narrows
 * areas and tables to the tenant and, if the session has a shop, to that shop. The tables of an
 * order are read from its bills instead, by tenant alone.
 */
import type { Session } from '../account/people'
import { get, getPage } from '../api'
import { text } from '../core/fields'
import { bills } from './ledger'
import { areas, tables, type Placed } from './tables'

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
// Without an `areaId` the tables of all areas in reach are listed.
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

// Bills with an `originalId` are left out, so a refund does not name its table again. The table
// name comes from the first goods line and is undefined without goods.
get('/api/order/queryTables', { fields: { orderId: text } }, ({ orderId }, { tenant }) =>
  bills
    .filter(bill => bill.orderId === orderId && bill.tenantId === tenant.id && bill.tableId && !bill.originalId)
    .map(({ tableId, goods }) => ({ tableId, tableName: goods?.[0]?.dinnerTableName })),
)

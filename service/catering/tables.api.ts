/*
 * Lets a shop lay out its areas and the tables in them, and reads single tables and their codes
 * back. A table points to its area by `areaId`, and the handlers keep that link whole: an area
 * must be found before a table is put into it, and must be empty before it goes. Ids from a
 * request are looked up for the session before anything is changed.
 */
import type { DinnerTableBatch, DinnerTableForm } from '@/store/areaAndTable/types'
import { ownInReach, shopOf, type Session } from '../account/people'
import { get, post } from '../api'
import { areas, newCode, addTable, tables } from '../cashier/tables'
import { add, remove } from '../core/data'
import { filled, list, number, oneOf, text, texts } from '../core/fields'
import { refuse } from '../core/refusal'

/* Where guests sit, as the shop lays it out. The till reads it too. */

const right = '3203'

const ownArea = (id: string, session: Session) => ownInReach(areas, id, session)
const ownTable = (id: string, session: Session) => ownInReach(tables, id, session)

post('/api/dinner/addArea', { right, fields: { id: text, areaName: filled } }, ({ id, areaName }, session) => {
  // With an id the area is renamed; without one a new area is added to the session's shop.
  if (id) return void (ownArea(id, session).areaName = areaName)
  const { tenantId, id: shopId } = shopOf(session)
  add(areas, { tenantId, shopId, areaName })
})
post('/api/dinner/delArea/', { right, fields: { id: filled } }, ({ id }, session) => {
  const area = ownArea(id, session)
  // Tables left behind would point to an area that no longer exists, and their details would lack
  // its name.
  if (tables.some(({ areaId }) => areaId === id)) refuse('该区域下还有餐台，请先删除餐台')
  remove(areas, one => one === area)
})

get('/api/dinner/queryDinnerTableDetail', { fields: { tableId: filled } }, ({ tableId }, session) => {
  const table = ownTable(tableId, session)
  // The spread makes a copy, so the area's name is answered without being stored in the table's
  // record.
  return { ...table, areaName: areas.find(({ id }) => id === table.areaId)?.areaName }
})

const fields = {
  id: text,
  areaId: filled,
  dinnerTableName: filled,
  maxMealCount: number,
  codeList: list({ code: filled, codeName: filled }),
}
/**
 * The field reader turns digits such as "4" into the number 4, so the handlers see a number
 * whatever the form's type says.
 */
type Table = Omit<DinnerTableForm, 'maxMealCount'> & { maxMealCount: number }

post<Table>('/api/dinner/addSingleDinnerTable', { right, fields }, (form, session) => {
  addTable(ownArea(form.areaId, session), form.dinnerTableName, form.maxMealCount)
})
post<Table>('/api/dinner/editDinnerTable', { right, fields }, (form, session) => {
  const { id: areaId } = ownArea(form.areaId, session)
  const { dinnerTableName: dinnerName, maxMealCount } = form
  // The codes are replaced as a whole, with `code` renamed to `qrCode`. A form without a list
  // therefore leaves the table with none.
  const codes = form.codeList.map(({ code: qrCode, codeName }) => ({ qrCode, codeName }))
  Object.assign(ownTable(form.id, session), { areaId, dinnerName, maxMealCount, codes })
})
post('/api/dinner/delDinnerTable', { right, fields: { list: texts } }, ({ list }, session) => {
  // Every id is looked up before the first table goes, so a refusal on one of them leaves all in
  // place.
  const gone = list.map(id => ownTable(id, session))
  remove(tables, table => gone.includes(table))
})

/** "01" is counted on as "02", "9" as "10". */
post<DinnerTableBatch>(
  '/api/dinner/addBatchDinnerTable',
  {
    right,
    fields: { dinnerCount: filled, areaId: filled, maxMealCount: filled, dinnerPrefix: text, dinnerStartNo: text },
  },
  ({ dinnerCount, areaId, maxMealCount, dinnerPrefix, dinnerStartNo }, session) => {
    const area = ownArea(areaId, session)
    const first = dinnerStartNo || '01'
    for (let at = 0; at < Number(dinnerCount); at++) {
      // Padding to the length of the start keeps the names even: prefix "A", start "08" and a
      // count of 3 give A08, A09 and A10. Past "99" the number simply grows to 100.
      const name = dinnerPrefix + String(Number(first) + at).padStart(first.length, '0')
      addTable(area, name, Number(maxMealCount))
    }
  },
)

get('/api/meal/genQrCode', {}, newCode)
get(
  '/api/dinner/downloadQrCodes',
  { fields: { codeType: oneOf('shop', 'table'), areaId: text, tableId: text, email: filled } },
  ({ codeType, areaId, tableId, email }, session) => {
    const { id: shopId } = shopOf(session)
    // An empty area or table id does not restrict; given together, both must fit.
    const wanted = tables.filter(
      table => table.shopId === shopId && (!areaId || table.areaId === areaId) && (!tableId || table.id === tableId),
    )
    // The shop counts as one code. For tables their codes are added up, and a table without any
    // adds nothing.
    const codes = codeType === 'shop' ? 1 : wanted.flatMap(table => table.codes ?? []).length
    console.log(`${codes} codes were mailed to ${email}`)
  },
)

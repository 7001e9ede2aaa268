/*
 * Lets clerks list, bind, change and remove the printers of their shops. Listing and asking for
 * the status keep to the session's own shop, while the other requests check whether the session
 * reaches the shop concerned. All work on one shared table, which the printing of tickets reads as
 * well.
 */
import type { PrintDeviceForm } from '@/store/printDevices/types'
import { checkReach, ownInReach, shopOf, type Session } from '../account/people'
import { get, post, put } from '../api'
import { add, remove } from '../core/data'
import { filled, text } from '../core/fields'
import { refuse } from '../core/refusal'
import { printers } from './printers'

const ofShop = (session: Session) => {
  const { id } = shopOf(session)
  return printers.filter(({ shopId }) => shopId === id)
}

get('/api/queryPrintDevicesList', {}, (_, session) => ofShop(session))

/** A printer that is asked answers, so it is connected. */
get('/api/queryPrintDeviceStatus', { fields: { sn: filled } }, ({ sn }, session) => {
  // A printer of another shop is treated like one that does not exist.
  const printer = ofShop(session).find(({ printerSn }) => printerSn === sn) ?? refuse('打印机不存在或已删除')
  // Writes to the stored printer, so later lists show it online too.
  return Object.assign(printer, { printerStatus: 'ONLINE' })
})

const fields = {
  id: text,
  printerName: filled,
  printerSn: filled,
  printerKey: filled,
  shopId: filled,
  printerStatus: text,
}

post<PrintDeviceForm>('/api/print-devices', { fields }, ({ id: _, ...form }, session) => {
  checkReach(session, form.shopId)
  // Serial numbers are compared across all shops, so a device can't be bound a second time
  // elsewhere.
  if (printers.some(({ printerSn }) => printerSn === form.printerSn)) refuse('该设备编号已被绑定')
  // The status comes after the form and overrides what was sent: a new printer is offline until
  // its status is asked for. The id sent is dropped.
  add(printers, { tenantId: session.tenant.id, ...form, printerStatus: 'OFFLINE' })
})
// Only name, number and key are taken over; shop and status stay as stored, whatever the form
// says.
put<PrintDeviceForm>('/api/print-devices', { fields }, ({ id, printerName, printerSn, printerKey }, session) => {
  Object.assign(ownInReach(printers, id!, session), { printerName, printerSn, printerKey })
})
post('/api/print-devices/', { fields: { id: filled } }, ({ id }, session) => {
  // Looked up first, so that an id out of reach is dealt with before anything is removed.
  const gone = ownInReach(printers, id, session)
  remove(printers, printer => printer === gone)
})

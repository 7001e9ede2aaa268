import type { PrintDevice } from '@/store/printDevices/types'
import { shops } from '../account/people'
import { add, seed, table } from '../core/data'

export const printers = table<PrintDevice & { tenantId: string }>('printers')

/** One shop of the demonstration prints, and the restaurant that is tried; the others must buy a printer first. */
seed(printers, () => {
  for (const { id: shopId, tenantId } of shops.filter(({ shopName }) => /国贸|餐饮/.test(shopName)))
    for (const [printerName, printerSn, printerStatus] of [
      ['前台小票', '921500001', 'ONLINE'],
      ['后厨', '921500002', 'OFFLINE'],
    ])
      add(printers, { tenantId, shopId, printerName, printerSn, printerKey: 'k3y8m2qa', printerStatus })
})

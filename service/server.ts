import './core/clock'
import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { answerApi } from './api'
import { load, writeNow } from './core/data'
import { forward, forwardSocket, realServer } from './core/forward'
import { builtSite, sourceSite, type Site } from './core/site'
import { openSocket } from './core/sockets'

// One file per area; each declares its endpoints, and the seeds fill their tables in this order.
import './account/people.seed'
import './account/account'
import './account/organisation.seed'
import './account/staff'
import './members/members.seed'
import './account/partners'
import './members/reminders'
import './files'
import './goods/goods.seed'
import './goods/goodsEditor'
import './goods/shopGoods'
import './coupons/couponDefines'
import './coupons/coupons.seed'
import './cards/cards.seed'
import './cards/cardHolders'
import './cards/cardUse'
import './cashier/payModes'
import './cashier/tables'
import './bookings/bookings'
import './cashier/till'
import './cashier/payments'
import './cashier/refunds'
import './cashier/billLists'
import './cashier/bills.seed'
import './account/sms.seed'
import './account/wechat'
import './account/system'
import './reports/reports'
import './reports/rfm'
import './reports/dataCenter'
import './tools'

/** Starts the service; port 0 is any free one. Without a host only this machine reaches it. */
export async function start({ port, host = '127.0.0.1', dev }: { port: number; host?: string; dev?: boolean }) {
  let site: Site = builtSite
  const server = createServer((request, response) => {
    const path = request.url!.split('?')[0]
    const real = realServer(path)
    if (real) forward(request, response, real)
    else if (/^\/(api|sysapi|standin)\//.test(path)) answerApi(request, response)
    else site(request, response)
  })
  server.on('upgrade', (request, connection, head) => {
    const real = realServer('/websocket')
    const isOurs = request.url!.startsWith('/websocket?')
    if (isOurs && real) forwardSocket(request, connection, real)
    else if (isOurs) openSocket(request, connection, head)
    else if (!dev) connection.destroy()
  })
  if (dev) site = await sourceSite(server)
  await once(server.listen(port, host), 'listening')
  load()

  return {
    address: `http://localhost:${(server.address() as AddressInfo).port}`,
    async stop() {
      writeNow()
      server.closeAllConnections()
      await once(server.close(), 'close')
    },
  }
}

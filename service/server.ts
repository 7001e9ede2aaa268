/*
 * Puts the service together and starts it. Importing it fills the tables from the seeds and then
 * loads the endpoint files, all before start can be called. A request first passes isWelcome and
 * then goes to a real server if there is one for its path, else to the API or the site; socket
 * upgrades take a similar path.
 */
import './core/clock'
import { once } from 'node:events'
import { readdirSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { answerApi } from './api'
import { load } from './core/data'
import { forward, forwardSocket, realServer } from './core/forward'
import { builtSite, sourceSite, type Site } from './core/site'
import { openSocket } from './core/sockets'
import { isWelcome } from './core/visitors'

// The seeds fill their tables in this order.
import './account/people.seed'
import './account/organisation.seed'
import './members/members.seed'
import './goods/goods.seed'
import './coupons/coupons.seed'
import './videocoupons/videocoupons.seed'
import './groupbuy/groupbuy.seed'
import './cards/cards.seed'
import './bookings/bookings.seed'
import './cashier/bills.seed'
import './catering/orders.seed'
import './catering/reviews.seed'
import './vending/vending.seed'
import './marketing/marketing.seed'
import './account/sms.seed'

// Every file named `*.api.ts` declares endpoints and is imported by nobody else.
const files = readdirSync(import.meta.dirname, { recursive: true, encoding: 'utf8' })
// Awaited at the top level, so whoever imports start gets it after the endpoints have been
// declared.
await Promise.all(files.filter(name => name.endsWith('.api.ts')).map(name => import(/* @vite-ignore */ `./${name}`)))

/** Starts the service; port 0 is any free one. Without a host only this machine reaches it. */
export async function start({ port, host = '127.0.0.1', dev }: { port: number; host?: string; dev?: boolean }) {
  // Can change after the server is made, because sourceSite needs that server; the handler reads
  // the variable anew on each request.
  let site: Site = builtSite
  const server = createServer((request, response) => {
    if (!isWelcome(request)) {
      response.writeHead(403, { 'Content-Type': 'text/plain' })
      return response.end('Open this service under "localhost" or its IP address, and not from another page')
    }
    const path = request.url!.split('?')[0]
    const real = realServer(path)
    // Stands before the API test, so a path with a real server is forwarded even if it begins with
    // /api/.
    if (real) forward(request, response, real)
    else if (/^\/(api|sysapi|standin)\//.test(path)) answerApi(request, response)
    else site(request, response)
  })
  server.on('upgrade', (request, connection, head) => {
    const real = realServer('/websocket')
    const isOurs = request.url!.startsWith('/websocket?')
    if (isOurs && !isWelcome(request)) connection.destroy()
    else if (isOurs && real) forwardSocket(request, connection, real)
    else if (isOurs) openSocket(request, connection, head)
    else if (!dev) connection.destroy()
  })
  if (dev) site = await sourceSite(server)
  await once(server.listen(port, host), 'listening')
  await load()

  return {
    address: `http://localhost:${(server.address() as AddressInfo).port}`,
    async stop() {
      // The close event waits for open connections, so those are cut first.
      server.closeAllConnections()
      await once(server.close(), 'close')
    },
  }
}

/*
 * Passes requests and socket connections on to a real server and streams its answers back.
 * `realServer` picks the address by path, and yields undefined when none is configured or the path
 * does not fit. `forward` and `forwardSocket` both open their question with `passOn` and differ in
 * how they treat the reply.
 */
import { request as ask, type IncomingMessage, type ServerResponse } from 'node:http'
import { request as askSecurely } from 'node:https'
import { pipeline, type Duplex } from 'node:stream'

/** The real service that answers this path, when the start command names one. */
export function realServer(path: string) {
  // Must be tested first, since /api/transfer/ would also fit the broader /api/ below.
  if (/^\/(sysapi|api\/transfer)\//.test(path)) return process.env.BACKSTAGE_URL
  if (/^\/(api\/|websocket$)/.test(path)) return process.env.TENANT_URL
}

function passOn({ url, method, headers }: IncomingMessage, server: string) {
  const target = new URL(url!, server)
  // The caller's host names this service, so it is replaced by the target's.
  const options = { method, headers: { ...headers, host: target.host } }
  return target.protocol === 'https:' ? askSecurely(target, options) : ask(target, options)
}

export function forward(request: IncomingMessage, response: ServerResponse, server: string) {
  const question = passOn(request, server)
  question.on('response', reply => {
    response.writeHead(reply.statusCode!, reply.headers)
    pipeline(reply, response, () => {})
  })
  question.on('error', reason => {
    console.error(`${server} does not answer:`, reason.message)
    // The failure may come after the reply has begun, when a second head would throw.
    if (!response.headersSent) response.writeHead(502)
    response.end()
  })
  request.pipe(question)
}

export function forwardSocket(request: IncomingMessage, connection: Duplex, server: string) {
  const question = passOn(request, server)
  question.on('upgrade', ({ rawHeaders }, there) => {
    // Raw headers alternate name and value: 'Upgrade', 'websocket' becomes "Upgrade: websocket".
    const lines = rawHeaders.flatMap((name, at) => (at % 2 ? [] : [`${name}: ${rawHeaders[at + 1]}`]))
    connection.write(['HTTP/1.1 101 Switching Protocols', ...lines, '', ''].join('\r\n'))
    there.pipe(connection).pipe(there)
    there.on('error', () => connection.destroy())
    connection.on('error', () => there.destroy())
  })
  // An ordinary response means the server declined the upgrade.
  question.on('response', () => connection.destroy())
  question.on('error', () => connection.destroy())
  question.end()
}

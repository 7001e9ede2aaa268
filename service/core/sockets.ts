import type { IncomingMessage } from 'node:http'
import type { Duplex } from 'node:stream'
import { WebSocketServer, type WebSocket } from 'ws'

const server = new WebSocketServer({ noServer: true })
const sockets = new Map<string, WebSocket>()

/** The whole query is the socket's id. What the app says, its heartbeat, needs no answer. */
export function openSocket(request: IncomingMessage, connection: Duplex, head: Buffer) {
  const id = request.url!.split('?')[1] ?? ''
  server.handleUpgrade(request, connection, head, socket => {
    sockets.set(id, socket)
    socket.on('close', () => sockets.get(id) === socket && sockets.delete(id))
    socket.on('error', console.error)
  })
}

/** Answers whether anybody listens. */
export function tell(id: string, message: unknown) {
  sockets.get(id)?.send(JSON.stringify(message))
  return sockets.has(id)
}

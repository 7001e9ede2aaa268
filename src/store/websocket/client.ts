/**
 * Keeps one connection alive: an open socket sends heartbeats, JSON frames go to the callback, and
 * a close leads to a new `connect` until `close` is called.
 */
const HEARTBEAT = 50_000
const RECONNECT = 3_000

/** A WebSocket that comes back after every close but its own. */
export class SocketClient {
  private ws?: WebSocket
  /**
   * Read when the reconnect timer fires, so closing during the wait also stops the return.
   */
  private closed = false
  private readonly url: string
  private readonly callback: (message: object) => void

  constructor(url: string, callback: (message: object) => void) {
    this.url = url
    this.callback = callback
  }

  connect() {
    const ws = new WebSocket(this.url)
    let heartbeat = 0
    this.ws = ws
    ws.onopen = () => {
      heartbeat = window.setInterval(() => ws.send('{"type":0}'), HEARTBEAT)
    }
    ws.onmessage = ({ data }) => {
      const message = parsed(data)
      // Unreadable frames come back undefined and are dropped here.
      if (message) this.callback(message)
    }
    ws.onerror = error => console.warn(error)
    ws.onclose = ({ code, reason }) => {
      console.info('The socket has closed', code, reason)
      // Without this, the old socket's heartbeat would run on beside the new one's.
      clearInterval(heartbeat)
      setTimeout(() => this.closed || this.connect(), RECONNECT)
    }
  }

  send(message: object) {
    this.ws?.send(JSON.stringify(message))
  }

  close() {
    this.closed = true
    this.ws?.close()
  }
}

function parsed(frame: string) {
  try {
    return JSON.parse(frame)
  } catch {
    console.warn('No JSON from the socket')
  }
}

/*
 * Runs the store and its client against a fake `WebSocket` and fake timers, with the test playing
 * the service. `open` starts a connection through the store and reports it as open; closing a fake
 * socket sets off the client's wait to reconnect.
 */
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { useWebsocketStore } from './index'

/** The service's end of every socket that was opened, the newest last. */
let sockets: Socket[] = []

class Socket {
  sent: string[] = []
  onopen?: () => void
  onmessage?: (event: { data: string }) => void
  onclose?: (event: object) => void
  readonly url: string

  constructor(url: string) {
    this.url = url
    sockets.push(this)
  }
  send(text: string) {
    this.sent.push(text)
  }
  /**
   * Answers at once, so the reconnect timer is already running when this returns.
   */
  close() {
    this.onclose?.({ code: 1000 })
  }
}

const messageBack = vi.fn()
const open = () => {
  useWebsocketStore().init({ userId: 'U1', messageBack })
  sockets.at(-1)!.onopen!()
}

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('WebSocket', Socket)
  // A fresh store for each case, so no address or client is carried over.
  setActivePinia(createPinia())
  localStorage.setItem('realmName', 'https://tenant')
  sockets = []
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

it('comes back 3 seconds after the service has dropped it, with one heartbeat', () => {
  open()
  sockets[0].close()
  vi.advanceTimersByTime(2999)
  expect(sockets).toHaveLength(1)
  vi.advanceTimersByTime(1)
  expect(sockets[1].url).toBe(sockets[0].url)

  sockets[1].onopen!()
  // Two heartbeats of 50 seconds fit in; the dropped socket sends none, as its interval was
  // cleared.
  vi.advanceTimersByTime(100_000)
  expect(sockets.map(({ sent }) => sent)).toEqual([[], ['{"type":0}', '{"type":0}']])
})

it('stays away once the app has closed it, also while it waits to come back', () => {
  open()
  useWebsocketStore().close()
  open()
  // The service drops the second socket, and the app closes while the 3 seconds are running.
  sockets[1].close()
  useWebsocketStore().close()
  vi.advanceTimersByTime(60_000)
  expect(sockets).toHaveLength(2)
})

it('keeps its address until it is closed', () => {
  // The second `open` draws no number because the address is kept; after `close`, 0.99999 × 65536
  // rounds down to 65535, which is "ffff".
  vi.spyOn(Math, 'random').mockReturnValueOnce(0).mockReturnValueOnce(0.99999)
  open()
  open()
  useWebsocketStore().close()
  open()
  const address = 'wss://tenant/websocket?U1'
  expect(sockets.map(({ url }) => url)).toEqual([`${address}0000`, `${address}0000`, `${address}ffff`])
})

it('hands over what is JSON', () => {
  open()
  for (const data of ['no JSON', '{"messageType":"AUTHORIZED_TO_THIRD"}']) sockets[0].onmessage!({ data })
  expect(messageBack.mock.calls).toEqual([[{ messageType: 'AUTHORIZED_TO_THIRD' }]])
})

import { defineStore } from 'pinia'
import { markRaw } from 'vue'
import { storedText } from '@/core/storage'
import { SocketClient } from './client'

/** Live answers of members, for the screens that wait for one. Who opens the socket closes it when leaving. */
export const useWebsocketStore = defineStore('websocket', {
  state: () => ({
    /** Kept until `close`; the service sends answers to it. */
    socketId: '',
    socketCtx: undefined as SocketClient | undefined,
  }),
  actions: {
    init({ userId, messageBack }: { userId: string; messageBack: (message: object) => void }) {
      this.socketCtx?.close()
      this.socketId ||= userId + randomHex()
      const base = (storedText('realmName') ?? location.origin).replace('http', 'ws')
      this.socketCtx = markRaw(new SocketClient(`${base}/websocket?${this.socketId}`, messageBack))
      this.socketCtx.connect()
    },
    send(message: object) {
      this.socketCtx?.send(message)
    },
    close() {
      this.socketCtx?.close()
      this.$reset()
    },
  },
})

const randomHex = () =>
  Math.floor(Math.random() * 0x10000)
    .toString(16)
    .padStart(4, '0')

import { onActivated, onDeactivated, onScopeDispose, ref } from 'vue'
import { shell } from './shell'

/** A camera that reads codes. */
export interface Camera {
  read: () => Promise<string>
  /** Leaves the camera to others. */
  stop: () => Promise<unknown>
}

const { scanner } = shell

/** Whose turn it is behind the page; nobody's once the camera was let go. */
let reader: object | undefined

/** The camera that the phone draws behind the page. */
const behindPage: Camera | undefined = scanner && {
  async read() {
    const own = (reader = {})
    await scanner.show()
    if (!reader) await this.stop() // before it showed
    return own === reader ? scanner.scan() : ''
  },
  stop() {
    reader = undefined
    // All at once: the next scanner may open before the torch has answered.
    return Promise.allSettled([scanner.light(false), scanner.hide(), scanner.destroy()])
  },
}

/**
 * Codes read by the camera, for any screen: each `scan()` answers the text of one, or nothing when the camera was let go
 * before there was any. It is let go by `stop()`, by an error, which `scan()` rejects with, and when the screen is left.
 * While it `isScanning`, a `<ScanFrame>` is the hole in the page through which it is seen. A phone without a camera reads
 * nothing.
 */
export function useScanner(camera = behindPage) {
  const isScanning = ref(false)
  let isShown = true
  let turn = 0

  async function scan() {
    if (!isShown) return
    const own = ++turn
    isScanning.value = true
    try {
      const text = await (camera?.read() ?? new Promise<undefined>(() => {}))
      if (own === turn) return text
    } catch (error) {
      if (own !== turn) return // a camera that is taken away while it reads complains too
      stop()
      throw error
    }
  }

  function stop() {
    if (!isScanning.value) return
    turn++
    isScanning.value = false
    void camera?.stop().catch(() => {})
  }

  function leave() {
    isShown = false
    stop()
  }
  onActivated(() => (isShown = true))
  onDeactivated(leave)
  onScopeDispose(leave)
  return { isScanning, scan, stop }
}

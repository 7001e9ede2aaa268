/*
 * Passes codes and card ids to whatever part of the app is waiting for them. A code goes through
 * `scan` to the one current reader, or is held until a reader opens; a card id goes through `tag`
 * to the listeners present at that moment and is not held. `scanner` and `scanView` share the
 * camera element and `nextCode`, but `scanView` shows and hides the camera as part of scanning.
 */
import type { Shell } from '@/core/shell'
import { draw, openSheet } from './layer'
import { settings } from './settings'

/* Codes in front of the camera and cards at the reader. */

let heldCode: string | undefined
let readCode: ((text: string) => void) | undefined
const tagReaders = new Set<(id: string) => void>()

/** Holds a code in front of the camera, also for a scanner that opens later. An empty one is a camera that fails. */
export function scan(text: string) {
  heldCode = text
  readCode?.(text)
}

export const tag = (id: string) => tagReaders.forEach(read => read(id))

function nextCode() {
  return new Promise<string>((resolve, reject) => {
    readCode = text => {
      // Both are cleared before the promise settles, so one code answers one scan and is not
      // handed to the next.
      readCode = heldCode = undefined
      if (text) resolve(text)
      else reject(new Error('无法打开相机'))
    }
    // Compared with undefined rather than tested for truth, since a held empty text must still
    // reach the rejection.
    if (heldCode !== undefined) readCode(heldCode)
  })
}

const stopReading = async () => void (readCode = undefined)

const camera = draw('div', 'camera')
camera.hidden = true

export const scanner: Shell['scanner'] = {
  show: async () => void (camera.hidden = false),
  hide: async () => void (camera.hidden = true),
  scan: nextCode,
  light: async on => void camera.classList.toggle('light', on),
  destroy: stopReading,
}

export const scanView: Shell['scanView'] = {
  scan() {
    camera.hidden = false
    return nextCode()
  },
  toggleLight: async () => void camera.classList.toggle('light'),
  async stop() {
    camera.hidden = true
    await stopReading()
  },
}

export const nfc: Shell['nfc'] = {
  async enabled() {
    if (settings.nfc) throw settings.nfc
  },
  readOnce() {
    const sheet = openSheet('准备扫描', ['取消'], '请将卡片靠近手机')
    return new Promise((resolve, reject) => {
      const stop = nfc.listen(id => {
        // Unhooked at the first card, so a second one does not reach this reading.
        stop()
        sheet.close()
        resolve(id)
      })
      // Once a card has resolved the promise, an answer from the sheet can no longer reject it.
      void sheet.answer.then(() => {
        stop()
        reject('Session invalidated by user')
      })
    })
  },
  listen(tag) {
    tagReaders.add(tag)
    return () => tagReaders.delete(tag)
  },
}

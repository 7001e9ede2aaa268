import { onActivated, onDeactivated, onScopeDispose, ref } from 'vue'
import { isIOSApp, shell } from './shell'

/**
 * Reads physical cards while a kept-alive screen is shown. An Android phone hears every card that is held to it; an
 * iPhone reads one whenever it is asked, so that the screen shows a button while `isAsked`.
 */
export function useCardReader(onCard: (id: string) => void) {
  const isAsked = ref(false)
  let stop: (() => void) | undefined
  let shown = false

  async function start() {
    shown = true
    isAsked.value = false
    const { nfc } = shell
    const isOn = await nfc?.enabled().then(
      () => true,
      () => false,
    )
    if (!nfc || !isOn || !shown) return
    if (isIOSApp()) isAsked.value = true
    else stop ??= nfc.listen(onCard)
  }
  function end() {
    shown = false
    stop?.()
    stop = undefined
  }
  onActivated(start)
  onDeactivated(end)
  onScopeDispose(end)

  /** iPhone: opens the reading sheet. Its user knows how it has ended. */
  async function read() {
    const id = await shell.nfc!.readOnce().catch(() => undefined)
    if (id) onCard(id)
  }
  return { isAsked, read }
}

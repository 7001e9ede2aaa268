/**
 * Follows a finger that pulls a list down past its top: `pull` is told how far it has come since the list was there, in
 * px. The listeners are passive, so that scrolling never waits for a script.
 */
export function followPull(
  listUnder: (touched: Element) => HTMLElement | null | undefined,
  pull: (way: number) => void,
  release: () => void,
) {
  let list: HTMLElement | null | undefined
  let from = 0
  let pulling = false

  function end() {
    if (pulling) release()
    pulling = false
    list = null
  }
  return {
    onTouchstartPassive({ target, touches }: TouchEvent) {
      list = listUnder(target as Element)
      from = touches[0].clientY
      // The touched row may be redrawn before the finger leaves it; then only the row itself is told.
      for (const type of ['touchend', 'touchcancel']) target!.addEventListener(type, end)
    },
    onTouchmovePassive({ touches: [{ clientY }] }: TouchEvent) {
      if (!list) return
      if (!pulling && list.scrollTop > 0) from = clientY
      if (pulling || clientY > from) pull(clientY - from)
      pulling = clientY > from
    },
  }
}

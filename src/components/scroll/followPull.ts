/**
 * Follows a finger that pulls a list down past its top: `pull` is told how far it has come since the list was there.
 * The listeners are passive, so that scrolling never waits for a script; the list is held while it is pulled instead.
 */
export function followPull(
  listUnder: (touched: Element) => HTMLElement | null | undefined,
  pull: (way: number) => void,
  release: () => void,
) {
  let list: HTMLElement | null | undefined
  let from = 0

  function end() {
    if (!list) return
    list.style.overflowY = ''
    list = null
    release()
  }
  return {
    onTouchstartPassive({ target, touches }: TouchEvent) {
      list = listUnder(target as Element)
      from = touches[0].clientY
    },
    onTouchmovePassive({ touches: [{ clientY }] }: TouchEvent) {
      if (!list) return
      if (list.scrollTop > 0) {
        from = clientY
        return
      }
      list.style.overflowY = clientY > from ? 'hidden' : ''
      pull(clientY - from)
    },
    onTouchend: end,
    onTouchcancel: end,
  }
}

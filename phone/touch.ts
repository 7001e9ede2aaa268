/** Further than this many px and a press is no tap. */
const SLIP = 8

/** Lets a mouse do what a finger does: the app and its controls listen to touches. */
export function mouseAsFinger() {
  let pressed: HTMLElement | undefined
  let slipped = false
  let start = { clientX: 0, clientY: 0 }
  let scrolled: HTMLElement | null = null

  function touch(type: string, event: MouseEvent) {
    const { clientX, clientY, pageX, pageY, screenX, screenY } = event
    const finger = { identifier: 1, target: pressed!, clientX, clientY, pageX, pageY, screenX, screenY }
    const touches = type === 'touchend' ? [] : [finger]
    const lists = { touches, targetTouches: touches, changedTouches: [finger] }
    // Only Chrome lets a page on a desk make a `TouchEvent`.
    const touched = new Event(type, { bubbles: true, cancelable: true, composed: true })
    return pressed!.dispatchEvent(Object.assign(touched, lists))
  }

  addEventListener('dragstart', event => event.preventDefault())
  addEventListener('mousedown', event => {
    pressed = event.composedPath()[0] as HTMLElement
    slipped = false
    start = event
    touch('touchstart', event)
  })
  addEventListener('mousemove', event => {
    if (!pressed) return
    const [across, down] = [event.clientX - start.clientX, event.clientY - start.clientY].map(Math.abs)
    if (!slipped && Math.max(across, down) > SLIP) {
      slipped = true
      scrolled = scrollerOf(pressed, across > down ? 'X' : 'Y')
      // Otherwise every small step would snap back.
      if (scrolled) scrolled.style.scrollSnapType = 'none'
    }
    if (touch('touchmove', event)) scrolled?.scrollBy(-event.movementX, -event.movementY)
  })
  addEventListener('mouseup', event => {
    if (pressed) touch('touchend', event)
    if (scrolled) scrolled.style.scrollSnapType = ''
    pressed = undefined
    scrolled = null
  })
  // A finger that has moved taps nothing.
  addEventListener('click', event => slipped && (event.stopPropagation(), event.preventDefault()), true)
}

/** What scrolls under a finger that moves along this axis. */
function scrollerOf(element: HTMLElement | null, axis: 'X' | 'Y'): HTMLElement | null {
  if (!element) return null
  const { scrollWidth, clientWidth, scrollHeight, clientHeight } = element
  const isFuller = axis === 'X' ? scrollWidth > clientWidth : scrollHeight > clientHeight
  const scrolls = isFuller && /auto|scroll/.test(getComputedStyle(element)[`overflow${axis}`])
  return scrolls ? element : scrollerOf(element.parentElement, axis)
}

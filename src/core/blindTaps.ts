/** Taps that follow each other within so many ms, this near in px, are those of one impatient finger. */
const QUICK = 400
const NEAR = 20

/** What is tapped stays the same while its icon or words change. */
const control = (target: EventTarget) => (target as Element).closest('button, a, label, [role]') ?? (target as Element)

/**
 * Whoever taps twice means what they saw: the second tap must not answer the question, nor press the button of the next
 * screen, that the first one has just brought under the finger. What it answers is to be called when a screen comes later,
 * as the list behind a saved form does: nobody has seen that either.
 */
export function ignoreBlindTaps() {
  let last = { at: -QUICK, x: 0, y: 0, target: document.body as Element }

  const isCovered = () => {
    const top = document.elementFromPoint(last.x, last.y)
    return !!top && !top.contains(last.target) && !last.target.contains(top)
  }

  document.addEventListener(
    'touchend',
    event => {
      if (!event.cancelable) return // the end of a swipe
      const { clientX: x, clientY: y } = event.changedTouches[0]
      const at = event.timeStamp
      const isSecond = at - last.at < QUICK && Math.hypot(x - last.x, y - last.y) < NEAR
      if (isSecond && isCovered()) {
        event.preventDefault() // no click follows
        last.at = at
      } else last = { at, x, y, target: control(event.target!) }
    },
    { passive: false },
  )
  return () => void (last.at = performance.now())
}

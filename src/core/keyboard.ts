/**
 * Tells when the on-screen keyboard shrinks the window: at once when it comes, and 200 ms after the last change when it
 * has gone. Measured against the size the window had when the phone was ready.
 */
export function watchKeyboard(tell: (shown: boolean) => void) {
  let size = { width: 0, height: 0 }
  let check = 0
  const shrunk = () => window.innerHeight < (Math.abs(turn()!) === 90 ? size.width : size.height)
  const turn = () => (window as { orientation?: number }).orientation

  window.addEventListener('resize', () => {
    if (turn() === undefined) return
    clearTimeout(check)
    if (shrunk()) tell(true)
    check = window.setTimeout(() => tell(shrunk()), 200)
  })
  return {
    measure() {
      size = { width: window.innerWidth, height: window.innerHeight }
    },
  }
}

import { pause } from '../polling'

/*
 * The phone's back key closes what lies on top of a screen before it leaves the screen: with a picker open, nobody means
 * to throw away the form beneath. It comes as a step in the history, as the app's own steps back do.
 */

let pressed = false
let isOwnStep = false

// Entered before the router's listener, which asks its guards at once.
window.addEventListener('popstate', () => {
  pressed = !isOwnStep
  isOwnStep = false
  setTimeout(() => (pressed = false))
})

/** The next step in the history is the app's, which knows what it leaves. */
export const announceStep = () => void (isOwnStep = true)

const isClosing = (overlay: Element) => !overlay.isConnected || overlay.className.includes('leave-active')

/** Whether the back key was pressed and has closed something. */
export async function closesPopup() {
  if (!pressed) return false
  const overlays = [...document.querySelectorAll<HTMLElement>('.van-overlay')]
  const top = overlays.filter(overlay => overlay.getClientRects().length && !isClosing(overlay)).pop()
  if (!top) return false
  top.click()
  await pause(0) // the kit's dialogs close by themselves, right after the guards were asked
  return isClosing(top)
}

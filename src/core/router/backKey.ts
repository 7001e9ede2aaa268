import { pause } from '../polling'

/*
 * The phone's back key closes what lies on top of a screen before it leaves the screen: with a picker open, nobody means
 * to throw away the form beneath. It comes as a step in the history, as the app's own steps back do.
 */

let pressed = false
let isOwnStep = false

// Entered before the router's listener, which asks its guards at once.
window.addEventListener('popstate', event => {
  pressed = !isOwnStep
  // The kit's dialogs, which close by themselves, look here whether it is their turn.
  const isCloseable = pressed && !ownButton() && !document.querySelector('.layer')
  Object.assign(event, { top: isCloseable && topmost('.van-overlay')?.style.zIndex })
  isOwnStep = false
  setTimeout(() => (pressed = false))
})

/** The next step in the history is the app's, which knows what it leaves. */
export const announceStep = () => void (isOwnStep = true)

const isClosing = (overlay: Element) => !overlay.getClientRects().length || !!overlay.closest('[class*=leave-active]')

const topmost = (selector: string) =>
  [...document.querySelectorAll<HTMLElement>(selector)].filter(overlay => !isClosing(overlay)).pop()

/** What the key presses in whatever the root draws above the screens. Pressing a running update's bar does nothing. */
const ownButton = () => topmost('.on-back')

/** Whether the back key would close something before it leaves the screen. */
export const isCovered = () => !!(ownButton() ?? topmost('.van-overlay'))

/** Whoever has not touched a screen yet leaves nothing behind: neither its first message nor its loading holds them. */
let isTouched = false
export const touch = () => void (isTouched = true)
document.addEventListener('click', touch, true)
let closeLater: (() => void) | undefined

/** Another screen is shown. */
export function arrive() {
  isTouched = false
  closeLater?.()
  closeLater = undefined
}

/**
 * Whether the back key was pressed and something lay on top of the screen that it has closed, or that holds it back. A
 * step that `stays` on the screen, as on a status screen, is never held: the router would take back one more.
 */
export async function closesPopup(stays: boolean) {
  if (!pressed) return false
  pressed = false // the app may go on at once to another screen, which nobody has pressed for
  const button = ownButton()
  if (button) {
    // Closing may step back by itself, so the router first puts the address back, which is one more event.
    const close = () => getComputedStyle(button).visibility === 'visible' && button.click()
    if (!isTouched || stays) {
      closeLater = () => setTimeout(close) // by then it has nowhere to lead
      return false
    }
    window.addEventListener('popstate', () => setTimeout(close), { once: true })
    return true
  }
  const top = topmost('.van-overlay')
  if (!top || document.querySelector('.layer')) return false // what lies under another screen is not on top
  top.click()
  await pause(0) // the kit's dialogs close by themselves, right after the guards were asked
  const isClosed = isClosing(top)
  if (isClosed) announceStep() // the router takes the step back
  return isClosed
}

import { getCurrentScope, onActivated, onBeforeUnmount, onDeactivated, watch } from 'vue'
import { news, setFlag, takeFlag, type Flag } from './flags'
import { topDesk } from './router/desks'

/** While a screen is shown again: the user has only looked at a notification, and goes on where he was. */
export const isBack = () => topDesk().keepsAll

/** Runs when the user is back from a notification, which may tell of what is shown here. */
export const onBack = (run: () => void) => onActivated(() => isBack() && run())

/**
 * Runs when what is shown here may have changed: the user is back from a notification, or something was done that they had
 * stopped waiting for. Never for a form, which keeps what was typed.
 */
export function onNews(run: () => void) {
  let isShown = true
  onActivated(() => (isShown = true))
  onDeactivated(() => (isShown = false))
  onBack(run)
  watch(news, () => isShown && run())
}

/** What reacts in this component rests while it is hidden: the stores then serve another bill. */
export function restWhileHidden() {
  const scope = getCurrentScope()!
  onDeactivated(() => scope.pause())
  onActivated(() => scope.resume())
}

/** Runs when a kept-alive screen is shown again; its first showing is not one of them. */
export function onShownAgain(run: () => void) {
  let first = true
  onActivated(() => {
    if (!first) run()
    first = false
  })
}

/**
 * Runs when a kept-alive screen is shown again after something was changed on the screens above. Those below show some
 * of it too: they are told when this one closes.
 */
export function onChanged(run: () => void, flag: Flag = 'refreshPage') {
  let hasChanged = false
  onShownAgain(() => {
    if (!takeFlag(flag)) return
    hasChanged = true
    run()
  })
  onBeforeUnmount(() => hasChanged && setFlag(flag))
}

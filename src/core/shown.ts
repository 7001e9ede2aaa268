import { onActivated } from 'vue'

/** Runs when a kept-alive screen is shown again; its first showing is not one of them. */
export function onShownAgain(run: () => void) {
  let first = true
  onActivated(() => {
    if (!first) run()
    first = false
  })
}

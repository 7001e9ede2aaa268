import { nextTick, onActivated } from 'vue'
import { alivePages, router, type Address } from './router'

/**
 * For kept-alive screens that open another one and act on what it has left behind: `await visit('/chooseTable')` goes on
 * when this screen is shown again, however the other one was left.
 */
export function useErrand() {
  let returned: (() => void) | undefined
  onActivated(() => {
    returned?.()
    returned = undefined
  })
  return {
    visit: (to: Address) =>
      new Promise<void>(resolve => {
        returned = resolve
        void router.push(to)
      }),
  }
}

/** Opens a picker or a checkout with nothing of its last use in it: the copy that was kept alive is dropped first. */
export async function openAnew(to: Address) {
  const { name } = router.resolve(to)
  alivePages.value = alivePages.value.filter(alive => alive !== name)
  await nextTick()
  return router.push(to)
}

import { nextTick, onActivated, onScopeDispose } from 'vue'
import { onBeforeRouteLeave, type RouteLocationNormalized } from 'vue-router'
import { alivePages, place, router, useStepBack, workedOn, type Address } from './router'
import { isCovered } from './router/backKey'
import { topDesk } from './router/desks'

/**
 * For kept-alive screens that open another one and act on what it has left behind: `await visit('/chooseTable')` goes on
 * when this screen is shown again, however the other one was left. It answers false at once when that could not be opened,
 * which the user has been told.
 */
export function useErrand() {
  let returned: ((isOpened: boolean) => void) | undefined
  onActivated(() => {
    returned?.(true)
    returned = undefined
  })
  return {
    visit: (to: Address) =>
      new Promise<boolean>(resolve => {
        returned = resolve
        void router.push(to).catch(failure => {
          failure.isOfErrand = true
          resolve(false)
        })
      }),
  }
}

/** Opens a picker or a checkout with nothing of its last use in it: the copy that was kept alive is dropped first. */
export async function openAnew(to: Address) {
  const { name } = router.resolve(to)
  drop(name)
  await nextTick()
  return router.push(to)
}

const drop = (name: unknown) => void (alivePages.value = alivePages.value.filter(alive => alive !== name))

/**
 * Asks before a step back loses what took long to do: `askBeforeBack(() => plan.size > 0, () => confirm('清空？'))`. The
 * step is taken back at once, and made again after a yes.
 */
export function askBeforeBack(isAtStake: () => boolean, ask: () => Promise<boolean | undefined>) {
  const own = place()
  const stepBack = useStepBack()
  let isAgreed = false
  onBeforeRouteLeave(() => {
    if (isAgreed || place() >= own || isCovered() || !isAtStake()) return
    const question = async () => (isAgreed = !!(await ask())) && stepBack()
    // The kit's dialogs close when the history moves, as it does once more to take the step back.
    window.addEventListener('popstate', () => setTimeout(question), { once: true })
    return false
  })
}

/**
 * Runs when this screen was left, before the next one is built and finds what this one has put down. `steps` is how far
 * that lies in the history: below 0 it was reached backwards, at 0 it has taken this one's place. A status screen, a
 * policy or a notification only covers this one.
 */
export function onLeft(run: (to: RouteLocationNormalized, steps: number) => void) {
  const { fullPath } = router.currentRoute.value
  const own = place()
  const desk = topDesk()
  let isHere = true
  onScopeDispose(
    router.afterEach((to, _, failure) => {
      if (failure || desk !== topDesk()) return
      const wasHere = isHere
      isHere = workedOn().fullPath === fullPath
      if (wasHere && !isHere) run(to, place() - own)
    }),
  )
}

/**
 * For kept-alive screens that must not wake up with their last use in them, as a checkout: once it was left backwards or
 * replaced, it is dropped, however deep the next screen lies.
 */
export function useOnce() {
  const { name } = router.currentRoute.value
  onLeft((_, steps) => steps <= 0 && drop(name))
}

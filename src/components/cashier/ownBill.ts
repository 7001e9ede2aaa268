import { onActivated, ref } from 'vue'
import { onLeft, useErrand, useOnce } from '@/core/errand'
import type { Address } from '@/core/router'
import { handOvers, startBill } from '@/store/biz/handOver'

/**
 * For the kept-alive screens on which a bill is prepared. What they hand each other lies in the stores, where any of them
 * finds it: what another bill has put there while this screen was hidden is undone when it is shown again, unless it had
 * opened that screen itself, by `visit`. Left backwards or replaced, the screen is built anew the next time.
 */
export function useOwnBill() {
  const { visit: go } = useErrand()
  const shown = ref(true)
  let isOnErrand = false
  let left = handOvers()
  useOnce()

  onLeft(() => {
    left = handOvers()
    shown.value = false
  })
  onActivated(() => {
    if (!shown.value && !isOnErrand) startBill(left)
    shown.value = true
  })

  /** Opens a screen that hands something over, and goes on when this one is shown again. */
  async function visit(to: Address) {
    isOnErrand = true
    await go(to)
    isOnErrand = false
  }
  return { shown, visit }
}

import { onActivated, onDeactivated, ref } from 'vue'
import { onLeft, useErrand, useOnce } from '@/core/errand'
import { restWhileHidden } from '@/core/shown'

/**
 * For the kept-alive screens on which a bill is prepared. It rests while a picker, opened by `visit`, changes what the
 * stores hold for it. Left backwards or replaced, the screen is built anew the next time.
 */
export function useOwnBill() {
  const { visit } = useErrand()
  const shown = ref(true)
  useOnce()
  const hide = () => (shown.value = false)
  onLeft(hide)
  onDeactivated(hide) // a notification leads to other bills, too
  onActivated(() => (shown.value = true))
  restWhileHidden()
  return { shown, visit }
}

import { onMounted } from 'vue'
import { askBeforeBack } from '@/core/errand'
import { takeText } from '@/core/flags'
import { useStepBack } from '@/core/router'
import { useScanner, type Camera } from '@/core/scanner'
import { onBack } from '@/core/shown'
import { toast } from '@/store/toast'

/**
 * For screens that are nothing but a scanner: reads one code when the screen opens, and another whenever the answered
 * function is called. A camera that fails leads back.
 */
export function useScan(land: (text: string) => unknown, camera?: Camera) {
  const stepBack = useStepBack()
  const scanner = useScanner(camera)

  async function scan() {
    const text = await scanner
      .scan()
      .catch(error => void toast.fail(String(error?.message ?? error), { onClose: stepBack }))
    if (text) await land(text)
  }

  takeText('qrcode') // whoever opens the scanner waits for a new code
  onMounted(scan)
  onBack(scan)
  return scan
}

/** `useScanner` for a screen that is more than a scanner: a step back ends the scan alone. */
export function useScanOverForm() {
  const scanner = useScanner()
  const { isScanning, stop } = scanner
  askBeforeBack(
    () => isScanning.value,
    async () => void stop(),
  )
  return scanner
}

import { onMounted } from 'vue'
import { askBeforeBack } from '@/core/errand'
import { takeText } from '@/core/flags'
import { useStepBack } from '@/core/router'
import { useScanner, type Camera } from '@/core/scanner'
import { onBack } from '@/core/shown'
import { toast } from '@/store/toast'

const tellFailure = (error: unknown, onClose?: () => unknown) =>
  void toast.fail(String((error as Error)?.message ?? error), { onClose })

/**
 * For screens that are nothing but a scanner: reads one code when the screen opens, and another whenever the answered
 * function is called. A camera that fails leads back.
 */
export function useScan(land: (text: string) => unknown, camera?: Camera) {
  const stepBack = useStepBack()
  const scanner = useScanner(camera)

  async function scan() {
    const text = await scanner.scan().catch(error => tellFailure(error, stepBack))
    if (text) await land(text)
  }

  takeText('qrcode') // whoever opens the scanner waits for a new code
  onMounted(scan)
  onBack(scan)
  return scan
}

/** Codes for a screen that is more than a scanner, one for each `scan()`: a step back ends the scan alone. */
export function useScanOverForm() {
  const { isScanning, scan, stop } = useScanner()
  askBeforeBack(
    () => isScanning.value,
    async () => void stop(),
  )
  return {
    isScanning,
    stop,
    /** Answers nothing when there was no code; a failure has been told. */
    async scan() {
      const code = await scan().catch(error => tellFailure(error))
      if (code) stop() // without one, a later scan may be reading
      return code
    },
  }
}

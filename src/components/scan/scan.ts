import { onMounted, onUnmounted } from 'vue'
import { takeText } from '@/core/flags'
import { useStepBack } from '@/core/router'
import { toast } from '@/store/toast'

interface Camera {
  read: () => Promise<string>
  /** Leaves the camera to others. */
  stop: () => Promise<unknown>
}

/**
 * Reads one code when the screen opens, and another whenever the answered function is called. A camera that fails
 * leads back. A phone without one reads nothing.
 */
export function useScan(camera: Camera | undefined, land: (text: string) => unknown) {
  const stepBack = useStepBack()
  let isOpen = true

  async function scan() {
    if (!isOpen || !camera) return
    const text = await camera.read().catch(error => {
      // A camera that is taken away while it reads complains too.
      if (isOpen) toast.fail(String(error?.message ?? error), { onClose: stepBack })
    })
    if (isOpen && text) await land(text)
  }

  takeText('qrcode') // whoever opens the scanner waits for a new code
  onMounted(scan)
  onUnmounted(() => {
    isOpen = false
    void camera?.stop().catch(() => {})
  })
  return scan
}

import { saveImageToPhone } from '@/core/images'
import type { useOverlay } from '@/core/overlay'
import { isGranted, reqExternalStoragePermission } from '@/core/permissions'
import { toast } from '@/store/toast'

/**
 * Saves a picture into the phone's album, under the overlay of the screen, and answers whether it is there. `what` is
 * its name in all messages.
 */
export async function saveToAlbum(run: ReturnType<typeof useOverlay>['run'], url: string, what: string) {
  if (!(await isGranted(reqExternalStoragePermission()))) return false
  return run(`正在保存${what}`, async () => {
    try {
      await saveImageToPhone(url, '#ffffff')
      toast.success(`${what}已存入相册`)
      return true
    } catch (reason) {
      const isRefused = String(reason).includes('用户拒绝访问')
      toast.fail(isRefused ? '用户已拒绝该应用程序访问其媒体！' : `${what}存储失败！`)
      return false
    }
  })
}

/*
 * Copies a text to the clipboard and shows a toast for success or failure; `copy` takes the two
 * messages first and returns the function that does it.
 */
import { copyToClipboard } from '@/core/clipboard'
import { toast } from '@/store/toast'

const copy =
  (success: string, failure: string) =>
  (text = '') =>
    copyToClipboard(text).then(
      () => toast.success(success),
      () => toast.fail(failure),
    )

export const copyOrderNumber = copy('订单编号已复制至剪切板', '订单编号复制失败')
/** As the orders of campaigns say it. */
export const copyContent = copy('内容已复制', '内容复制失败')

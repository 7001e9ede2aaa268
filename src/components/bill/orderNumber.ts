import { copyToClipboard } from '@/core/clipboard'
import { toast } from '@/store/toast'

export const copyOrderNumber = (orderNo = '') =>
  copyToClipboard(orderNo).then(
    () => toast.success('订单编号已复制至剪切板'),
    () => toast.fail('订单编号复制失败'),
  )

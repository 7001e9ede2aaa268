import { router, useHere } from '@/core/router'
import { useShopStore } from '@/store/shop'
import { toast } from '@/store/toast'

/**
 * Nobody can order at a shop that has no place on the map: its clerk is told so, and led to where it can be set.
 * Answers whether it is so.
 */
export function isNowhere(message = '请先设置门店位置') {
  const { latitude, longitude } = useShopStore().info
  if (latitude && longitude) return false
  const isHere = useHere()
  toast.fail(message, { onClose: async () => (await isHere()) && router.replace('/store') })
  return true
}

import { router, useHere } from '@/core/router'
import { useShopStore } from '@/store/shop'
import { toast } from '@/store/toast'

/** Nobody can order at a shop that has no place on the map: its clerk is told so, and led away. Answers whether it is so. */
export function isNowhere(message = '请先设置门店位置', leave: () => unknown = () => router.replace('/store')) {
  const { latitude, longitude } = useShopStore().info
  if (latitude && longitude) return false
  const isHere = useHere()
  toast.fail(message, { onClose: async () => (await isHere()) && leave() })
  return true
}

import { storedText } from '@/core/storage'
import { useShopStore } from '@/store/shop'
import { toast } from '@/store/toast'
import { mine } from '@/store/user'

/** How the shop can be paid. Whoever can't choose for lack of it is told, but for those who have to sign in anew. */
export const queryPayModes = (wanted: { excludeTypes?: string[]; lineMode?: boolean } = {}) =>
  useShopStore()
    .queryTenantPayOpend({ ...mine(), ...wanted })
    .catch(failure => {
      if (storedText('token')) toast.fail('查询企业支付配置失败，请后退重新操作！')
      throw failure
    })

import type { SaleOrderConfig, ScanOrderConfig } from '@/store/goodsSaleOrderConfig/types'
import type { ShopInfo } from '@/store/shop/types'
import { shops } from '../account/people'
import { newId, seed, table } from '../core/data'

/** How guests order who scan a code in the shop, and how all others do. A record has its `id` from its first whole save. */
export const scanConfigs = table<Omit<ScanOrderConfig, 'receivers'> & { shopId: string; receivers?: string[] }>(
  'scanOrderConfigs',
)
export const saleConfigs = table<SaleOrderConfig & { shopId: string }>('saleOrderConfigs')

/** The shop's record, to be changed; it begins with whatever is saved first. */
export function configOf<Config extends { shopId: string }>(configs: Config[], { id: shopId }: ShopInfo) {
  const config = configs.find(config => config.shopId === shopId) ?? ({ shopId } as Config)
  if (!configs.includes(config)) configs.push(config)
  return config
}

/** Restaurants of the demonstration take orders already. */
seed(scanConfigs, () => {
  for (const { id: shopId } of shops.filter(({ shopName }) => /国贸|餐饮/.test(shopName))) {
    const common = { shopId, openState: 'OPEN', autoDiningOut: false, canMemberPickUp: true, leadtime: '15' } as const
    scanConfigs.push({
      ...common,
      id: newId(),
      useScene: 'ONE_DESK_ONE_CODE',
      pickupMethod: 'self-service',
      pickupPrefix: 'A',
      minPickUpNum: 1,
      maxPickUpNum: 999,
      ignoreNum: ['4', '13'],
      sharedOrdering: true,
      payType: 'pay-first',
      reservation: false,
      receivers: [],
    })
    saleConfigs.push({
      ...common,
      id: newId(),
      useScene: 'ONE_DESK_ONE_CODE',
      distributionScope: 3,
      distributionFee: 5,
      distributionTime: 40,
      startSendPrice: 20,
      estimatedDeliveryTime: true,
      deliveryInterval: 30,
      minPickUpNum: 1,
      maxPickUpNum: 100,
    })
  }
})

import type { BookIndustry, BookServiceConfig } from '@/store/bookIndustry/types'
import { table } from '../core/data'
import { goods } from '../goods/goods'

/** What can be taken for a shop, with the picture that the app has for it. */
export const industries: BookIndustry[] = [
  { id: '1', title: '餐饮美食', coverImg: 'catering' },
  { id: '2', title: '休闲娱乐', coverImg: 'entertainment' },
  { id: '3', title: '生活服务', coverImg: 'living-service' },
]

interface ShopIndustry extends BookIndustry {
  tenantId: string
  shopId: string
  /** The industry in the catalogue. */
  industryId: string
}

/** How one goods may be booked. It is named by a SKU, which keeps its id when the goods gets another one. */
export interface BookService extends Omit<BookServiceConfig, 'goodsIds'> {
  id: string
  tenantId: string
  shopId: string
  skuId: string
}

export const shopIndustries = table<ShopIndustry>('shopIndustries')
export const bookServices = table<BookService>('bookServices')

/** Nothing when it was deleted. */
export const goodsOf = ({ skuId }: Pick<BookService, 'skuId'>) =>
  goods.find(({ skus }) => skus.some(({ id }) => id === skuId))

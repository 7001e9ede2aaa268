import type { MerchantActivity } from '@/store/tenant/types'
import { table } from '../core/data'

/** What the merchant page recommends. */
export const activities = table<MerchantActivity & { tenantId: string }>('activities')

import type { PartnerCompanyMember } from '@/store/member/types'
import { table } from '../core/data'

/** Members of other enterprises of the points alliance. */
export const partnerMembers = table<PartnerCompanyMember & { tenantId: string }>('partnerMembers')

import type { IntegralOption } from '@/store/integral/types'
import type { PartnerCompanyMember } from '@/store/member/types'
import { table } from '../core/data'
import { refuse } from '../core/refusal'

/** Members of other enterprises of the points alliance. */
export const partnerMembers = table<PartnerCompanyMember & { tenantId: string }>('partnerMembers')

/** What such a member has at one company. */
interface Account {
  /** The company's. */
  id: string
  companyName: string
  memberId: string
  integral: number
}
export const partnerAccounts = table<Account>('partnerAccounts')

/** A yuan for each hundred points. */
const WORTH = 100

export const partnerOptions = (memberId: string, most: number): IntegralOption[] =>
  partnerAccounts
    .filter(account => account.memberId === memberId)
    .map(({ id: companyId, companyName, integral }) => {
      const deductMoney = Math.max(0, Math.floor(Math.min(most, integral / WORTH)))
      return { companyId, companyName, deductMoney, useIntegral: deductMoney * WORTH }
    })

/** Gives back when negative. */
export function usePartnerPoints(id: string, points: number) {
  const account = partnerAccounts.find(account => account.id === id)
  if (!account || account.integral < points) return refuse('联盟积分不足')
  account.integral -= points
}

import { accDiv, accMul } from '@/core/money'
import type { Address } from '@/core/router'
import type { TenantLevel } from '@/store/memberLevel/types'
import type { CardGroup, CustomGroup } from './types'

export type MemberGroup = CardGroup | TenantLevel | CustomGroup

/** A group as a row shows it, and the screen of its members. */
export interface GroupLine {
  id: string
  name: string
  notes: string[]
  count?: number
  to: Address
}

export const threshold = ({ upgradeBy, consumeMoney, totalIntegral }: TenantLevel) =>
  upgradeBy === 'consume_money' ? `消费>=${consumeMoney || 0}` : `积分>=${totalIntegral || 0}`

/** What one use of all these cards cost, and what the uses that are left are worth. */
function worth({ cardType, storeSurplus, saleMoney = 0, serviceTotal = 0, serviceSurplus = 0, services }: CardGroup) {
  if (cardType === 'store') return [`余额:￥${storeSurplus ?? 0}`]
  if (cardType === 'rights' || !(saleMoney > 0) || !(serviceTotal > 0)) return []
  const price = accDiv(saleMoney, serviceTotal, 2)
  if (Number(price) === 0) return []
  const left = serviceSurplus > 0 ? `余额 ¥${accMul(price, serviceSurplus)} ` : ''
  return [`${left}(${price}/次)`, ...(services ? [services] : [])]
}

/** `at` is the row's place in its list, from 0: it chooses the picture of a level. */
export function groupLine(group: MemberGroup, at: number): GroupLine {
  const count = group.countMember
  if ('groupId' in group) {
    const { groupId: labelId, groupName: labelName } = group
    const to = { path: '/addMemberGroup', query: { type: 'edit', labelId, labelName } } as const
    return { id: labelId, name: labelName, notes: [], count, to }
  }
  if ('vName' in group) {
    const to = { path: '/levelgroupe', query: { lv: `lv${at + 1}`, level: JSON.stringify(group) } } as const
    return { id: group.id, name: group.vName, notes: [threshold(group)], count, to }
  }
  const to = { path: '/cardGroupe', query: { card: JSON.stringify(group) } } as const
  return { id: group.id, name: group.groupName, notes: worth(group), count, to }
}

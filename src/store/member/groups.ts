import type { RouteLocationRaw } from 'vue-router'
import { accDiv, accMul } from '@/core/money'
import type { TenantLevel } from '@/store/memberLevel/types'
import type { CardGroup, CustomGroup } from './types'

export type MemberGroup = CardGroup | TenantLevel | CustomGroup

/** A group as a row shows it, and the screen of its members. */
export interface GroupLine {
  id: string
  name: string
  notes: string[]
  count?: number
  to: RouteLocationRaw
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
  if ('groupId' in group) {
    const { groupId, groupName, countMember } = group
    const query = { type: 'edit', labelId: groupId, labelName: groupName }
    return { id: groupId, name: groupName, notes: [], count: countMember, to: { path: '/addMemberGroup', query } }
  }
  if ('vName' in group) {
    const query = { lv: `lv${at + 1}`, level: JSON.stringify(group) }
    const to = { path: '/levelgroupe', query }
    return { id: group.id, name: group.vName, notes: [threshold(group)], count: group.countMember, to }
  }
  const to = { path: '/cardGroupe', query: { card: JSON.stringify(group) } }
  return { id: group.id, name: group.groupName, notes: worth(group), count: group.countMember, to }
}

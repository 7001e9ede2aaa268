import { accDiv, accMul } from '@/core/money'
import type { Address } from '@/core/router'
import type { TenantLevel } from '@/store/memberLevel/types'
import type { CardGroup, CustomGroup } from './types'

export type MemberGroup = CardGroup | TenantLevel | CustomGroup

/** A group as a row shows it, and the screen of its members. */
interface GroupLine {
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
  if (cardType === 'store') return [`余额:￥${storeSurplus || 0}`]
  if (cardType === 'rights' || !(saleMoney > 0) || !(serviceTotal > 0)) return []
  const price = accDiv(saleMoney, serviceTotal, 2)
  if (Number(price) === 0) return []
  const left = serviceSurplus > 0 ? `余额 ¥${accMul(price, serviceSurplus)} ` : ''
  return [`${left}(${price}/次)`, ...(services ? [services] : [])]
}

/** The kinds of groups, as the service calls them. */
export type GroupTab = 'card' | 'level' | 'lable'

/** `at` is the row's place in its list, from 0: it chooses the picture of a level. */
export function groupLine(tab: GroupTab, group: MemberGroup, at: number): GroupLine {
  const count = group.countMember
  if (tab === 'lable') {
    const { groupId: labelId, groupName: labelName } = group as CustomGroup
    const to = { path: '/addMemberGroup', query: { type: 'edit', labelId, labelName } } as const
    return { id: labelId, name: labelName, notes: [], count, to }
  }
  if (tab === 'level') {
    const level = group as TenantLevel
    const to = { path: '/levelgroupe', query: { lv: `lv${at + 1}`, level: JSON.stringify(level) } } as const
    return { id: level.id, name: level.vName, notes: [threshold(level)], count, to }
  }
  const card = group as CardGroup
  const to = { path: '/cardGroupe', query: { card: JSON.stringify(card) } } as const
  return { id: card.id, name: card.groupName, notes: worth(card), count, to }
}

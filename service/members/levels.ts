import type { LevelSettings, TenantLevel } from '@/store/memberLevel/types'
import { ofTenant, table } from '../core/data'
import { members, spending, type Member } from './members'

interface Level extends TenantLevel {
  tenantId: string
}

export const levels = table<Level>('levels')
export const levelSettings = table<LevelSettings & { id: string; tenantId: string }>('levelSettings')

/** As they stand before anybody has saved them, too. */
export const settingsOf = (tenantId: string): Omit<LevelSettings, 'id'> =>
  levelSettings.find(ofTenant(tenantId)) ?? { openState: false, autoIssue: false, upgradeBy: '' }

const threshold = (level: TenantLevel, rule: string) =>
  rule === 'consume_money' ? level.consumeMoney : level.totalIntegral

/** An enterprise's levels from the lowest. */
export function levelsOf(tenantId: string) {
  const { upgradeBy } = settingsOf(tenantId)
  return levels.filter(ofTenant(tenantId)).sort((one, other) => threshold(one, upgradeBy) - threshold(other, upgradeBy))
}

/** The highest level that a member has reached; none while levels are off. */
export function levelOf(member: Member) {
  const { openState, upgradeBy } = settingsOf(member.tenantId)
  if (!openState) return
  const reached = upgradeBy === 'consume_money' ? spending(member).conMoney : member.earned
  return levelsOf(member.tenantId)
    .filter(level => threshold(level, upgradeBy) <= reached)
    .at(-1)
}

export const membersAt = (level: Level) => members.filter(member => levelOf(member) === level)

/** In 折, 9.5 being 95 %; nothing when her level gives none. */
export function levelDiscount(memberId?: string) {
  const member = members.find(({ id }) => id === memberId)
  return (member && levelOf(member)?.shoppingDiscount) || undefined
}

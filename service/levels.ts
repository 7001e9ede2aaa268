/*
 * Works out which level a member stands on, and so her discount, from an enterprise's levels and
 * level settings. No level is stored with a member: levelOf compares what she has earned or spent
 * with the sorted thresholds at each call, so a changed setting counts at once.
 */
import type { LevelSettings, TenantLevel } from '@/store/memberLevel/types'
import { table } from './core/data'
import { members, spending, type Member } from './members'

export interface Level extends TenantLevel {
  tenantId: string
}

export const levels = table<Level>('levels')
export const levelSettings = table<LevelSettings & { tenantId: string }>('levelSettings')

export const settingsOf = (tenantId: string) => levelSettings.find(settings => settings.tenantId === tenantId)

/**
 * A threshold that is missing or not a number counts as 0. Any rule but 'consume_money', even
 * none, goes by totalIntegral.
 */
const threshold = (level: TenantLevel, rule?: string) =>
  Number(rule === 'consume_money' ? level.consumeMoney : level.totalIntegral) || 0

/** An enterprise's levels from the lowest. */
export function levelsOf(tenantId: string) {
  const rule = settingsOf(tenantId)?.upgradeBy
  return levels
    .filter(level => level.tenantId === tenantId)
    .sort((one, other) => threshold(one, rule) - threshold(other, rule))
}

/** The highest level that a member has reached; none while levels are off. */
export function levelOf(member: Member) {
  const settings = settingsOf(member.tenantId)
  if (!settings?.openState) return
  const reached = settings.upgradeBy === 'consume_money' ? spending(member).conMoney : member.earned
  return levelsOf(member.tenantId)
    .filter(level => threshold(level, settings.upgradeBy) <= reached)
    .at(-1)
}

/** In 折, 9.5 being 95 %; nothing when her level gives none. */
export function levelDiscount(memberId?: string) {
  const member = members.find(({ id }) => id === memberId)
  return (member && levelOf(member)?.shoppingDiscount) || undefined
}

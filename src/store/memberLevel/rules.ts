import { isEmpty } from '@/core/text'
import type { LevelSettings, TenantLevel, UpgradeRule } from './types'

/** Which of a level's thresholds counts. */
export const thresholdKey = (rule: UpgradeRule | '' | undefined) =>
  rule === 'consume_money' ? 'consumeMoney' : 'totalIntegral'

/** From the lowest under a rule; a level without a threshold stays where it is. */
export const sortedBy = (levels: TenantLevel[], rule: UpgradeRule) => {
  const key = thresholdKey(rule)
  return [...levels].sort((one, other) =>
    isEmpty(one[key]) || isEmpty(other[key]) ? 0 : Number(one[key]) - Number(other[key]),
  )
}

/** Why the thresholds of all levels cannot be set at once; the first level's own rule has been tested before. */
export function thresholdsFault(levels: TenantLevel[], rule: UpgradeRule) {
  const values = levels.map(level => level[thresholdKey(rule)])
  for (const [at, value] of values.entries()) {
    if (isEmpty(value)) return '请输入积分或金额'
    if (at && Number(value) === 0) return '只有最低等级积分或金额可为0'
  }
}

/** Why a single level cannot have this threshold: the lowest has none, and all others have one. */
export function thresholdFault(value: string, rule: UpgradeRule | '', isLowest: boolean) {
  const isMoney = rule === 'consume_money'
  if (!value) return isMoney ? '请输入累计消费' : '请输入累计获得积分'
  if (isLowest && Number(value) !== 0) return isMoney ? '最低等级金额只能为0' : '最低等级积分只能为0'
  if (!isLowest && Number(value) === 0) return isMoney ? '只有最低等级金额能为0' : '只有最低等级积分只能为0'
}

/** Levels as they are switched off, and on again with what was set before. */
export const switched = (settings: LevelSettings, saved: LevelSettings, openState: boolean): LevelSettings =>
  openState
    ? { ...settings, ...saved, openState, upgradeBy: saved.upgradeBy || 'total_integral' }
    : { ...settings, openState, autoIssue: false, upgradeBy: '' }

/** A discount in 折 while it is typed: from 1 to 9.99. */
export function typedDiscount(text: string) {
  const typed = /^\d+(\.\d{0,2})?/.exec(text)?.[0] ?? ''
  if (Number(typed) >= 10) return typed[0]
  return typed === '0' ? '' : typed
}

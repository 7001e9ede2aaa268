import { dividedBy, floatMul, times, toCents } from '@/core/money'
import { earnsPoints, newScheme, offersDeduction } from '@/store/integral/rules'
import type { IntegralCalcResult, IntegralConfig, IntegralOption } from '@/store/integral/types'
import { partnerOptions } from '../account/partners'
import type { Session } from '../account/people'
import { newId, ofTenant, table } from '../core/data'
import { levelOf } from './levels'
import { changePoints, members } from './members'

export const schemes = table<IntegralConfig>('integralConfigs')

type Owner = Pick<Session, 'tenant'>

export const schemeOf = ({ tenant }: Owner) => schemes.find(ofTenant(tenant.id)) ?? null

/** What an enterprise starts with when it switches points on: a point for every yuan. */
export const firstScheme = (tenantId: string): IntegralConfig => ({
  ...newScheme(tenantId),
  id: newId(),
  switchPlan: true,
  consumptionGetSwitch: true,
  gainChannel: 'pay,card-selling',
  earnsPlans: [{ consumptionMoney: 1, earnsIntegral: 1 }],
  expireType: 'NONE',
})

/** Gives a member the points that a payment earns, and answers how many; 0 when the scheme gives none. */
export function earnPoints(session: Owner, memberId: string | undefined, bizMode: string, money: number) {
  const scheme = schemeOf(session)
  const member = members.find(({ id }) => id === memberId)
  if (!scheme || !member || !earnsPoints(scheme, bizMode)) return 0
  const byPlan = scheme.earnsPlans.map(plan => Math.floor(dividedBy(money, plan.consumptionMoney)) * plan.earnsIntegral)
  const points = Math.floor(floatMul(Math.max(0, ...byPlan), levelOf(member)?.integralScale || 1))
  changePoints(member.id, points)
  return points
}

interface Payment {
  memberId: string
  /** The business mode. */
  channel: string
  /** Yuan to pay. */
  consume: number
  /** What points may pay at most; absent is all. */
  maxDeductMoney?: number
  /** Who the member is in the points alliance, whose other companies then pay as well. */
  thirdMemberId?: string
}

/** What a member's points can pay of a bill. */
export function pointsWorth(session: Owner, payment: Payment): IntegralCalcResult {
  const { consume, maxDeductMoney = consume, thirdMemberId = '' } = payment
  const integralList = [
    ...ownOptions(session, payment),
    ...partnerOptions(thirdMemberId, Math.min(consume, maxDeductMoney)),
  ]
  return { integralList, maxDeductMoney: Math.max(0, ...integralList.map(({ deductMoney }) => deductMoney)) }
}

function ownOptions(session: Owner, payment: Payment): IntegralOption[] {
  const { memberId, channel, consume, maxDeductMoney = consume } = payment
  const scheme = schemeOf(session)
  const balance = members.find(({ id }) => id === memberId)?.integral ?? 0
  if (!scheme || !offersDeduction(scheme, channel)) return []

  const share = toCents(dividedBy(times(consume, scheme.maxDeductRatio || 100), 100))
  const most = Math.min(consume, maxDeductMoney, scheme.maxDeductMoney || Infinity, share)
  const options = scheme.deductPlans.map(({ offsetMoney, consumeIntegral }) => {
    // A plan is used whole: every so many yuan cost so many points.
    const times = Math.max(0, Math.floor(Math.min(dividedBy(most, offsetMoney), dividedBy(balance, consumeIntegral))))
    return { deductMoney: floatMul(times, offsetMoney), useIntegral: floatMul(times, consumeIntegral) }
  })
  const [best] = options.sort((one, other) => other.deductMoney - one.deductMoney)
  const { id: companyId, tenantName: companyName } = session.tenant
  return [{ companyId, companyName, ...best }]
}

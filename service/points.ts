import { floatMul } from '@/core/money'
import { earnsPoints, offersDeduction } from '@/store/integral/rules'
import type { IntegralCalcResult, IntegralConfig } from '@/store/integral/types'
import { table } from './core/data'
import { levelOf } from './levels'
import { changePoints, members } from './members'
import type { Session } from './people'

export const schemes = table<IntegralConfig>('integralConfigs')

const schemeOf = ({ tenant }: Session) => schemes.find(({ tenantId }) => tenantId === tenant.id) ?? null

/** Gives a member the points that a payment earns, and answers how many; 0 when the scheme gives none. */
export function earnPoints(session: Session, memberId: string | undefined, bizMode: string, money: number) {
  const scheme = schemeOf(session)
  const member = members.find(({ id }) => id === memberId)
  if (!scheme || !member || !earnsPoints(scheme, bizMode)) return 0
  const byPlan = scheme.earnsPlans.map(plan => Math.floor(money / plan.consumptionMoney) * plan.earnsIntegral)
  const points = floatMul(Math.max(0, ...byPlan), levelOf(member)?.integralScale || 1)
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
}

/** What a member's points can pay of a bill. */
export function pointsWorth(session: Session, payment: Payment): IntegralCalcResult {
  const { memberId, channel, consume, maxDeductMoney = consume } = payment
  const scheme = schemeOf(session)
  const balance = members.find(({ id }) => id === memberId)?.integral ?? 0
  if (!scheme || !offersDeduction(scheme, channel)) return { integralList: [], maxDeductMoney: 0 }

  const most = Math.min(consume, maxDeductMoney, scheme.maxDeductMoney, (consume * scheme.maxDeductRatio) / 100)
  const options = scheme.deductPlans.map(({ offsetMoney, consumeIntegral }) => {
    // A plan is used whole: every so many yuan cost so many points.
    const times = Math.max(0, Math.floor(Math.min(most / offsetMoney, balance / consumeIntegral)))
    return { deductMoney: floatMul(times, offsetMoney), useIntegral: floatMul(times, consumeIntegral) }
  })
  const [best] = options.sort((one, other) => other.deductMoney - one.deductMoney)
  const { id: companyId, tenantName: companyName } = session.tenant
  return { integralList: [{ companyId, companyName, ...best }], maxDeductMoney: most }
}

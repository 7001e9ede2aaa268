/*
 * Routes by which an enterprise keeps its points scheme, asks what points can pay of a bill, and
 * corrects a member's balance by hand. The scheme is looked up by the tenant of the session, so
 * the routes that change it work on the one row that the quote reads. A correction goes through
 * the member's record and leaves a bill behind.
 */
import type { IntegralConfig } from '@/store/integral/types'
import { get, post, put } from '../api'
import { writeBill } from '../cashier/ledger'
import { add } from '../core/data'
import { figure, flag, filled, list, number, oneOf, text } from '../core/fields'
import { refuse } from '../core/refusal'
import { changePoints, memberInfo, memberOf } from './members'
import { firstScheme, pointsWorth, schemeOf, schemes } from './points'

get('/api/queryCurrentIntegralConfig', {}, (_, session) => schemeOf(session))

put('/api/ctrlIntegralSwitch', { right: '3020', fields: { switchPlan: flag } }, ({ switchPlan }, session) => {
  // The first switch stores the starting scheme, and the flag sent is then laid over it, even when
  // it is off.
  const scheme = schemeOf(session) ?? add(schemes, firstScheme(session.tenant.id))
  return Object.assign(scheme, { switchPlan })
})

post<Omit<IntegralConfig, 'id' | 'tenantId'>>(
  '/api/saveOrUpdateIntegralConfig',
  {
    right: '3020',
    fields: {
      switchPlan: flag,
      consumptionGetSwitch: flag,
      gainChannel: text,
      earnsPlans: list({ consumptionMoney: number, earnsIntegral: number }),
      expireType: oneOf('', 'NONE', 'DAY', 'MONTH', 'QUARTER', 'HALF_YEAR', 'YEAR'),
      expireTypeText: text,
      expireValue: figure,
      integralExplain: text,
      consumptionUseSwitch: flag,
      useChannel: text,
      deductPlans: list({ offsetMoney: number, consumeIntegral: number }),
      maxDeductMoney: figure,
      maxDeductRatio: figure,
      startTime: number,
      endTime: number,
    },
  },
  (scheme, session) => {
    const kept = schemeOf(session)
    // The form has no id or tenantId, so a kept scheme holds on to its own.
    if (kept) Object.assign(kept, scheme)
    else add(schemes, { ...scheme, tenantId: session.tenant.id })
  },
)

get(
  '/api/calcIntegral',
  { fields: { memberId: filled, channel: filled, consume: figure, maxDeductMoney: figure, thirdMemberId: text } },
  (payment, session) => pointsWorth(session, payment),
)

post('/api/modifyMemberIntegral', { right: '2007', fields: { id: filled, integral: number } }, (change, session) => {
  const member = memberOf(change.id, session)
  // Only a deduction is checked: with 30 points, -30 leaves 0 and -40 is refused.
  if (change.integral < 0 && member.integral + change.integral < 0) refuse('扣减积分不能超出会员现有积分')
  changePoints(member.id, change.integral)
  // Read after changePoints, so that postAmount is the new balance.
  const { id: memberId, integral: postAmount } = member
  writeBill(session, { bizMode: 'balance-adjustments', amount: 0, memberId, integral: change.integral, postAmount })
  return memberInfo(member)
})

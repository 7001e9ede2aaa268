import { floatAdd, floatSum } from '@/core/money'
import type { MemberInfo } from '@/store/member/types'
import { own, table } from './core/data'
import type { Session } from './people'

export { levelDiscount } from './levels'
export { earnPoints, pointsWorth } from './points'

/** A customer. What she holds and has spent is asked of the cards, the coupons and her visits. */
export interface Member extends Pick<MemberInfo, 'memberName' | 'mobileNo' | 'avatar' | 'birthday' | 'sex' | 'face'> {
  id: string
  tenantId: string
  /** Where she became a member; empty for the enterprise. */
  shopId: string
  integral: number
  /** All points that she ever got: by them she climbs the levels. */
  earned: number
  visits: Visit[]
  createdDate: number
}

/** Yuan spent, or given back when negative. */
interface Visit {
  money: number
  time: number
}

export const members = table<Member>('members')

export const memberOf = (id: string, session: Session) => own(members, id, session)

/** Bills of strangers have no member. */
const known = (memberId?: string) => members.find(({ id }) => id === memberId)

/** Counts money that a member spent. A negative amount takes a visit back, or a part of its money. */
export function countVisit(memberId: string | undefined, money: number, time = Date.now()) {
  const visits = known(memberId)?.visits ?? []
  const undone = money < 0 ? visits.map(visit => visit.money).lastIndexOf(-money) : -1
  if (undone < 0) visits.push({ money, time })
  else visits.splice(undone, 1)
}

/** Adds points, or takes them when negative. */
export function changePoints(memberId: string | undefined, points: number) {
  const member = known(memberId)
  if (!member) return
  member.integral = floatAdd(member.integral, points)
  if (points > 0) member.earned = floatAdd(member.earned, points)
}

export function spending({ visits }: Member) {
  const paid = visits.filter(({ money }) => money >= 0)
  return {
    conMoney: floatSum(visits.map(({ money }) => money)),
    conTimes: paid.length,
    lastConsumeTime: paid.length ? Math.max(...paid.map(({ time }) => time)) : undefined,
  }
}

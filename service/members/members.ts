import { floatAdd, floatSum } from '@/core/money'
import { isForWriteOff } from '@/store/card/rules'
import type { MemberInfo } from '@/store/member/types'
import type { Session } from '../account/people'
import { canPay, cardsOf } from '../cards/memberCards'
import { add, own, table } from '../core/data'
import { oneOf, optional, text } from '../core/fields'
import { couponsOf } from '../coupons/coupons'
import { levelOf } from './levels'
import { indexLetter } from './roster'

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

/** Yuan spent, less what was given back. */
export interface Visit {
  money: number
  time: number
  billId?: string
}

export const members = table<Member>('members')

export const memberOf = (id: string, session: Session) => own(members, id, session)

export const memberCalled = (mobileNo: string, { tenant }: { tenant: { id: string } }) =>
  members.find(member => member.tenantId === tenant.id && member.mobileNo === mobileNo)

type Profile = Pick<Member, 'mobileNo'> & Partial<Member>

/** A new member of a shop, or of the enterprise as a whole. */
export const enrol = ({ tenant, shop }: Pick<Session, 'tenant' | 'shop'>, profile: Profile) =>
  add<Member>(members, {
    tenantId: tenant.id,
    shopId: shop?.id ?? '',
    integral: 0,
    earned: 0,
    visits: [],
    createdDate: Date.now(),
    ...profile,
  })

/** Bills of strangers have no member. */
const known = (memberId?: string) => members.find(({ id }) => id === memberId)

/** Counts money that a member spent. */
export const countVisit = (memberId: string | undefined, visit: Visit) => void known(memberId)?.visits.push(visit)

/** Takes money of a bill back. A visit of which nothing is left was none. */
export function takeVisit({ id, memberId }: { id: string; memberId?: string }, money: number) {
  const member = known(memberId)
  const visit = member?.visits.find(({ billId }) => billId === id)
  if (!member || !visit) return
  visit.money = floatAdd(visit.money, -money)
  if (!visit.money) member.visits = member.visits.filter(one => one !== visit)
}

/** Adds points, or takes them when negative. Points that only come back are not `earned` once more. */
export function changePoints(memberId: string | undefined, points: number, earned = Math.max(points, 0)) {
  const member = known(memberId)
  if (!member) return
  member.integral = floatAdd(member.integral, points)
  member.earned = floatAdd(member.earned, earned)
}

export function spending({ visits }: Member) {
  const paid = visits.filter(({ money }) => money >= 0)
  return {
    conMoney: floatSum(visits.map(({ money }) => money)),
    conTimes: paid.length,
    lastConsumeTime: paid.length ? Math.max(...paid.map(({ time }) => time)) : undefined,
  }
}

/** A member as the app shows her in lists. */
export function memberInfo(member: Member): MemberInfo {
  const { id, memberName, mobileNo, avatar, birthday, sex, integral } = member
  const cards = cardsOf(id)
  const level = levelOf(member)
  return {
    id,
    memberName,
    mobileNo,
    avatar,
    birthday,
    sex,
    integral,
    ...spending(member),
    fl: indexLetter(memberName || mobileNo),
    couponCout: couponsOf(id).length,
    hasCardType: [...new Set(cards.map(({ cardType }) => cardType))].join(','),
    canuseWFCard: cards.filter(card => card.status !== 'stop' && isForWriteOff(card, Date.now())).length,
    canuseStoreCard: cards.filter(canPay).length,
    cardNo: cards.map(({ cardNo, nfcNo }) => cardNo || nfcNo).find(Boolean),
    enjoyMemberPrice: cards.some(card => card.enjoyMemberPrice && canPay(card)),
    lvOpen: !!level,
    shoppingDiscount: level?.shoppingDiscount,
  }
}

export const profile = { memberName: text, avatar: text, birthday: text, sex: optional(oneOf('', 'male', 'female')) }

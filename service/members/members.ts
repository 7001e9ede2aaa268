import { floatAdd, floatSum } from '@/core/money'
import { isForWriteOff } from '@/store/card/rules'
import type { MemberInfo } from '@/store/member/types'
import type { Session } from '../account/people'
import { get, getPage, post } from '../api'
import { canPay, cardsOf } from '../cards/memberCards'
import { add, among, mentions, own, table } from '../core/data'
import { filled, flag, mobile, oneOf, optional, text, texts } from '../core/fields'
import { refuse } from '../core/refusal'
import { couponsOf } from '../coupons/coupons'
import { rfmOf } from '../reports/rfm'
import { groupsOf, joinGroups } from './groups'
import { levelOf } from './levels'
import { indexLetter, inRosterOrder } from './roster'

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

export const memberCalled = (mobileNo: string, { tenant }: Pick<Session, 'tenant'>) =>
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

/* The roster */

/** At the counter the last four digits will do, or a whole card number. */
const isCalled = (digits: string, { id, mobileNo }: Member) =>
  mobileNo.endsWith(digits) ||
  cardsOf(id).some(
    ({ cardNo = '', nfcNo = '' }) => cardNo.endsWith(digits) || nfcNo.toLowerCase() === digits.toLowerCase(),
  )

getPage(
  '/api/queryMemberByPage',
  { fields: { shopId: text, cardTypes: texts, levelIds: texts, searchWords: text, type: text } },
  ({ shopId, cardTypes, levelIds, searchWords, type }, { tenant }) =>
    members
      .filter(member => member.tenantId === tenant.id)
      // A shop lists its own members, and finds everybody who comes from another one.
      .filter(member => searchWords || !shopId || among([shopId, ''], member.shopId))
      .filter(member =>
        type ? isCalled(searchWords, member) : mentions(searchWords, member.memberName, member.mobileNo),
      )
      .filter(member => among(levelIds, levelOf(member)?.id))
      .map(memberInfo)
      .filter(({ hasCardType }) => !cardTypes.length || cardTypes.some(type => hasCardType.split(',').includes(type)))
      .sort(inRosterOrder),
)

get('/api/export/members', { fields: { email: filled } }, ({ email }) => {
  console.log(`The roster was mailed to ${email}`)
})

/* One member */

/** What her QR code holds: 16 digits. */
const codeOf = ({ mobileNo }: Member) => mobileNo.padStart(16, '0')

post('/api/checkMemberCode', { fields: { code: filled } }, ({ code }, { tenant }) => {
  const member = members.find(member => member.tenantId === tenant.id && codeOf(member) === code)
  return member ? { memberId: member.id } : { ERROR_MEMSSAGE: '会员码无效，请刷新后重试' }
})

get(
  '/api/queryMemberById',
  { fields: { memberId: filled, conStat: flag, cardStatus: text } },
  ({ memberId, conStat, cardStatus }, session) => {
    const member = memberOf(memberId, session)
    const states = cardStatus ? cardStatus.split(',') : []
    return {
      ...memberInfo(member),
      labels: groupsOf(memberId),
      cards: cardsOf(memberId).filter(({ status }) => among(states, status)),
      face: member.face,
      faceUrl: member.face,
      ...(conStat && rfmOf(memberId, session)),
    }
  },
)

const profile = { memberName: text, avatar: text, birthday: text, sex: optional(oneOf('', 'male', 'female')) }

post(
  '/api/addMember',
  { right: '2002', fields: { mobileNo: mobile, ...profile, label: texts, urlId: text } },
  ({ label, urlId: face, ...form }, session) => {
    if (memberCalled(form.mobileNo, session)) refuse('该手机号已注册会员')
    joinGroups(session, enrol(session, { ...form, face }).id, label)
  },
)
post(
  '/api/editMember',
  { right: '2004', fields: { id: filled, ...profile, label: optional(texts) } },
  ({ id, label, ...changes }, session) => {
    Object.assign(memberOf(id, session), changes)
    if (label) joinGroups(session, id, label)
  },
)
post('/api/face/entryStudentFace', { right: '1008', fields: { memberId: filled, url: filled } }, (face, session) => {
  memberOf(face.memberId, session).face = face.url
})

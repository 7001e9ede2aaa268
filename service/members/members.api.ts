/*
 * Answers for the roster, for single members and for changes to them. The list narrows the
 * enterprise's members step by step, and a single member is put together from her record, groups,
 * cards and, on request, her figures from the reports. Group membership lives in the groups, so
 * adding and editing split the labels from the form and hand them to joinGroups.
 */
import { get, getPage, post } from '../api'
import { cardsOf } from '../cards/memberCards'
import { among, mentions, ofTenant } from '../core/data'
import { filled, flag, mobile, optional, text, texts } from '../core/fields'
import { refuse } from '../core/refusal'
import { rfmOf } from '../reports/rfm'
import { groupsOf, joinGroups } from './groups'
import { levelOf } from './levels'
import { enrol, memberCalled, memberInfo, memberOf, members, profile, type Member } from './members'
import { inRosterOrder } from './roster'

/* The roster */

/** At the counter the last four digits will do, or a whole card number. */
const isCalled = (digits: string, { id, mobileNo }: Member) =>
  mobileNo.endsWith(digits) ||
  cardsOf(id).some(
    ({ cardNo = '', nfcNo = '' }) => cardNo.endsWith(digits) || nfcNo.toLowerCase() === digits.toLowerCase(),
  )

// Search words lift the limit to one shop. With a type they are digits matched against the end of
// a phone or card number, without one they are looked for in name and phone number. Card types are
// filtered after memberInfo because hasCardType exists only in its result.
getPage(
  '/api/queryMemberByPage',
  { fields: { shopId: text, cardTypes: texts, levelIds: texts, searchWords: text, type: text } },
  ({ shopId, cardTypes, levelIds, searchWords, type }, { tenant }) =>
    members
      .filter(ofTenant(tenant.id))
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

// An unknown code is a normal answer with a message field instead of a refusal. The member is
// searched within the enterprise, as the code holds nothing but a phone number.
post('/api/checkMemberCode', { fields: { code: filled } }, ({ code }, { tenant }) => {
  const member = members.find(member => member.tenantId === tenant.id && codeOf(member) === code)
  return member ? { memberId: member.id } : { ERROR_MEMSSAGE: '会员码无效，请刷新后重试' }
})

get(
  '/api/queryMemberById',
  { fields: { memberId: filled, conStat: flag, cardStatus: text } },
  ({ memberId, conStat, cardStatus }, session) => {
    const member = memberOf(memberId, session)
    // Splitting an empty string would give a list with one empty state, hence the separate empty
    // list.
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

post(
  '/api/addMember',
  { right: '2002', fields: { mobileNo: mobile, ...profile, label: texts, urlId: text } },
  ({ label, urlId: face, ...form }, session) => {
    // Checked before enrol, so that a refused form leaves neither a second member nor group
    // entries.
    if (memberCalled(form.mobileNo, session)) refuse('该手机号已注册会员')
    joinGroups(session, enrol(session, { ...form, face }).id, label)
  },
)
post(
  '/api/editMember',
  { right: '2004', fields: { id: filled, ...profile, label: optional(texts) } },
  ({ id, label, ...changes }, session) => {
    // Label is taken out first, so it never lands on the member. Absent labels leave her groups
    // alone, while an empty list takes her out of all of them.
    Object.assign(memberOf(id, session), changes)
    if (label) joinGroups(session, id, label)
  },
)
post('/api/face/entryStudentFace', { right: '1008', fields: { memberId: filled, url: filled } }, (face, session) => {
  memberOf(face.memberId, session).face = face.url
})

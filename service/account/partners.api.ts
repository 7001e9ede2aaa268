/*
 * Finds members of partner enterprises and turns one into a member here when her details are asked
 * for. The search changes nothing; the second request may add a member.
 */
import { get, getPage } from '../api'
import { filled } from '../core/fields'
import { refuse } from '../core/refusal'
import { enrol, memberCalled, memberInfo } from '../members/members'
import { partnerMembers } from './partners'

// The end of a number is enough: "8000" finds 13800138000.
getPage('/api/queryCcMemberList', { fields: { mobileNo: filled } }, ({ mobileNo }, { tenant }) =>
  partnerMembers.filter(member => member.tenantId === tenant.id && member.mobileNo.endsWith(mobileNo)),
)

/** Whoever is asked for is about to buy something, which makes her a member here too. */
get('/api/queryCcMemberInfo', { fields: { dodeMemberId: filled } }, ({ dodeMemberId }, session) => {
  const { memberName, mobileNo, avatar } =
    partnerMembers.find(
      ({ tenantId, ...member }) => tenantId === session.tenant.id && member.dodeMemberId === dodeMemberId,
    ) ?? refuse('会员不存在')
  // She is looked up by mobile number first, so asking again returns the same member instead of
  // enrolling her twice.
  return memberInfo(memberCalled(mobileNo, session) ?? enrol(session, { memberName, mobileNo, avatar }))
})

/*
 * Serves the hand-filled groups of the signed-in enterprise and counts members by card, level or
 * group. A group stores only member ids, so each answer looks the members up anew, and deleting a
 * group leaves the members themselves untouched. Requests that name a group find it through own
 * with the session.
 */
import type { LabelGroupForm } from '@/store/member/types'
import type { Session } from '../account/people'
import { get, getPage, post } from '../api'
import { cardGroups } from '../cards/cardHolders'
import { add, own, remove } from '../core/data'
import { filled, oneOf, optional, text, texts } from '../core/fields'
import { groups, labelGroup, ownGroups, type Group } from './groups'
import { levelsOf, membersAt, settingsOf } from './levels'
import { memberInfo, memberOf, members } from './members'

/**
 * Keeps the order of the ids. An id without a member is dropped, so the count can be smaller than
 * the stored list.
 */
const membersOf = (group: Group) => group.members.flatMap(id => members.find(member => member.id === id) ?? [])

get('/api/labelGroupList', {}, (_, session) => ownGroups(session).map(labelGroup))

get('/api/labelMembers', { fields: { labelId: filled } }, ({ labelId }, session) =>
  membersOf(own(groups, labelId, session)).map(memberInfo),
)

post<Omit<LabelGroupForm, 'tenantId' | 'shopId'>>(
  '/api/saveLabelGroup',
  { fields: { labelName: filled, labelId: text, members: optional(texts) } },
  ({ labelName, labelId, members: chosen }, session) => {
    const tenantId = session.tenant.id
    const group = labelId ? own(groups, labelId, session) : add(groups, { tenantId, labelName, members: [] })
    group.labelName = labelName
    // Without a list the group keeps its members, so it can be renamed alone; an empty list
    // empties it. The list replaces the old one and is not merged.
    if (chosen) group.members = chosen.map(id => memberOf(id, session).id)
    return labelGroup(group)
  },
)

post('/api/deleteLabelGroup/', { fields: { id: filled } }, ({ id }, session) => {
  const group = own(groups, id, session)
  remove(groups, one => one === group)
})

/**
 * The keys are the values that the tab field accepts, so both must change together, the spelling
 * of "lable" included.
 */
const kinds = {
  card: cardGroups,
  level: ({ tenant }: Session) =>
    levelsOf(tenant.id).map(level => ({
      ...level,
      upgradeBy: settingsOf(tenant.id).upgradeBy,
      countMember: membersAt(level).length,
    })),
  lable: (session: Session) =>
    ownGroups(session).map(group => ({
      groupId: group.id,
      groupName: group.labelName,
      countMember: membersOf(group).length,
    })),
}
getPage('/api/queryMemberGroups', { fields: { tab: oneOf('card', 'level', 'lable') } }, ({ tab }, session) =>
  kinds[tab](session),
)

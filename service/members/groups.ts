import type { LabelGroup } from '@/store/member/types'
import type { Session } from '../account/people'
import { ofTenant, remove, table } from '../core/data'

/** A group that the clerks fill by hand. It holds the ids of its members in the order in which they were chosen. */
export interface Group extends LabelGroup {
  tenantId: string
  members: string[]
}

export const groups = table<Group>('groups')

export const ownGroups = ({ tenant }: Session) => groups.filter(ofTenant(tenant.id))

export const labelGroup = ({ id, labelName }: Group): LabelGroup => ({ id, labelName })

export const groupsOf = (memberId: string) => groups.filter(group => group.members.includes(memberId)).map(labelGroup)

/** The member is in these groups and in no other. */
export function joinGroups(session: Session, memberId: string, wanted: string[]) {
  for (const group of ownGroups(session)) {
    const belongs = wanted.includes(group.id)
    if (belongs && !group.members.includes(memberId)) group.members.push(memberId)
    if (!belongs) remove(group.members, id => id === memberId)
  }
}

import { calendarDays, spanText, type DateValue } from '@/core/date'
import { accDiv } from '@/core/money'
import { DEFAULT_MEMBER_NAME } from '@/enums/common'
import { validityText } from '@/store/card/face'
import type { MemberCard } from '@/store/card/types'
import type { MemberInfo } from './types'

/** What a member is called. Many never gave a name, and some not even a number. */
export const nameOf = (
  { memberName, mobileNo }: Partial<Pick<MemberInfo, 'memberName' | 'mobileNo'>>,
  lastResort = DEFAULT_MEMBER_NAME,
) => memberName || mobileNo || lastResort

/** Whom a bill was for. */
export const customerOf = ({ memberId, ...member }: Parameters<typeof nameOf>[0] & { memberId?: string }) =>
  memberId ? nameOf(member) : '散客'

/** Letters stand in the order in which they came, but digits first. */
export function byLetter<Row extends Pick<MemberInfo, 'fl'>>(members: readonly Row[]) {
  const groups = new Map<string, Row[]>()
  for (const member of members) groups.set(member.fl, [...(groups.get(member.fl) ?? []), member])
  const place = (letter: string) => (/^\d+$/.test(letter) ? Number(letter) : Infinity)
  return [...groups].sort(([one], [other]) => (place(one) === place(other) ? 0 : place(one) - place(other)))
}

/** What a member spends on a visit; nothing while she has spent nothing. */
export const averageSpend = ({ conMoney, conTimes }: Partial<MemberInfo>) =>
  conMoney && conTimes ? Number(accDiv(conMoney, conTimes, 2)) : undefined

export function lastVisit({ conTimes, lastConsumeTime }: Partial<MemberInfo>, now: DateValue) {
  if (!conTimes || !lastConsumeTime) return '--'
  const days = calendarDays(lastConsumeTime, now)
  return days ? `${spanText(days)}前` : '今天'
}

/** How long a member's card lasts. Before it is open there is only a period, and the reason why it has not begun. */
export function cardValidity(card: MemberCard) {
  const { useEndTime, expireDate, expireDay, status } = card
  if (useEndTime === -1) return '永久'
  const waits = { unopen: '(未开卡)', stop: '(停卡中)' }[status as string] ?? ''
  return (validityText(card) ?? '') + (!useEndTime && !expireDate && expireDay ? waits : '')
}

import { FOR_EVER } from './period'
import type { CardStopRecord, MemberCard, MemberCardStatus } from './types'

/* Stopping a member's card for a while. Days are as typed. */

type Stoppable = Pick<MemberCard, 'maxStopDay'>

/** What can be done about it; what is for ever has no days to add. */
export function stopAction({ cardType, expireDay, status }: Partial<MemberCard> & { status: MemberCardStatus }) {
  if (status === 'stop') return '解除停卡'
  if (cardType === 'time_interval' && expireDay !== FOR_EVER && status === 'inuse') return '停卡'
}

const mostDays = ({ maxStopDay }: Stoppable) => Number(maxStopDay) || 0

/** Without a limit nothing is wrong: no days are a stop without end. */
export function stopFault(days: string, card: Stoppable) {
  const most = mostDays(card)
  if (most && !Number(days)) return '请填写大于0的天数'
  if (most && Number(days) > most) return `停卡最长不超过${most}天`
}

export function stopText(days: string, card: Stoppable) {
  if (Number(days) > 0) return `顺延${Number(days)}天`
  return mostDays(card) ? '请填写最大停卡时长' : '不自动开卡'
}

export const stopNote = (card: Stoppable) =>
  mostDays(card) ? `注：该会员卡最大停卡时长不超过${mostDays(card)}天` : '注：如果天数为0，则不会自动解除停卡'

/** What the form opens with: the longest stop there is. */
export const firstDays = (card: Stoppable) => String(mostDays(card) || '')

/** When the card ends now: each resumption may have moved it. */
export const endAfter = ({ useEndTime }: Pick<MemberCard, 'useEndTime'>, stops: CardStopRecord[] = []) =>
  useEndTime && useEndTime > 0
    ? Math.max(useEndTime, ...stops.map(({ postUseEndTime = 0 }) => postUseEndTime))
    : useEndTime

import { endOfDay, startOfDay } from '@/core/date'
import { plus } from '@/core/money'
import { changeChinese } from '@/core/text'
import type { DrawForm, DrawHours, Prize, PrizeCount } from './types'

const newPrize = (): Prize => ({ rewardName: '', couponId: '', name: '', maxNum: undefined, probability: '' })
export const newHours = (): DrawHours => ({ startTime: '', endTime: '' })

/** A lottery while it is made. */
export const newDraw = (): DrawForm => ({
  blockNum: 7,
  enoughNum: '',
  number: 1,
  winningRule: '',
  remark: '',
  rewardList: resized([], 7),
  timeList: [newHours()],
})

/** The wheel gets more prizes, or loses its last ones. */
export const resized = (prizes: Prize[], count: PrizeCount) =>
  Array.from({ length: count }, (_, at) => prizes[at] ?? newPrize())

/** Chinese characters for which a wedge has room. */
const NAME_ROOM: Record<PrizeCount, number> = { 3: 10, 5: 8, 7: 6 }
export const fittingName = (name: string, count: PrizeCount) => changeChinese(name, NAME_ROOM[count])

/** Some draws must win nothing. */
export const leavesBlanks = (prizes: Prize[]) => plus(...prizes.map(({ probability }) => probability)) < 100

/** The first prize that lacks something. The form itself checks the one that it shows. */
export function prizeFault(prizes: Prize[]) {
  for (const [at, { rewardName, couponId, probability }] of prizes.entries()) {
    if (!rewardName) return { at, message: `请输入第${at + 1}格的奖品名称` }
    if (!couponId) return { at, message: `请选择${rewardName}的优惠券` }
    if (probability === '') return { at, message: `请输入${rewardName}的中奖率` }
  }
}

/** Whole days, the earlier one first, however they were chosen. */
export function daysOf(start?: number, end?: number) {
  const [first, last] = start && end && start > end ? [end, start] : [start, end]
  return { startTime: first && startOfDay(first), endTime: last && endOfDay(last) }
}

/** Hours of one day, the earlier one first. */
export const hoursOf = ({ startTime, endTime }: DrawHours): DrawHours =>
  startTime > endTime ? { startTime: endTime, endTime: startTime } : { startTime, endTime }

/** What is sent: nothing that was left empty. */
export const drawForm = ({ rewardList, ...draw }: DrawForm): DrawForm => ({
  ...draw,
  rewardList: rewardList.map(prize => ({ ...prize, maxNum: prize.maxNum || undefined })),
})

/*
 * Lets an enterprise make, look up and delete its lotteries and see what came of them. A draw
 * keeps its prizes in an ordered list and a turn records the place it won there, so the order of
 * rewardList ties statistics and winners to the prizes. Turns are read and deleted here, not made.
 */
import { leavesBlanks, prizeFault } from '@/store/draw/rules'
import type { DrawConfig, DrawStats, WinningRow } from '@/store/draw/types'
import { get, getPage, post } from '../api'
import { add, newestFirst, ofTenant, own, remove } from '../core/data'
import { filled, list, number, oneOf, optional, text } from '../core/fields'
import { refuse } from '../core/refusal'
import { couponOf, definitionOf } from '../coupons/coupons'
import { draws, turns, type Draw } from './draws'

const one = { fields: { id: filled } }

getPage('/api/lucky/queryDrawConfigList', {}, (_, { tenant }) =>
  draws
    .filter(ofTenant(tenant.id))
    .sort(newestFirst)
    .map(({ id, name, startTime, endTime }) => ({ id, name, startTime, endTime })),
)

get('/api/lucky/queryDrawConfigDetail/', one, ({ id }, session): DrawConfig => {
  const { enoughNum, number, winningRule, startTime, endTime, rewardList, timeList } = own(draws, id, session)
  // The ids come from the position in timeList and are made for the answer alone.
  const times = timeList.map((hours, at) => ({ ...hours, id: `${id}-${at}` }))
  return { enoughNum, number, winningRule, startTime: startTime!, endTime: endTime!, rewards: rewardList, times }
})

const prize = {
  rewardName: filled,
  couponId: filled,
  name: text,
  maxNum: optional(text),
  // Checked as a number but kept as a string, so the rules below convert it again.
  probability: (value: unknown, name: string) => String(number(value, name)),
}

post(
  '/api/lucky/saveDrawConfig',
  {
    right: '3300',
    fields: {
      blockNum: number,
      enoughNum: number,
      number,
      winningRule: oneOf('1', '2'),
      startTime: number,
      endTime: number,
      remark: text,
      rewardList: list(prize),
      timeList: list({ startTime: filled, endTime: filled }),
    },
  },
  ({ blockNum, ...form }, session) => {
    // Inside this handler number is the form's field and hides the imported parser.
    const { rewardList, startTime, endTime, enoughNum, number } = form
    if (![3, 5, 7].includes(blockNum) || rewardList.length !== blockNum) refuse('奖品数量不正确')
    const fault = prizeFault(rewardList)
    if (fault) refuse(fault.message)
    // A negative chance is refused separately, as it could mask an excess: 120 and -30 add up to
    // only 90.
    if (!leavesBlanks(rewardList) || rewardList.some(({ probability }) => Number(probability) < 0))
      refuse('中奖率总合需<100%')
    if (!(enoughNum >= 0) || number < 1 || startTime > endTime) refuse('请检查活动设置')
    // The result is dropped; the call is there for its check. It runs before add, so that a
    // failure stores no draw.
    for (const { couponId } of rewardList) couponOf(couponId, session)
    add(draws, {
      ...form,
      blockNum: blockNum as Draw['blockNum'],
      name: `实付满${enoughNum}元抽奖`,
      tenantId: session.tenant.id,
      createdDate: Date.now(),
      views: 0,
    })
  },
)
post('/api/lucky/deleteDrawConfig/', { right: '3300', ...one }, ({ id }, session) => {
  const gone = own(draws, id, session)
  remove(draws, draw => draw === gone)
  // Turns are tied to their draw by drawId alone and would otherwise be left behind.
  remove(turns, ({ drawId }) => drawId === id)
})

/* What has come of it */

const winners = ({ id }: Draw) => turns.filter(({ drawId, won }) => drawId === id && won !== undefined)

get('/api/lucky/statDrawData/', one, ({ id }, session): DrawStats => {
  const draw = own(draws, id, session)
  const won = winners(draw)
  return {
    endTime: Date.now(),
    views: draw.views,
    joinTimes: turns.filter(({ drawId }) => drawId === id).length,
    lotteryTimes: won.length,
    rewards: draw.rewardList.map(({ couponId, rewardName, maxNum }, at) => {
      // won is a place counted from 0, so 0 is a win of the first prize and must not be taken for
      // a blank.
      const lotteryTimes = won.filter(turn => turn.won === at).length
      // Without maxNum there is no limit and so no surplus. A maxNum of 50 with 12 won leaves 38;
      // more wins than maxNum give 0.
      const surplusNum = maxNum ? Math.max(0, Number(maxNum) - lotteryTimes) : undefined
      return { ...definitionOf({ couponDefineId: couponId }), id: `${id}-${at}`, rewardName, lotteryTimes, surplusNum }
    }),
  }
})

getPage('/api/lucky/winningList/', one, ({ id }, session) => {
  const draw = own(draws, id, session)
  return winners(draw)
    .sort(newestFirst)
    .map(({ won, drawId: _, ...turn }): WinningRow => ({ ...turn, couponName: draw.rewardList[won!].name }))
})

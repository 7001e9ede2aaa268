/*
 * Answers the takeaway dashboard: today so far, a curve over the day, analyses of past periods and
 * a ranking of goods. Figures start from `outOfHouse`, which keeps the paid takeaway bills of a
 * span. The history handlers get two such lists from `periods`, the span asked for and an earlier
 * one; small helpers turn a list into a number, and `wave` compares the two results. The member
 * analysis also searches the whole bill list, to tell who has bought before.
 */
import { DAY, formatDate, HOUR } from '@/core/date'
import { dividedBy, minus, plus, times, toCents } from '@/core/money'
import { midnight } from '@/store/dataCenter/rules'
import type {
  GoodsRank,
  HistoryPeriod,
  MemberAnalysis,
  OrderAnalysis,
  Overview,
  ServiceAnalysis,
  TrafficAnalysis,
} from '@/store/dataCenter/types'
import { isTakenBack } from '@/store/saleOrderList/rules'
import type { Session } from '../account/people'
import { get, getPage } from '../api'
import { bills, type Bill } from '../cashier/ledger'
import { figure, text } from '../core/fields'
import { income, sales, takings } from './reports'

/*
 * The takeaway's figures. Orders come from the bills; nobody counts visitors here, so there are a few for every order.
 */

const VISITORS = 6

type Question = { contrastDateType: string; queryDateType: string; customStartTime: number; customEndTime: number }
const fields = { contrastDateType: text, queryDateType: text, customStartTime: figure, customEndTime: figure }

/**
 * No shop is passed on, so the session alone decides whose bills are read.
 */
const outOfHouse = (session: Session, start: number, end: number) =>
  takings(session, { start, end }).filter(({ orderMethod }) => orderMethod === 'TAKE_OUT_FOOD')

/** A last day named by the midnight that begins it counts in full. */
const endOf = (time: number) => (new Date(time).setHours(0, 0, 0, 0) === time ? time + DAY - 1 : time)

/** The days asked for, and those with which they are compared. */
function periods(session: Session, { contrastDateType, queryDateType, customStartTime, customEndTime }: Question) {
  // Names not in this table, 'yesterday' among them, mean one day.
  const days = { last7Day: 7, last30Day: 30 }[queryDateType] ?? 1
  // A custom query without a start time falls back to the one-day span, so `endOf` never sees its
  // end time.
  const custom = queryDateType === 'custom' && customStartTime
  const start = custom ? customStartTime : midnight(days)
  // Past periods stop at the last millisecond before today, so today's unfinished day doesn't pull
  // them down.
  const end = custom ? endOf(customEndTime) : midnight(0) - 1
  // Only 'yesterday' shifts by one day; any other value shifts by a week. Both ends move alike, so
  // the compared span keeps its length.
  const back = (contrastDateType === 'yesterday' ? 1 : 7) * DAY
  return [outOfHouse(session, start, end), outOfHouse(session, start - back, end - back)] as const
}

/**
 * 3 of 12 gives 25. A whole of 0 gives 0 instead of a division by zero.
 */
const percent = (part: number, whole: number) => (whole ? toCents(times(dividedBy(part, whole), 100)) : 0)
/** From nothing to something is no percentage. */
const wave = (now: number, before: number) => (before || !now ? percent(minus(now, before), before) : undefined)

/** Without those that were given back whole. */
const valid = (some: Bill[]) => sales(some).filter(order => !isTakenBack(order)).length

/**
 * Counts buyers, not orders. A guest has no member id, so the bill's id stands in and each guest
 * order is a person: two orders of one member and one guest order make 2.
 */
const people = (some: Bill[]) => new Set(sales(some).map(({ memberId, id }) => memberId ?? id))
/**
 * Income already has refunds taken off, while the divisor leaves out orders given back whole. 90
 * over 3 valid orders is 30; with no valid order the result is 0.
 */
const perOrder = (some: Bill[]) => (valid(some) ? toCents(dividedBy(income(some), valid(some))) : 0)
/**
 * Orders later given back count too, since their buyers did visit.
 */
const visitors = (some: Bill[]) => sales(some).length * VISITORS
/**
 * There are never more people than sales, so this can't exceed one in six: 12 orders by 12 buyers
 * are 12 of 72, about 16.67.
 */
const ratio = (some: Bill[]) => percent(people(some).size, visitors(some))

get('/api/dataCenterOverviewNow', { fields }, ({ contrastDateType }, session): Overview => {
  const back = (contrastDateType === 'yesterday' ? 1 : 7) * DAY
  // Both ends move back together, so at 15:00 today's figures meet those of the earlier day up to
  // 15:00, not a whole day.
  const [now, before] = [0, back].map(ago => outOfHouse(session, midnight(0) - ago, Date.now() - ago))
  const expected = (some: Bill[]) => toCents(times(income(some), 0.94)) // what is left after the platform's fee
  // The waves are changes in percent: 120 after 100 is 20, 0 after 0 is 0, and 5 after 0 is
  // undefined.
  return {
    time: Date.now(),
    todayPredictMoney: expected(now),
    predictMoneyWave: wave(expected(now), expected(before)),
    todayOrderMoney: income(now),
    orderMoneyWave: wave(income(now), income(before)),
    todayOrderNum: valid(now),
    orderNumWave: wave(valid(now), valid(before)),
    todayViewNum: visitors(now),
    viewNumWave: wave(visitors(now), visitors(before)),
    todayOrderRatio: `${ratio(now)}%`,
    orderRatioWave: wave(ratio(now), ratio(before)),
  }
})

get('/api/dataCenterPredictEcharts', { fields }, ({ contrastDateType }, session) => {
  const back = (contrastDateType === 'yesterday' ? 1 : 7) * DAY
  // Even hours from 0 to 24. The thirteenth point is needed for the last two hours of the day.
  const hours = Array.from({ length: 13 }, (_, at) => at * 2)
  // Each point is the running total since midnight, not the takings of two hours. With `ago` 0 the
  // hours still to come are dropped, so at 15:00 today's line ends at 14:00 with 8 points, while
  // the compared day is drawn in full.
  const curve = (name: string, ago: number, color: string) => ({
    name,
    type: 'line',
    smooth: true,
    showSymbol: false,
    itemStyle: { color },
    lineStyle: { type: 'dashed', color },
    data: hours
      .map(hour => midnight(0) + hour * HOUR)
      .filter(time => ago || time <= Date.now())
      .map(time => income(outOfHouse(session, midnight(0) - ago, time - ago))),
  })
  return {
    eData: {
      tooltip: { trigger: 'axis' },
      grid: { left: 8, right: 16, top: 16, bottom: 8, containLabel: true },
      xAxis: { type: 'category', boundaryGap: false, data: hours.map(hour => `${hour}:00`) },
      yAxis: { type: 'value' },
      series: [curve('今日', 0, '#1a73e8'), curve('对比', back, '#bf540b')],
    },
  }
})

get('/api/dataCenterHisOrderAys', { fields }, (question, session): OrderAnalysis => {
  const [now, before] = periods(session, question)
  return {
    orderMoney: income(now),
    orderMoneyWave: wave(income(now), income(before)),
    orderNum: valid(now),
    orderNumWave: wave(valid(now), valid(before)),
    avPerOrder: perOrder(now),
    avPerOrderWave: wave(perOrder(now), perOrder(before)),
  }
})

get('/api/dataCenterHisFlowAys', { fields }, (question, session): TrafficAnalysis => {
  const [now, before] = periods(session, question)
  // `&&` returns its left side when that is falsy, so a ratio of zero goes out as the number 0,
  // not as text with a percent sign.
  return {
    viewNum: visitors(now),
    viewNumWave: wave(visitors(now), visitors(before)),
    orderRatio: ratio(now) && `${ratio(now)}%`,
    orderRatioWave: wave(ratio(now), ratio(before)),
  }
})

get('/api/dataCenterHisMemberAys', { fields }, (question, session): MemberAnalysis => {
  const [now] = periods(session, question)
  const all = people(now)
  // With no bills this is Infinity. Every earlier bill then counts as known, but `all` is empty,
  // so all the figures come out as 0.
  const first = Math.min(...now.map(({ createdDate }) => createdDate))
  // Looks at all bills, not just takeaway ones, so a member who ate in before is an old one.
  // Guests come out as new: `people` names them by bill id, and this set holds member ids.
  const known = new Set(bills.filter(bill => bill.createdDate < first).map(({ memberId }) => memberId))
  const oldMembers = [...all].filter(id => known.has(id)).length
  const newMembers = all.size - oldMembers
  return {
    orderMembers: all.size,
    newMembers,
    newMemberRatio: percent(newMembers, all.size),
    oldMembers,
    oldMemberRatio: percent(oldMembers, all.size),
  }
})

get('/api/dataCenterHisServiceAys', { fields }, (question, session): ServiceAnalysis => {
  const [now, before] = periods(session, question)
  // One reversed bill to 20 sales gives 5.
  const cancelled = (some: Bill[]) => percent(some.filter(({ beReversed }) => beReversed).length, sales(some).length)
  return {
    shopFaultRatio: cancelled(now),
    shopFaultWave: wave(cancelled(now), cancelled(before)),
    overtimeRatio: 0,
    overtimeRatioWave: 0,
    negativeCommentRatio: 0,
    negativeCommentRatioWave: 0,
  }
})

/**
 * Tells a named period from any other text. `periods` would read an unknown name as yesterday,
 * whereas the goods ranking must fall back to today.
 */
const PERIODS: HistoryPeriod[] = ['yesterday', 'last7Day', 'last30Day', 'custom']

/** Best first. Without a time it is what is sold today. */
getPage(
  '/api/dataCenterOfGoods',
  { fields: { ...fields, startTime: figure, endTime: figure, startPeriod: text, endPeriod: text } },
  ({ startTime, endTime, startPeriod, endPeriod, ...question }, session) => {
    const asked = PERIODS.includes(question.queryDateType as HistoryPeriod)
    // A start time wins over a named period, and today comes last.
    const some = startTime
      ? outOfHouse(session, startTime, endOf(endTime))
      : asked
        ? periods(session, question)[0]
        : outOfHouse(session, midnight(0), Date.now())
    // Times in HH:mm have a fixed width, so comparing them as text follows the clock; both limits
    // are included. For a slot from 22:00 to 02:00, 23:15 passes by its start, 01:30 by its end,
    // and 12:00 by neither.
    const inSlot = ({ createdDate }: Bill) => {
      const time = formatDate(createdDate, 'HH:mm')
      if (!startPeriod) return true
      const [after, until] = [time >= startPeriod, time <= endPeriod]
      return startPeriod <= endPeriod ? after && until : after || until // over midnight
    }
    const ranks = new Map<string, GoodsRank & { buyers: string[] }>()
    for (const bill of some.filter(inSlot))
      for (const { goodsId = '', goodsName = '', amount, skus } of bill.goods ?? []) {
        // Name and picture come from the first bill that has the goods; later bills add only to
        // the numbers.
        const rank = ranks.get(goodsId) ?? {
          id: goodsId,
          goodsName,
          coverPic: skus[0]?.coverPic,
          saleAmount: 0,
          saleMoney: 0,
          buyers: [],
        }
        rank.saleAmount += amount
        rank.saleMoney = plus(rank.saleMoney, ...skus.map(({ saleMoney }) => saleMoney))
        rank.buyers.push(bill.memberId ?? bill.id)
        ranks.set(goodsId, rank)
      }
    return [...ranks.values()]
      .sort((one, other) => other.saleAmount - one.saleAmount)
      .map(({ buyers, ...rank }) => {
        const people = new Set(buyers)
        // An id whose first and last places differ was pushed more than once. Buyers a, b, a give
        // 2 people and 1 repeat.
        const countRepeat = [...people].filter(id => buyers.indexOf(id) !== buyers.lastIndexOf(id)).length
        // The raw list of buyers was split off above, so it doesn't go out with the answer.
        return { ...rank, orderMember: people.size, countRepeat, countRecommend: 0 }
      })
  },
)

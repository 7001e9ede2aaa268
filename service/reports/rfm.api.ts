/*
 * Answers requests for the counts per segment, for the members of one segment and for the settings
 * behind them. The figures are not stored: analyse works them out on request from the bills, by
 * the settings and the time of the last count, so they stay put until refresh moves that time on.
 * Saving replaces config alone and may bring the next count closer, while used keeps the settings
 * of the last one.
 */
import { isDeepStrictEqual } from 'node:util'
import { DAY } from '@/core/date'
import { dividedBy, plus, toCents } from '@/core/money'
import { RANGES, SEGMENTS, segmentOf } from '@/store/rfm/rules'
import type { Averages, RfmConfig, RfmLevelMember, RfmStat, SegmentId } from '@/store/rfm/types'
import type { Session } from '../account/people'
import { get, getPage, post } from '../api'
import { figure, flag, number, oneOf, text, texts } from '../core/fields'
import { refuse } from '../core/refusal'
import { members } from '../members/members'
import { analysisOf, NO_AVERAGES, purchases, refresh } from './rfm'

const HALF_HOUR = 1_800_000

/* The analysis */

interface Rated extends RfmLevelMember, Averages {
  segment: SegmentId
}

/**
 * A count of 0 gives 0, so a member who bought nothing in the range has a unitPrice and a freq of
 * 0 instead of a division by zero.
 */
const perOne = (sum: number, count: number) => (count ? toCents(dividedBy(sum, count)) : 0)

/** Of those who came within the range. */
function averagesOf(rows: Averages[]): Averages {
  // Members without a purchase in the range would pull the averages down: frequencies of 4, 2 and
  // 0 average 3 here, not 2. With no buyers at all, the three averages are 0.
  const buyers = rows.filter(({ frequency }) => frequency)
  const average = (name: keyof Averages) => perOne(plus(...buyers.map(row => row[name])), buyers.length)
  return { recency: average('recency'), frequency: average('frequency'), monetary: average('monetary') }
}

function analyse(session: Session) {
  const { used, refreshTime } = analysisOf(session)
  // Ends at refreshTime and not now, so that bills made since the last count do not show up in one
  // figure before the others.
  const bought = purchases(session, used.bizScope, refreshTime)
  const rows = members
    .filter(({ tenantId, createdDate }) => tenantId === session.tenant.id && createdDate <= refreshTime)
    .map(({ id: memberId, memberName = '', mobileNo, avatar = '', createdDate }) => {
      const hers = bought.filter(purchase => purchase.memberId === memberId)
      const recent = hers.filter(({ time }) => time > refreshTime - used.rangeDays * DAY)
      // Looks at the whole year that purchases covers, not just the range, so a member can have a
      // last visit and still a frequency of 0. Math.max of nothing would be -Infinity, hence
      // undefined.
      const lastConsumeTime = hers.length ? Math.max(...hers.map(({ time }) => time)) : undefined
      const frequency = recent.length
      const monetary = plus(...recent.map(({ money }) => money))
      return {
        memberId,
        memberName,
        mobileNo,
        avatar,
        createdDate,
        lastConsumeTime,
        recency: (refreshTime - (lastConsumeTime ?? 0)) / DAY,
        frequency,
        monetary,
        unitPrice: perOne(monetary, frequency),
        freq: perOne(used.rangeDays, frequency),
      }
    })
  // With automatic averages off, the settings themselves carry the three thresholds.
  const average = used.autoAcCalc ? averagesOf(rows) : used
  // Whoever has no purchase within the year skips segmentOf, since her recency is then counted
  // from 1970 and means nothing.
  const rated = rows.map((row): Rated => ({
    ...row,
    segment: row.lastConsumeTime ? segmentOf(row, average) : 'unConsumeMm',
  }))
  return { average, rated, used, refreshTime }
}

/** The important members beside the others, by what they have in common. */
function segmentChart(count: (id: SegmentId) => number) {
  // The ids must come in the order of the categories on the x axis, as bars are matched to them by
  // position.
  const bars = (name: string, ids: SegmentId[]) => ({
    name,
    type: 'bar',
    px2rem_barMaxWidth: 22,
    label: { show: true, position: 'top', px2rem_fontSize: 12 },
    data: ids.map(count),
  })
  const axisLabel = { px2rem_fontSize: 12 }
  return {
    color: ['#1a73e8', '#a3c4f5'],
    legend: { px2rem_top: 8, textStyle: { px2rem_fontSize: 12 } },
    tooltip: { trigger: 'axis' },
    grid: { px2rem_left: 12, px2rem_right: 12, px2rem_top: 52, px2rem_bottom: 8, containLabel: true },
    xAxis: { type: 'category', data: ['价值', '保持', '发展', '挽留'], axisLabel },
    yAxis: { type: 'value', minInterval: 1, axisLabel },
    series: [
      bars('重要会员', ['impValueMm', 'impKeepMm', 'impExpandMm', 'impDetainMm']),
      bars('一般会员', ['cmlValueMm', 'cmlKeepMm', 'cmlExpandMm', 'cmlDetainMm']),
    ],
  }
}

function stat(session: Session): RfmStat {
  const { rated, used, refreshTime } = analyse(session)
  const count = (id: SegmentId) => rated.filter(({ segment }) => segment === id).length
  return {
    noData: rated.every(({ segment }) => segment === 'unConsumeMm'),
    refreshTime,
    rangeDays: used.rangeDays,
    ...Object.fromEntries(SEGMENTS.map(({ id }) => [id, count(id)])),
    eData: segmentChart(count),
  }
}

function recount(session: Session) {
  // refresh changes the stored analysis in place, so stat finds the new time and settings when it
  // looks the analysis up again.
  refresh(analysisOf(session))
  return stat(session)
}

get('/api/statRFMData', {}, (_, session) => {
  const found = stat(session)
  return found.noData ? recount(session) : found // the first sale is not kept waiting
})
post('/api/refreshRfmData', {}, (_, session) => recount(session))

getPage(
  '/api/queryRFMLevelMemberList',
  {
    fields: {
      type: text,
      sortBy: oneOf('monetary', 'frequency', 'recency'),
      sortDir: oneOf('', 'asc', 'desc'),
    },
  },
  ({ type, sortBy, sortDir }, session) => {
    const rows = analyse(session).rated.filter(({ segment }) => segment === type)
    // The shorter ago, the higher she stands.
    const worth = (row: Rated) => (sortBy === 'recency' ? (row.lastConsumeTime ?? 0) : row[sortBy])
    // An empty direction makes all comparisons 0, and as sorting is stable the rows keep the order
    // of the members table.
    const sign = { asc: 1, desc: -1, '': 0 }[sortDir]
    return rows.sort((one, other) => sign * (worth(one) - worth(other)))
  },
)

/* Settings */

get('/api/queryRfmConfig', {}, (_, session): RfmConfig => {
  const { config } = analysisOf(session)
  return config.autoAcCalc ? { ...config, ...analyse(session).average } : config
})

post(
  '/api/saveRFMConfig',
  {
    fields: {
      autoAcCalc: flag,
      recency: figure,
      frequency: figure,
      monetary: figure,
      rangeDays: number,
      bizScope: texts,
      takeaway: flag,
    },
  },
  ({ bizScope, takeaway, ...config }, session) => {
    if (!RANGES.some(({ value }) => value === config.rangeDays)) refuse('请选择查询数据范围')
    // Takeaway alone does not pass, as it is added to the scopes further down.
    if (!bizScope.length) refuse('请开启至少一项统计业务')
    const analysis = analysisOf(session)
    // A new object is needed: after a refresh, config and used are the same one, and a change in
    // place would alter both. Automatic averages store zeros, so that leftover thresholds do not
    // count as a change.
    analysis.config = {
      ...config,
      ...(config.autoAcCalc && NO_AVERAGES),
      bizScope: [...bizScope, ...(takeaway ? ['takeaway'] : [])].join(','),
    }
    const needRefresh = !isDeepStrictEqual(analysis.config, analysis.used)
    // The earlier time wins: a count due in 10 minutes stays there, one due in 5 hours moves to 30
    // minutes from now, and saving again does not put it off.
    if (needRefresh) analysis.due = Math.min(analysis.due, Date.now() + HALF_HOUR)
    return { needRefresh }
  },
)

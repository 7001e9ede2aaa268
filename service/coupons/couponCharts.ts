import { DAY, formatDate } from '@/core/date'

/** One line of a chart: its name in the legend, and when its events happened. */
export interface Line {
  name: string
  times: number[]
}

const COLOURS = ['#ea704e', '#6853ff', '#5bc086', '#40c8f2']
const MONTH = 31
/** The days are told apart by month and day. */
const MOST_DAYS = 365

/** The styles by which the app words the legend: a mark in the line's colour, a name, and figures under it. */
const rich = {
  a: { fontSize: 13, padding: [0, 0, 0, 4] },
  b: { fontSize: 13, fontWeight: 'bold', padding: [6, 0, 0, 0] },
  c: { fontSize: 12, padding: [6, 0, 0, 0] },
  x: { fontSize: 12, padding: [4, 0, 0, 0] },
  uc: { width: 12 },
  ...Object.fromEntries(
    COLOURS.map((backgroundColor, at) => [`ic${at + 1}`, { width: 8, height: 8, borderRadius: 4, backgroundColor }]),
  ),
}

/** What happened on each day, as the options of a chart. Without a period it shows the last month. */
export function dailyChart(lines: Line[], { from, to = Date.now() }: { from?: number; to?: number } = {}) {
  const days = from ? Math.min(MOST_DAYS, Math.floor((to - from) / DAY) + 1) : MONTH
  const dates = Array.from({ length: days }, (_, at) => formatDate(to - (days - 1 - at) * DAY, 'MM-dd'))
  const onDay = (times: number[], date: string) =>
    times.filter(time => time <= to && time > to - days * DAY && formatDate(time, 'MM-dd') === date).length
  return {
    color: COLOURS,
    legend: { data: lines.map(({ name }) => name), icon: 'none', itemWidth: 0, itemGap: 16, textStyle: { rich } },
    tooltip: { trigger: 'axis' },
    grid: { left: 8, right: 16, top: 80, bottom: 8, containLabel: true },
    xAxis: { type: 'category', boundaryGap: false, data: dates },
    yAxis: { type: 'value', minInterval: 1 },
    series: lines.map(({ name, times }, at) => ({
      name,
      type: 'line',
      showSymbol: false,
      stack: 'abcd'[at],
      areaStyle: {},
      data: dates.map(date => onDay(times, date)),
    })),
  }
}

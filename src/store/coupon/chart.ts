import type { CouponStatistics } from './types'

/** A line of a chart: its colour as red, green and blue, and the figures that stand under its name. */
export interface ChartLine {
  name: string
  colour: string
  figures: string[]
}

export const ORANGE = '234, 110, 76'
export const VIOLET = '104, 83, 255'
export const GREEN = '91, 192, 134'
const BLUE = '64, 200, 242'

/** What becomes of a coupon that is given out; only an expansion coupon grows. */
export function fateLines(counts: CouponStatistics['cData'] = {}, grows = false): ChartLine[] {
  const { newReceiveCount = 0, oldReceiveCount = 0, newWriteOffCount = 0, oldWriteOffCount = 0 } = counts
  const grown = { name: '膨胀', colour: BLUE, figures: [`次数：${counts.expandCount ?? 0}`] }
  return [
    { name: '领取', colour: ORANGE, figures: [`新客：${newReceiveCount}`, `老客：${oldReceiveCount}`] },
    { name: '核销', colour: VIOLET, figures: [`新客：${newWriteOffCount}`, `老客：${oldWriteOffCount}`] },
    { name: '转赠', colour: GREEN, figures: [`次数：${counts.couponTransferCount ?? 0}`] },
    ...(grows ? [grown] : []),
  ]
}

interface Options {
  grid?: object
  series?: { name?: string }[]
}

/** The service's options with a filled area under each line. The names with their figures stand outside the chart. */
export function areaOptions({ grid, series = [], ...options }: Options, lines: ChartLine[]) {
  return {
    ...options,
    legend: { show: false },
    grid: { ...grid, top: 24 },
    series: [series].flat().map(one => {
      const { colour = ORANGE } = lines.find(({ name }) => name === one?.name) ?? {}
      const colorStops = [
        { offset: 0, color: `rgba(${colour}, 0.5)` },
        { offset: 1, color: 'rgba(255, 255, 255, 0.12)' },
      ]
      return {
        ...one,
        color: `rgb(${colour})`,
        areaStyle: { color: { type: 'linear', x: 0, y: 0, x2: 0, y2: 1, colorStops } },
      }
    }),
  }
}

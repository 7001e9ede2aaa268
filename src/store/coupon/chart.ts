import type { CouponStatistics } from './types'

/** A line of a chart: its colour as red, green and blue, and the figures that stand under its name. */
export interface ChartLine {
  name: string
  /** The key by which the service marks it; without one it is told by its place. */
  stack?: string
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
  const grown = { name: '膨胀', stack: 'd', colour: BLUE, figures: [`次数：${counts.expandCount ?? 0}`] }
  return [
    { name: '领取', stack: 'a', colour: ORANGE, figures: [`新客：${newReceiveCount}`, `老客：${oldReceiveCount}`] },
    { name: '核销', stack: 'b', colour: VIOLET, figures: [`新客：${newWriteOffCount}`, `老客：${oldWriteOffCount}`] },
    { name: '转赠', stack: 'c', colour: GREEN, figures: [`次数：${counts.couponTransferCount ?? 0}`] },
    ...(grows ? [grown] : []),
  ]
}

export interface AreaOptions {
  legend?: object | null
  grid?: object | null
  series?: { stack?: string }[] | null
}

/** The service's options with a filled area under each line. Names that stand `outside` the chart need no legend in it. */
export function areaOptions({ series, ...options }: AreaOptions, lines: ChartLine[], outside: boolean) {
  return {
    ...options,
    ...(outside && { legend: { show: false }, grid: { ...options.grid, top: 24 } }),
    series: [series ?? []].flat().map((one, at) => {
      const line = lines.find(({ stack }, place) => (stack ? stack === one?.stack : place === at))
      if (!line) return one
      const { colour } = line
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

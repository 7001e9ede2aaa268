import { cleanHtml } from '@/core/html'

const COMMON_KINDS = ['line', 'bar', 'pie']
const RARE_PARTS =
  /"(radar|polar|geo|calendar|singleAxis|parallel|dataset|dataZoom|visualMap|markPoint|markLine|markArea|graphic|toolbox|timeline|brush|aria)":/

interface Options {
  series?: { type?: string } | { type?: string }[]
}

export const isCommon = (options: Options) =>
  [options.series ?? []].flat().every(({ type = 'line' }) => COMMON_KINDS.includes(type)) &&
  !RARE_PARTS.test(JSON.stringify(options))

interface Tip {
  formatter?: unknown
}

/** A tip is drawn as HTML, in which data take the place of "{b}": it has no addresses. */
const cleanTip = (tip: Tip) => ({
  confine: true, // a phone has no room beside a chart
  ...tip,
  ...(typeof tip.formatter === 'string' && { formatter: cleanHtml(tip.formatter, ['href', 'src']) }),
  extraCssText: undefined,
})

/** What leaves the page, or puts its texts into it as markup. */
const ACTING = ['link', 'sublink', 'dataView']

/** Options are data: functions, links and what would act in the page are left out. */
export const dataOnly = (options: object): object =>
  JSON.parse(
    JSON.stringify(options, (key, value) => {
      if (ACTING.includes(key)) return
      if (key !== 'tooltip' || !value) return value
      return Array.isArray(value) ? value.map(cleanTip) : cleanTip(value)
    }),
  )

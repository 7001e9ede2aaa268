import { BarChart, LineChart, PieChart } from 'echarts/charts'
import { GridComponent, LegendComponent, TitleComponent, TooltipComponent } from 'echarts/components'
import { init, use } from 'echarts/core'
import { LegacyGridContainLabel } from 'echarts/features'
import { SVGRenderer } from 'echarts/renderers'
import 'echarts/theme/v5.js'
import { insist } from '@/core/polling'
import { dataOnly, isCommon } from './options'

use([BarChart, LineChart, PieChart])
use([GridComponent, LegendComponent, TitleComponent, TooltipComponent, LegacyGridContainLabel, SVGRenderer])

/** Whatever a service may send can be drawn; what few charts need is fetched for those. */
export async function prepare(options: object) {
  if (!isCommon(options)) await insist(() => import('echarts'))
  // The service writes its options for the renderer before this one, in which rich text did not inherit.
  return { richInheritPlainLabel: false, ...dataOnly(options) }
}

export const createChart = (element: HTMLElement) => init(element, 'v5', { renderer: 'svg' })

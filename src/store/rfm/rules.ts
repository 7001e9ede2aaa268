import { isEmpty, rangeDaysFunt } from '@/core/text'
import type { Averages, RfmConfig, RfmForm, RfmMemberQuery, RfmSegment, RfmSettings, Scope, SegmentId } from './types'

interface Segment extends Omit<RfmSegment, 'value'> {
  /** Better than the average in recency, frequency and amount; absent for those who have never bought. */
  better?: [recency: boolean, frequency: boolean, monetary: boolean]
}

const IMPORTANT: Segment[] = [
  {
    id: 'impValueMm',
    text: '重要价值会员',
    better: [true, true, true],
    tips: '最近消费时间近、消费频次和消费金额都很高，需要提供VIP服务',
  },
  {
    id: 'impKeepMm',
    text: '重要保持会员',
    better: [false, true, true],
    tips: '最近消费时间较远，但消费频次和金额都很高，说明这是个一段时间没来的忠诚会员，我们需要主动和他保持联系',
  },
  {
    id: 'impExpandMm',
    text: '重要发展会员',
    better: [true, false, true],
    tips: '最近消费时间较近、消费金额高但频次不高，忠诚度不高，很有潜力的用户，必须重点发展',
  },
  {
    id: 'impDetainMm',
    text: '重要挽留会员',
    better: [false, false, true],
    tips: '最近消费时间较远、消费频次不高，但消费金额高的会员，可能是将要流失或者已经要流失的会员，应当给予挽留措施',
  },
]
const COMMON: Segment[] = [
  {
    id: 'cmlValueMm',
    text: '一般价值会员',
    better: [true, true, false],
    tips: '最近消费时间较近、消费频次高，但消费金额低的会员，该类会员应尽量提高其单笔成交额，如向其推荐新产品、配套产品等',
  },
  {
    id: 'cmlKeepMm',
    text: '一般保持会员',
    better: [false, true, false],
    tips: '最近消费时间较远、消费金额较低，但消费频率较高的会员，该类会员可视情況主动联系，并尽量考虑提升其单笔成交额',
  },
  {
    id: 'cmlExpandMm',
    text: '一般发展会员',
    better: [true, false, false],
    tips: '最近消费时间较近，但消费频率、消费金额均较低的客户，该类客户可视情况发展',
  },
  {
    id: 'cmlDetainMm',
    text: '一般挽留会员',
    better: [false, false, false],
    tips: '最近消费时间较远、消费金额较低、消费频率也比较低的客户，该类消费即将流失/已经流失，且挽留后带来的收益不高',
  },
]
const NEVER: Segment = {
  id: 'unConsumeMm',
  text: '从未消费会员',
  tips: '最近一年从末消费的会员，可以根据会员的注册时间是否有必要激活或挽留',
}

export const SEGMENT_GROUPS = [IMPORTANT, COMMON, [NEVER]]
export const SEGMENTS = SEGMENT_GROUPS.flat()

/** Where a member belongs who has bought something. */
export function segmentOf({ recency, frequency, monetary }: Averages, average: Averages): SegmentId {
  const isBetter = [recency < average.recency, frequency > average.frequency, monetary > average.monetary]
  return SEGMENTS.find(({ better }) => better?.every((one, at) => one === isBetter[at]))!.id
}

/** The order of a list steps from up to down to none. */
export const nextDirection = (sortDir: RfmMemberQuery['sortDir']) =>
  (({ asc: 'desc', desc: '', '': 'asc' }) as const)[sortDir]

/** The segment that the address names; one that cannot be read names none. */
export function readSegment(data = ''): Partial<RfmSegment> {
  try {
    const segment = JSON.parse(decodeURIComponent(data))
    return segment && typeof segment === 'object' ? segment : {}
  } catch {
    return {}
  }
}

const PREFIX = 'px2rem_'

/**
 * The service marks sizes that grow with the screen: "px2rem_fontSize" is a `fontSize` on a screen 375 px wide, and
 * `fit` tells what it is on this one.
 */
export function fitSizes(options: unknown, fit: (size: number) => number): unknown {
  if (Array.isArray(options)) return options.map(one => fitSizes(one, fit))
  if (!options || typeof options !== 'object') return options
  const entries = Object.entries(options).map(([key, value]) => [key, fitSizes(value, fit)] as const)
  const fitted = entries
    .filter(([key]) => key.startsWith(PREFIX))
    .map(([key, value]) => [key.slice(PREFIX.length), fit(Number(value))])
  return Object.fromEntries([...entries, ...fitted])
}

/* Settings */

export const SCOPES: { name: Scope; label: string }[] = [
  { name: 'orderPay', label: '消费结账统计' },
  { name: 'writeOffCard', label: '会员卡消费统计' },
  { name: 'collage', label: '拼团统计' },
  { name: 'videoCoupon', label: '视频活动统计' },
  { name: 'couponBag', label: '券包活动统计' },
]
export const RANGES = [7, 15, 30, 100, 365].map(value => ({ value, text: rangeDaysFunt(value) }))
/** What the field says until another range is chosen. */
export const rangeText = (days: number) => rangeDaysFunt(days) || RANGES[0].text

const NO_AVERAGES = { recency: '', frequency: '', monetary: '' }
const NO_SCOPES = {
  orderPay: false,
  writeOffCard: false,
  collage: false,
  videoCoupon: false,
  couponBag: false,
  takeaway: false,
}

/** What the settings screen begins with. Without settings of its own an enterprise counts tills, cards and takeaways. */
export function formOf(config?: RfmConfig | null): RfmForm {
  const scopes = config?.bizScope || 'orderPay,writeOffCard,takeaway'
  const { autoAcCalc = true, rangeDays = 7, recency = '', frequency = '', monetary = '' } = config ?? {}
  return {
    ...NO_SCOPES,
    ...Object.fromEntries(scopes.split(',').map(scope => [scope, true])),
    autoAcCalc,
    rangeDays,
    recency,
    frequency,
    monetary,
  }
}

/** The averages after the service's own were switched on or off: those it has stored, whichever way the switch went. */
export function averagesAfterSwitch(isAuto: boolean, config?: RfmConfig | null): Partial<RfmForm> {
  if (!config?.recency) return isAuto ? NO_AVERAGES : {}
  const { recency, frequency, monetary } = config
  return { recency, frequency, monetary }
}

const chosenScopes = (form: RfmForm) => SCOPES.map(({ name }) => name).filter(name => form[name])

/** Why the settings cannot be saved; nothing when they can. */
export function settingsFault(form: RfmForm) {
  if (!form.autoAcCalc) {
    if (isEmpty(form.recency)) return '消费天数不能为空'
    if (isEmpty(form.frequency)) return '消费次数不能为空'
    if (isEmpty(form.monetary)) return '消费金额不能为空'
  }
  if (!chosenScopes(form).length) return '请开启至少一项统计业务'
}

export const settingsOf = (form: RfmForm, tenantId: string): RfmSettings => ({
  ...form,
  tenantId,
  rangeDaysText: rangeText(form.rangeDays),
  bizScope: chosenScopes(form),
})

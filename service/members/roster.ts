import { DAY, formatDate } from '@/core/date'
import { floatSum } from '@/core/money'
import type { MemberInfo } from '@/store/member/types'
import type { Visit } from './members'

/** The first character of each letter, in the order in which Chinese is sorted by sound. */
const FIRST = '阿八嚓哒妸发旮哈丌咔垃妈拏噢妑七呥扨它穵夕丫帀'
const LETTERS = 'ABCDEFGHJKLMNOPQRSTWXYZ'
const bySound = new Intl.Collator('zh-CN-u-co-pinyin')

/** Under which letter a name stands in the roster. A digit is a letter of its own, and "#" is for all others. */
export function indexLetter(name: string) {
  const [first = ''] = name.trim().toUpperCase()
  if (/[0-9A-Z]/.test(first)) return first
  if (!/\p{Script=Han}/u.test(first)) return '#'
  return LETTERS[[...FIRST].filter(mark => bySound.compare(mark, first) <= 0).length - 1] ?? '#'
}

type Row = Pick<MemberInfo, 'fl' | 'memberName' | 'mobileNo'>

/** Digits come first and "#" last. */
export const inRosterOrder = (one: Row, other: Row) =>
  Number(one.fl === '#') - Number(other.fl === '#') ||
  (one.fl < other.fl ? -1 : Number(one.fl > other.fl)) ||
  bySound.compare(one.memberName || one.mobileNo, other.memberName || other.mobileNo)

/** What a member spent on each of the last days, as the options of a chart; nothing when she spent nothing. */
export function spendingChart(visits: Visit[], days: number) {
  const dates = Array.from({ length: days }, (_, at) => formatDate(Date.now() - (days - 1 - at) * DAY, 'M/d'))
  const since = Date.now() - days * DAY
  const recent = visits.filter(({ time }) => time > since)
  if (!recent.length) return
  const spent = dates.map(date =>
    floatSum(recent.filter(({ time }) => formatDate(time, 'M/d') === date).map(({ money }) => money)),
  )
  return {
    grid: { left: 8, right: 16, top: 40, bottom: 8, containLabel: true },
    tooltip: { trigger: 'axis' },
    xAxis: { type: 'category', data: dates },
    yAxis: { type: 'value', name: '消费(元)' },
    series: [{ name: '消费金额', type: 'bar', data: spent }],
  }
}

/*
 * Checks which headings termsOf gives a coupon and the lines under them. The sections are turned
 * into an object and compared whole, so a heading that should have been left out fails the case
 * too.
 */
import { expect, it } from 'vitest'
import { termsOf } from './terms'
import type { CouponTerms } from './types'

const at = (text: string) => new Date(`${text}T00:00:00`).getTime()

// The pair holds start and end, which are passed beside the coupon: 0 is none, while an end of -1
// is worded as for ever.
it.each<[string, Partial<CouponTerms>, [unknown, unknown], Record<string, string[]>]>([
  [
    'a limit is a rule',
    { canUseLimit: 'week', limitNum: 2 },
    [0, 0],
    { 使用规则: ['使用频率限制：每位顾客每周可用2张'] },
  ],
  ['no limit is none', { canUseLimit: 'week', limitNum: '0' }, [0, 0], {}],
  [
    'no limit is said beside other rules',
    { canUseLimit: 'day', limitNum: '', useWithCard: true, useBuyCard: true },
    [0, 0],
    { 使用规则: ['适用类型：可与储值卡同时使用并且购卡可用', '使用频率限制：每位顾客每天不限量'] },
  ],
  [
    'from the day after the receipt',
    { enoughNum: 0, expireDays: '-1,0,0', useStartType: 1 },
    [0, 0],
    { 使用条件: ['无门槛'], 有效期限: ['有效期：永久有效'], 生效时间: ['领券后第二天生效'] },
  ],
  ['only an end', { useStartType: 1 }, [0, at('2025-03-31')], { 有效期限: ['有效期：2025/03/31'] }],
  ['an end that never comes', {}, [at('2025-03-01'), -1], { 有效期限: ['有效期：2025/03/01-永久有效'] }],
])('%s', (_, coupon, [start, end], sections) =>
  expect(Object.fromEntries(termsOf(coupon, start, end).map(({ title, lines }) => [title, lines]))).toEqual(sections),
)

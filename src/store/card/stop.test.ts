/*
 * Pins when a card offers to be stopped or resumed, and what typed days yield with and without a
 * limit.
 */
import { expect, it } from 'vitest'
import { firstDays, stopAction, stopFault, stopText } from './stop'
import type { MemberCard } from './types'

it.each<[Partial<MemberCard>, string | undefined]>([
  [{}, '停卡'],
  [{ expireDay: '-1,0,0' }, undefined],
  [{ status: 'unopen' }, undefined],
  [{ cardType: 'store' }, undefined],
  [{ cardType: 'store', status: 'stop' }, '解除停卡'],
])('a time card in use, but %o: %s', (card, action) =>
  expect(stopAction({ cardType: 'time_interval', expireDay: '1,0,0', status: 'inuse', ...card })).toBe(action),
)

// With a limit, "0" is refused because it is falsy as a number; without one, an empty text passes.
// The text ignores the limit: 31 days against 30 still read 顺延31天 beside the fault.
it.each([
  [30, '30', undefined, '顺延30天'],
  [30, '31', '停卡最长不超过30天', '顺延31天'],
  [30, '0', '请填写大于0的天数', '请填写最大停卡时长'],
  [0, '', undefined, '不自动开卡'],
  [undefined, '5', undefined, '顺延5天'],
])('at most %s days, and %s are typed', (maxStopDay, days, fault, text) => {
  expect(stopFault(days, { maxStopDay })).toBe(fault)
  expect(stopText(days, { maxStopDay })).toBe(text)
})

it('opens with the longest stop', () => expect([firstDays({ maxStopDay: '30' }), firstDays({})]).toEqual(['30', '']))

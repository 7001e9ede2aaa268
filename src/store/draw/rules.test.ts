/*
 * Covers the rules of the lottery form: resizing the wheel, cutting names to fit, adding up the
 * rates, finding the first faulty prize, and ordering days and hours.
 */
import { expect, it } from 'vitest'
import { daysOf, fittingName, hoursOf, leavesBlanks, prizeFault, resized } from './rules'
import type { Prize, PrizeCount } from './types'

/**
 * A prize without a fault, so that a case names just what it breaks.
 */
const prize = (rest: Partial<Prize> = {}): Prize => ({
  rewardName: '咖啡',
  couponId: '1',
  name: '咖啡券',
  probability: '10',
  ...rest,
})

it('the wheel loses its last prizes, and each new one is a record of its own', () => {
  const seven = resized([prize(), prize(), prize({ rewardName: '蛋糕' })], 7)
  // Written to one new slot alone: if the blanks were one shared record, slots 3, 5 and 6 would
  // read "茶" too.
  seven[4].rewardName = '茶'
  expect(seven.map(({ rewardName }) => rewardName)).toEqual(['咖啡', '咖啡', '蛋糕', '', '茶', '', ''])
  // Shrinking to 3 drops "茶", and growing again brings back a blank, not the lost prize.
  expect(resized(resized(seven, 3), 5)[4].rewardName).toBe('')
})

// A Chinese character takes the room of two Latin ones: of seven prizes, six of the former or
// twelve of the latter fit.
it.each<[PrizeCount, string, string]>([
  [7, '八个汉字的奖品名', '八个汉字的奖'],
  [5, '八个汉字的奖品名', '八个汉字的奖品名'],
  [7, 'twelve chars and more', 'twelve chars'],
])('of %s prizes one may be called "%s": "%s"', (count, name, fitting) =>
  expect(fittingName(name, count)).toBe(fitting),
)

// Three times 33.33 is 99.99, which leaves 0.01 for blanks; 50, 30 and 20 fill the wheel. An empty
// rate counts as 0.
it.each([
  [['33.33', '33.33', '33.33'], true],
  [['50', '30', '20'], false],
  [['0.1', '', '99.89'], true],
])('rates of %s leave blanks: %s', (rates, leaves) =>
  expect(leavesBlanks(rates.map(probability => prize({ probability })))).toBe(leaves),
)

// The third prize never has a name. It is reported once the second passes, and otherwise the
// earlier fault wins. A rate of "0" is an answer, an empty one is not.
it.each<[Partial<Prize>, string | undefined]>([
  [{ rewardName: '', couponId: '' }, '请输入第2格的奖品名称'],
  [{ couponId: '' }, '请选择咖啡的优惠券'],
  [{ probability: '' }, '请输入咖啡的中奖率'],
  [{ probability: '0' }, undefined],
])('a prize like %o: %s', (rest, message) =>
  expect(prizeFault([prize(), prize(rest), prize({ rewardName: '' })])).toEqual(
    message ? { at: 1, message } : { at: 2, message: '请输入第3格的奖品名称' },
  ),
)

const at = (text: string) => new Date(text).getTime()

it('days and hours are put in order, and days count in full', () => {
  const [one, other] = [at('2025-03-01T15:00:00'), at('2025-03-09T08:00:00')]
  const days = { startTime: at('2025-03-01T00:00:00'), endTime: at('2025-03-09T23:59:59.999') }
  // Either order of the two moments gives the same span, from the first midnight to the last
  // millisecond of the later day.
  expect([daysOf(one, other), daysOf(other, one)]).toEqual([days, days])
  expect(daysOf(one)).toEqual({ startTime: days.startTime, endTime: undefined })
  expect(hoursOf({ startTime: '18:00', endTime: '09:00' })).toEqual({ startTime: '09:00', endTime: '18:00' })
})

/*
 * Checks the words and figures that the data pages show for periods, changes and repeat buyers.
 */
import { expect, it } from 'vitest'
import { changeOf, daysText, repurchaseRate } from './rules'

/**
 * Half past midnight on 1 January: counting back must cross both the month and the year, and seven
 * days reach from 25 to 31 December.
 */
const newYear = new Date('2027-01-01T00:30')

it.each([
  ['yesterday', '12-31 周四'],
  ['last7Day', '12-25 ~ 12-31'],
  ['last30Day', '12-02 ~ 12-31'],
  ['custom', ''],
] as const)('%s is %s on the first day of a year', (period, text) => expect(daysText(period, {}, newYear)).toBe(text))

it.each([
  [undefined, undefined],
  [0, '持平'],
  [12.5, '↑12.5%'],
  [-3, '↓3%'],
])('a change of %s reads %s', (wave, text) => expect(changeOf(wave)?.text).toBe(text))

it('knows no rate without buyers', () => {
  const row = { id: '1', goodsName: '面', saleAmount: 1, saleMoney: 1 }
  expect([repurchaseRate(row), repurchaseRate({ ...row, countRepeat: 1, orderMember: 3 })]).toEqual(['0.00%', '33.33%'])
})

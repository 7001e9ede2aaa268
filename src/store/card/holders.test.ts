/*
 * Checks how holders of a card are listed: grouped by initial, with their validity and with what
 * is left. Rows override a complete default holder.
 */
import { expect, it } from 'vitest'
import { byInitial, holderSurplus, holderValidity } from './holders'
import type { CardHolderRow } from './types'

const aHolder = (holder: Partial<CardHolderRow> = {}): CardHolderRow => ({
  id: 'M1',
  fl: 'A',
  cardCount: 1,
  cardStatus: 'inuse',
  ...holder,
})

it('joins holders of one initial across pages, and all that is no letter', () => {
  // 'b' comes first, so B leads; '王' and '7' fail the letter test and share '#'.
  const rows = ['b', 'A', 'B', '王', '7'].map(fl => aHolder({ fl }))
  expect(byInitial(rows).map(([initial, { length }]) => initial + length)).toEqual(['B2', 'A1', '#2'])
})

// More than one card hides every date, even a useEndTime of -1.
it.each<[Partial<CardHolderRow>, string]>([
  [{ cardCount: 2, useEndTime: -1 }, '共 2 张'],
  [{ useEndTime: -1 }, '永久有效'],
  [{ useEndTime: new Date('2027-05-01T12:00').getTime() }, '2027-05-01'],
  [{ expireDay: '1,0,0', cardStatus: 'unopen' }, '开卡后1年 到期'],
  [{ expireDay: '0,1,0', cardStatus: 'stop' }, '复卡后1月 到期'],
])('%o is valid: %s', (holder, text) => expect(holderValidity(aHolder(holder))).toBe(text))

// 100 / 8 gives 12.50 a use. 0.01 / 99 rounds to zero, so no price is shown, and a total of -1 is
// never divided by.
it.each<[Partial<CardHolderRow>, string, string]>([
  [{ storeSurplus: 0 }, 'store', '余 ￥0'],
  [{ serviceSurplus: 3, saleMoney: 100, serviceTotal: 8 }, 'times_count', ' 余 3 次  (折算 ¥12.50) '],
  [{ serviceSurplus: 0, saleMoney: 0.01, serviceTotal: 99 }, 'times_count', ' 余 0 次 '],
  [{ serviceSurplus: -1, saleMoney: 688, serviceTotal: -1 }, 'time_interval', ''],
])('%o on a %s card: "%s"', (holder, type, text) => expect(holderSurplus(aHolder(holder), type as 'store')).toBe(text))

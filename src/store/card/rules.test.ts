import { expect, it } from 'vitest'
import { isForWriteOff, isOffSale } from './rules'
import type { MemberCard } from './types'

it.each([
  ['paused', { stopSale: true }, true],
  ['on its last day', { expireDate: '2024-05-01' }, false],
  ['the day after', { expireDate: '2024-04-30' }, true],
  ['without a last day', { expireDate: '' }, false],
])('%s: off sale is %s', (_, card, off) => expect(isOffSale(card, '2024-05-01')).toBe(off))

it.each<[string, Partial<MemberCard>, boolean]>([
  ['a count card in use', {}, true],
  ['one that was never opened', { status: 'unopen', useEndTime: 0 }, true],
  ['one for ever', { useEndTime: -1 }, true],
  ['one whose end has passed', { useEndTime: 99 }, false],
  ['one that is used up', { status: 'useup' }, false],
  ['money', { cardType: 'store' }, false],
])('%s is for writing off: %s', (_, card, listed) =>
  expect(isForWriteOff({ cardType: 'times_count', status: 'inuse', ...card } as MemberCard, 100)).toBe(listed),
)

/*
 * Checks the rules for selling cards and taking services off them. The day or time is passed in as
 * an argument, so no result depends on the clock. Days are compared as texts, and a card still
 * counts on its last day.
 */
import { expect, it } from 'vitest'
import { getDateTime } from '@/core/date'
import { validityText } from './face'
import { afterWriteOff, isForWriteOff, isOffSale, mostUnits, saleRefusal, saleState } from './rules'
import type { CardInfo, MemberCard, MemberCardService, UseLimits } from './types'

it.each([
  ['paused', { stopSale: true }, true],
  ['on its last day', { expireDate: '2024-05-01' }, false],
  ['the day after', { expireDate: '2024-04-30' }, true],
  ['without a last day', { expireDate: '' }, false],
])('%s: off sale is %s', (_, card, off) => expect(isOffSale(card, '2024-05-01')).toBe(off))

// Now is 100, so an end of 99 has passed. 0 and -1 would also be below 100, but stand for not
// begun and never ending, and must be let through before the comparison.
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

// A passed expireDate with no expireDay means the sale is over. A pause with either a later date
// or a rule in days can still be lifted.
it.each<[Partial<CardInfo>, string]>([
  [{}, '出售中'],
  [{ stopSale: true, expireDay: '1,0,0' }, '暂停出售(即顾客看不到)'],
  [{ stopSale: true, expireDate: '2024-05-02' }, '暂停出售(即顾客看不到)'],
  [{ expireDate: '2024-04-30', expireDay: '' }, '停售'],
])('%o: %s', (card, state) => expect(saleState(card as CardInfo, '2024-05-01')).toBe(state))

// The smallest bound wins: 5 a day less 4 write-offs leaves 1, below the 2 for a visit. Without
// limitTimes both limits are ignored.
it.each<[string, UseLimits, Partial<MemberCardService>, number]>([
  ['what is left of the day', { limitTimes: true, limitOnce: 2, limitDay: 5 }, { surplus: 10, wfCount: 4 }, 1],
  ['a visit', { limitTimes: true, limitOnce: 2, limitDay: 5 }, { surplus: 10 }, 2],
  ['limits that are off', { limitOnce: 2, limitDay: 5 }, { surplus: 10 }, 10],
  ['no limit at all', { limitTimes: true }, { surplus: -1 }, 9999],
])('units to take off: %s', (_, limits, service, most) =>
  expect(mostUnits(limits, service as MemberCardService)).toBe(most),
)

// An existing useEndTime is kept, so a later write-off cannot extend the card. Only a card without
// one gets its end counted from now.
it.each<[string, Partial<MemberCard>, string]>([
  ['for a month', { expireDay: '0,1,0' }, '2024-06-01'],
  ['until a day', { expireDate: '2024-12-31' }, '2024-12-31'],
  ['for ever', { expireDay: '-1,0,0' }, '永久有效'],
  ['no more when it is open', { expireDay: '0,1,0', useEndTime: getDateTime('2024-05-09') }, '2024-05-09'],
])('the first write-off opens a card %s', (_, card, validity) =>
  expect(validityText(afterWriteOff(card as MemberCard, [], getDateTime('2024-05-01 09:30')))).toBe(validity),
)

// Stock is tested before status, so a card that is both sold out and halted reports the former.
// stopSale plays no part at the counter.
it.each<[string, Partial<CardInfo>, string | undefined]>([
  ['sold out, and stopped too', { surplus: 0, status: 'halt' }, '会员卡已售罄'],
  ['hidden from customers only', { stopSale: true }, undefined],
  ['on its last day', { expireDate: '2024-05-01' }, undefined],
  ['the day after', { expireDate: '2024-04-30' }, '会员卡已停售'],
])('the counter and a card %s: %s', (_, card, refusal) =>
  expect(saleRefusal({ status: 'normal', ...card }, '2024-05-01')).toBe(refusal),
)

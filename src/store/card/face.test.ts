/*
 * Checks what a card's face shows: service tags, balance, validity and badge. The tables for tags
 * and balance spread a default card type beneath each row, so a row only names the fields that
 * matter to it.
 */
import { expect, it } from 'vitest'
import { balanceOf, faceBadge, serviceTags, validityText, type FaceCard } from './face'

const cut = { skuName: '剪发', unit: '次' }

// Where num isn't above 0, the larger of num and surplus is shown: -1 and 3 give 3. When both are
// -1 the units stay blank, which leaves the space after the name.
it.each<[string, FaceCard, string[]]>([
  ['one service, with what comes on top', { service: [{ ...cut, num: 10, giveNum: 2 }] }, ['剪发 10次', '加赠2次']],
  ['several services are counted', { service: [cut, cut] }, ['剪发等共2项目可用']],
  ['without limit', { service: [{ ...cut, num: -1 }] }, ['剪发 ']],
  ['a member sees what is left', { service: [{ ...cut, surplus: 3 }] }, ['剪发 3次']],
  ['used up', { service: [{ ...cut, num: 0, surplus: 0 }] }, ['剪发 0次']],
  ['a gift of a card that is being made', { service: [{ sku_name: '洗头', num: 1, isGive: true }] }, ['赠洗头 1']],
  ['money has no services', { cardType: 'store', service: [cut] }, []],
  ['nor has a card whose service answers null', { service: null as never }, []],
])('%s', (_, card, texts) =>
  expect(serviceTags({ cardType: 'times_count', ...card }).map(({ text }) => text)).toEqual(texts),
)

// memberId decides: the same surplus field is a balance on a member's card and stock on one for
// sale.
it.each<[string, FaceCard, number | undefined]>([
  ['an empty card', { memberId: 'm', surplus: 0 }, 0],
  ['a card on sale, whose surplus is its stock', { surplus: 20 }, undefined],
])('the balance of %s', (_, card, balance) => expect(balanceOf({ cardType: 'store', ...card })).toBe(balance))

// useEndTime wins over expireDate, and that over expireDay.
it.each<[FaceCard, string | undefined]>([
  [{ useEndTime: -1, expireDay: '1,0,0' }, '永久有效'],
  [{ useEndTime: new Date(2024, 4, 1).getTime(), expireDate: '2024-05-02' }, '2024-05-01'],
  [{ expireDate: '2024-05-02', expireDay: '' }, '2024-05-02'],
  [{ expireDay: '1,0,0' }, '1年'],
  [{ expireDay: '' }, undefined],
])('%o is valid: %s', (card, text) => expect(validityText(card)).toBe(text))

it('only a time card says that it is in use', () => {
  expect(faceBadge({ status: 'inuse', cardType: 'time_interval' })).toBe('使用中')
  expect(faceBadge({ status: 'inuse', cardType: 'times_count' })).toBeUndefined()
})

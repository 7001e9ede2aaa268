/*
 * Checks how a card group or a level becomes a list row with its name, notes and the screen it
 * opens.
 */
import { expect, it } from 'vitest'
import { groupLine } from './groups'
import type { CardGroup } from './types'

const notes = (changes: Partial<CardGroup>) =>
  groupLine(
    'card',
    { id: '1', cardName: '剪发卡', cardType: 'times_count', countMember: 2, ...changes } as CardGroup,
    0,
  ).notes

// The worth of the uses left comes from the rounded price: 100 / 3 gives 33.33, and two of them
// 66.66, not 66.67. A group without sale money returns early, so even its services are left out.
it.each<[string, Partial<CardGroup>, string[]]>([
  ['the money left on stored-value cards', { cardType: 'store', storeSurplus: 88.5 }, ['余额:￥88.5']],
  ['no money left, as an empty text', { cardType: 'store', storeSurplus: '' as never }, ['余额:￥0']],
  [
    'what the uses left are worth',
    { saleMoney: 100, serviceTotal: 3, serviceSurplus: 2, services: '剪发' },
    ['余额 ¥66.66 (33.33/次)', '剪发'],
  ],
  ['only the price when none is left', { saleMoney: 100, serviceTotal: 4, services: '剪发' }, ['(25.00/次)', '剪发']],
  ['nothing of cards that were given away', { saleMoney: 0, serviceTotal: 4, services: '剪发' }, []],
])('says of a card group %s', (_, changes, texts) => expect(notes(changes)).toEqual(texts))

// The tab alone decides how a row is read, so a groupId or vName on a card doesn't turn it into
// another kind.
it('opens a card group as one, whatever else its row says', () => {
  const card = { id: '1', groupName: '剪发卡', cardType: 'store', groupId: '7', vName: null } as unknown as CardGroup
  expect(groupLine('card', card, 0)).toMatchObject({ id: '1', name: '剪发卡', to: { path: '/cardGroupe' } })
})

// Places count from 0 and pictures from 1, so place 3 gives lv4.
it('gives a level the picture of its place in the list', () => {
  const level = { id: '9', vName: '金卡', upgradeBy: 'consume_money', consumeMoney: 500 } as never
  expect(groupLine('level', level, 3)).toMatchObject({ notes: ['消费>=500'], to: { query: { lv: 'lv4' } } })
})

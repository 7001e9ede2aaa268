/*
 * Checks how a tree of rights is shown, tapped and saved when only its leaves count as granted.
 * One small tree serves all cases: `marketing` holds the branch `cards` and a leaf of its own,
 * while `reports` is a leaf at the top. No case changes the tree or the sets it is given.
 */
import { expect, it } from 'vitest'
import { changeChecked, collectAuthIds, lookOf } from './rules'
import type { AuthTreeItem } from './types'

const right = (id: string, ...children: AuthTreeItem[]): AuthTreeItem => ({
  id,
  authName: id,
  description: '',
  children,
})
const cards = right('3010', right('3011'), right('3012'))
const marketing = right('3000', cards, right('3020'))
const reports = right('4009')
const tree = [marketing, reports]

/**
 * Looks are joined in the order marketing, cards, reports, so "part on off" means that only
 * `cards` is complete.
 */
const looks = (granted: string[]) => [marketing, cards, reports].map(one => lookOf(one, new Set(granted))).join(' ')

it.each<[string, string[], string, string[]]>([
  ['nothing', [], 'off off off', []],
  ['a granted parent without a granted leaf is off', ['3000', '3010'], 'off off off', []],
  ['a leaf three levels down', ['3012'], 'part part off', ['3000', '3010', '3012']],
  ['all of a branch', ['3011', '3012'], 'part on off', ['3000', '3010', '3011', '3012']],
  [
    'in the order of the tree',
    ['4009', '3020', '3011', '3012'],
    'on on on',
    ['3000', '3010', '3011', '3012', '3020', '4009'],
  ],
])('%s', (_, granted, shown, saved) => {
  // Both checks start from the same granted ids, so what is shown and what is saved cannot drift
  // apart unnoticed.
  expect(looks(granted)).toBe(shown)
  expect(collectAuthIds(tree, new Set(granted))).toEqual(saved)
})

// The results list ids in the order of the set: in the second case 3012 was there already and
// keeps its place, and 3011 is added last.
it.each<[string, AuthTreeItem, string[], string[]]>([
  ['off goes fully on', marketing, [], ['3011', '3012', '3020']],
  ['partly on goes fully on', cards, ['3012', '4009'], ['3012', '4009', '3011']],
  ['fully on goes off, and leaves the rest', cards, ['3011', '3012', '3020'], ['3020']],
  ['a right without any under it', reports, ['3020'], ['3020', '4009']],
])('a tap: %s', (_, tapped, before, after) => expect([...changeChecked(tapped, new Set(before))]).toEqual(after))

it('an id written as a number is the same id', () => {
  // Ids become text only for the lookup; the saved list carries the id as the tree has it, here
  // the number 4009.
  const numbered = [{ ...reports, id: 4009 as never }]
  expect(collectAuthIds(numbered, new Set(['4009']))).toEqual([4009])
})

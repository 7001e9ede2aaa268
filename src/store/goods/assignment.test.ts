/*
 * Checks how marks on classes and goods are switched, sent and carried over an edit. A mark is a
 * class id, a space and a goods id, with nothing behind the space for the class itself, so the
 * tables can spell marks out.
 */
import { expect, it } from 'vitest'
import { assigned, classState, markNow, markOf, toggledClass, toggledGoods, type Marks } from './assignment'
import type { AssignableGoods, GoodsClass } from './types'

const goods = ['a', 'b'].map(id => ({ id, classId: 'c' }) as AssignableGoods)
/** The class and goods that are on, as "c a b". */
const marks = (on: string): Marks => new Set(on.match(/\w/g)?.map(id => markOf('c', id === 'c' ? '' : id)))

it.each<[string, AssignableGoods[], string, string, string]>([
  ['off, though a goods is on', goods, 'a', 'off', 'all'],
  ['partly on goes fully on', goods, 'c a', 'part', 'all'],
  ['fully on goes off', goods, 'c a b', 'all', 'off'],
  ['without goods it is never fully on', [], 'c', 'part', 'off'],
  ['without goods it goes on', [], '', 'off', 'part'],
])('a class: %s', (_, inside, on, before, after) => {
  expect(classState('c', inside, marks(on))).toBe(before)
  expect(classState('c', inside, toggledClass('c', inside, marks(on)))).toBe(after)
})

it('sends the goods that are on, also of a class that is off, and then the classes', () => {
  const other = { ...goods[0], classId: 'd' }
  // From the inside out: "c b" goes off, then "d a" goes on. Class `d` has no mark of its own, so
  // it sends its goods but no row with a null id.
  const on = toggledGoods(other, toggledGoods(goods[1], marks('c a b')))
  expect(assigned([{ id: 'c' }, { id: 'd' }] as GoodsClass[], [...goods, other], on)).toEqual([
    { clazz: 'c', id: 'a' },
    { clazz: 'd', id: 'a' },
    { clazz: 'c', id: null },
  ])
})

it.each<[string, string, Partial<AssignableGoods>[], string | undefined]>([
  ['is still there', 'c a', [{ id: 'a', goodsName: '抄手' }], 'c a'],
  ['was edited', 'c a', [{ id: 'b' }, { id: 'x' }], 'c x'],
  ['was deleted, and another has its name', 'c a', [{ id: 'b' }], undefined],
  ['was edited and renamed', 'c a', [{ id: 'x', goodsName: '抄手' }], undefined],
  ['is a class', 'c ', [], 'c '],
])('the mark of a goods that %s', (_, mark, rows, now) => {
  // A row's own name overrides the common one. `x` can take over from `a` because it shares class
  // and name and its id is new; `b` was known before, so it can't.
  const noodles = (row: Partial<AssignableGoods>) => ({ classId: 'c', goodsName: '面', ...row }) as AssignableGoods
  expect(markNow(mark, [{ id: 'a' }, { id: 'b' }].map(noodles), rows.map(noodles))).toBe(now)
})

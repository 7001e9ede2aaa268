/*
 * Checks how pages of one long goods list are filed into classes, which classes are then drawn,
 * and which page a jump asks for. `catalogue` makes the empty classes and the pages the service
 * would give; `load` feeds such pages through `groupGoodsByClass`, handing each result to the next
 * step. The tables then compare how many rows each class holds.
 */
import { expect, it } from 'vitest'
import {
  classesAround,
  groupGoodsByClass,
  mergeClassTotals,
  mergeSkuSurplus,
  pageOf,
  type ClassRows,
} from './classList'
import type { GoodsInfo } from './types'

const SIZE = 10

/** Classes with so many goods, and the list that the service has of them. */
function catalogue(...totals: number[]) {
  const classes = totals.map((total, at): ClassRows => ({ id: `c${at}`, classificationName: '', total, data: [] }))
  // Goods follow each other as their classes do, which `pageOf` relies on when it adds up the
  // totals before a class.
  const goods = classes.flatMap(({ id: classId, total }) =>
    Array.from({ length: total }, (_, at) => ({ id: `${classId}-${at}`, classId }) as GoodsInfo),
  )
  const page = (at: number) => goods.slice(at * SIZE, (at + 1) * SIZE)
  return { classes, page }
}

/** Loads pages one after the other, each while a class is active: "0 5:2" is page 0, then page 5 with the third class. */
function load(totals: number[], pages: string) {
  const { classes, page } = catalogue(...totals)
  let state = { classes: classes as readonly ClassRows[], taken: 0 }
  for (const step of pages.split(' ')) {
    const [at, active = 0] = step.split(':').map(Number)
    // `taken` is replaced, not added up, so the tables show that of the last page.
    state = groupGoodsByClass(state.classes, page(at), active)
  }
  return state
}

// In "0 5:2" page 5 holds rows 50 to 59. The second class spans rows 30 to 54, so five of them are
// its end and are left out; the other five begin the third class, hence "10 0 5, taken 5".
it.each<[string, number[], string, string]>([
  ['a page over two classes', [7, 12, 5], '0', '7 3 0, taken 10'],
  ['the next one completes the second', [7, 12, 5], '0 1', '7 12 1, taken 10'],
  ['the end', [7, 12, 5], '0 1 2', '7 12 5, taken 4'],
  ['a page that comes twice', [7, 12, 5], '0 0', '7 3 0, taken 0'],
  ['after a jump the end of the class before is left out', [30, 25, 40], '0 5:2', '10 0 5, taken 5'],
  ['an earlier class that is wholly in the page comes along', [8, 2, 30], '0:2', '8 2 0, taken 0'],
  ['an earlier class that the page completes comes along', [15, 30], '0 1:1', '15 5, taken 5'],
])('%s', (_, totals, pages, result) => {
  const { classes, taken } = load(totals, pages)
  expect(`${classes.map(({ data }) => data.length).join(' ')}, taken ${taken}`).toBe(result)
  for (const { data } of classes) expect(new Set(data).size).toBe(data.length)
})

it('more goods than a class says it has are left out, and so are those of no class', () => {
  const { classes, page } = catalogue(3, 4)
  // Page 0 holds all seven goods. Three don't fit a total of 2, so the class takes none rather
  // than two; the four of `c1` find no class.
  expect(groupGoodsByClass([{ ...classes[0], total: 2 }], page(0), 0).classes[0].data).toEqual([])
})

it.each<[string, number[], string, number, string]>([
  ['the class that is filling is the last', [7, 12, 5], '0', 0, 'c0 c1'],
  ['classes without goods stand between', [7, 0, 0, 9], '0', 0, 'c0 c1 c2 c3'],
  ['an incomplete class is not drawn before the active one', [30, 25, 40], '0 5:2', 2, 'c2'],
  ['complete ones are', [7, 12, 5], '0 1 2', 2, 'c0 c1 c2'],
])('%s', (_, totals, pages, active, drawn) => {
  const { classes } = load(totals, pages)
  expect(
    classesAround(classes, active)
      .map(({ id }) => id)
      .join(' '),
  ).toBe(drawn)
})

it('a jump asks for the page with the next goods of the class', () => {
  const { classes } = load([30, 25, 40], '5:2 6:2')
  // The second class holds nothing: 30 / 10 is page 3. The third holds 15 after two pages: (30 +
  // 25 + 15) / 10 is page 7.
  expect([pageOf(classes, 1, SIZE), pageOf(classes, 2, SIZE)]).toEqual([3, 7])
})

it('totals and stock take what is new and keep the rest', () => {
  const { classes } = catalogue(3, 4)
  expect(mergeClassTotals(classes, [{ id: 'c1', total: 9 }]).map(({ total }) => total)).toEqual([3, 9])
  const stock = [
    { id: 'a', surplus: 1 },
    { id: 'b', surplus: 2 },
  ]
  expect(mergeSkuSurplus(stock)).toEqual(stock)
  const fresh = mergeSkuSurplus(stock, [
    { id: 'a', surplus: -1 },
    { id: 'c', surplus: 0 },
  ])
  // `a` keeps its place but takes the new -1, and 0 is taken as a real figure.
  expect(fresh.map(({ id, surplus }) => id + surplus)).toEqual(['a-1', 'b2', 'c0'])
})

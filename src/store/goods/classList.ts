import type { GoodsClass, GoodsHeader, GoodsInfo, SkuStockEntry } from './types'

/*
 * All classes and their goods are one long list that comes in pages, whose rows follow each other as the classes do.
 * A class holds the beginning of its goods, never a part from the middle.
 */

/** The size of a page that holds them all, or all of a class. */
export const ALL_GOODS = 9_999_999

export interface ClassRows extends GoodsClass {
  data: readonly GoodsInfo[]
}

export const isComplete = ({ data, total }: ClassRows) => data.length === total

/** Files the rows of a page; `taken` counts those from the active class on. */
export function groupGoodsByClass(classes: readonly ClassRows[], rows: readonly GoodsInfo[], active: number) {
  let taken = 0
  const filed = classes.map((one, at) => {
    const held = new Set(one.data.map(({ id }) => id))
    const fresh = rows.filter(({ id, classId }) => classId === one.id && !held.has(id))
    const data = fresh.length === one.total ? fresh : [...one.data, ...fresh]
    // What comes of an earlier class after a jump is its end, and there is room for it only behind its beginning.
    const fits = at < active ? data.length === one.total : data.length <= one.total
    if (!fresh.length || !fits) return one
    if (at >= active) taken += fresh.length
    return { ...one, data }
  })
  return { classes: filed, taken }
}

/** The classes that are drawn around one of them: complete ones, and behind them the one that is filling. */
export function classesAround(classes: readonly ClassRows[], at: number) {
  let first = at
  while (first > 0 && isComplete(classes[first - 1])) first--
  let last = at
  while (last < classes.length - 1 && isComplete(classes[last])) last++
  return classes.slice(first, last + 1)
}

/** The page with the next goods of a class. */
export function pageOf(classes: readonly ClassRows[], at: number, size: number) {
  const before = classes.slice(0, at).reduce((sum, { total }) => sum + total, 0)
  return Math.floor((before + classes[at].data.length) / size)
}

export function mergeClassTotals(classes: readonly ClassRows[], totals: GoodsHeader['class'] = []) {
  const known = new Map(totals.map(({ id, total }) => [id, total]))
  return classes.map(one => ({ ...one, total: known.get(one.id) ?? one.total }))
}

export function mergeSkuSurplus(held: readonly SkuStockEntry[], fresh: readonly SkuStockEntry[] = []) {
  const merged = new Map([...held, ...fresh].map(entry => [entry.id, entry]))
  return [...merged.values()]
}

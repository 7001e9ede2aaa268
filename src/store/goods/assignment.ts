import type { AssignableGoods, GoodsClass } from './types'

/*
 * What a shop sells of the enterprise's catalogue, as marks on classes and on goods. A goods of two classes may be sold
 * under one of them only.
 */

export type Marks = ReadonlySet<string>

/** What is sent of them. */
export interface ShopGoods {
  shopId: string
  /** `id` is null for a class as such. */
  goods: { clazz: string; id: string | null }[]
  /** Everything, whatever `goods` names. */
  allGoods: boolean
}

export const markOf = (classId: string, goodsId = '') => `${classId} ${goodsId}`

/** What the mark of a goods has become: an edited one lives on under another id, in its class and with its name. */
export function markNow(mark: string, before: readonly AssignableGoods[], now: readonly AssignableGoods[]) {
  const isMarked = ({ id, classId }: AssignableGoods) => markOf(classId, id) === mark
  const edited = !now.some(isMarked) && before.find(isMarked)
  if (!edited) return mark
  const known = new Set(before.map(({ id }) => id))
  const { classId, goodsName } = edited
  const heir = now.find(one => one.classId === classId && one.goodsName === goodsName && !known.has(one.id))
  return heir && markOf(classId, heir.id)
}

/** "part" is also a class that the shop sells while there is nothing in it. */
export function classState(classId: string, goods: readonly AssignableGoods[], marks: Marks) {
  if (!marks.has(markOf(classId))) return 'off'
  return goods.length && goods.every(({ id }) => marks.has(markOf(classId, id))) ? 'all' : 'part'
}

/** A class that is fully on goes off, with its goods; any other goes fully on. */
export function toggledClass(classId: string, goods: readonly AssignableGoods[], marks: Marks): Marks {
  const state = classState(classId, goods, marks)
  const next = new Set(marks)
  const change = state === 'all' || (state === 'part' && !goods.length) ? 'delete' : 'add'
  for (const mark of [markOf(classId), ...goods.map(({ id }) => markOf(classId, id))]) next[change](mark)
  return next
}

export function toggledGoods({ id, classId }: AssignableGoods, marks: Marks): Marks {
  const next = new Set(marks)
  if (!next.delete(markOf(classId, id))) next.add(markOf(classId, id))
  return next
}

export const assigned = (
  classes: readonly GoodsClass[],
  goods: readonly AssignableGoods[],
  marks: Marks,
): ShopGoods['goods'] => [
  ...goods.filter(({ id, classId }) => marks.has(markOf(classId, id))).map(({ id, classId: clazz }) => ({ clazz, id })),
  ...classes.filter(({ id }) => marks.has(markOf(id))).map(({ id: clazz }) => ({ clazz, id: null })),
]

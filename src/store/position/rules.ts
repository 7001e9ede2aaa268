import type { AuthTreeItem } from './types'

/*
 * What is granted are the leaves of a right tree. How a right above them looks and whether it is saved follows from
 * them, so that the two never disagree.
 */

/** Ids as text, because the service also writes them as numbers. */
export type Granted = ReadonlySet<string>

export type Look = 'on' | 'part' | 'off'

const leaves = (right: AuthTreeItem): string[] =>
  right.children?.length ? right.children.flatMap(leaves) : [String(right.id)]

export function lookOf(right: AuthTreeItem, granted: Granted): Look {
  const ids = leaves(right)
  const held = ids.filter(id => granted.has(id)).length
  if (!held) return 'off'
  return held === ids.length ? 'on' : 'part'
}

/** What is granted after a tap: a right that is fully on goes off, any other goes fully on, with all that is under it. */
export function changeChecked(right: AuthTreeItem, granted: Granted): Granted {
  const next = new Set(granted)
  const change = lookOf(right, granted) === 'on' ? 'delete' : 'add'
  for (const id of leaves(right)) next[change](id)
  return next
}

/** What is saved, in the order of the tree: also the rights that are only partly on, each before those under it. */
export const collectAuthIds = (tree: AuthTreeItem[], granted: Granted): string[] =>
  tree
    .filter(right => lookOf(right, granted) !== 'off')
    .flatMap(right => [right.id, ...collectAuthIds(right.children ?? [], granted)])

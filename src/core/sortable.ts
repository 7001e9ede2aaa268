import type Sortable from 'sortablejs'
import type { Directive } from 'vue'
import { insist } from './polling'

interface Sorting {
  /** Selector of what a row is dragged by. Without one the whole row is, after a long press that lets the page scroll. */
  handle?: string
  /** Selector of the rows, when the element holds others too. */
  draggable?: string
  /** The user has moved a row; both places are counted among the rows. The list is the screen's to change. */
  move: (from: number, to: number) => void
}

const sorters = new WeakMap<Element, Promise<Sortable>>()

async function sorter(element: HTMLElement, { move, handle, draggable }: Sorting) {
  const { default: Sortable } = await insist(() => import('sortablejs'))
  let next: Node | null = null
  return Sortable.create(element, {
    animation: 150,
    delay: handle ? 0 : 200,
    delayOnTouchOnly: true,
    ...(handle && { handle }),
    ...(draggable && { draggable }),
    onChoose: ({ item }) => void (next = item.nextSibling),
    onEnd({ item, oldDraggableIndex, newDraggableIndex }) {
      // The element goes back to where the list still has it; the changed list then moves it.
      element.insertBefore(item, next)
      if (oldDraggableIndex !== newDraggableIndex) move(oldDraggableIndex!, newDraggableIndex!)
    },
  })
}

/** `v-sortable="{ handle: '.grip', move: (from, to) => (rows = moved(rows, from, to)) }"` on the rows' parent. */
export const vSortable: Directive<HTMLElement, Sorting | undefined> = {
  mounted: (element, { value }) => void (value && sorters.set(element, sorter(element, value))),
  beforeUnmount: element => void sorters.get(element)?.then(sorter => sorter.destroy()),
}

/** The list with one row in another place. */
export function moved<Row>(rows: readonly Row[], from: number, to: number) {
  const rest = rows.filter((_, index) => index !== from)
  return [...rest.slice(0, to), rows[from], ...rest.slice(to)]
}

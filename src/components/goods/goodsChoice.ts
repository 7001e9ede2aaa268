import { computed, ref, watch } from 'vue'
import type { ClassRows } from '@/store/goods/classList'
import type { ClassList } from './classList'

/** The goods that are ticked in a catalogue, also in classes that lie out of sight: the side bar tells how many. */
export function useGoodsChoice(list: ClassList) {
  const ticked = ref(new Set<string>())
  /** Classes that were ticked as a whole: what they load later is ticked as it comes. */
  const whole = ref(new Set<string>())

  const tickedIn = ({ data }: ClassRows) => data.filter(({ id }) => ticked.value.has(id)).length
  const selected = computed(() => [
    ...new Set(list.classList.flatMap(({ data }) => data.flatMap(({ id }) => (ticked.value.has(id) ? id : [])))),
  ])

  const isAll = (group: ClassRows) => tickedIn(group) === group.data.length

  watch(
    () => list.rows,
    groups => {
      // Another search or tab begins without classes: its rows were not meant.
      if (!list.classList.length) whole.value.clear()
      for (const { id, data } of groups) if (whole.value.has(id)) for (const goods of data) ticked.value.add(goods.id)
    },
  )

  function toggle(id: string) {
    if (!ticked.value.delete(id)) ticked.value.add(id)
    for (const group of list.classList) if (!isAll(group)) whole.value.delete(group.id)
  }

  function toggleAll(group: ClassRows) {
    const change = isAll(group) ? 'delete' : 'add'
    whole.value[change](group.id)
    for (const { id } of group.data) ticked.value[change](id)
  }

  function clear(kept: string[] = []) {
    ticked.value = new Set(kept)
    whole.value = new Set()
  }

  return { selected, tickedIn, isAll, isTicked: (id: string) => ticked.value.has(id), toggle, toggleAll, clear }
}

import { onMounted, ref, shallowRef, type Ref } from 'vue'
import type { Paged, PageQuery } from './http/types'
import { useNewest } from './newest'

/** What a list needs of its `ScrollView`. */
interface Scroller {
  update: (noMore?: boolean) => void
}

/**
 * The rows of a paged list: `reload` starts again at the first page, `loadMore` appends the next one. An answer that a
 * newer request has overtaken is dropped; a failure leaves the rows as they are. A screen that turns to other rows (a
 * tab, a search) therefore empties `rows` before it reloads. A list that does not scroll by itself gives null.
 */
export function usePagedList<Row>(
  scroll: Readonly<Ref<Scroller | null>> | null,
  load: (page: PageQuery) => Promise<Paged<Row>>,
  size = 10,
) {
  const rows = shallowRef<Row[]>([])
  const noMore = ref(false)
  const refreshing = ref(false)
  const { asking, ask } = useNewest()
  let page = 0

  async function fetchPage(next: number) {
    try {
      await ask(load({ page: next, size }), ({ data, header }) => {
        rows.value = next === 0 ? data : [...rows.value, ...data]
        noMore.value = next >= header['X-Total-Page'] - 1
        page = next
      })
    } finally {
      if (!asking.value) {
        refreshing.value = false
        scroll?.value?.update(noMore.value)
      }
    }
  }

  async function reload() {
    refreshing.value = true
    noMore.value = false
    await fetchPage(0)
  }

  /** Nothing during a reload, whose end also ends the pull that asked for more. */
  async function loadMore() {
    if (!refreshing.value) await fetchPage(rows.value.length ? page + 1 : 0)
  }

  onMounted(reload)
  return { rows, noMore, asking, refreshing, reload, loadMore }
}

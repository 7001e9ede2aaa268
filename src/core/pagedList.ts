import { onMounted, ref, shallowRef } from 'vue'
import type { Paged, PageQuery } from './http/types'
import { loadState, useNewest, type Load } from './load'

/** What `PullRefresh` and `ScrollView` need of a list that comes in pages. */
export interface PagedList<Row = unknown> extends Load {
  rows: readonly Row[]
  readonly noMore: boolean
  readonly asking: boolean
  /** The first page is on its way. */
  readonly refreshing: boolean
  /** The newest page did not come. */
  readonly failed: boolean
  loadMore: () => Promise<void>
  reset: () => Promise<void>
}

/**
 * The rows of a paged list: `reload` starts again at the first page, `loadMore` appends the next one, `reset` turns to
 * other rows (a tab, a search), and `renew` brings those that are there up to date, wherever the user has scrolled to.
 * An answer that a newer request has overtaken is dropped; a failure leaves the rows as they are. It is one object,
 * handed on whole: `<PullRefresh :list>` and `<ScrollView :list>` do the rest.
 */
export function usePagedList<Row, Header>(
  load: (page: PageQuery) => Promise<Paged<Row, Header>>,
  { size = 10, later = false } = {},
) {
  const rows = shallowRef<readonly Row[]>([])
  const totals = shallowRef<Partial<Paged<Row, Header>['header']>>({})
  const noMore = ref(false)
  const refreshing = ref(false)
  const { asking, failed, ask, forget } = useNewest()
  let page = 0
  /** There is a first page for the question as it stands now, from which to go on. */
  let isBegun = false

  /** Several pages are asked for as one large one. */
  async function fetchPage(next: number, last = next) {
    try {
      await ask(load({ page: next, size: (last - next + 1) * size }), ({ data, header }) => {
        rows.value = next === 0 ? data : [...rows.value, ...data]
        totals.value = header
        noMore.value = next >= header['X-Total-Page'] - 1
        page = last
        isBegun = true
      })
    } finally {
      if (!asking.value) refreshing.value = false
    }
  }

  async function reload(last = 0) {
    refreshing.value = true
    noMore.value = false
    isBegun = false
    await fetchPage(0, last)
  }

  function clear() {
    forget()
    rows.value = []
    totals.value = {}
    page = 0
    isBegun = refreshing.value = false
  }

  async function reset() {
    clear()
    await reload()
  }

  /**
   * Nothing during a reload, whose end also ends the pull that asked for more, and nothing before the first one. A reload
   * that has failed is tried again: what is there may belong to an older question.
   */
  async function loadMore() {
    if (refreshing.value) return
    if (isBegun) await fetchPage(rows.value.length ? page + 1 : 0)
    else if (failed.value) await reload(page)
  }

  if (!later) onMounted(() => reload())
  return {
    get rows() {
      return rows.value
    },
    set rows(changed) {
      rows.value = changed
    },
    /** What came beside the newest page: the number of all rows, and whatever else the list sums up. */
    get totals() {
      return totals.value
    },
    get noMore() {
      return noMore.value
    },
    get asking() {
      return asking.value
    },
    get refreshing() {
      return refreshing.value
    },
    get failed() {
      return failed.value
    },
    get state() {
      return loadState(rows.value.length > 0, asking.value, failed.value)
    },
    reload: () => reload(),
    renew: () => reload(page),
    reset,
    /** Back to a list that was not asked for yet. */
    clear,
    loadMore,
  }
}

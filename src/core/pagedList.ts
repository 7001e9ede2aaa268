import { onActivated, onMounted, ref, shallowRef } from 'vue'
import { forAction, lasting } from './asker'
import { quietly } from './http'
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
  renew?: () => Promise<void>
  lookAgain?: () => Promise<void>
  lapse?: () => void
}

/** Whether the page `at` that place, with so many rows before it, is the last one. Not every service counts its pages. */
export function isLast({ data, header }: Paged<unknown, unknown>, at: number, before: number) {
  const pages = header['X-Total-Page']
  return pages === undefined ? !data.length || before + data.length >= header['X-Total-Count'] : at >= pages - 1
}

/**
 * The rows of a paged list: `reload` starts again at the first page, `loadMore` appends the next one, `reset` turns to
 * other rows (a tab, a search), and `renew` brings those that are there up to date, wherever the user has scrolled to.
 * Each of them but `loadMore` reads the `question` anew: later pages belong to what the first one was asked for, whatever
 * is being typed meanwhile. An answer that a newer request has overtaken is dropped; a failure leaves the rows as they
 * are. It is one object, handed on whole: `<PullRefresh :list>` and `<ScrollView :list>` do the rest. A `size` of 0 leaves
 * the length of the pages to the service.
 */
export function usePagedList<Question extends object, Row, Header>(
  load: (query: Question & Partial<PageQuery>) => Promise<Paged<Row, Header>>,
  question: () => Question,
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
  const asked = shallowRef<Partial<Question>>({})

  /** The page behind so many rows, or `pages` of them as one large one, and whether the list ends there. */
  async function fetchPage(at: number, before: number, pages = 1) {
    const query = { ...asked.value, page: at, ...(size && { size: pages * size }) }
    const answer = await lasting(() => load(query as Question & Partial<PageQuery>))
    return { ...answer, last: (at + 1) * pages - 1, isEnd: isLast(answer, at, before) }
  }

  /** The pages up to `last`: in one, or in the largest parts that a service gives which limits them. */
  async function fetchUpTo(last: number) {
    const question = asked.value
    let pages = size ? last + 1 : 1
    let answer = await fetchPage(0, 0, pages)
    let { data } = answer
    if (!answer.isEnd && data.length < pages * size) {
      pages = Math.floor(data.length / size) || 1
      data = data.slice(0, pages * size)
      answer.last = pages - 1
    }
    for (let part = 1; !answer.isEnd && answer.last < last && question === asked.value; part++) {
      answer = await fetchPage(part, data.length, pages)
      data = [...data, ...answer.data]
    }
    return { ...answer, data }
  }

  async function land(answer: ReturnType<typeof fetchPage>, isMore = false) {
    try {
      await ask(answer, ({ data, header, last, isEnd }) => {
        rows.value = isMore ? [...rows.value, ...data] : data
        totals.value = header
        noMore.value = isEnd
        page = last
        isBegun = true
      })
    } finally {
      if (!asking.value) refreshing.value = false
    }
  }

  async function reload(last = 0, query: object = question()) {
    refreshing.value = true
    noMore.value = false
    isBegun = false
    // A copy, because a filter may be changed where it stands.
    asked.value = JSON.parse(JSON.stringify(query)) as Partial<Question>
    await forAction(land(fetchUpTo(last)))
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
    if (isBegun) await land(fetchPage(rows.value.length ? page + 1 : 0, rows.value.length), true)
    else if (failed.value) await reload(page)
  }

  if (!later) onMounted(() => reload())
  // Whoever comes back to look what has become of a change must not find the rows of before.
  onActivated(() => failed.value && !isBegun && quietly(() => reload(page)))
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
    /** What the rows were asked for; whatever is being typed meanwhile is not in it. */
    get asked() {
      return asked.value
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
    /** The same for what was last asked for: somebody may be about to choose something else. */
    lookAgain: async () => void (isBegun && (await reload(page, asked.value))),
    /** The rows no longer hold, unless newer ones have come: they go, and a tap loads them again. */
    lapse: () => void (failed.value && (rows.value = [])),
    reset,
    /** Back to a list that was not asked for yet. */
    clear,
    loadMore,
  }
}

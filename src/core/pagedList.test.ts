/*
 * Checks `usePagedList` inside a component under `KeepAlive`, because part of its behaviour
 * depends on a screen being shown again. `aList` notes each question in `asked` and leaves it open
 * until the test calls `answer` or `fail`, so answers can come in any order; `asked[0]` is the
 * question that mounting brings. The last cases go through `getPage` and `getPageInData` to a
 * faked `fetch` instead. `isShown` is shared by the tests, so it has to be true again after each.
 */
import { mount } from '@vue/test-utils'
import { defineComponent, h, KeepAlive, nextTick, ref } from 'vue'
import { expect, it, vi } from 'vitest'
import { getPage, getPageInData, type Paged, type PageQuery } from './http'
import { usePagedList } from './pagedList'

/** A list in pages of two, whose answers the test gives, in any order. */
function aList(question = () => ({})) {
  const asked: {
    words?: string
    page: number
    size: number
    answer: (rows: string[], pages?: number) => Promise<void>
    fail: () => Promise<void>
  }[] = []
  const failures: unknown[] = []
  // What remains beside page and size is the list's own question, noted so that a test can compare
  // it.
  const load = ({ page = 0, size = 0, ...rest }: Partial<PageQuery>) =>
    new Promise<Paged<string>>((resolve, reject) => {
      const settled = async (settle: () => void) => {
        settle()
        // A turn of the timer queue lets the promise steps of the list finish, so the test can
        // look at it right after awaiting `answer` or `fail`.
        await new Promise(done => setTimeout(done))
      }
      asked.push({
        ...rest,
        page,
        size,
        answer: (data, pages = 3) =>
          settled(() => resolve({ code: 200, data, header: { 'X-Total-Page': pages, 'X-Total-Count': 0 } })),
        fail: () => settled(() => reject(new Error('offline'))),
      })
    })
  // A load that mounting starts has no caller in the test; its failure arrives through Vue's error
  // handler.
  return { list: shown(load, question, 2, failure => failures.push(failure)), asked, failures }
}

const isShown = ref(true)
async function showAgain() {
  isShown.value = false
  // Without this tick both changes would fall into one rendering, and the list would never be
  // deactivated.
  await nextTick()
  isShown.value = true
  await nextTick()
}

function shown(
  load: (query: Partial<PageQuery>) => Promise<Paged<string>>,
  question = () => ({}),
  size?: number,
  errorHandler?: (failure: unknown) => void,
) {
  let list!: ReturnType<typeof usePagedList<object, string, object>>
  const List = defineComponent({
    setup() {
      list = usePagedList(load, question, { size })
      return () => h('p')
    },
  })
  mount(() => h(KeepAlive, () => h(isShown.value ? List : 'b')), { global: { config: { errorHandler } } })
  return list
}

it('replaces the rows with the first page and appends the later ones up to the last', async () => {
  const { list, asked } = aList()
  await asked[0].answer(['a', 'b'], 2)
  expect([list.refreshing, list.noMore]).toEqual([false, false])
  void list.loadMore()
  await asked[1].answer(['c'], 2)
  // Pages count from 0, so page 1 is the last of two.
  expect([asked[1].page, list.rows, list.noMore]).toEqual([1, ['a', 'b', 'c'], true])
  void list.reload()
  expect(list.noMore).toBe(false)
  await asked[2].answer(['d'], 2)
  expect([asked[2].page, list.rows]).toEqual([0, ['d']])
})

it('drops an answer that a reload has overtaken, and waits until the newest has come', async () => {
  const { list, asked } = aList()
  await asked[0].answer(['old'])
  void list.loadMore()
  void list.reset()
  // This answers the `loadMore` from before the reset, so its row must not appear.
  await asked[1].answer(['second page of the old tab'])
  expect([list.rows, list.refreshing, list.state]).toEqual([[], true, 'waiting'])
  void list.loadMore()
  // Still the first load, the overtaken page and the reset: while the newest question is open,
  // `loadMore` asks nothing.
  expect(asked).toHaveLength(3)
  await asked[2].answer(['new'], 1)
  expect([list.rows, list.refreshing, list.noMore]).toEqual([['new'], false, true])
})

it('ends an overtaken wait also when the newest answer was the faster one', async () => {
  const { list, asked } = aList()
  void list.reload()
  await asked[1].answer(['new'])
  await asked[0].fail()
  expect([list.rows, list.refreshing]).toEqual([['new'], false])
})

it('asks for the same page again after a failure, and passes the failure on', async () => {
  const { list, asked, failures } = aList()
  await asked[0].fail()
  expect([failures.length, list.refreshing, list.noMore, list.state]).toEqual([1, false, false, 'failed'])
  void list.loadMore()
  await asked[1].answer(['a'])
  const more = list.loadMore()
  // `rejects` has to take hold of the promise before `fail` is called, or the rejection would
  // count as unhandled.
  await Promise.all([expect(more).rejects.toThrow('offline'), asked[2].fail()])
  // With rows on the screen the state stays "ready" and only `failed` tells of the failure;
  // without rows, above, the state itself was "failed".
  expect([list.state, list.failed]).toEqual(['ready', true])
  void list.loadMore()
  expect(asked.map(({ page }) => page)).toEqual([0, 0, 1, 1])
  expect(list.rows).toEqual(['a'])
})

it('tries again when it is next shown, if it could not load anew', async () => {
  const { list, asked } = aList()
  await asked[0].answer(['unpaid'], 1)
  // After a good load, showing the list again asks nothing, so `asked[1]` belongs to `renew`.
  await showAgain()
  const renewed = list.renew()
  await Promise.all([expect(renewed).rejects.toThrow('offline'), asked[1].fail()])
  await showAgain()
  await asked[2].answer(['paid'], 1)
  await showAgain()
  expect([asked.length, list.rows]).toEqual([3, ['paid']])
})

it('renews all pages in one go, and goes on after them', async () => {
  const { list, asked } = aList()
  await asked[0].answer(['a', 'b'], 3)
  void list.loadMore()
  await asked[1].answer(['c', 'd'], 3)
  void list.renew()
  // Two loaded pages of two are asked for as one page of four.
  expect(asked[2]).toMatchObject({ page: 0, size: 4 })
  await asked[2].answer(['a', 'c', 'd', 'e'], 2)
  expect([list.rows, list.noMore]).toEqual([['a', 'c', 'd', 'e'], false])
  void list.loadMore()
  // Back to pages of two: the four rows fill pages 0 and 1, so page 2 is next, although the
  // renewal itself was page 0.
  expect(asked[3]).toMatchObject({ page: 2, size: 2 })
})

it('goes on only from rows of the question as it stands now', async () => {
  const { list, asked } = aList()
  await asked[0].answer(['a'])
  const filtered = list.reload()
  await Promise.all([expect(filtered).rejects.toThrow('offline'), asked[1].fail()])
  void list.loadMore()
  // The row on the screen belongs to the question before the failed reload, so page 1 of the new
  // one must not be put behind it.
  expect(asked[2].page).toBe(0)
  list.clear()
  await asked[2].answer(['late'])
  void list.loadMore()
  // After `clear` the open answer is dropped, and `loadMore` does not start the list again.
  expect([asked.length, list.rows, list.state]).toEqual([3, [], 'empty'])
})

it('renews in smaller parts where the service limits its pages, and goes on behind them', async () => {
  const { list, asked } = aList()
  await asked[0].answer(['a', 'b'], 9)
  for (const at of [1, 2, 3]) {
    void list.loadMore()
    await asked[at].answer(['c', 'd'], 9)
  }
  void list.renew()
  expect(asked[4]).toMatchObject({ page: 0, size: 8 })
  await asked[4].answer(['1', '2', '3', '4', '5'], 4) // at most five: two whole pages
  // Five rows came where eight were asked for. Two whole pages of two make four, so the rest is
  // asked for in fours, from page 1. The eight old rows stay until the renewal is complete.
  expect([asked[5], list.rows.length]).toMatchObject([{ page: 1, size: 4 }, 8])
  await asked[5].answer(['5', '6', '7', '8'], 5)
  // The fifth row came in both parts and is there once.
  expect([list.rows.join(''), list.noMore, list.refreshing]).toEqual(['12345678', false, false])
  void list.loadMore()
  // Eight rows fill pages 0 to 3 of two.
  expect(asked[6]).toMatchObject({ page: 4, size: 2 })
})

it('asks for later pages what it asked for the first, until it is loaded again', async () => {
  const filter = { words: '', places: ['mall'] }
  const { list, asked } = aList(() => filter)
  await asked[0].answer(['a', 'b'])
  filter.words = 'half a wo'
  // Changes the array in place, so a copy of the filter's outer object alone would let "video"
  // into the next page's question.
  filter.places.push('video')
  void list.loadMore()
  expect(asked[1]).toMatchObject({ words: '', places: ['mall'] })
  expect(list.asked).toEqual({ words: '', places: ['mall'] })
  void list.renew()
  expect(asked[2]).toMatchObject({ words: 'half a wo', places: ['mall', 'video'] })
})

it.each<[string, typeof getPage<object, string>, number, (rows: string[], total: number) => object]>([
  ['that tells no number of pages', getPage, 2, (data, total) => ({ data, header: { 'X-Total-Count': total } })],
  ['whose total lies in the data', getPageInData, 2, (list, total) => ({ data: { list, total } })],
  ['whose pages are as long as the service likes', getPage, 0, data => ({ data, header: { 'X-Total-Page': 3 } })],
])('shows and renews all rows of a list %s', async (_, endpoint, size, answer) => {
  const all = [...'abcdefg']
  vi.stubGlobal('fetch', async (url: string) => {
    const query = new URL(url, 'http://service').searchParams
    const length = Math.min(3, Number(query.get('size') ?? 3)) // it gives no more at once
    // Pages are cut by the length really given: page 1 starts at row 2 for size 2, but at row 3
    // for size 4, which is capped.
    const start = Number(query.get('page')) * length
    return Response.json({ code: 200, ...answer(all.slice(start, start + length), all.length) })
  })
  const list = shown(endpoint('/api/letters'), undefined, size)
  await vi.waitUntil(() => !list.refreshing)
  // The limit of nine turns a list that never ends into a failed comparison instead of an endless
  // loop; seven letters in twos need three more pages.
  for (let more = 0; !list.noMore && more < 9; more++) await list.loadMore()
  expect(list.rows).toEqual(all)
  await list.renew()
  expect([list.rows, list.noMore]).toEqual([all, true])
})

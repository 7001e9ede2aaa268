/*
 * Runs the real goods list and the real ticking against a catalogue held in memory, without a
 * screen. The tests wait with settled for the first page, then jump, pull, tick or reset and read
 * what the list holds. Goods lie class after class in one long row, so with 30, 25 and 40 goods
 * the third class starts at offset 55, in the middle of page 5.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, it } from 'vitest'
import { effectScope } from 'vue'
import type { GoodsClass, GoodsInfo } from '@/store/goods/types'
import { useClassList } from './classList'
import { useGoodsChoice } from './goodsChoice'

const SIZE = 10

/** A catalogue of classes with so many goods, and which of its pages were asked for. */
function aCatalogue(...totals: number[]) {
  setActivePinia(createPinia())
  const asked: number[] = []
  const classes = totals.map((total, at): GoodsClass => ({ id: `c${at}`, classificationName: '', total }))
  const all = classes.flatMap(({ id: classId, total }) =>
    Array.from({ length: total }, (_, at) => ({ id: `${classId}-${at}`, classId }) as GoodsInfo),
  )
  const list = effectScope().run(() =>
    useClassList({
      size: SIZE,
      classes: async () => classes,
      goods: async ({ page }) => {
        asked.push(page)
        const header = { 'X-Total-Page': Math.ceil(all.length / SIZE), 'X-Total-Count': all.length }
        return { code: 200, data: all.slice(page * SIZE, (page + 1) * SIZE), header }
      },
    }),
  )!
  // A timer fires after the queued promise callbacks, so pages that fetch one another have been
  // filed by then.
  return { list, asked, settled: () => new Promise(done => setTimeout(done)) }
}

it('a pull does not overtake the jump to a class', async () => {
  const { list, asked, settled } = aCatalogue(30, 25, 40)
  await settled()
  void list.changeSideBar(2)
  void list.loadMore()
  await settled()
  // Page 5 holds offsets 50 to 59 and so just 5 goods of c2. That is fewer than 10, so the list
  // fetches page 6 by itself: 5 + 10 = 15. The pull adds no page, as the jump is still asking.
  expect(asked).toEqual([0, 5, 6])
  expect(list.rows.map(({ id, data }) => `${id}: ${data.length}`)).toEqual(['c2: 15'])
})

it('changed goods are loaded again where the user was', async () => {
  const { list, settled } = aCatalogue(30, 25, 40)
  await settled()
  void list.reset('c1')
  await settled()
  expect([list.menuCurrentIndex, list.rows[0].id, list.scrollTargetId]).toEqual([1, 'c1', 'c1'])
})

it('what is ticked in one class stays so while another one is looked at', async () => {
  const { list, settled } = aCatalogue(30, 25, 40)
  await settled()
  const choice = useGoodsChoice(list)
  choice.toggle('c0-1')
  void list.changeSideBar(2)
  await settled()
  choice.toggle('c2-0')
  // The choice reads the classes that are loaded, not just those drawn, so c0-1 still counts.
  expect(choice.selected.value).toEqual(['c0-1', 'c2-0'])
})

it('a class that was ticked as a whole ticks what it loads, but nothing of another search', async () => {
  const { list, settled } = aCatalogue(30)
  await settled()
  const choice = useGoodsChoice(list)
  choice.toggleAll(list.rows[0])
  await list.loadMore()
  await settled()
  expect(choice.selected.value).toHaveLength(20)
  await list.reset()
  await list.loadMore()
  await list.loadMore()
  await settled()
  expect(list.rows[0].data).toHaveLength(30)
  // The reset empties the classes, which makes the choice forget the whole class but not its 20
  // ticked ids. Goods 20 to 29 therefore come in unticked.
  expect(choice.selected.value).toHaveLength(20)
})

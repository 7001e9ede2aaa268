import { computed, reactive, ref, shallowRef } from 'vue'
import type { Paged, PageQuery } from '@/core/http'
import { loadState, useNewest } from '@/core/load'
import { lasting } from '@/core/asker'
import { isLast } from '@/core/pagedList'
import { useGoodsStore } from '@/store/goods'
import {
  classesAround,
  groupGoodsByClass,
  isComplete,
  mergeClassTotals,
  mergeSkuSurplus,
  pageOf,
  type ClassRows,
} from '@/store/goods/classList'
import type { GoodsClass, GoodsHeader, GoodsInfo, SkuStockEntry } from '@/store/goods/types'

/** A page that brings fewer goods to look at is followed by the next one at once. */
const ENOUGH = 10

interface Questions {
  size: number
  classes: () => Promise<GoodsClass[]>
  goods: (page: PageQuery) => Promise<Paged<GoodsInfo, GoodsHeader>>
  /** Changes what a page says about the stock before it is noted. */
  stock?: (entries: SkuStockEntry[]) => SkuStockEntry[]
}

export type ClassList = ReturnType<typeof useClassList>

/**
 * The catalogue of `<GoodsPanes :list>`: all goods in one paged list, filed under their classes. `reset` starts anew, as
 * for another search.
 */
export function useClassList({ size, classes, goods, stock = entries => entries }: Questions) {
  const store = useGoodsStore()
  const classList = shallowRef<readonly ClassRows[]>([])
  /** The classes that are drawn. */
  const showList = shallowRef<readonly ClassRows[]>([])
  const menuCurrentIndex = ref(0)
  /** The class that is to be scrolled to, until it is. */
  const scrollTargetId = ref('')
  const noMore = ref(false)
  const { asking, failed, ask, forget } = useNewest()
  let page = -1

  function file(at: number, answer: Paged<GoodsInfo, GoodsHeader>) {
    const { data, header } = answer
    page = at
    noMore.value = isLast(answer, at, at * size) || !data.length
    store.setSkuStock(mergeSkuSurplus(store.skuStock, stock(header.skuSurplus ?? [])))
    const filed = groupGoodsByClass(mergeClassTotals(classList.value, header.class), data, menuCurrentIndex.value)
    show(filed.classes)
    if (filed.taken < ENOUGH && !noMore.value) void queryMore()
  }

  function show(classes: readonly ClassRows[]) {
    classList.value = classes
    showList.value = classes.length ? classesAround(classes, menuCurrentIndex.value) : []
  }

  const pageOfGoods = (at: number) => lasting(() => goods({ page: at, size }))
  const queryMore = (next = page + 1) => ask(pageOfGoods(next), answer => file(next, answer))

  /** With a class it goes back to that one, for goods that have been changed. */
  function reset(classId?: string) {
    menuCurrentIndex.value = 0
    scrollTargetId.value = ''
    noMore.value = false
    show([])
    return ask(Promise.all([lasting(classes), pageOfGoods(0)]), ([found, answer]) => {
      classList.value = found.map(one => ({ ...one, data: [] }))
      scrollTargetId.value = found[0]?.id ?? ''
      file(0, answer)
      const at = found.findIndex(({ id }) => id === classId)
      if (at > 0) void changeSideBar(at)
    })
  }

  /** Goes to a class, which may lie pages ahead. */
  async function changeSideBar(at: number) {
    forget()
    noMore.value = false
    menuCurrentIndex.value = at
    const { id, data } = classList.value[at]
    scrollTargetId.value = id
    if (isComplete(classList.value[at]) || data.length >= size) {
      page = pageOf(classList.value, at, size) - 1
      return show(classList.value)
    }
    classList.value = classList.value.map(one => (one.id === id ? { ...one, data: [] } : one))
    showList.value = []
    await queryMore(pageOf(classList.value, at, size))
  }

  /** To the class before. */
  async function queryUpMore() {
    if (menuCurrentIndex.value > 0) await changeSideBar(menuCurrentIndex.value - 1)
  }

  /** Writes what has become of a goods, which may be listed under several classes. */
  const changeGoods = (id: string, changes: Partial<GoodsInfo>) =>
    show(
      classList.value.map(one => ({
        ...one,
        data: one.data.map(goods => (goods.id === id ? { ...goods, ...changes } : goods)),
      })),
    )

  /** The class that lies at the top now. */
  function see(classId: string) {
    const at = classList.value.findIndex(({ id }) => id === classId)
    if (at >= 0) menuCurrentIndex.value = at
  }

  const list = reactive({
    classList,
    rows: showList,
    menuCurrentIndex,
    scrollTargetId,
    noMore,
    asking,
    failed,
    refreshing: computed(() => asking.value && !classList.value.length),
    state: computed(() => loadState(showList.value.length > 0, asking.value, failed.value)),
    changeSideBar,
    queryUpMore,
    see,
    arrive: () => void (scrollTargetId.value = ''),
    changeGoods,
    reset,
    /** Nothing while a class or a page is on its way, which it would overtake. */
    loadMore: async () => void (asking.value || (await queryMore())),
    /** After a failure: what was asked for last. */
    reload: () => (classList.value.length ? changeSideBar(menuCurrentIndex.value) : reset()),
  })
  void reset()
  return list
}

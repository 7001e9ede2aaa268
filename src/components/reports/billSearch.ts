import { computed, ref } from 'vue'
import { onNewDay, useToday } from '@/core/days'
import type { Paged, PageQuery } from '@/core/http'
import { usePagedList } from '@/core/pagedList'
import { debounce } from '@/core/rate'
import { onChanged } from '@/core/shown'
import type { BizFlowQuery, BizRecord } from '@/store/biz/types'
import { restricting, type Range } from '@/store/reportForms/rules'
import { mineOrAll } from '@/store/user'

/**
 * Bills of some days, today's until others are chosen, which words and menus narrow. `rest` is what else is asked.
 * `<BillSearchPage :search>` draws it.
 */
export function useBillSearch<Query extends BizFlowQuery>(
  load: (query: Query & Partial<PageQuery>) => Promise<Paged<BizRecord>>,
  rest: (range: Range) => Partial<Query>,
  /** What is asked for until a way of paying is confirmed in the menu. */
  payTypes?: string[],
) {
  const today = useToday()
  const chosen = ref<Range>()
  const range = computed({
    get: () => chosen.value ?? { start: today.value.getTime(), end: today.value.getTime() },
    set: days => (chosen.value = days),
  })
  const searchWords = ref('')
  /** What the list shows: the field may say something else by now. */
  let searched = ''
  const menus = ref<Pick<BizFlowQuery, 'payTypes' | 'bizModes' | 'memberTypes'>>({})

  const question = () =>
    ({
      ...mineOrAll(),
      filter: true,
      searchWords: searched,
      ...rest(range.value),
      bizModes: menus.value.bizModes,
      payTypes: restricting(menus.value.payTypes ?? payTypes),
      memberTypes: menus.value.memberTypes?.filter(Boolean),
    }) as Query
  const list = usePagedList(load, question)
  onNewDay(async () => chosen.value ?? list.reload())
  onChanged(list.renew)

  const reload = debounce(() => {
    searched = searchWords.value
    void list.reset()
  }, 100)
  /** A field that is left as it was changes nothing. */
  const leaveSearch = () => searchWords.value !== searched && reload()

  return { list, question, range, searchWords, menus, reload, leaveSearch }
}

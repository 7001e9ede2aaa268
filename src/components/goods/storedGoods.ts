import { ref, watch } from 'vue'
import { renewBehind } from '@/components/renewBehind'
import { useCatchUp } from '@/core/catchUp'
import { quietly, type RequestFailure } from '@/core/http'
import { useLoad } from '@/core/load'
import { routeQuery } from '@/core/router'
import { useGoodsStore } from '@/store/goods'
import { ALL_GOODS } from '@/store/goods/classList'
import { keepsRemoved, rowNow, storedParts } from '@/store/goods/editor'
import type { GoodsDetail } from '@/store/goods/types'
import { useShopStore } from '@/store/shop'
import { mine } from '@/store/user'
import type { GoodsEditor } from './goodsEditor'

/** The goods that the address names, for an editor that changes it while others may do so too. */
export function useStoredGoods(editor: GoodsEditor) {
  const goods = useGoodsStore()
  const { id: shopId = '' } = useShopStore().info
  /** An edited goods lives on under another id. */
  const goodsId = ref(routeQuery().goodsId ?? '')

  const query = () => goods.queryGoodsDetail({ goodsId: goodsId.value, shopId }).catch(renewBehind)
  const detail = useLoad(query)

  /** Whoever else has edited it has given it another id. */
  const findAgain = () =>
    quietly(query).catch(async (failure: RequestFailure) => {
      if (failure.code) {
        const all = { ...mine(), onlyShelves: false, page: 0, size: ALL_GOODS }
        const { data } = await goods.queryGoodsListForTenant(all)
        goodsId.value = rowNow(detail.value!, data)?.id ?? goodsId.value
      }
      return query()
    })

  let latest: GoodsDetail
  const { begin, catchUp } = useCatchUp(async () => storedParts((latest = await findAgain())))
  watch(
    () => detail.value,
    loaded => loaded && begin(storedParts(loaded)),
  )

  /** Whether it can be saved, with what others have changed in the editor by then. */
  async function isCurrent() {
    const parts = editor.parts()
    const { specs } = parts
    const answer = await catchUp(parts)
    if (answer && keepsRemoved(parts, latest)) parts.specs = specs
    editor.adopt(parts, latest)
    return answer
  }
  return { shopId, goodsId, detail, query, findAgain, isCurrent }
}

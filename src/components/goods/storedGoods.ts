import { computed, ref, watch } from 'vue'
import { renewBehind } from '@/components/renewBehind'
import { useCatchUp } from '@/core/catchUp'
import { quietly, type RequestFailure } from '@/core/http'
import { sameId } from '@/core/ids'
import { useLoad } from '@/core/load'
import { routeQuery } from '@/core/router'
import { useGoodsStore } from '@/store/goods'
import { ALL_GOODS } from '@/store/goods/classList'
import { rowNow, storedParts } from '@/store/goods/editor'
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
  /** Another shop's: only what it costs here can be changed. */
  const baseReadonly = computed(() => !!shopId && !sameId(detail.value?.createdShop, shopId))

  /** Whoever else has edited it has given it another id. */
  const findAgain = () =>
    quietly(query).catch(async (failure: RequestFailure) => {
      if (failure.isRefusal) {
        const all = { ...mine(), onlyShelves: false, page: 0, size: ALL_GOODS }
        const { data } = await goods.queryGoodsListForTenant(all)
        goodsId.value = rowNow(detail.value!, data)?.id ?? goodsId.value
      }
      return query()
    })

  let latest: GoodsDetail | undefined
  const { begin, catchUp, seen } = useCatchUp(async () => storedParts((latest = await findAgain())))
  watch(
    () => detail.value,
    loaded => loaded && begin(storedParts(loaded)),
  )

  /** The goods as it is stored, if it can be saved at once with what others have changed in the editor by then. */
  async function current() {
    const parts = editor.parts()
    const shown = seen()!
    const isCurrent = await catchUp(parts)
    if (latest) editor.adopt(parts, shown, latest, baseReadonly.value)
    return isCurrent ? latest : undefined
  }
  return { goodsId, detail, baseReadonly, query, findAgain, current }
}

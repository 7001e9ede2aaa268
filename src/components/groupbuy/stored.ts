import { reactive } from 'vue'
import { useCollageStore } from '@/store/collage'
import { draftOf } from '@/store/collage/draft'

/** Stored goods with their shops: without either nothing may be saved in their place. Only the list names their bag. */
export async function storedGoods({ id = '', couponBagId, couponBagName }: Partial<Record<string, string>>) {
  const { collageGoodsDetailById, shopListByGoodsId } = useCollageStore()
  const [goods, shops] = await Promise.all([collageGoodsDetailById({ id }), shopListByGoodsId({ goodsId: id })])
  return goods && reactive(draftOf(goods, shops, { couponBagId, couponBagName }))
}

import { useCollageStore } from '@/store/collage'
import { draftOf } from '@/store/collage/draft'

/** Stored goods with their shops: without either nothing may be saved in their place. */
export async function storedGoods(id: string) {
  const { collageGoodsDetailById, shopListByGoodsId } = useCollageStore()
  return draftOf(...(await Promise.all([collageGoodsDetailById({ id }), shopListByGoodsId({ goodsId: id })])))
}

/*
 * Plays two people editing one goods, with the real editor and a fake service. The user changes a
 * description and a price, while the stored goods gets another id, name, classes, pictures and
 * sizes. Asking for what is current must then find the goods under its new id and leave the editor
 * with both sets of changes.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { RequestFailure } from '@/core/http'
import { useGoodsStore } from '@/store/goods'
import type { GoodsClassInfo, GoodsDetail } from '@/store/goods/types'
import { useGoodsEditor, type GoodsEditor } from './goodsEditor'
import { useStoredGoods } from './storedGoods'

vi.mock('@/core/router', async original => ({
  ...(await original<object>()),
  // The address goes on naming the old id; only the screen's own goodsId moves on.
  routeQuery: () => ({ goodsId: 'old' }),
}))

const aClass = (id: string) => ({ id, classificationName: id, base: id === 'm' }) as GoodsClassInfo
const size = (value: string) => ({
  attributeId: '杯型',
  attributeName: '杯型',
  attributeValueId: value,
  valueText: value,
})

it('a goods that somebody else has edited is found again, and saved with what both have changed', async () => {
  setActivePinia(createPinia())
  const goods = useGoodsStore()
  let stored: GoodsDetail = {
    id: 'old',
    goodsName: '拿铁',
    label: 'goods',
    clazz: [aClass('m')],
    imgs: 'cup',
    attributes: [size('大'), size('小')],
    skus: [
      { id: 's1', skuPrice: 20, attrs: '杯型,大' },
      { id: 's2', skuPrice: 18, attrs: '杯型,小' },
    ],
  }
  Object.assign(goods, {
    queryGoodsDetail: async ({ goodsId }: { goodsId: string }) => {
      // Once the goods is stored as 'new', the old id is refused, which sends the screen to the
      // list below.
      if (goodsId !== stored.id) throw new RequestFailure({ status: 200, body: { code: 400 } })
      return stored
    },
    // The sku s1 outlives the other person's edit and so links the old goods to its new row. The
    // row before it is there to be passed over.
    queryGoodsListForTenant: async () => ({
      data: [
        { id: 'other', skuId: 's9' },
        { id: stored.id, skuId: 's1' },
      ],
    }),
  })
  let editor!: GoodsEditor
  let screen!: ReturnType<typeof useStoredGoods>
  // Mounted, as both need a running setup for their scope and watchers.
  mount({ setup: () => ((screen = useStoredGoods((editor = useGoodsEditor()))), () => null) })
  await flushPromises()
  editor.take(screen.detail.value!)

  editor.form.desc = '现磨'
  goods.setSkus(goods.skus.map(sku => (sku.id === 's1' ? { ...sku, skuPrice: '22' } : sku)))
  // The other person leaves s1 at 20, drops s2 and adds s3.
  stored = {
    ...stored,
    id: 'new',
    goodsName: '燕麦拿铁',
    clazz: [aClass('m'), aClass('o')],
    imgs: 'cup,oats',
    attributes: [size('大'), size('特大')],
    skus: [stored.skus[0], { id: 's3', skuPrice: 25, attrs: '杯型,特大' }],
  }
  expect(await screen.current()).toBe(stored)
  expect(screen.goodsId.value).toBe('new')
  // The price 22 stays because only the user changed it; s2 is gone and s3 has come, as only the
  // other person touched those.
  expect(editor.body(true)).toMatchObject({
    name: '燕麦拿铁',
    desc: '现磨',
    clazzIds: ['m', 'o'],
    imgs: ['cup', 'oats'],
    skus: [
      { id: 's1', skuPrice: '22' },
      { id: 's3', skuPrice: 25 },
    ],
  })
})

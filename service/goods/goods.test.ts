// @vitest-environment node
import { beforeAll, expect, it } from 'vitest'
import type {
  GoodsClass,
  GoodsClassInfo,
  GoodsDetail,
  GoodsHeader,
  GoodsInfo,
  GoodsSaveBody,
} from '@/store/goods/types'
import { clerk, signIn } from '../testing'
import { offers, skuOf, takeStock } from './goods'

/**
 * Signed in once for all tests, and nothing here puts the data back between them, so a test may
 * find what an earlier one changed.
 */
let owner: Awaited<ReturnType<typeof clerk>>
let manager: typeof owner
let shopId: string
beforeAll(async () => {
  owner = await clerk()
  manager = await clerk('13800138003')
  shopId = (await signIn('13800138003')).userInfo.shopId!
})

/**
 * One page large enough for everything, so that rows can be compared with the totals.
 */
const list = async (who = manager, query: Record<string, string> = {}) => {
  const answer = await who.get<GoodsInfo[]>('/api/goodsv3/queryGoodsListForTenant', {
    page: '0',
    size: '999',
    ...query,
  })
  return { rows: answer.data, header: answer.header as unknown as GoodsHeader }
}
/**
 * The first match only: a goods in two classes comes back with the class that is listed first.
 */
const named = async (name: string, who = manager) => (await list(who, { keyword: name })).rows[0]
const detail = async (goodsId: string, who = manager) =>
  (await who.get<GoodsDetail>('/api/goodsv3/queryGoodsDetail', { goodsId })).data

/** The form of a stored goods, as its editor sends it back. */
function formOf({ goodsName, clazz, imgs, skus, pattrs, ...one }: GoodsDetail) {
  // Turns `a1,v1;a2,v2` into two pairs of attribute and value.
  const attr = (attrs = '') =>
    attrs.split(';').map(pair => ({ attributeId: pair.split(',')[0], id: pair.split(',')[1] }))
  return {
    ...one,
    name: goodsName,
    clazzIds: clazz.map(({ id }) => id),
    imgs: imgs!.split(','),
    skus: skus.map(({ attrs, ...sku }) => ({ ...sku, attr: attr(attrs) })),
    attributes: [],
  } as unknown as GoodsSaveBody
}

it.each<[string, Record<string, string>]>([
  ['everything', {}],
  ['on the shelf', { onlyShelves: 'true' }],
  ['a search', { keyword: '牛肉' }],
  ['a tab', { tabKey: 'memberGoods' }],
])('lists goods in the order of their classes, whose totals they make up: %s', async (_, query) => {
  const { rows, header } = await list(manager, query)
  const classes = (await manager.get<GoodsClass[]>('/api/goodsv3/queryGoodsClassListForTenant', query)).data
  // Totals of 2 and 3 must give rows of the classes A A B B B: this checks order and number at
  // once.
  expect(rows.map(({ classId }) => classId)).toEqual(classes.flatMap(({ id, total }) => Array(total).fill(id)))
  // The header may hold more: under a search or a tab it keeps classes with a total of 0, which
  // the class list drops.
  expect(header.class).toEqual(expect.arrayContaining(classes.map(({ id, total }) => ({ id, total }))))
  // Stock is listed once per goods, so rows that repeat a goods under another class are folded by
  // id before adding up.
  expect(header.skuSurplus!.length).toBe(
    [...new Map(rows.map(row => [row.id, row.skuCount])).values()].reduce((a, b) => a + b),
  )
})

it('sells no more than there is, and then nothing of the whole bill', async () => {
  const left = (id: string) => skuOf(id, shopId).surplus
  const [cake, crepe, noodles] = [await named('提拉米苏'), await named('抹茶千层'), await named('葱油拌面')].map(
    ({ skuId }) => skuId!,
  )
  const before = left(cake)
  const sell = (...lines: [string, number][]) =>
    takeStock(
      shopId,
      lines.map(([skuId, amount]) => ({ skuId, amount })),
    )
  // Either line of 2 would fit the 3 that are left; only their sum of 4 does not. The cake comes
  // first in the bill and must still be untouched. The 3 is the first shop's stock, as the second
  // shop is given 13.
  expect(() => sell([cake, 1], [crepe, 2], [crepe, 2])).toThrow('库存不足，仅剩3件')
  expect(left(cake)).toBe(before)
  // The noodles have no limit: 500 pass, and the surplus stays -1 instead of being counted down.
  sell([cake, 2], [noodles, 500])
  expect([left(cake), left(noodles)]).toEqual([before - 2, -1])
  // Giving back skips the stock check, so an id that no goods has is passed over without an error.
  sell([cake, -2], ['deleted', -1])
  expect(left(cake)).toBe(before)
})

it('gives an edited goods a new id, and leaves its place, its SKUs and what other shops made of it', async () => {
  const { rows } = await list(owner)
  const old = await named('杨枝甘露', owner)
  const form = formOf(await detail(old.id, owner))
  const { data } = await owner.post<{ id: string }>('/api/goodsv3/editGoodsAndProduct', {
    ...form,
    name: '杨枝甘露升级版',
  })
  expect(data.id).not.toBe(old.id)
  const after = (await list(owner)).rows
  expect(after.findIndex(({ id }) => id === data.id)).toBe(rows.findIndex(({ id }) => id === old.id))
  // A shop's stock is kept by SKU id, so unchanged ids are what lets it carry over to the new
  // goods.
  expect((await detail(data.id)).skus.map(({ id, surplus }) => [id, surplus])).toEqual(
    form.skus.map(({ id }) => [id, skuOf(id!, shopId).surplus]),
  )
  // The offers must have moved to the new id, not been copied.
  expect(offers.some(({ goodsId }) => goodsId === old.id)).toBe(false)
})

it('lets a shop price what the enterprise has made, for itself', async () => {
  const { id } = await named('冰柠檬茶')
  // The goods belongs to the enterprise, so a shop cannot edit it as a whole, only its own offer
  // below.
  expect((await manager.post('/api/goodsv3/editGoodsAndProduct', formOf(await detail(id)))).code).toBe(400)
  const [sku] = (await detail(id)).skus
  expect(sku.skuPrice).toBe(12.5)
  // An empty stock lifts the limit: the seeded 99 becomes -1.
  await manager.post('/api/goodsv2/editShopGoods', { id, skus: [{ ...sku, skuPrice: '15', skuStock: '' }] })
  expect(await named('冰柠檬茶')).toMatchObject({ skuPrice: 12.5, shopSkuPrice: 15, surplus: -1 })
  // The enterprise asks without a shop, so it sees its own price and no shop price.
  expect(await named('冰柠檬茶', owner)).toMatchObject({ skuPrice: 12.5 })
  expect((await named('冰柠檬茶', owner)).shopSkuPrice).toBeUndefined()
})

it('a shop does without the member price that it has emptied, until it asks what the enterprise asks', async () => {
  const { id } = await named('提拉米苏')
  const [{ surplus: skuStock, ...sku }] = (await detail(id)).skus
  const saved = async (memberPrice: unknown) => {
    await manager.post('/api/goodsv2/editShopGoods', { id, skus: [{ ...sku, skuStock, memberPrice }] })
    const { skuMemberPrice, shopSkuPrice } = await named('提拉米苏')
    return [(await detail(id)).skus[0].memberPrice, skuMemberPrice, shopSkuPrice]
  }
  // Own prices come as both or neither: to go without the member price, the shop must hold the
  // price of 28 as its own, even though it equals the enterprise's.
  expect(await saved('')).toEqual([undefined, undefined, sku.skuPrice])
  // With 28 and 25 both as the enterprise has them, the shop's own prices disappear again.
  expect(await saved(sku.memberPrice)).toEqual([sku.memberPrice, sku.memberPrice, undefined])
})

it('a shop sells what it was given, class by class', async () => {
  const { rows } = await list(owner)
  // This goods is in two classes and so has two rows; only the first is assigned, to show that the
  // other class does not come along.
  const picked = rows.filter(({ goodsName }) => goodsName === '美式咖啡')
  const goods = picked.slice(0, 1).flatMap(({ id, classId: clazz }) => [
    { id, clazz },
    { id: null, clazz },
  ])
  const assign = (body: object) => owner.post('/api/goodsv2/assignShopGoods', { shopId, ...body })
  await assign({ goods, allGoods: false })
  expect((await list()).rows.map(({ id, classId }) => [id, classId])).toEqual([[picked[0].id, picked[0].classId]])
  // Gives the shop everything back, so its list is as long as the enterprise's again.
  await assign({ goods: [], allGoods: true })
  expect((await list()).rows.length).toBe(rows.length)
})

it.each(['goods', 'service'])('offers a class that was created without a type for %s', async type => {
  // A name for each run, so that the second cannot pass on the class that the first one made.
  const classificationName = `给${type}`
  await owner.post('/api/goodsv3/addGoodsAndProductClassification', {
    type: '',
    base: true,
    classificationName,
    attrList: [],
  })
  const { data } = await owner.get<GoodsClassInfo[]>('/api/goodsv2/queryGoodsClassificationList', { type })
  expect(data).toContainEqual(expect.objectContaining({ classificationName }))
})

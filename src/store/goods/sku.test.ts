/*
 * Checks how ticked values become SKUs and what these keep from the SKUs before them. `span` runs
 * the whole path from ticked values through `chosenAttributes` to `spannedSkus`, and `told` writes
 * the result as short texts.
 */
import { expect, it } from 'vitest'
import { chosenAttributes, inOrder, spannedSkus, valueNames } from './sku'
import type { ClassAttribute, SkuDraft } from './types'

/**
 * Ids equal names, so a case can tick values by name.
 */
const attribute = (id: string, restrictiveStock: boolean, ...names: string[]): ClassAttribute => ({
  id,
  attributeName: id,
  restrictiveStock,
  values: names.map(attributeValue => ({ id: attributeValue, attributeValue })),
})
const colour = attribute('颜色', true, '红', '蓝')
const size = attribute('尺码', true, 'S', 'M')
const gift = attribute('包装', false, '礼盒', '简装')

/**
 * `ticked` is only a set of ids: "蓝 红" still gives 红 first, as the attribute lists it.
 */
const span = (ticked: string, before: SkuDraft[] = [], cover?: string) =>
  spannedSkus(
    chosenAttributes([colour, size, gift], id => ticked.split(' ').includes(id)),
    before,
    cover,
  )
/** SKUs as "values:price". */
const told = (skus: SkuDraft[]) => skus.map(sku => valueNames(sku, '/') + (sku.skuPrice ? `:${sku.skuPrice}` : ''))
/**
 * Numbers the SKUs from 1, so a price shows which earlier SKU was carried over: 蓝/M is fourth of
 * four and keeps 4 when it alone remains.
 */
const priced = (skus: SkuDraft[]) => skus.map((sku, at) => ({ ...sku, skuPrice: String(at + 1) }))

it.each<[string, string, string, string[]]>([
  ['the first attribute varies slowest', '', '红 蓝 S M', ['红/S', '红/M', '蓝/S', '蓝/M']],
  ['one attribute', '', '蓝 红', ['红', '蓝']],
  ['an attribute without a stock makes none', '', '礼盒', []],
  ['one more value keeps every price', '红 S M', '红 蓝 S M', ['红/S:1', '红/M:2', '蓝/S', '蓝/M']],
  ['what is no longer ticked is dropped', '红 蓝 S M', '蓝 M', ['蓝/M:4']],
  ['the first value of another attribute makes all new', '红 蓝', '红 蓝 S', ['红/S', '蓝/S']],
  ['a wish changes nothing', '红 蓝', '红 蓝 礼盒', ['红:1', '蓝:2']],
])('%s', (_, before, now, skus) => expect(told(span(now, priced(span(before))))).toEqual(skus))

it('finds a stored SKU by its values in any order, with all that the service knows of it', () => {
  // Both orders give the same sorted key, so the SKU is found; its `attr` is then replaced by the
  // chosen values, and 旧名 gives way to 红.
  const attr = [
    { id: 'S', attributeId: '尺码', attributeValue: 'S' },
    { id: '红', attributeId: '颜色', attributeValue: '旧名' },
  ]
  const [sku] = span('红 S', [{ id: 'stored', attr, skuName: '小红', coverPic: 'own' }], 'first')
  expect(sku).toMatchObject({ id: 'stored', skuName: '小红', coverPic: 'own' })
  expect(valueNames(sku, '/')).toBe('红/S')
})

it('a SKU without a picture takes the first one of the goods', () => {
  // The earlier SKU has no values and so matches nothing; its picture "gone" must not be taken
  // over.
  expect(span('红 S', [{ attr: [], coverPic: 'gone' }], 'first')[0].coverPic).toBe('first')
})

it('attributes with a stock come first', () => {
  const names = inOrder([gift, attribute('b', true), attribute('a', false), attribute('a', true)]).map(
    ({ attributeName, restrictiveStock }) => attributeName + (restrictiveStock ? '!' : ''),
  )
  // How 包装 and a follow depends on the locale's collation, so only the first two are compared.
  expect(names.slice(0, 2)).toEqual(['a!', 'b!'])
})

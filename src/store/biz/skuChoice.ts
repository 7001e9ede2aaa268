import type { GoodsSkuInfo, SkuAttrChoice, SkuAttribute } from '@/store/goods/types'

/* Choosing a SKU by its attributes: those with a stock of their own name the SKU, the others are wishes. */

type Sku = GoodsSkuInfo['skus'][number]
/** Pieces of a SKU that can still be added. */
type SpareOf = (skuId: string) => number

/** A set: nobody promises their order. */
const valuesOf = ({ attr }: Sku) => (attr ? attr.split(',') : [])

/** Those that name the SKU, then the wishes, which never run out. One without values leaves nothing to choose. */
export const attributesOf = ({ skuAttrs = [], productAttrs = [] }: GoodsSkuInfo) =>
  [
    ...skuAttrs.map(attribute => ({ ...attribute, stock: true })),
    ...productAttrs.map(attribute => ({ ...attribute, stock: false })),
  ].filter(({ values = [] }) => values.length)

/** What is chosen at first: the first SKU that is there, and the first value of every wish. */
export function firstChoice(info: GoodsSkuInfo, spareOf: SpareOf): SkuAttrChoice[] {
  const sku = info.skus?.find(({ skuId }) => spareOf(skuId) > 0)
  const ids = sku ? valuesOf(sku) : []
  return attributesOf(info).map(({ attributeId, attributeName, stock, values }) => {
    const value = stock ? values.find(({ id }) => ids.includes(id)) : values[0]
    return { attributeId, attributeName, valueId: value?.id ?? null, valueText: value?.text ?? null, stock }
  })
}

/** The choice after a tap on a value: it is chosen, or no longer. */
export const afterTap = (choice: SkuAttrChoice[], attributeId: string, { id, text }: SkuAttribute['values'][0]) =>
  choice.map(one => {
    if (one.attributeId !== attributeId) return one
    return one.valueId === id ? { ...one, valueId: null, valueText: null } : { ...one, valueId: id, valueText: text }
  })

/** The SKU that the choice names, once every attribute with a stock has its value. Without any, a single one is meant. */
export function chosenSku({ skus = [] }: GoodsSkuInfo, choice: SkuAttrChoice[]) {
  const chosen = choice.filter(({ stock }) => stock).map(({ valueId }) => valueId)
  if (!chosen.length && skus.length === 1) return skus[0]
  return skus.find(sku => {
    const ids = valuesOf(sku)
    return ids.length === chosen.length && ids.every(id => chosen.includes(id))
  })
}

/** Whether a value leads to nothing that is left, as long as the other attributes stay as they are chosen. */
export function isUsedUp(
  { skus = [] }: GoodsSkuInfo,
  choice: SkuAttrChoice[],
  attributeId: string,
  valueId: string,
  spareOf: SpareOf,
) {
  const others = choice.filter(one => one.stock && one.valueId && one.attributeId !== attributeId)
  const led = skus.filter(sku => {
    const ids = valuesOf(sku)
    return ids.includes(valueId) && others.every(one => ids.includes(one.valueId!))
  })
  return led.length > 0 && led.every(({ skuId }) => spareOf(skuId) <= 0)
}

export const isComplete = (choice: SkuAttrChoice[]) => choice.every(({ valueId }) => valueId)

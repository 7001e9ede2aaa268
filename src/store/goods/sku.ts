import { isEmpty } from '@/core/text'
import type { AttrChoice, ClassAttribute, SkuDraft, SkuValue } from './types'

/*
 * The values chosen for a goods span its SKUs: one for each way to take one value of every attribute that has a stock.
 */

/** Every way to take one of each list; the first list varies slowest. */
export const combinations = <Value>(lists: Value[][]) =>
  lists.reduce<Value[][]>((made, list) => made.flatMap(taken => list.map(value => [...taken, value])), [[]])

/** Those with a stock first, each kind by name. */
export const inOrder = <Attribute extends Pick<ClassAttribute, 'attributeName' | 'restrictiveStock'>>(
  attributes: readonly Attribute[],
) =>
  [...attributes].sort(
    (a, b) => Number(b.restrictiveStock) - Number(a.restrictiveStock) || a.attributeName.localeCompare(b.attributeName),
  )

/** Names a SKU by its values, in whatever order they come. */
export const skuKey = (attr: { id: string }[]) =>
  attr
    .map(({ id }) => String(id))
    .sort()
    .join()

export const valueNames = ({ attr }: Pick<SkuDraft, 'attr'>, separator: string) =>
  attr.map(({ attributeValue }) => attributeValue).join(separator)

/** The attributes that have ticked values, with those alone. */
export const chosenAttributes = (attributes: readonly ClassAttribute[], isTicked: (valueId: string) => boolean) =>
  attributes
    .map((attribute): AttrChoice => ({
      ...attribute,
      values: attribute.values.filter(({ id }) => isTicked(id)).map(value => ({ ...value, checked: true })),
    }))
    .filter(({ values }) => values.length)

/** The SKUs of a choice; those that were there before keep their prices and whatever the service knows of them. */
export function spannedSkus(chosen: readonly AttrChoice[], before: readonly SkuDraft[], cover = ''): SkuDraft[] {
  const lists = chosen
    .filter(({ restrictiveStock }) => restrictiveStock)
    .map(({ id: attributeId, values }) => values.map((value): SkuValue => ({ ...value, attributeId })))
  if (!lists.length) return []

  // The first of two with the same values counts.
  const known = new Map([...before].reverse().map(sku => [skuKey(sku.attr), sku]))
  return combinations(lists).map(attr => {
    const sku = { ...known.get(skuKey(attr)), attr }
    return isEmpty(sku.coverPic) ? { ...sku, coverPic: cover } : sku
  })
}

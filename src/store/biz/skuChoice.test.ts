/*
 * Checks how a SKU is chosen by tapping attribute values, with a small set of shirts as goods and
 * a stock function in place of real counts. Choices start from `firstChoice`, some are changed by
 * `afterTap`, and the result is read as text, as the SKU it names, or as the values shown grey.
 */
import { expect, it } from 'vitest'
import type { GoodsSkuInfo } from '@/store/goods/types'
import { getAttrText } from './cart'
import { afterTap, attributesOf, chosenSku, firstChoice, isComplete, isUsedUp } from './skuChoice'

const attribute = (attributeId: string, ...values: string[]) => ({
  attributeId,
  attributeName: attributeId,
  values: values.map(id => ({ id, text: id })),
})
/** Every size in every colour, but for the large red one. */
const shirts: GoodsSkuInfo = {
  skus: ['s,red', 'blue,s', 'l,blue'].map(attr => ({ skuId: attr, attr })),
  skuAttrs: [attribute('size', 's', 'l'), attribute('colour', 'red', 'blue')],
  productAttrs: [attribute('wish', 'ironed', 'folded')],
}
/**
 * A SKU that the record doesn't list has one piece, so a case names only what is used up.
 */
const left =
  (stock: Record<string, number>) =>
  (skuId: string): number =>
    stock[skuId] ?? 1

it.each<[string, Record<string, number>, string]>([
  ['the first that is there', {}, 's/red/ironed'],
  ['whatever the order of its values', { 's,red': 0 }, 's/blue/ironed'],
  ['nothing is there', { 's,red': 0, 'blue,s': 0, 'l,blue': 0 }, 'ironed'],
])('at first: %s', (_, stock, text) => expect(getAttrText({ attrs: firstChoice(shirts, left(stock)) })).toBe(text))

it('an attribute without values leaves nothing to choose, and the goods can be sold', () => {
  // One SKU is kept because an empty choice names a SKU only when there is a single one.
  const info = { skus: shirts.skus.slice(0, 1), skuAttrs: [attribute('size')], productAttrs: [attribute('wish')] }
  const choice = firstChoice(info, left({}))
  expect([attributesOf(info), isComplete(choice), chosenSku(info, choice)]).toEqual([[], true, info.skus[0]])
})

it('names a SKU only by a value of every attribute', () => {
  const choice = firstChoice(shirts, left({}))
  // Red is already chosen, so this tap clears the colour.
  const none = afterTap(choice, 'colour', { id: 'red', text: 'red' })
  expect([isComplete(choice), isComplete(none), chosenSku(shirts, none)]).toEqual([true, false, undefined])
  const blue = afterTap(choice, 'colour', { id: 'blue', text: 'blue' })
  expect(chosenSku(shirts, blue)?.skuId).toBe('blue,s')
  expect(chosenSku(shirts, afterTap(choice, 'size', { id: 'l', text: 'l' }))).toBeUndefined()
})

it.each<[string, Record<string, number>, string]>([
  ['all are there', {}, ''],
  ['with what is chosen beside it', { 'blue,s': 0 }, 'blue'],
  ['what is not chosen greys nothing', { 'l,blue': 0 }, ''],
  ['the chosen one itself', { 's,red': 0 }, 's red'],
])('grey: %s', (_, stock, grey) => {
  // Chosen with everything in stock, so it stays small and red in each case; the case's stock
  // counts only in `isUsedUp`.
  const choice = firstChoice(shirts, left({}))
  const values = shirts.skuAttrs.flatMap(({ attributeId, values }) => values.map(({ id }) => [attributeId, id]))
  const found = values.filter(([attributeId, id]) => isUsedUp(shirts, choice, attributeId, id, left(stock)))
  expect(found.map(([, id]) => id).join(' ')).toBe(grey)
})

it('a combination that is left stays open, though another one with the same value is used up', () => {
  const skus = ['a1,b1,c1', 'a1,b1,c2'].map(attr => ({ skuId: attr, attr }))
  const three = {
    skus,
    skuAttrs: [attribute('a', 'a1'), attribute('b', 'b1'), attribute('c', 'c1', 'c2')],
    productAttrs: [],
  }
  const stock = left({ 'a1,b1,c1': 0 })
  // With c1 used up the first choice is already c2, so the tap takes it back and c has no value.
  // Then b1 leads to both SKUs, and the second still has a piece.
  const choice = afterTap(firstChoice(three, stock), 'c', { id: 'c2', text: 'c2' })
  expect(isUsedUp(three, choice, 'b', 'b1', stock)).toBe(false)
  expect(isUsedUp(three, choice, 'c', 'c1', stock)).toBe(true)
})

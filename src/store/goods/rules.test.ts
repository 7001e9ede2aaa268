/*
 * Pins down what a goods row shows: its price, its stock and its place in a sorted list. Cases
 * state only the fields that matter; `goods` fills in one SKU at 20, and `told` flattens a shown
 * price into one text to compare.
 */
import { expect, it } from 'vitest'
import { shownPrice, sortedGoods, stockText, type SortKey } from './rules'
import type { GoodsInfo } from './types'

const goods = (rest: Partial<GoodsInfo>) => ({ skuCount: 1, skuPrice: 20, ...rest }) as GoodsInfo

/**
 * 0 is let through the filter because a price of 0 must show, as in "会员价0 18"; other falsy parts
 * vanish.
 */
const told = ({ name, price, former, formerName, from }: ReturnType<typeof shownPrice>) =>
  [name, price, from && '起', former !== undefined && ' ', formerName, former]
    .filter(part => part || part === 0)
    .join('')

it.each<[string, Partial<GoodsInfo>, string]>([
  ['the guide price alone', {}, '20'],
  ['a shop price like the guide price says nothing new', { shopSkuPrice: '20.00' }, '20'],
  ['the shop price', { shopSkuPrice: 18, skuMemberPrice: 15 }, '门店价18 指导价20'],
  ['the shop member price', { shopSkuPrice: 18, shopSkuMemberPrice: 16 }, '会员价16 18'],
  ['a shop member price without a shop price', { shopSkuMemberPrice: 16 }, '会员价16 20'],
  ['free for members', { shopSkuPrice: 18, shopSkuMemberPrice: 0 }, '会员价0 18'],
  ['the member price', { skuMemberPrice: 15, shopSkuPrice: '', shopSkuMemberPrice: null }, '会员价15 20'],
  ['another member price comes first', { memberPrice: 14, skuMemberPrice: 15 }, '会员价14 20'],
  ['the lowest of several', { skuCount: 3, minSkuPrice: 9, minShopSkuPrice: 8 }, '8起'],
])('shows %s', (_, rest, text) => expect(told(shownPrice(goods(rest)))).toBe(text))

// -1 is a mark and never summed: "3,-1" must not become 2.
it.each<[Partial<GoodsInfo>, string]>([
  [{ surplus: 0 }, '0'],
  [{ surplus: -1 }, '不限制'],
  [{ skuCount: 2, goodsSurplus: '3,4' }, '7'],
  [{ skuCount: 2, goodsSurplus: '3,-1' }, '无限制'],
])('stock of %o: %s', (rest, text) => expect(stockText(goods(rest))).toBe(text))

it.each<[SortKey, boolean, string]>([
  ['price', true, 'free cake tea soup'],
  ['price', false, 'soup cake tea free'],
  ['sales', true, 'soup tea free cake'],
])('orders by %s, rising %s', (by, rising, ids) => {
  // Prices sort by the first that is neither 0 nor missing: soup 30, cake 9, tea 9, free 0. Cake
  // stays before tea both ways, so falling is not rising reversed.
  const menu = [
    goods({ id: 'soup', shopSkuPrice: 0, skuPrice: 30, monthSales: -1 }),
    goods({ id: 'cake', shopSkuPrice: 9, monthSales: 5 }),
    goods({ id: 'tea', skuPrice: undefined, minSkuPrice: '9.00' }),
    goods({ id: 'free', skuPrice: 0, monthSales: 0 }),
  ]
  expect(
    sortedGoods(menu, by, rising)
      .map(({ id }) => id)
      .join(' '),
  ).toBe(ids)
})

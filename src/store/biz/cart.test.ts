/*
 * Checks the cart functions on small carts of tea, cake and soup, mostly through `shape`, which
 * turns each line into a short text. Carts are built by the functions under test themselves: by
 * picking goods, from an open order or from the bill of a table. Since every change answers a new
 * cart, tests go on using earlier ones, and `order` is shared by several of them.
 */
import { expect, it } from 'vitest'
import type { CartLine, GoodsInfo, SkuAttrChoice } from '@/store/goods/types'
import {
  billGoods,
  bookedCart,
  caughtUp,
  countPieces,
  orderCart,
  pricesOf,
  repriced,
  spareOf,
  tableCart,
  totalsOf,
  withAmount,
  without,
  withPiece,
  withSkuAmount,
} from './cart'

const tea = { id: 'tea', goodsName: '红茶', skuId: 'tea-1', skuPrice: 10, skuMemberPrice: 8 } as GoodsInfo
/**
 * Has neither SKU nor price of its own; both come with the `slice` that is chosen.
 */
const cake = { id: 'cake', goodsName: '蛋糕' } as GoodsInfo
const size = (valueId: string, valueText = valueId): SkuAttrChoice[] => [
  { attributeId: 'size', attributeName: '尺寸', valueId, valueText, stock: true },
]
const slice = (valueId: string) => ({ skuId: `cake-${valueId}`, oPrice: 20, mPrice: 18, attrs: size(valueId) })
/**
 * Reads "goods pieces ¥money: SKU×pieces", with the money at the price that is charged.
 */
const shape = (cart: CartLine[]) =>
  cart.map(
    line => `${line.id} ${line.amount} ¥${line.money}: ${line.list.map(sku => `${sku.skuId}×${sku.amount}`).join(' ')}`,
  )

it.each<[string, Parameters<typeof pricesOf>[0], number, number]>([
  [
    "a shop's price goes before the enterprise's member price",
    { shopSkuPrice: 9, skuMemberPrice: 7, skuPrice: 10 },
    9,
    9,
  ],
  [
    'an empty price is none',
    { shopSkuMemberPrice: '', shopSkuPrice: null, skuMemberPrice: '7.5', skuPrice: 10 },
    7.5,
    10,
  ],
  ['free is a price', { shopSkuMemberPrice: 0, shopSkuPrice: 9 }, 0, 9],
])('%s', (_, prices, mPrice, oPrice) => expect(pricesOf(prices)).toEqual({ mPrice, oPrice }))

it('goods that leave nothing to choose', () => {
  // The value runs to the end of the text, so its second colon belongs to it.
  const named = { ...tea, skuAttr: 'a1:规格,v1:大杯:热' }
  const one = withAmount([], named, 1, true)
  expect(shape(one)).toEqual(['tea 1 ¥8: tea-1×1'])
  expect(one[0].list[0].attrs).toEqual([
    { attributeId: 'a1', attributeName: '规格', valueId: 'v1', valueText: '大杯:热', stock: true },
  ])
  const [line] = withAmount(one, named, 3, true)
  expect(shape([line])).toEqual(['tea 3 ¥24: tea-1×3'])
  // `oMoney` stays at the normal price, 3 × 10, while members are charged 3 × 8.
  expect([line.oMoney, line.list[0].oMoney]).toEqual([30, 30])
  expect(withAmount(one, named, 0, true)).toEqual([])
  expect(shape(one)).toEqual(['tea 1 ¥8: tea-1×1'])
})

it('goods with choices: the same choice counts up, another one is a line of its own', () => {
  const cart = ['s', 's', 'l'].reduce<CartLine[]>((cart, value) => withPiece(cart, cake, slice(value), false), [])
  expect(shape(cart)).toEqual(['cake 3 ¥60: cake-s×2 cake-l×1'])
  // The line is found by identity, so it must come from the very cart that is passed; hence
  // `large[0]` below.
  const large = withSkuAmount(cart, cart[0], 0, 0)
  expect(shape(large)).toEqual(['cake 1 ¥20: cake-l×1'])
  expect(withSkuAmount(large, large[0], 0, 0)).toEqual([])
  expect(without(cart, 'cake')).toEqual([])
})

const order = orderCart(
  [
    {
      id: 'tea',
      goodsName: '红茶',
      amount: 3,
      skus: [
        { skuId: 'tea-1', orderSkuId: 'o1', amount: 2, skuPrice: 10, skuMemberPrice: 8, packCharge: 0.5 },
        { skuId: 'tea-1', orderSkuId: 'o2', amount: 1, skuPrice: 10, skuMemberPrice: 8 },
      ],
    },
  ],
  true,
)

it('an open order is a cart like any other', () => {
  expect(shape(order)).toEqual(['tea 3 ¥24: tea-1×2 tea-1×1'])
  // 2 × 0.5 from the first SKU line; the second has no charge.
  expect(order[0].packCharge).toBe(1)
  // The last SKU line takes what is missing, 5 − 2 = 3. With one piece in all, the first line
  // takes it and the last one goes.
  expect(shape(withAmount(order, tea, 5, true))).toEqual(['tea 5 ¥40: tea-1×2 tea-1×3'])
  expect(shape(withAmount(order, tea, 1, true))).toEqual(['tea 1 ¥8: tea-1×1'])
  // Its lines name their attributes otherwise, so a chosen SKU stands beside them.
  expect(shape(withPiece(order, tea, { skuId: 'tea-1', oPrice: 10, mPrice: 8, attrs: [] }, true))[0]).toContain(
    '×2 tea-1×1 tea-1×1',
  )
})

// With no SKUs to count, the line must keep its own amount instead of falling to 0.
it('a dish whose SKUs are unknown is not lost when the order is saved', () => {
  const cart = orderCart([{ id: 'tea', goodsName: '红茶', amount: 3, skus: [] }], false)
  expect(billGoods(repriced(cart, true), () => false)).toMatchObject([{ goodsId: 'tea', amount: 3, skus: [] }])
})

it('a bill bears the unit price of its goods, where they have one', () => {
  const cart = withAmount(withAmount([], { ...tea, unitPrice: 9 }, 2, true), cake, 1, true)
  expect(billGoods(cart, () => false).map(({ price }) => price)).toEqual([9, undefined])
})

it('a dish that was ordered twice changes by one piece a tap', () => {
  const milk = { ...tea, id: 'milk', skuId: 'milk-1' }
  // Six teas in two lines, with the milk between them. Less is taken from the last line first, so
  // 5 leaves 4 and 1, and 3 leaves only the first line.
  const twice = [...withAmount([], tea, 4, false), ...withAmount([], milk, 1, false), ...withAmount([], tea, 2, false)]
  const pieces = (amount: number) => withAmount(twice, tea, amount, false).map(line => `${line.id}×${line.amount}`)
  expect([7, 5, 4, 3, 0].map(pieces)).toEqual([
    ['tea×4', 'milk×1', 'tea×3'],
    ['tea×4', 'milk×1', 'tea×1'],
    ['tea×4', 'milk×1'],
    ['tea×3', 'milk×1'],
    ['milk×1'],
  ])
})

it('what a table has given back is not paid, nor is its share of the pack fees', () => {
  const goods = (...skus: object[]) => ({ goodsId: 'tea', goodsName: '红茶', skus }) as never
  const [line, ...others] = tableCart({
    goods: [
      goods(
        { skuId: 'tea-1', amount: 3, price: 10, packCharge: 1, rAmount: -1 },
        { skuId: 'tea-2', amount: 1, price: 12 },
      ),
      goods({ skuId: 'tea-1', amount: 2, price: 10, rAmount: -2 }),
    ],
  })
  // Two of three teas stay: 2 × 10 plus 2/3 of the pack fee, 0.67, makes 20.67; the other SKU adds
  // 12. The second line went back whole and disappears.
  expect(shape([line])).toEqual(['tea 3 ¥32.67: tea-1×2 tea-2×1'])
  expect([line.packCharge, others]).toEqual([0.67, []])
})

// Unlike in `pricesOf`, 7 wins over the shop's 9 here.
it.each<[string, Partial<GoodsInfo>, number]>([
  ["the enterprise's member price goes before the shop's price", { shopSkuPrice: 9, skuMemberPrice: 7 }, 7],
  ["members pay the shop's price when they have none", { shopSkuPrice: 9, skuMemberPrice: '' }, 9],
  ['free is a price', { shopSkuMemberPrice: 0, shopSkuPrice: 9 }, 0],
])('what was booked: %s', (_, prices, money) => {
  const [line] = bookedCart({ ...tea, ...prices }, true)
  expect(line).toMatchObject({ id: 'tea', amount: 1, money, list: [{ skuId: 'tea-1', amount: 1, price: money }] })
  expect(repriced([line], false)[0].money).toBe(9)
})

it('members and others pay their own price', () => {
  const [line] = repriced(order, false)
  expect([line.money, line.oMoney]).toEqual([30, 30])
  // Both prices stay on each SKU line, so charging can be switched back and forth without loss.
  expect(repriced(repriced(order, false), true)[0]).toMatchObject({ money: 24, oMoney: 30 })
  // Without a member price, members pay the normal one: 2 × 10.
  expect(repriced([{ ...line, list: [{ ...line.list[0], mPrice: undefined }] }], true)[0].money).toBe(20)
})

// The order holds 2 + 1 pieces of `tea-1`, so a stock of 5 leaves 2, and a stock of 1 leaves 0
// rather than −2.
it.each<[string, Parameters<typeof spareOf>[0], number]>([
  ['nobody knows the SKU', undefined, 0],
  ['unlimited', { id: 'tea-1', surplus: -1 }, 99_999],
  ['nothing said is unlimited', { id: 'tea-1', surplus: '' }, 99_999],
  ['all lines of the SKU count', { id: 'tea-1', surplus: 5 }, 2],
  ['more in the cart than there is', { id: 'tea-1', surplus: 1 }, 0],
])('stock: %s', (_, entry, spare) => expect(spareOf(entry, countPieces(order).skus.get('tea-1'))).toBe(spare))

it('counts pieces and money without losing a cent', () => {
  const cart = withAmount(
    withAmount([], { ...tea, skuPrice: 0.1 }, 1, false),
    { ...tea, id: 'milk', skuPrice: 0.2 },
    1,
    false,
  )
  // Plain floating-point addition would give 0.30000000000000004.
  expect([totalsOf(cart), countPieces(cart).goods.get('milk')]).toEqual([{ cartCount: 2, cartMoney: 0.3 }, 1])
})

it('asks a table for what has not gone back', () => {
  const sku = { skuId: 'tea-1', amount: 3, price: 10, saleMoney: 30, packCharge: 1.5, rAmount: -1, rMoney: -10 }
  const gone = { skuId: 'tea-2', amount: 1, price: 9, rAmount: -1 }
  const [line] = tableCart({
    goods: [{ id: 'l1', goodsId: 'tea', goodsName: '红茶', amount: 4, money: 39, skus: [sku, gone] }],
  })
  // The amount is counted anew from the SKUs, not taken from the bill's 4. The money is 2 × 10
  // plus a pack fee of 1.5 / 3 × 2 = 1, and the line goes by its goods id, not `l1`.
  expect(shape([line])).toEqual(['tea 2 ¥21: tea-1×2'])
  expect(line.list[0].saleMoney).toBe(20)
})

/**
 * Each pair becomes a line of its own, even for the same choice.
 */
const bowls = (...amounts: [choice: string, amount: number][]) =>
  orderCart(
    amounts.map(([choice, amount]) => {
      const attributes = [{ attributeId: 'size', attributeName: '', valueId: choice, valueText: choice, stock: true }]
      return {
        id: 'soup',
        goodsName: '汤',
        amount,
        skus: [{ skuId: `soup-${choice}`, amount, skuPrice: 10, attributes }],
      }
    }),
    false,
  )
const [S, L] = ['S', 'L']

// What counts is the difference between the order now and the 2 small bowls shown, applied to her
// cart. Going from 2 to 4 adds 2 to her 3; going from 2 to none leaves her 1. In the last row
// those 2 are taken as one from each small line, and both lines vanish.
it.each<[string, mine: CartLine[], now: CartLine[], caught: string[]]>([
  [
    'another dish is added to hers',
    bowls([S, 3]),
    bowls([S, 2], [L, 1]),
    ['soup 3 ¥30: soup-S×3', 'soup 1 ¥10: soup-L×1'],
  ],
  ['more of the same dish add up', bowls([S, 3]), bowls([S, 4]), ['soup 5 ¥50: soup-S×5']],
  [
    'what went back leaves what she has added',
    bowls([S, 3]),
    bowls([L, 1]),
    ['soup 1 ¥10: soup-S×1', 'soup 1 ¥10: soup-L×1'],
  ],
  ['what went back is taken from line after line', bowls([S, 1], [S, 1], [L, 2]), [], ['soup 2 ¥20: soup-L×2']],
])('an order that was shown with 2 pieces: %s', (_, mine, now, caught) =>
  expect(shape(caughtUp(mine, bowls([S, 2]), now))).toEqual(caught),
)

it('a cart stays as it is when nobody else has changed the order, or when it was saved itself', () => {
  const mine = bowls([S, 3])
  // Two lines of one piece count the same as one line of two, so nothing has changed. `toBe`
  // demands the same array, not just an equal one.
  expect(caughtUp(mine, bowls([S, 2]), bowls([S, 1], [S, 1]))).toBe(mine)
  expect(caughtUp(mine, bowls([S, 2]), bowls([S, 3]))).toBe(mine)
})

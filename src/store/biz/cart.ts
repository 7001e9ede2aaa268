import { dividedBy, minus, plus, times, toCents } from '@/core/money'
import { isEmpty } from '@/core/text'
import type {
  CartLine,
  CartSkuLine,
  GoodsInfo,
  GoodsSkuInfo,
  Price,
  SkuAttrChoice,
  SkuPrices,
  SkuStockEntry,
} from '@/store/goods/types'
import type { BillGoodsLine, BizDetail, OrderGoods } from './types'

/*
 * The cart of the counter. Every change answers a new cart, which shares with the old one whatever stayed the same. Its
 * lines come from the goods pickers, from an open order or from the bill of a table, and each kind lacks some fields.
 */

export type Cart = readonly CartLine[]

/** What a stepper allows where no stock sets a limit. */
export const ANY_NUMBER = 99_999

/* Prices */

const firstSet = (...prices: (Price | undefined)[]) => Number(prices.find(price => !isEmpty(price)) ?? 0)

/** What one piece costs members, and everybody else. A shop's own price goes before the enterprise's member price. */
export const pricesOf = ({ shopSkuMemberPrice, shopSkuPrice, skuMemberPrice, skuPrice }: SkuPrices) => ({
  mPrice: firstSet(shopSkuMemberPrice, shopSkuPrice, skuMemberPrice, skuPrice),
  oPrice: firstSet(shopSkuPrice, skuPrice),
})

/** The same for a SKU that was chosen by its attributes, which may be part of a set meal. */
export const chosenPrices = (sku: GoodsSkuInfo['skus'][number]) => ({
  mPrice: firstSet(
    sku.shopMemberPrice,
    sku.shopPrice,
    sku.comboMemberPrice,
    sku.comboSkuPrice,
    sku.memberPrice,
    sku.skuPrice,
  ),
  oPrice: firstSet(sku.shopPrice, sku.comboSkuPrice, sku.skuPrice),
})

const withPieces = (sku: CartSkuLine, amount: number): CartSkuLine => ({
  ...sku,
  amount,
  money: times(sku.price, amount),
  oMoney: times(sku.oPrice, amount),
})

const priced = (sku: CartSkuLine, isMember: boolean) =>
  withPieces({ ...sku, price: (isMember ? sku.mPrice : undefined) ?? sku.oPrice }, sku.amount)

const sum = <Line>(lines: readonly Line[], amountOf: (line: Line) => number | undefined) => plus(...lines.map(amountOf))

/** A line with other SKUs, and what follows from them. A dish that came without any stays in its order as it is. */
const withSkus = <Line extends CartLine>(line: Line, list: CartSkuLine[]): Line => ({
  ...line,
  list,
  amount: list.length ? piecesIn(list) : line.amount,
  money: sum(list, sku => sku.money),
  oMoney: sum(list, sku => times(sku.oPrice, sku.amount)),
})

/** Charges members what members pay, and others the normal price. */
export const repriced = (cart: Cart, isMember: boolean): CartLine[] =>
  cart.map(line =>
    withSkus(
      line,
      line.list.map(sku => priced(sku, isMember)),
    ),
  )

/** The goods of an open order as a cart. */
export const orderCart = (goods: OrderGoods[] = [], isMember: boolean): CartLine[] =>
  repriced(
    goods.map(({ skus = [], ...line }) => ({
      ...line,
      money: 0,
      packCharge: sum(skus, sku => times(sku.packCharge, sku.amount)),
      list: skus.map(sku => ({ ...sku, ...pricesOf(sku), price: 0, money: 0 })),
    })),
    isMember,
  )

/** One piece of what was booked. A member price of the enterprise goes before the shop's own price here. */
export function bookedCart(goods: GoodsInfo, isMember: boolean): CartLine[] {
  const memberPrice = [goods.shopSkuMemberPrice, goods.skuMemberPrice].find(price => !isEmpty(price))
  const mPrice = memberPrice === undefined ? undefined : Number(memberPrice)
  const sku = { skuId: goods.skuId!, amount: 1, oPrice: pricesOf(goods).oPrice, mPrice, price: 0, money: 0 }
  return repriced([{ ...goods, amount: 1, money: 0, list: [sku] }], isMember)
}

/** The bill of a table as a cart: what was given back is left out, with its share of the pack fees. */
export const tableCart = ({ goods = [] }: Pick<BizDetail, 'goods'>): CartLine[] =>
  goods.flatMap(({ skus = [], ...line }) => {
    const list = skus.flatMap(({ rAmount = 0, rMoney = 0, ...sku }): CartSkuLine[] => {
      const amount = sku.amount - Math.abs(rAmount)
      if (amount <= 0) return []
      const packCharge = toCents(times(dividedBy(sku.packCharge, sku.amount), amount))
      const money = plus(times(sku.price, amount), packCharge)
      const saleMoney = sku.saleMoney && minus(sku.saleMoney, Math.abs(rMoney))
      return [{ ...sku, amount, packCharge, money, saleMoney, oPrice: sku.price }]
    })
    const packCharge = sum(list, sku => sku.packCharge)
    return list.length ? withSkus({ ...line, id: line.goodsId, packCharge, money: 0, list }, list) : []
  })

/** What is sent of the goods when a bill is opened or saved. */
export const billGoods = (cart: Cart, isDiscount: (line: CartLine) => boolean): BillGoodsLine[] =>
  cart.map(line => ({
    goodsId: line.id,
    amount: line.amount,
    price: line.unitPrice,
    money: line.money,
    skus: line.list,
    isDiscount: isDiscount(line),
  }))

/* Counting */

export const isOf = (line: CartLine, goodsId: string) => line.id === goodsId || line.goodsId === goodsId

const piecesIn = (lines: readonly { amount: number }[]) => lines.reduce((all, { amount }) => all + Number(amount), 0)

/** Pieces by goods and by SKU. Hundreds of rows look theirs up whenever the cart changes. */
export function countPieces(cart: Cart) {
  const [goods, skus] = [new Map<string | undefined, number>(), new Map<string | undefined, number>()]
  const count = (in_: typeof goods, id: string | undefined, amount: number) => in_.set(id, (in_.get(id) ?? 0) + amount)
  for (const { id, goodsId = id, amount, list } of cart) {
    for (const one of new Set([id, goodsId])) count(goods, one, Number(amount))
    for (const sku of list) count(skus, sku.skuId, Number(sku.amount))
  }
  return { goods, skus }
}

export const totalsOf = (cart: Cart) => ({ cartCount: piecesIn(cart), cartMoney: sum(cart, line => line.money) })

const isUnlimited = ({ surplus }: SkuStockEntry) => isEmpty(surplus) || Number(surplus) === -1

/** Pieces of a SKU that can still be added to those in the cart. One that no list has told of has none. */
export function spareOf(entry: SkuStockEntry | undefined, inCart = 0) {
  if (!entry) return 0
  return isUnlimited(entry) ? ANY_NUMBER : Math.max(0, Number(entry.surplus) - inCart)
}

/** The stock while an order is extended: what it holds already is as good as on the shelf. */
export function withOrderPieces(entries: SkuStockEntry[], order: Cart) {
  const { skus } = countPieces(order)
  return entries.map(entry =>
    isUnlimited(entry) ? entry : { ...entry, surplus: Number(entry.surplus) + (skus.get(entry.id) ?? 0) },
  )
}

/** What an order itself tells of the stock. */
export const stockIn = (order: Cart): SkuStockEntry[] =>
  order.flatMap(line => line.list.map(({ skuId, surplus }) => ({ id: skuId, surplus })))

/* Changes */

/** Gives a line other SKUs; without any it leaves the cart. A table may have ordered the same goods in several lines. */
const replace = (cart: Cart, line: CartLine, list: CartSkuLine[]) =>
  cart.flatMap(one => (one !== line ? one : list.length ? withSkus(line, list) : []))

/** What each line keeps of so many pieces in all: what is too much goes from the last, which also gets what is missing. */
function shares(lines: readonly { amount: number }[], amount: number) {
  let left = amount
  return lines.map((line, at) => {
    const share = at === lines.length - 1 ? left : Math.min(line.amount, left)
    left -= share
    return share
  })
}

function resized(list: CartSkuLine[], amount: number) {
  const pieces = shares(list, amount)
  return list.flatMap((sku, at) => (pieces[at] > 0 ? withPieces(sku, pieces[at]) : []))
}

/** "id:name,valueId:value", as a goods that leaves nothing to choose names its attributes. */
function onlyChoice(text: string | undefined, stock: boolean): SkuAttrChoice[] {
  const found = /^([^:]*):(.*?),([^:,]*):(.*)$/.exec(text ?? '')
  if (!found) return []
  const [, attributeId, attributeName, valueId, valueText] = found
  return [{ attributeId, attributeName, valueId, valueText, stock }]
}

/** So many pieces of a goods that leaves nothing to choose. */
export function withAmount(cart: Cart, goods: GoodsInfo, amount: number, isMember: boolean): CartLine[] {
  const lines = cart.filter(one => isOf(one, goods.id))
  const pieces = shares(lines, amount)
  if (lines.length)
    return lines.reduce((all, line, at) => replace(all, line, resized(line.list, pieces[at])), [...cart])
  if (amount <= 0) return [...cart]
  const attrs = [...onlyChoice(goods.skuAttr, true), ...onlyChoice(goods.productAttr, false)]
  const sku = priced({ skuId: goods.skuId!, amount, ...pricesOf(goods), price: 0, money: 0, attrs }, isMember)
  return [...cart, withSkus({ ...goods, amount, money: 0 } as CartLine, [sku])]
}

export const without = (cart: Cart, goodsId: string) => cart.filter(line => !isOf(line, goodsId))

const isSameChoice = (a?: SkuAttrChoice[], b?: SkuAttrChoice[]) =>
  !!a && !!b && a.length === b.length && a.every(({ valueId }) => b.some(other => other.valueId === valueId))

/** One more piece of a SKU whose attributes were chosen. */
export function withPiece(
  cart: Cart,
  goods: GoodsInfo,
  sku: Omit<CartSkuLine, 'amount' | 'price' | 'money'>,
  isMember: boolean,
): CartLine[] {
  const added = priced({ ...sku, amount: 1, price: 0, money: 0 }, isMember)
  const line = cart.find(one => isOf(one, goods.id))
  if (!line) return [...cart, withSkus({ ...goods, amount: 1, money: 0 } as CartLine, [added])]

  const same = line.list.find(one => isSameChoice(one.attrs, sku.attrs))
  const list = same
    ? line.list.flatMap(one => (one === same ? resized([one], one.amount + 1) : one))
    : [...line.list, added]
  return replace(cart, line, list)
}

/** So many pieces of the SKU at `index` of a line of the cart; none takes it out. */
export const withSkuAmount = (cart: Cart, line: CartLine, index: number, amount: number) =>
  replace(
    cart,
    line,
    line.list.flatMap((sku, at) => (at === index ? resized([sku], amount) : sku)),
  )

/* An order that others change too */

/** A SKU with what was chosen besides. */
const choiceOf = (sku: CartSkuLine) => `${sku.skuId} ${getAttrText(sku)}`

/** What was chosen, whatever it is called or costs by now. */
export const essenceOf = (cart: Cart) => [...countChoices(cart)].sort()

function countChoices(cart: Cart) {
  const pieces = new Map<string, number>()
  for (const sku of cart.flatMap(({ list }) => list))
    pieces.set(choiceOf(sku), (pieces.get(choiceOf(sku)) ?? 0) + Number(sku.amount))
  return pieces
}

const isEqual = (one: Map<string, number>, other: Map<string, number>) =>
  one.size === other.size && [...one].every(([choice, pieces]) => other.get(choice) === pieces)

export const isSame = (one: Cart, other: Cart) => isEqual(countChoices(one), countChoices(other))

/**
 * The cart of an open order, with what others have ordered or taken off since the order was `shown`. It is the same cart
 * when that is nothing, or all that it holds is saved already.
 */
export function caughtUp(cart: CartLine[], shown: Cart, now: Cart): CartLine[] {
  const [before, after] = [countChoices(shown), countChoices(now)]
  if (isEqual(before, after) || isEqual(countChoices(cart), after)) return cart
  return [...new Set([...after.keys(), ...before.keys()])].reduce((caught, choice) => {
    const more = (after.get(choice) ?? 0) - (before.get(choice) ?? 0)
    const isMeant = (sku: CartSkuLine) => choiceOf(sku) === choice
    const held = caught.filter(({ list }) => list.some(isMeant))
    if (more > 0 && !held.length) {
      const line = now.find(({ list }) => list.some(isMeant))!
      return [...caught, withSkus(line, [withPieces(line.list.find(isMeant)!, more)])]
    }
    let left = more
    return held.reduce((lines, line) => {
      const list = line.list.flatMap(sku => {
        if (!left || !isMeant(sku)) return sku
        const amount = Math.max(0, sku.amount + left)
        left -= amount - sku.amount
        return amount ? withPieces(sku, amount) : []
      })
      return replace(lines, line, list)
    }, caught)
  }, cart)
}

/* Words */

/** What was chosen. Goods that offer no choice have an attribute that says nothing. */
export const getAttrText = ({ attrs, attributes }: Pick<CartSkuLine, 'attrs' | 'attributes'>, between = '/') =>
  (attrs ?? attributes ?? [])
    .filter(({ attributeId, valueText }) => valueText && attributeId !== 'default')
    .map(({ valueText }) => valueText)
    .join(between)

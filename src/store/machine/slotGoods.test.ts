/*
 * Checks how goods and prices get onto a cabinet's slots, by choice or by copying, and how the
 * changes of two people are merged. Small helpers build the slots, and told turns a list of them
 * into one line of text to compare. The merge cases turn slots into offers with offerOf, let
 * takeOver bring a colleague's changes into the first offer, and lay that offer back over the
 * slots with withOffer.
 */
import { expect, it } from 'vitest'
import { takeOver } from '@/core/catchUp'
import { cleared, offerOf, pricesOf, stockOf, withChoices, withGoodsOf, withOffer } from './slotGoods'
import type { DeviceSlot } from './types'

const slot = (stockId: string, skuid = '', price = 0): DeviceSlot => ({
  stockId,
  deviceId: 'own',
  rowNum: 1,
  colNum: Number(stockId),
  skuid,
  price,
  alarmStock: 1,
  capacity: 10,
  stock: 5,
})
const choice = (stockId: string, skuId: string, price: number) => ({
  stockId,
  skuId,
  price,
  alarmStock: 2,
  name: skuId,
})
/**
 * A slot that sells nothing reads as "2:0": an empty skuid, then the price 0.
 */
const told = (slots: DeviceSlot[]) => slots.map(({ stockId, skuid, price }) => `${stockId}:${skuid}${price}`).join(' ')

const own = [slot('1', 'A', 4), slot('2'), slot('3', 'B', 7)]

// Choosing A at 5 for slot 2 also moves slot 1, which sells A at 4, to 5. A numeric stockId 2
// still has to find slot "2".
it.each([
  ['one slot, and the price of the same goods elsewhere', [choice('2', 'A', 5)], '1:A5 2:A5 3:B7'],
  ['several slots', [choice('1', 'C', 3), choice('3', 'C', 3)], '1:C3 2:0 3:C3'],
  ['a slot that the service counts', [choice(2 as unknown as string, 'C', 0)], '1:A4 2:C0 3:B7'],
  ['none', [], '1:A4 2:0 3:B7'],
])('goods are chosen for %s', (_, choices, slots) => expect(told(withChoices(own, choices))).toBe(slots))

// Slots pair by position, not by stockId. With a single source slot, slot 1 takes B at 2, and slot
// 3 has no partner but sells B too, so its price drops from 7 to 2. Where C comes at 1 and at 2,
// each slot keeps the price it was given.
it.each([
  ['as many slots', [slot('7', 'C', 1), slot('8', 'D', 2), slot('9')], '1:C1 2:D2 3:0'],
  ['more slots', [slot('6'), slot('7'), slot('8'), slot('9', 'B', 2)], '1:0 2:0 3:0'],
  ['fewer slots, at another price', [slot('9', 'B', 2)], '1:B2 2:0 3:B2'],
  ['no slots', [], '1:A4 2:0 3:B7'],
  ['several prices for one SKU', [slot('7', 'C', 1), slot('8', 'C', 2)], '1:C1 2:C2 3:B7'],
])('goods are copied from a cabinet with %s', (_, source, slots) => {
  const copied = withGoodsOf(own, source)
  expect(told(copied)).toBe(slots)
  expect(copied.every(({ deviceId, stock }) => deviceId === 'own' && stock === 5)).toBe(true)
})

/** The same goods at two prices, and at none. */
const uneven = [slot('1', 'A', 4), slot('2', 'A', 5), { ...slot('3', 'A'), price: undefined }]
const even = uneven.map(one => ({ ...one, price: 5 }))

const emptied = (place: number) => own.map((one, at) => (at === place ? cleared(one) : one))

// pricesOf ends on 5 for A, but slot 1 has 4, so offerOf drops the shared price entry and keeps a
// price in each slot's entry. Once all three agree on 5, the offer has one "price A" entry
// instead, which then reaches all three slots.
it.each<[string, now: DeviceSlot[], slots: string]>([
  ['stay when nobody has touched them', uneven, '1:A4 2:A5 3:Aundefined'],
  ['become one when a colleague has set it', even, '1:A5 2:A5 3:A5'],
])('several prices of one SKU %s', (_, now, slots) => {
  const offer = offerOf(uneven)
  // The base comes from its own offerOf call because takeOver changes its first argument in place;
  // what it returns are the entries in dispute.
  expect(takeOver(offer, offerOf(uneven), offerOf(now))).toEqual([])
  expect(told(withOffer(uneven, offer))).toBe(slots)
})

// Goods and prices are separate entries, so they merge apart. In the second case the colleague
// moves "price A" from 4 to 6 while slot 2 is given A here: both changes survive, and slot 2 sells
// A at 6. Only when both change the same entry differently, as C and D in slot 2, is there a
// dispute, and until it is settled the offer keeps what was set here.
it.each<[string, now: DeviceSlot[], mine: DeviceSlot[], slots: string, disputed: number]>([
  ['is filled stays filled', withChoices(own, [choice('2', 'C', 3)]), emptied(0), '1:0 2:C3 3:B7', 0],
  [
    'costs more does so in a slot filled here',
    [slot('1', 'A', 6), own[1], own[2]],
    withChoices(own, [choice('2', 'A', 4)]),
    '1:A6 2:A6 3:B7',
    0,
  ],
  [
    'sells more of it takes the price set here',
    withChoices(own, [choice('2', 'A', 4)]),
    withChoices(own, [choice('1', 'A', 5)]),
    '1:A5 2:A5 3:B7',
    0,
  ],
  ['sells none of it leaves the price here', emptied(0), withChoices(own, [choice('2', 'A', 4)]), '1:0 2:A4 3:B7', 0],
  [
    'has other goods than here is asked about',
    withChoices(own, [choice('2', 'C', 3)]),
    withChoices(own, [choice('2', 'D', 1)]),
    '1:A4 2:D1 3:B7',
    1,
  ],
])('what a colleague has changed meanwhile: a cabinet that %s', (_, now, mine, slots, disputed) => {
  const offer = offerOf(mine)
  expect(takeOver(offer, offerOf(own), offerOf(now))).toHaveLength(disputed)
  expect(told(withOffer(mine, offer))).toBe(slots)
})

// A slot may lack skuid and price altogether, which pricesOf skips and stockOf fills with "" and
// 0. Goods without a price stay undefined instead.
it('knows no price of slots that sell nothing, and stores them as such', () => {
  const { skuid: _, price: __, ...bare } = slot('1')
  expect(pricesOf([slot('1', 'A', 4), bare as DeviceSlot, slot('3', 'A', 5)])).toEqual({ A: 5 })
  expect(stockOf(bare as DeviceSlot)).toEqual({ stockId: '1', skuid: '', price: 0, alarmStock: 1 })
  expect(stockOf(uneven[2]).price).toBeUndefined()
})

import { sameId } from '@/core/ids'
import type { DeviceSlot, SlotGoodsChoice } from './types'

/** What a slot sells. */
type SlotGoods = Pick<DeviceSlot, 'skuid' | 'skuName' | 'attributeValue' | 'coverPic' | 'price' | 'alarmStock'>

/** What a cabinet takes for each SKU; where two slots differ, the later one holds. */
export const pricesOf = (slots: readonly SlotGoods[]): Record<string, number> =>
  Object.fromEntries(slots.flatMap(({ skuid, price }) => (skuid && price !== undefined ? [[skuid, price]] : [])))

/** Goods that are given to a slot bring their price: others that sell the same take it too. */
function withGoods(slots: readonly DeviceSlot[], goodsFor: (slot: DeviceSlot, at: number) => SlotGoods | undefined) {
  const given = slots.map(goodsFor)
  const prices = pricesOf(given.flatMap(goods => goods ?? []))
  return slots.map((slot, at): DeviceSlot => ({ ...slot, price: prices[slot.skuid] ?? slot.price, ...given[at] }))
}

export const withChoices = (slots: readonly DeviceSlot[], choices: readonly SlotGoodsChoice[]) =>
  withGoods(slots, ({ stockId }) => {
    const choice = choices.find(one => sameId(one.stockId, stockId))
    if (!choice) return
    const { skuId: skuid, name: skuName, attrs: attributeValue, pic: coverPic, price, alarmStock } = choice
    return { skuid, skuName, attributeValue, coverPic, price, alarmStock }
  })

/** Slots sell what those of another cabinet do, one after the other; those without a partner keep their goods. */
export const withGoodsOf = (slots: readonly DeviceSlot[], source: readonly DeviceSlot[]) =>
  withGoods(slots, (_, at) => {
    if (!source[at]) return
    const { skuid, skuName, attributeValue, coverPic, price, alarmStock } = source[at]
    return { skuid, skuName, attributeValue, coverPic, price, alarmStock }
  })

const NOTHING = { skuid: '', price: 0, alarmStock: 0 }
export const cleared = (slot: DeviceSlot): DeviceSlot => ({ ...slot, ...NOTHING })

/** What two people can change apart: the goods of each slot, and the price of each SKU, or of its slots that differ. */
export type Offer = Record<string, Partial<SlotGoods>>

export function offerOf(slots: readonly DeviceSlot[]): Offer {
  const prices = pricesOf(slots)
  for (const { skuid, price } of slots) if (price !== prices[skuid]) delete prices[skuid]
  return Object.fromEntries([
    ...slots.map(({ stockId, skuid, skuName, attributeValue, coverPic, alarmStock, price }) => {
      const goods = { skuid, skuName, attributeValue, coverPic, alarmStock, ...(!(skuid in prices) && { price }) }
      return [`slot ${stockId}`, skuid ? goods : NOTHING] as const
    }),
    ...Object.entries(prices).map(([skuid, price]) => [`price ${skuid}`, { price }] as const),
  ])
}

export const withOffer = (slots: readonly DeviceSlot[], offer: Offer) =>
  slots.map((slot): DeviceSlot => {
    const filled = { ...slot, ...offer[`slot ${slot.stockId}`] }
    return { ...filled, ...offer[`price ${filled.skuid}`] }
  })

/** What is stored of a slot's goods; those without a price don't become free. */
export const stockOf = ({ stockId, skuid = '', price, alarmStock = 0 }: DeviceSlot) => ({
  stockId,
  skuid,
  price: price ?? (skuid ? undefined : 0),
  alarmStock,
})

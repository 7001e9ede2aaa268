import { minus, plus } from '@/core/money'
import type { DeviceSlot, PlannedSlot, SupplyGroup } from './types'

export const planned = (slot: DeviceSlot, stockNum = 0): PlannedSlot => ({
  ...slot,
  stockNum,
  supplyNum: minus(stockNum, slot.stock),
})

export const isShort = ({ state }: DeviceSlot) => state?.toUpperCase() === 'ALARM'

/** What it can hold. One whose capacity nobody knows, or that holds more, is not emptied for that. */
export const roomOf = ({ capacity = 0, stock }: DeviceSlot) => Math.max(capacity, stock)

/** Fills up whatever is short of its goods. */
export const fullSupply = (slots: readonly DeviceSlot[]) =>
  slots
    .filter(slot => slot.skuid && isShort(slot))
    .map(slot => planned(slot, roomOf(slot)))
    .filter(({ supplyNum }) => supplyNum)

/** By goods, those that are put in apart from those that are taken out. */
export function supplyGroups(slots: readonly PlannedSlot[]) {
  const groups = new Map<string, SupplyGroup & { supplyNum: number }>()
  for (const { skuid, attributeValue, skuName = '', rowNum, colNum, supplyNum } of slots) {
    if (!supplyNum) continue
    const groupKey = [skuid, attributeValue, supplyNum > 0 ? 'supply' : 'reduce'].join('-')
    const group = groups.get(groupKey) ?? { skuName, attributeValue, supplyNum: 0, children: [] }
    group.supplyNum = plus(group.supplyNum, supplyNum)
    group.children.push({ rowNum, colNum, supplyNum })
    groups.set(groupKey, group)
  }
  return [...groups.values()]
}

/** A record's goods, each with the sum of its slots. */
export const totalled = ({ supplyNum, children = [], ...goods }: SupplyGroup) => ({
  ...goods,
  children,
  supplyNum: plus(supplyNum, ...children.map(slot => slot.supplyNum)),
})

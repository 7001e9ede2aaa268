/*
 * Keeps the refills and applies them to the stock of a cabinet. A refill is checked in full, then
 * the slots are changed, then the record is stored. The record copies what each slot sold, so
 * giving the slot other goods later does not alter it.
 */
import { plus } from '@/core/money'
import type { DeviceSlot } from '@/store/machine/types'
import type { Session } from '../account/people'
import { add, table } from '../core/data'
import { refuse } from '../core/refusal'
import { slotOf, type Cabinet } from './cabinets'

interface Refill {
  id: string
  tenantId: string
  deviceId: string
  supplyUserName: string
  createdDate: number
  remark: string
  /** File ids. */
  pics: string[]
  /** Each slot with what it sold then, and what went in; negative came out. */
  slots: (Pick<DeviceSlot, 'skuid' | 'skuName' | 'attributeValue' | 'rowNum' | 'colNum'> & { supplyNum: number })[]
}

export const refills = table<Refill>('refills')

/**
 * The net number of pieces: 3 in and 1 out give 2.
 */
export const suppliedBy = (slots: { supplyNum: number }[]) => plus(...slots.map(({ supplyNum }) => supplyNum))

type Rest = Pick<Refill, 'remark' | 'pics'> & Partial<Refill>

/** All or nothing. Customers may have bought since the refill was planned. */
export function refill(
  session: Session,
  cabinet: Cabinet,
  supplies: { stockId: string; supplyNum: number }[],
  rest: Rest,
) {
  const changes = supplies.map(({ stockId, supplyNum }) => {
    const slot = slotOf(cabinet, stockId)
    // The result counts, not the supply: with 8 of 10 in stock, anything from -8 to 2 is accepted.
    const stock = plus(slot.stock, supplyNum)
    if (stock < 0 || stock > slot.capacity) refuse(`货道${slot.rowNum}-${slot.colNum}的库存已变更，请重新补货`)
    return { slot, stock, supplyNum }
  })
  // Reached once no supply was refused, which is what makes it all or nothing.
  for (const { slot, stock } of changes) slot.stock = stock
  // rest is spread last, so a createdDate in it replaces the present time; the seed dates its
  // refills that way.
  return add(refills, {
    tenantId: session.tenant.id,
    deviceId: cabinet.id,
    supplyUserName: session.account.nickName,
    createdDate: Date.now(),
    slots: changes.map(({ slot, supplyNum }) => {
      const { skuid, skuName, attributeValue, rowNum, colNum } = slot
      return { skuid, skuName, attributeValue, rowNum, colNum, supplyNum }
    }),
    ...rest,
  })
}

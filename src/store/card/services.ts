import type { CardType, PickedService } from './types'

/* The services that are picked for a new card. */

/** One service names its id by a number, another by a text. */
const isSame = (a: PickedService, b: PickedService) => String(a.sku_id) === String(b.sku_id)

/**
 * What a list of services is left with: the ticked rows in their order, with the units they had before, and whatever was
 * picked before and stands on a page that has not been loaded.
 */
export function pickedServices(rows: readonly PickedService[], ticked: string[], before: PickedService[]) {
  const isTicked = ({ sku_id }: PickedService) => ticked.includes(String(sku_id))
  return [
    ...rows.filter(isTicked).map(row => before.find(one => isSame(one, row)) ?? row),
    ...before.filter(one => isTicked(one) && !rows.some(row => isSame(one, row))),
  ]
}

/** Units are asked for on count cards, and for all gifts; a time card's services are without limit. */
export const hasUnits = ({ isGive }: PickedService, cardType?: CardType) => isGive || cardType !== 'time_interval'

/** Extra units are given anew each time. */
export const withFirstUnits = (services: PickedService[], cardType?: CardType) =>
  services.map(one => ({
    ...one,
    giveNum: 0,
    num: hasUnits(one, cardType) ? Math.max(1, one.num ?? 1) : one.num,
  }))

/** What becomes of the units when a service turns into a gift, or back. */
export function unitsOf(service: PickedService, cardType?: CardType) {
  if (service.isGive) return 1
  return cardType === 'time_interval' ? -1 : service.num
}

import type { CardType, PickedService } from './types'

/* The services that are picked for a new card. */

/** One service names its id by a number, another by a text. */
export const keyOf = ({ sku_id }: PickedService) => String(sku_id)

/** The ticked services by their keys: those of the rows in their order, then what no row shows, as during a search. */
export const pickedServices = (rows: readonly PickedService[], ticked: ReadonlyMap<string, PickedService>) => [
  ...new Set([...rows.flatMap(row => ticked.get(keyOf(row)) ?? []), ...ticked.values()]),
]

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

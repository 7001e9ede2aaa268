export type UseScene = 'SHOP_ONE_CODE' | 'ONE_DESK_ONE_CODE'
export type PickupMethod = 'self-service' | 'delivering-table'
export type PayType = 'pay-first' | 'eat-first'
export type OpenState = 'OPEN' | 'CLOSE'

/** As typed, or as the service has counted it; empty when there is none. */
type Figure = string | number | null

/** File ids. Without the first the mini program shares everybody's picture, without the second it shows none. */
export interface CoverPictures {
  shareCoverImg?: string | null
  logoCoverImg?: string | null
}

/** How guests get their food, and how the numbers are made that they are called by. */
export interface PickupSettings {
  pickupMethod?: PickupMethod | ''
  /** Before every number. */
  pickupPrefix?: string | null
  /** The first number of a day, and the last one before it begins anew. */
  minPickUpNum?: Figure
  maxPickUpNum?: Figure
  /** Numbers that nobody gets. */
  ignoreNum?: string[] | null
}

/** What both kinds of ordering have in common. */
interface OrderConfig extends CoverPictures {
  /** Absent until the first save. */
  id?: string
  openState?: OpenState
  useScene?: UseScene | ''
  /** A paid order is done at once. */
  autoDiningOut?: boolean | null
  /** Guests may take their order away. */
  canMemberPickUp?: boolean | null
  /** Minutes to prepare an order: "5", "10" … "60". */
  leadtime?: string | null
}

/** How guests order who scan a code in the shop. */
export interface ScanOrderConfig extends OrderConfig, PickupSettings {
  /** The code of a shop that has one for all tables: only the first counts. */
  shopCodes?: { qrCode?: string; codeName?: string }[] | null
  /** Guests at one table fill one cart. */
  sharedOrdering?: boolean | null
  payType?: PayType | ''
  /** Guests may order ahead. */
  reservation?: boolean | null
  /** Minutes for which such an order is held. */
  lockTimeBeforeReservation?: Figure
  /** Clerks who are told of new orders. */
  receivers?: { id: string }[] | null
}

/** Codes and clerks are written otherwise than they are read. */
export type ScanOrderConfigForm = Omit<ScanOrderConfig, 'shopCodes' | 'receivers'> & {
  shopCodes?: { code: string; codeName: string }[]
  receivers: string[]
}

/** How guests order who are not in the shop. */
export interface SaleOrderConfig extends OrderConfig {
  /** Kilometres around the shop. */
  distributionScope?: Figure
  /** Yuan. */
  distributionFee?: Figure
  /** Minutes. */
  distributionTime?: Figure
  /** Yuan that an order must come to. */
  startSendPrice?: Figure
  /** Guests may choose when it is delivered, and how many minutes lie between the times they are offered. */
  estimatedDeliveryTime?: boolean | null
  deliveryInterval?: Figure
  minPickUpNum?: Figure
  maxPickUpNum?: Figure
}

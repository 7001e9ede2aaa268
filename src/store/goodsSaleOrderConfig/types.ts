export type UseScene = 'SHOP_ONE_CODE' | 'ONE_DESK_ONE_CODE'
export type PickupMethod = 'self-service' | 'delivering-table'
export type PayType = 'pay-first' | 'eat-first'
export type OpenState = 'OPEN' | 'CLOSE'

/** File ids. Without the first the mini program shares everybody's picture, without the second it shows none. */
export interface CoverPictures {
  shareCoverImg?: string
  logoCoverImg?: string
}

/** How guests get their food, and how the numbers are made that they are called by. */
export interface PickupSettings {
  pickupMethod?: PickupMethod | ''
  /** Before every number. */
  pickupPrefix?: string
  /** The first number of a day, and the last one before it begins anew. */
  minPickUpNum?: number | string
  maxPickUpNum?: number | string
  /** Numbers that nobody gets. */
  ignoreNum?: string[]
}

/** What both kinds of ordering have in common. */
interface OrderConfig extends CoverPictures {
  /** Absent until the first save. */
  id?: string
  openState?: OpenState
  useScene?: UseScene | ''
  /** A paid order is done at once. */
  autoDiningOut?: boolean
  /** Guests may take their order away. */
  canMemberPickUp?: boolean
  /** Minutes to prepare an order: "5", "10" … "60". */
  leadtime?: string
}

/** How guests order who scan a code in the shop. */
export interface ScanOrderConfig extends OrderConfig, PickupSettings {
  /** The code of a shop that has one for all tables: only the first counts. */
  shopCodes?: { qrCode?: string; codeName?: string }[]
  /** Guests at one table fill one cart. */
  sharedOrdering?: boolean
  payType?: PayType | ''
  /** Guests may order ahead. */
  reservation?: boolean
  /** Minutes for which such an order is held. */
  lockTimeBeforeReservation?: number | string
  /** Clerks who are told of new orders. */
  receivers?: { id: string }[]
}

/** Codes and clerks are written otherwise than they are read. */
export type ScanOrderConfigForm = Omit<ScanOrderConfig, 'shopCodes' | 'receivers'> & {
  shopCodes?: { code: string; codeName: string }[]
  receivers: string[]
}

/** How guests order who are not in the shop. */
export interface SaleOrderConfig extends OrderConfig {
  /** Kilometres around the shop. */
  distributionScope?: number | string
  /** Yuan. */
  distributionFee?: number | string
  /** Minutes. */
  distributionTime?: number | string
  /** Yuan that an order must come to. */
  startSendPrice?: number | string
  /** Guests may choose when it is delivered, and how many minutes lie between the times they are offered. */
  estimatedDeliveryTime?: boolean
  deliveryInterval?: number | string
  minPickUpNum?: number | string
  maxPickUpNum?: number | string
}

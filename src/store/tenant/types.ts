/** The enterprise. */
export interface TenantInfo {
  id: string
  tenantName: string
  /** File ids. */
  logo?: string
  coverImg?: string
  introduce?: string
  /** Several are separated by "；". */
  contact?: string
  /** The name of the place picked on the map, its street address, and what completes it. */
  address?: string
  addressDetail?: string
  houseNumber?: string
  /** Texts with 7 decimals. */
  longitude?: string
  latitude?: string
  createdDate?: number
  /** Yuan left to pay commissions by WeChat; only where the enterprise is asked for by its id. */
  rewardBalance?: number
}

/** An activity on the merchant page. */
export interface MerchantActivity {
  id: string
  /** File ids, separated by commas. */
  poster: string
  title: string
  /** Orders sold. */
  hasCount?: number
  /** "collageGoods" is a group-buy activity. */
  activityType: string
  /** How many make a group. */
  collageNum?: number
  /** Yuan; 0 or less is free. */
  activityPrice: number
  /** The regular price, yuan. */
  price?: number
}

export interface ShopInfo {
  id: string
  tenantId: string
  shopName: string
  /** A file id. */
  shopLogo?: string
  /** The shop manager's name. */
  shopDirector?: string
  contact?: string
  /** The name of the place picked on the map, its street address, and what completes it. */
  address?: string
  addressDetail?: string
  houseNumber?: string
  /** Texts with 7 decimals, or empty. */
  longitude?: string
  latitude?: string
  /** "del" is a frozen shop: listed, but it sells nothing. */
  status: 'normal' | 'del'
  createdDate?: number
  /** File ids of the shop's two mini-program codes, once made. */
  memberCode?: string
  couponCode?: string
}

/** What the form of a new shop sends; with an `id` the shop is edited. */
export type ShopForm = Omit<ShopInfo, 'id' | 'tenantId'> & { id?: string }

/** A payment method opened for the enterprise. */
export interface OpenPayMode {
  id: string
  modeName: string
  /** A file id or an address. */
  icon?: string
  /** Collected by scanning the payer's code. */
  online?: boolean
  /** "wechat_micropay", "ali_micropay" … */
  thirdType?: string
}

/** What a new enterprise signs up with; `tenantCode` and `shopName` go empty. */
export interface SignUp {
  tenantCode: string
  shopName: string
  mobileNo: string
  password: string
  tenantName: string
}

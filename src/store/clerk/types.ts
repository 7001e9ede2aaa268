/** A clerk: a person's account in the enterprise or in one shop, under one post. */
export interface ClerkInfo {
  /** The person's user id in this place. */
  id: string
  /** The person, the same in all places. */
  accountId: string
  nickName: string
  mobileNo: string
  avatar?: string
  shopId?: string
  shopName?: string
  roleId: string
  roleName: string
}

export interface ClerkQuery {
  /** Empty: all; "tenant": those without a shop; a list: any of them. */
  shopId?: string | string[]
  searchKey?: string
  roleId?: string | string[]
}

export interface ClerkForm {
  /** Only when a clerk is moved. */
  userId?: string
  /** Empty for a person who has no account yet. */
  accountId: string
  mobileNo: string
  nickName: string
  avatar: string
  shopId: string
  stationId: string
  passWord?: string
}

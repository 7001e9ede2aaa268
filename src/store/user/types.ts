import type { ShopInfo } from '@/store/shop/types'
import type { TenantInfo } from '@/store/tenant/types'

/** The signed-in person in the current post. */
export interface UserInfo {
  /** Each post of an account has its own user id. */
  id: string
  accountId: string
  tenantId: string
  /** Absent or empty in a post of the enterprise. */
  shopId?: string
  nickName: string
  /** A file id or an address. */
  avatar?: string
  mobileNo?: string
}

/** One post of the account. */
export interface AccountRole {
  /** The post's id, which rights list in `roles`. */
  id: string
  /** Who the account is in this post. */
  userId: string
  shopId?: string
  shopName?: string
  roleName: string
  /** Without the "Bearer " prefix. */
  token: string
}

/** A post as an option of the post picker. */
export interface RoleOption extends AccountRole {
  value: string
  text: string
}

/** One right, and which posts hold it. */
export interface AuthItem {
  id: string
  roles: string[]
  shopCanUse: boolean
  comCanUse: boolean
}

/** The session, as every sign-in, post change and refresh answers it. */
export interface LoginRecord {
  tenant: TenantInfo
  /** The tenant's base URL. A refresh may leave it and the token out: the stored ones stay. */
  realmName?: string
  token?: string
  userInfo: UserInfo
  /** "1": the account works in a single shop, and its posts are switched without asking. */
  onlyShop?: string
  authList: AuthItem[]
  currentRole: AccountRole
  accountRoles: AccountRole[]
  /** Absent in a post of the enterprise. */
  shop?: ShopInfo
  /** The shop that is put in place when a right switches to a shop post. */
  cacheShop?: ShopInfo
}

/** A demonstration account. */
export interface ExperienceAccount {
  tenantName: string
  username: string
  password: string
  /** Names the picture of its trade. */
  icon: string
}

/** An account known under a mobile number; without `id` there is none. */
export interface FoundAccount {
  id?: string
  nickName?: string
  avatar?: string
}

import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto'
import type { ClerkInfo } from '@/store/clerk/types'
import type { ShopInfo } from '@/store/shop/types'
import type { TenantInfo } from '@/store/tenant/types'
import type { AccountRole, LoginRecord } from '@/store/user/types'
import { add, newId, ofTenant, own, table } from '../core/data'
import { refuse } from '../core/refusal'
import { allRights, rightIds } from './rights'

/** A person in one enterprise, however many posts they hold there. */
export interface Account {
  id: string
  tenantId: string
  mobileNo: string
  /** Signs in like the mobile number. */
  loginName?: string
  nickName: string
  avatar?: string
  /** Salt and hash; without one the person signs in by SMS code. */
  password?: string
  /** The WeChat and Apple identities bound to the account. */
  openid?: string
  appleId?: string
}

export interface Post {
  id: string
  tenantId: string
  /** Empty in a post of the enterprise. */
  shopId: string
  roleName: string
  /** The enterprise's administrators: they hold every right, also those that are added later. */
  type?: 'DEFAULT_MANAGE'
  auth: string[]
}

/** An account under one post. Its id is the `userId` of that post. */
export interface Clerk {
  id: string
  tenantId: string
  accountId: string
  roleId: string
  token: string
}

export const tenants = table<TenantInfo>('tenants')
export const shops = table<ShopInfo>('shops')
export const posts = table<Post>('posts')
export const accounts = table<Account>('accounts')
export const clerks = table<Clerk>('clerks')

export const tenantNamed = (name: string) =>
  tenants.find(({ tenantName }) => tenantName === name.trim()) ?? refuse('企业不存在，请检查企业名')

/** What a new clerk signs in with until he has chosen another one; the app shows it to whoever adds him. */
export const FIRST_PASSWORD = process.env.PASSWORD_HINT || '258036'

export function hashed(password: string) {
  const salt = randomBytes(16)
  return `${salt.toString('hex')}:${scryptSync(password, salt, 32).toString('hex')}`
}

export function isPassword(password: string, kept = '') {
  const [salt, hash] = kept.split(':').map(part => Buffer.from(part, 'hex'))
  return !!hash && timingSafeEqual(scryptSync(password, salt, 32), hash)
}

/** The rights that a post holds. */
export const rightsOf = ({ type, shopId, auth }: Post) => (type === 'DEFAULT_MANAGE' ? rightIds(shopId) : auth)

/** The enterprise's administrators; it must never be without one. */
export const administrators = ({ tenantId }: { tenantId: string }) => {
  const post = posts.find(post => post.tenantId === tenantId && post.type === 'DEFAULT_MANAGE')
  return clerks.filter(({ roleId }) => roleId === post?.id)
}

export function checkFree({ accountId }: Pick<Clerk, 'accountId'>, post: Post) {
  if (clerks.some(clerk => clerk.accountId === accountId && clerk.roleId === post.id)) refuse('该店员已在此岗位')
}

/** Places a person under a post. */
export function place({ id: accountId, tenantId }: Account, post: Post) {
  checkFree({ accountId }, post)
  return add(clerks, { tenantId, accountId, roleId: post.id, token: newId() })
}

/** A new enterprise with its first administrator. */
export function foundEnterprise(tenantName: string, owner: Omit<Account, 'id' | 'tenantId'>) {
  const tenant = add(tenants, { tenantName, createdDate: Date.now() })
  const account = add(accounts, { tenantId: tenant.id, ...owner })
  const roleName = '超级管理员'
  const post = add(posts, { tenantId: tenant.id, shopId: '', roleName, type: 'DEFAULT_MANAGE', auth: [] })
  return { tenant, account, clerk: place(account, post) }
}

/** A new shop with its manager's post. */
export function openShop(form: Omit<ShopInfo, 'id'>) {
  const shop = add(shops, { createdDate: Date.now(), ...form })
  const { id: shopId, tenantId } = shop
  return { shop, post: add(posts, { tenantId, shopId, roleName: '店长', auth: rightIds(shopId) }) }
}

/** Who asks: a person under the post whose token came with the question. */
export interface Session {
  /** The address by which the asker reaches this service. */
  origin: string
  tenant: TenantInfo
  account: Account
  clerk: Clerk
  post: Post
  /** Absent in a post of the enterprise. */
  shop?: ShopInfo
}

/** What only posts of the enterprise can hold is open under each post of the account: the app asks for no other there. */
export function checkRight({ post, account }: Pick<Session, 'post' | 'account'>, right: string) {
  const isOfEnterprise = allRights.find(({ id }) => id === right)?.only === 'enterprise'
  const held = isOfEnterprise ? accountRoles(account).map(({ id }) => byId(posts, id)) : [post]
  if (!held.some(one => rightsOf(one).includes(right))) refuse('您还没有此操作的权限！', 403)
}

/** A shop's staff manage their own shop only. */
export function checkReach({ shop }: Session, shopId?: string) {
  if (shop && shop.id !== shopId) refuse('门店账号只能修改本店信息！')
}

/** As `own`, of a shop that the asker manages. */
export function ownInReach<Row extends { id: string; tenantId: string; shopId?: string }>(
  rows: Row[],
  id: string,
  session: Session,
) {
  const row = own(rows, id, session)
  checkReach(session, row.shopId)
  return row
}

/** The asker's shop; a post of the enterprise has none. */
export const shopOf = ({ shop }: Pick<Session, 'shop'>) => shop ?? refuse('请切换到门店岗位')

export function clerkInfo({ id, accountId, roleId }: Clerk): ClerkInfo {
  const { nickName, mobileNo, avatar } = byId(accounts, accountId)
  const { roleName, shopId } = byId(posts, roleId)
  const shopName = byId(shops, shopId)?.shopName
  return { id, accountId, nickName, mobileNo, avatar, shopId, shopName, roleId, roleName }
}

const byId = <Row extends { id: string }>(rows: Row[], wanted: string) => rows.find(({ id }) => id === wanted)!

export function sessionOf(clerk: Clerk, origin: string): Session {
  const post = byId(posts, clerk.roleId)
  return {
    origin,
    tenant: byId(tenants, clerk.tenantId),
    account: byId(accounts, clerk.accountId),
    clerk,
    post,
    shop: byId(shops, post.shopId),
  }
}

export function accountRoles({ id: accountId }: Account): AccountRole[] {
  return clerks
    .filter(clerk => clerk.accountId === accountId)
    .map(clerk => {
      const { id, shopId, roleName } = byId(posts, clerk.roleId)
      return { id, userId: clerk.id, shopId, shopName: byId(shops, shopId)?.shopName, roleName, token: clerk.token }
    })
}

/** The shop of an enterprise that has just one. */
export function onlyShopOf({ id }: TenantInfo) {
  const [shop, another] = shops.filter(ofTenant(id))
  return another ? undefined : shop
}

export function loginRecord(clerk: Clerk, origin: string): LoginRecord {
  const { tenant, account, shop } = sessionOf(clerk, origin)
  const roles = accountRoles(account)
  const held = roles.map(({ id }) => ({ id, rights: rightsOf(byId(posts, id)) }))
  const isInBoth = roles.some(({ shopId }) => shopId) && roles.some(({ shopId }) => !shopId)
  const onlyShop = isInBoth ? onlyShopOf(tenant) : undefined
  return {
    tenant,
    realmName: origin,
    token: clerk.token,
    userInfo: {
      id: clerk.id,
      accountId: account.id,
      tenantId: tenant.id,
      shopId: shop?.id,
      nickName: account.nickName,
      avatar: account.avatar,
      mobileNo: account.mobileNo,
    },
    onlyShop: onlyShop ? '1' : '',
    authList: allRights
      .map(({ id, only }) => ({
        id,
        roles: held.filter(({ rights }) => rights.includes(id)).map(role => role.id),
        shopCanUse: only !== 'enterprise',
        comCanUse: only !== 'shop',
      }))
      .filter(({ roles }) => roles.length),
    currentRole: roles.find(({ userId }) => userId === clerk.id)!,
    accountRoles: roles,
    shop,
    cacheShop: onlyShop,
  }
}

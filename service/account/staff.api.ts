/*
 * Manages the posts of an enterprise and the clerks under them. A person is one account with a
 * clerk row for each post held, so hiring may reuse an account, moving changes the clerk's roleId,
 * and dismissal removes the account only with its last clerk row. Changes are checked against the
 * asker's enterprise and shop before anything is stored. Two rules run through the handlers: a
 * post with clerks is not deleted, and the last administrator can neither be moved nor removed.
 */
import type { ClerkForm } from '@/store/clerk/types'
import type { StationForm, StationInfo } from '@/store/position/types'
import { get, post, put } from '../api'
import { add, among, mentions, newId, ofTenant, own, remove } from '../core/data'
import { filled, mobile, newPassword, optional, text, texts } from '../core/fields'
import { refuse } from '../core/refusal'
import {
  FIRST_PASSWORD,
  accounts,
  administrators,
  checkFree,
  checkReach,
  clerkInfo,
  clerks,
  hashed,
  ownInReach,
  place,
  posts,
  rightsOf,
  shops,
  type Clerk,
  type Post,
  type Session,
} from './people'
import { flat, rightIds, rightTree } from './rights'

/* Posts */

function stationInfo(post: Post): StationInfo {
  const { id, roleName, shopId } = post
  const held = rightsOf(post)
  // Only leaves are named, in the order of the tree: a post with 3010, 3011 and 3012 shows the
  // names of the last two.
  const names = flat(rightTree(shopId)).filter(right => !right.children && held.includes(right.id))
  return {
    id,
    roleName,
    shopId,
    shopName: shops.find(shop => shop.id === shopId)?.shopName,
    authName: names.map(({ authName }) => authName).join('、'),
  }
}

// The info is built before the search, because the search text may also match the shop's name.
get('/api/queryStationList', { fields: { shopId: texts, name: text } }, ({ shopId, name }, { tenant }) =>
  posts
    .filter(post => post.tenantId === tenant.id && among(shopId, post.shopId))
    .map(stationInfo)
    .filter(({ roleName, shopName }) => mentions(name, roleName, shopName)),
)

/**
 * Filtering the allowed ids by the wanted ones, not the reverse, drops unknown ids, duplicates and
 * rights of the other kind of post. For the enterprise, 3203, 4002, 4002 becomes just 4002.
 */
const granted = (shopId: string, auth: string[]) => rightIds(shopId).filter(id => auth.includes(id))

post<StationForm>(
  '/api/createStation',
  { right: '4004', fields: { roleId: text, shopId: text, roleName: filled, auth: texts } },
  ({ shopId = '', roleName, auth = [] }, session) => {
    // An empty shopId means a post of the enterprise, which this refuses to a shop's staff.
    checkReach(session, shopId)
    if (shopId) own(shops, shopId, session)
    add(posts, { tenantId: session.tenant.id, shopId, roleName, auth: granted(shopId, auth) })
  },
)
post<StationForm>(
  '/api/updateStation',
  { right: '4004', fields: { roleId: filled, shopId: text, roleName: filled, auth: optional(texts) } },
  ({ roleId, roleName, auth }, session) => {
    const post = ownInReach(posts, roleId!, session)
    // Leaving auth out only renames the post, which is allowed for administrators too.
    if (auth && post.type) refuse('超级管理员拥有全部权限，不能修改')
    post.roleName = roleName
    // The post's own shop decides what can be granted; a shopId in the form is not read, so a post
    // never changes shops here.
    if (auth) post.auth = granted(post.shopId, auth)
  },
)
put('/api/delStation/', { right: '4004', fields: { id: filled } }, ({ id }, session) => {
  const post = ownInReach(posts, id, session)
  // Clerks point to their post by id, and clerkInfo and sessionOf would fail on a post that is
  // gone.
  if (clerks.some(({ roleId }) => roleId === id)) refuse('该岗位下有已关联的店员，请先将店员重新分配岗位')
  if (post.type) refuse('超级管理员岗位不能删除')
  remove(posts, one => one === post)
})
get('/api/queryJurisListByUser', { fields: { shopId: text } }, ({ shopId }) => rightTree(shopId))
get('/api/queryAuthListByRole', { fields: { roleId: filled } }, ({ roleId }, session) => ({
  appList: rightsOf(own(posts, roleId, session)).map(id => ({ id })),
}))
get('/api/checkPostIsBindUser', { fields: { stationId: filled } }, ({ stationId }) => ({
  isBind: clerks.some(({ roleId }) => roleId === stationId),
}))

/* Clerks */

get(
  '/api/queryClerk',
  { fields: { shopId: texts, searchKey: text, roleId: texts } },
  ({ shopId, searchKey, roleId }, { tenant }) =>
    clerks
      .filter(ofTenant(tenant.id))
      .map(clerkInfo)
      .filter(
        clerk =>
          among(shopId, clerk.shopId || 'tenant') &&
          among(roleId, clerk.roleId) &&
          mentions(searchKey, clerk.nickName, clerk.mobileNo),
      ),
)

function newPerson({ mobileNo, nickName, avatar, passWord }: ClerkForm, { tenant }: Session) {
  // A mobile number is unique within one enterprise; another enterprise may have its own account
  // for it.
  if (accounts.some(account => account.tenantId === tenant.id && account.mobileNo === mobileNo))
    refuse('该手机号已有账号，请重新输入手机号')
  // The field checks run while the argument is built, so a refusal there leaves no account behind.
  return add(accounts, {
    tenantId: tenant.id,
    mobileNo: mobile(mobileNo, 'mobileNo'),
    nickName: filled(nickName, 'nickName'),
    avatar,
    password: hashed(passWord ? newPassword(passWord, 'passWord') : FIRST_PASSWORD),
  })
}

function knownPerson({ accountId, mobileNo }: ClerkForm, session: Session) {
  const account = own(accounts, accountId, session)
  // The id alone is not enough: the number entered must belong to the same account.
  return account.mobileNo === mobileNo ? account : refuse('账号与手机号不符，请重新输入手机号')
}

function checkLeaving(clerk: Clerk) {
  // Two administrators are enough to let either go. For a clerk under another post the comparison
  // fails and nothing is refused.
  const [first, second] = administrators(clerk)
  if (first === clerk && !second) refuse('企业至少要有一名超级管理员')
}

/**
 * Name, number and password are plain text here because moving a clerk or placing a known person
 * does not need them; newPerson checks them itself.
 */
const clerkFields = {
  userId: text,
  accountId: text,
  mobileNo: text,
  nickName: text,
  avatar: text,
  shopId: text,
  stationId: filled,
  passWord: text,
}
post<ClerkForm>('/api/createClerk', { right: '4005', fields: clerkFields }, (form, session) => {
  const post = ownInReach(posts, form.stationId, session)
  if (post.shopId !== form.shopId) refuse('岗位不属于所选门店')
  // Without a userId a person is placed under the post; with one, the rest moves an existing
  // clerk.
  if (!form.userId) return void place(form.accountId ? knownPerson(form, session) : newPerson(form, session), post)

  const clerk = own(clerks, form.userId, session)
  // The target post was checked above; this checks the shop that the clerk leaves.
  checkReach(session, clerkInfo(clerk).shopId)
  // Has to precede the next two checks: checkFree would find the clerk himself, and checkLeaving
  // would refuse a sole administrator who is not leaving.
  if (clerk.roleId === post.id) return
  checkLeaving(clerk)
  checkFree(clerk, post)
  // A phone that still works for the former shop would write its bills into the books of the new one.
  if (clerkInfo(clerk).shopId !== post.shopId) clerk.token = newId()
  // Set last, since the comparison of shops above still reads the former post through roleId.
  clerk.roleId = post.id
})
put('/api/delClerk/', { right: '4005', fields: { id: filled } }, ({ id }, session) => {
  const clerk = own(clerks, id, session)
  checkReach(session, clerkInfo(clerk).shopId)
  checkLeaving(clerk)
  remove(clerks, one => one === clerk)
  // The clerk must be gone from the table by now, or this search would find him and the account
  // would never be removed.
  if (!clerks.some(({ accountId }) => accountId === clerk.accountId))
    remove(accounts, account => account.id === clerk.accountId)
})

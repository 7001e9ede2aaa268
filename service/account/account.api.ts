/*
 * Answers requests about signing in, signing up, binding WeChat or Apple, and a person's own
 * account. Each way in finds an account within one enterprise and ends in `loginRecord`, which is
 * given one of the account's clerks and the request's origin. An encrypted password needs a sid
 * and nonce from getNonce first, and a code must have been sent for the same enterprise, number
 * and type before `useCode` takes it. The handlers change the shared records in place, so
 * assigning to a field of an account is all it takes to update it.
 */
import { createHash, randomBytes } from 'node:crypto'
import { MINUTE } from '@/core/date'
import type { SignUp } from '@/store/shop/types'
import type { FoundAccount } from '@/store/user/types'
import type { ThirdSignIn } from '@/store/wechat/types'
import { get, open, post } from '../api'
import { remove } from '../core/data'
import { filled, mobile, newPassword, oneOf, text } from '../core/fields'
import { refuse } from '../core/refusal'
import { decrypt, seal } from '../keys'
import { sendCode, useCode } from './codes'
import {
  accountRoles,
  accounts,
  administrators,
  clerks,
  foundEnterprise,
  hashed,
  isPassword,
  loginRecord,
  openShop,
  place,
  tenantNamed,
  tenants,
  type Account,
} from './people'
import { trials } from './people.seed'
import { giveFreeSms } from './sms'

/**
 * A sid must be younger than this: one issued at 12:00:00 still works at 12:14:59 and is refused
 * from 12:15:00.
 */
const NONCE_LIFE = 15 * MINUTE

// Nothing is stored here. The sid carries its own time of issue, and `passwordIn` seals it again
// to compare, so `seal` must give the same result for the same sid.
open.get('/sysapi/getNonce', {}, () => {
  const sid = `${Date.now()}.${randomBytes(8).toString('hex')}`
  return { sid, nonce: seal(sid) }
})

/** The secret is "password:nonce:milliseconds", and the password may hold colons itself. */
function passwordIn(secret: string, sid: string) {
  // Only the last two parts are cut off, and the rest is joined again. "a:b:N:1700" becomes a, b,
  // N, 1700; the nonce is N and the password "a:b".
  const parts = opened(secret).split(':')
  const [nonce] = parts.splice(-2)
  // parseInt stops at the dot and so reads the milliseconds in front of it. A sid without a
  // leading number gives NaN, which compares as false and is refused as expired.
  const fresh = Number.parseInt(sid) > Date.now() - NONCE_LIFE
  return fresh && nonce === seal(sid) ? parts.join(':') : refuse('登录信息已过期，请稍后重试')
}

/**
 * Turns a failed decryption into a refusal that names the likely cause, a key that differs from
 * the one the app was built with.
 */
function opened(secret: string) {
  try {
    return decrypt(secret)
  } catch {
    return refuse('密码无法解密：应用是用另一把密钥构建的，请重新构建')
  }
}

/**
 * One name is tried as mobile number and as login name, always within one enterprise, so the same
 * number may have an account in several. It gives undefined when nobody matches.
 */
const findPerson = (tenantId: string, name: string) =>
  accounts.find(one => one.tenantId === tenantId && (one.mobileNo === name || one.loginName === name))

const personOf = (tenantId: string, mobileNo: string) =>
  findPerson(tenantId, mobileNo) ?? refuse('该手机号还不是此企业的账号')

/** Everybody starts under their first post. */
function startSession({ id }: Account, origin: string) {
  // The first in the order of the table, which is why the order in which posts are given to an
  // account matters.
  const [first] = clerks.filter(({ accountId }) => accountId === id)
  return loginRecord(first, origin)
}

/**
 * An unknown name and a wrong password get the same answer. An enterprise's name is looked up
 * before either.
 */
function signIn(tenantName: string, username: string, password: string, origin: string) {
  const account = findPerson(tenantNamed(tenantName).id, username)
  return account && isPassword(password, account.password) ? startSession(account, origin) : refuse('账号或密码错误')
}

function signInByCode(tenantName: string, mobileNo: string, code: string, origin: string) {
  const { id } = tenantNamed(tenantName)
  // The code is used up before the session starts, so it opens one session and no second.
  useCode(id, mobileNo, '', code)
  return startSession(personOf(id, mobileNo), origin)
}

// Here the password field holds the encrypted secret. `passwordIn` runs before `signIn`, so an
// expired nonce is refused before any account is looked up.
open.post(
  '/api/transfer/tenantUser/loginv2',
  { fields: { tenantName: filled, username: filled, password: filled, sid: text } },
  ({ tenantName, username, password, sid }, { origin }) =>
    signIn(tenantName, username, passwordIn(password, sid), origin),
)
// A code that is not empty decides the way in, and the password is then not looked at. Without one
// the password is compared as it came, with no nonce.
open.post(
  '/api/transfer/tenantUser/login',
  { fields: { tenantName: filled, username: filled, password: text, code: text } },
  ({ tenantName, username, password, code }, { origin }) =>
    code ? signInByCode(tenantName, username, code, origin) : signIn(tenantName, username, password, origin),
)
open.post(
  '/api/transfer/tenantUser/quickLogin',
  { fields: { tenantName: filled, mobileNo: mobile, captcha: filled } },
  ({ tenantName, mobileNo, captcha }, { origin }) => signInByCode(tenantName, mobileNo, captcha, origin),
)
// The account is looked up only when no id is given. A new number has no account yet, so that
// lookup would refuse it.
open.get(
  '/api/transfer/sendVerificationCode',
  { fields: { mobileNo: mobile, tenantName: text, tenantId: text, type: text } },
  ({ mobileNo, tenantName, tenantId, type }) =>
    // Whoever gives the enterprise's name wants in; whoever gives its id is in and takes a new number.
    sendCode(tenantId || personOf(tenantNamed(tenantName).id, mobileNo).tenantId, mobileNo, type),
)
open.post(
  '/api/transfer/modifyPasswordByForget',
  { fields: { tenantName: filled, mobileNo: mobile, captcha: filled, password: newPassword } },
  ({ tenantName, mobileNo, captcha, password }) => {
    // The account comes first because its enterprise is part of what the code is checked against.
    // The code must have been sent with the type "update_pwd"; one for signing in does not fit.
    const account = personOf(tenantNamed(tenantName).id, mobileNo)
    useCode(account.tenantId, mobileNo, 'update_pwd', captcha)
    account.password = hashed(password)
  },
)

open.get('/sysapi/queryExperienceUserInfo', {}, () => trials)
open.post<SignUp>(
  '/sysapi/applyOpenRegTrialTenant',
  { fields: { tenantCode: text, shopName: text, tenantName: filled, mobileNo: mobile, password: newPassword } },
  ({ tenantName, mobileNo, password }, { origin }) => {
    // Trimmed before the comparison, so " A " counts as taken once "A" exists. The trimmed name is
    // also what is stored, for the enterprise and for its first shop.
    const name = tenantName.trim()
    if (tenants.some(tenant => tenant.tenantName === name)) refuse('该企业名已被注册')
    const owner = { mobileNo, nickName: '超级管理员', password: hashed(password) }
    const { tenant, account, clerk } = foundEnterprise(name, owner)
    const firstShop = { tenantId: tenant.id, shopName: name, contact: mobileNo, status: 'normal' } as const
    place(account, openShop(firstShop).post) // nobody can take money without one
    giveFreeSms(tenant.id)
    // The session starts under the clerk that came with the enterprise, not under the post in the
    // shop just opened.
    return loginRecord(clerk, origin)
  },
)

/* WeChat and Apple. An identity is bound to one account of an enterprise. */

type Identity = 'openid' | 'appleId'

/**
 * Without a match this is an answer and not a refusal: the identity goes back under its own name,
 * and the binding requests ask for it again. `isExist` is text, 'true' or 'false', not a boolean.
 */
function signInAs(identity: Identity, value: string, tenantName: string, origin: string): Partial<ThirdSignIn> {
  const { id } = tenantNamed(tenantName)
  const account = accounts.find(one => one.tenantId === id && one[identity] === value)
  return account ? { isExist: 'true', ...startSession(account, origin) } : { isExist: 'false', [identity]: value }
}

/**
 * A number without an account in the enterprise is refused before a code goes out.
 */
function sendBindCode(tenantName: string, mobileNo: string) {
  sendCode(personOf(tenantNamed(tenantName).id, mobileNo).tenantId, mobileNo, 'bind')
}

interface Binding {
  tenantName: string
  mobileNo: string
  captcha: string
}
const binding = { tenantName: filled, mobileNo: mobile, captcha: filled }

function bind(identity: Identity, value: string, { tenantName, mobileNo, captcha }: Binding, origin: string) {
  const account = personOf(tenantNamed(tenantName).id, mobileNo)
  useCode(account.tenantId, mobileNo, 'bind', captcha)
  // The identity is first taken from whoever in this enterprise has it, then given to the account,
  // so `signInAs` finds one account at most. The other way round, the loop would delete what was
  // just set. Accounts of other enterprises keep theirs.
  for (const one of accounts) if (one.tenantId === account.tenantId && one[identity] === value) delete one[identity]
  account[identity] = value
  return startSession(account, origin)
}

// The openid is worked out from the code: SHA-256 gives 43 characters in base64url, of which the
// first 28 are kept. The same code therefore leads to the same account each time.
open.post(
  '/api/transfer/tenant/wechatLogin',
  { fields: { tenantName: filled, code: filled } },
  ({ tenantName, code }, { origin }) =>
    signInAs('openid', createHash('sha256').update(code).digest('base64url').slice(0, 28), tenantName, origin),
)
open.get(
  '/api/transfer/tenant/sendBindWechatCode',
  { fields: { tenantName: filled, mobileNo: mobile, openId: filled } },
  ({ tenantName, mobileNo }) => sendBindCode(tenantName, mobileNo),
)
open.post(
  '/api/transfer/tenant/doBindWechatInLogin',
  { fields: { ...binding, openid: filled } },
  ({ openid, ...wanted }, { origin }) => bind('openid', openid, wanted, origin),
)
open.post(
  '/api/transfer/tenant/appleLogin',
  { fields: { tenantName: filled, appleId: filled } },
  ({ tenantName, appleId }, { origin }) => signInAs('appleId', appleId, tenantName, origin),
)
open.get(
  '/api/transfer/tenant/sendBindAppleCode',
  { fields: { tenantName: filled, mobileNo: mobile, appleId: filled } },
  ({ tenantName, mobileNo }) => sendBindCode(tenantName, mobileNo),
)
open.post(
  '/api/transfer/tenant/doBindAppleInLogin',
  { fields: { ...binding, appleId: filled } },
  ({ appleId, ...wanted }, { origin }) => bind('appleId', appleId, wanted, origin),
)

/* The session and the person's own data */

get('/api/queryLoginInfo', {}, (_, { clerk, origin }) => loginRecord(clerk, origin))
get('/api/queryAccountRoleList', {}, (_, { account }) => accountRoles(account))
get('/api/changeLoginRole', { fields: { userId: text, roleId: text } }, ({ userId, roleId }, { account, origin }) => {
  // Only the account's own posts are searched. A `userId` names the clerk exactly; without one,
  // the first clerk with that role is taken.
  const chosen = clerks.find(
    clerk => clerk.accountId === account.id && (userId ? clerk.id === userId : clerk.roleId === roleId),
  )
  return loginRecord(chosen ?? refuse('您已不在此岗位'), origin)
})
open.post('/sysapi/appLogout', {}, () => {})
post('/sysapi/qrConfirm/', { fields: { id: filled } }, () => {})

post(
  '/api/tenantUser/updateSelfInfo',
  { fields: { key: oneOf('nickName', 'avatar'), value: text } },
  ({ key, value }, { account }) => {
    // `oneOf` leaves two possible keys, so the assignment below can reach no other field of the
    // account. A value of nothing but spaces is refused.
    if (!value.trim()) refuse(key === 'nickName' ? '请输入昵称' : '请选择头像')
    account[key] = value
  },
)
post(
  '/api/tenantUser/updateSelfMobileNo',
  { fields: { mobileNo: mobile, code: filled, type: text } },
  ({ mobileNo, code, type }, { account }) => {
    // Checked before the code is used, so a number that is taken does not cost the code. The code
    // is looked up under the new number, the one it was sent to, and with the type it was sent
    // with.
    if (findPerson(account.tenantId, mobileNo)) refuse('该手机号已被使用')
    useCode(account.tenantId, mobileNo, type, code)
    account.mobileNo = mobileNo
  },
)
post(
  '/api/modifyPassWordByPwd',
  { fields: { oldPwd: filled, newPwd: newPassword } },
  ({ oldPwd, newPwd }, { account }) => {
    if (!isPassword(oldPwd, account.password)) refuse('原密码错误')
    account.password = hashed(newPwd)
  },
)
post('/api/delAccount', {}, (_, { account }) => {
  if (administrators(account).some(({ accountId }) => accountId === account.id))
    refuse('你是超级管理员，请先解除相关身份')
  // Clerks point to their account by id, so they go together with it; otherwise posts would be
  // left with nobody behind them.
  remove(clerks, ({ accountId }) => accountId === account.id)
  remove(accounts, one => one === account)
})
get('/api/queryAccountInfoByMobile', { fields: { mobileNo: text } }, ({ mobileNo }, { tenant }): FoundAccount => {
  // An unknown number is no error: the fields stay undefined. They are picked by name so that the
  // rest of the account, its password hash included, stays out of the answer.
  const { id, nickName, avatar } = findPerson(tenant.id, mobileNo) ?? {}
  return { id, nickName, avatar }
})

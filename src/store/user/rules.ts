import type { AccountRole, AuthItem, UserInfo } from './types'

export interface RightRequest {
  authId: string
  /** Only ask: whatever is asked while a menu is drawn must not switch the post. */
  checkShow?: boolean
  /** Shop posts of other shops do not count. */
  shops?: string[]
}

/** "ok", "none", or the other posts of the account that could use the right. */
export type RightAnswer = 'ok' | 'none' | { result: 'shopUnable' | 'comUnable'; roles: AccountRole[] }

interface Session {
  authList?: AuthItem[]
  role?: Partial<AccountRole>
  roleList: AccountRole[]
  user: Partial<UserInfo>
  onlyShop: string
}

/**
 * Whether the current post may use a right. `workAs` is the post to switch to without asking: an account of a single
 * shop moves between its two posts by itself, and back when the right belongs to the post it was signed in with.
 */
export function checkRight(
  { authId, shops }: RightRequest,
  { authList, role, roleList, user, onlyShop }: Session,
): { answer: RightAnswer; workAs?: AccountRole } {
  const right = authList?.find(({ id }) => String(id) === String(authId))
  if (!role?.id || !right?.roles) return { answer: 'none' }

  const current = () => ({ answer: 'ok' as const, workAs: user.id === role.userId ? undefined : (role as AccountRole) })
  if (right.shopCanUse && right.comCanUse) return right.roles.includes(role.id) ? current() : { answer: 'none' }

  const forShops = right.shopCanUse
  if (forShops === !!role.shopId) return current()

  const roles = roleList.filter(
    ({ id, shopId }) =>
      !!shopId === forShops && right.roles.includes(id) && (!forShops || !shops || shops.includes(shopId!)),
  )
  if (!roles.length) return { answer: 'none' }
  if (onlyShop !== '1') return { answer: { result: forShops ? 'comUnable' : 'shopUnable', roles } }
  return { answer: 'ok', workAs: user.id === roles[0].userId ? undefined : roles[0] }
}

/** A post as the post picker shows it; `value` is what the picker's opener goes by. */
export const roleOption = (role: AccountRole, value: string) => ({
  ...role,
  value,
  text: `${role.shopId ? role.shopName : '企业'} -- ${role.roleName}`,
})

/** The fourteen symbols that count; a hyphen or an underscore may stand in a password but is none of them. */
const KINDS = [/[a-z]/i, /\d/, /[`~!@#$%^&*()+=]/]

/** What is wrong with a new password; each screen says in its own words how long it must be. */
export function passwordFault(password: string, lengthFault: string) {
  if (password.length < 6 || password.length > 12) return lengthFault
  if (KINDS.filter(kind => kind.test(password)).length < 2) return '密码至少包含数字、字母、符号中的两种'
}

import { sameId } from '@/core/ids'
import type { RightId } from '@/enums/rights'
import type { AccountRole, AuthItem, UserInfo } from './types'

export interface RightRequest {
  authId: RightId
  /** Only ask: whatever is asked while a menu is drawn must not switch the post. */
  checkShow?: boolean
  /** Shop posts of other shops do not count. */
  shops?: string[]
}

/** "ok", "none", or the other posts of the account that could use the right. */
type RightAnswer = 'ok' | 'none' | { result: 'shopUnable' | 'comUnable'; roles: AccountRole[] }

interface Session {
  authList?: AuthItem[]
  role?: Partial<AccountRole>
  roleList: AccountRole[]
  user: Partial<UserInfo>
  onlyShop: string
}

/**
 * Whether the current post may use a right. `workAs` is the post to switch to without asking: an account of a single
 * shop moves between its two posts by itself, and back when the right belongs to the post it was signed in with alone. A
 * post without a token cannot be put to work that way: the service has to change to it.
 */
export function checkRight(
  { authId, shops }: RightRequest,
  { authList, role, roleList, user, onlyShop }: Session,
): { answer: RightAnswer; workAs?: AccountRole } {
  const right = authList?.find(({ id }) => sameId(id, authId))
  if (!role?.id || !right?.roles) return { answer: 'none' }

  const switchable = (post: Partial<AccountRole>): post is AccountRole => onlyShop === '1' && !!post.token
  const allow = (post: Partial<AccountRole>) => ({
    answer: 'ok' as const,
    workAs: switchable(post) && !sameId(post.userId, user.id) ? post : undefined,
  })
  const isThere = ({ shopId }: Partial<AccountRole>) => !shops || !shopId || holds(shops, shopId)
  if (right.shopCanUse && right.comCanUse && isThere(role)) {
    const atWork = roleList.find(({ userId }) => sameId(userId, user.id)) ?? role
    const holder = [atWork, role].find(({ id }) => holds(right.roles, id))
    return holder ? allow(holder) : { answer: 'none' }
  }

  const forShops = right.shopCanUse
  if (forShops === !!role.shopId && isThere(role)) return allow(role)

  const roles = roleList.filter(post => !!post.shopId === forShops && holds(right.roles, post.id) && isThere(post))
  if (!roles.length) return { answer: 'none' }
  const silent = roles.find(switchable)
  return silent ? allow(silent) : { answer: { result: forShops ? 'comUnable' : 'shopUnable', roles } }
}

const holds = (ids: string[], wanted?: string) => ids.some(id => sameId(id, wanted))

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

import type { LocationQueryRaw } from 'vue-router'
import { confirm } from '@/core/confirm'
import { router, type Path } from '@/core/router'
import type { RightId } from '@/enums/rights'
import { toast } from '@/store/toast'
import { useUserStore } from '@/store/user'
import { roleOption, type RightRequest } from '@/store/user/rules'
import type { AccountRole } from '@/store/user/types'
import { doChangeRole } from './index'

/** For drawing: whether the account may use a right, now or after a change of post. */
export const may = (right: RightId) => useUserStore().hasAuth({ authId: right, checkShow: true }) !== 'none'

const refuse = () => toast.fail('您还没有此操作的权限！')

/** For a tap: acts when the right may be used, and offers to change the post when only another one holds it. */
export async function withRight(right: RightId | RightRequest, act: () => unknown, refused: () => unknown = refuse) {
  const answer = useUserStore().hasAuth(right)
  if (answer === 'ok') return act()
  if (answer === 'none') return refused()
  return offerPosts(answer.result === 'comUnable' ? '门店' : '企业', answer.roles)
}

/** The same for what belongs to a shop, where posts of the account's other shops don't count. */
export const withRightAt = (shopId: string | undefined, authId: RightId, act: () => unknown) =>
  withRight({ authId, shops: shopId ? [shopId] : undefined }, act)

/** Asks whether to go on under one of the account's other posts. */
export async function offerPosts(kind: '门店' | '企业', roles: AccountRole[]) {
  const question = `该功能需要使用${kind}岗位进行操作\n是否切换岗位？`
  if (!(await confirm(question, { title: '提示' }))) return
  if (roles.length === 1) return doChangeRole('', roles[0].id)
  useUserStore().goChangeRole(roles.map(role => roleOption(role, role.id)))
}

/** Opens a screen that shows by itself what the post at work may do there. */
export const goTo = (path: Path, right: RightId, query: LocationQueryRaw = {}) =>
  useUserStore().hasAuth(right) === 'none' ? refuse() : router.push({ path, query })

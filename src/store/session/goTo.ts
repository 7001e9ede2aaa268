import type { LocationQueryRaw } from 'vue-router'
import { router, type Path } from '@/core/router'
import type { RightId } from '@/enums/rights'
import { toast } from '@/store/toast'
import { useUserStore } from '@/store/user'

/** Whether the account may use a right, now or after a change of post. Menus ask with `checkShow` while they are drawn. */
export const goToAuthList = (authId: RightId, checkShow?: boolean) =>
  useUserStore().hasAuth({ authId, checkShow }) !== 'none'

export function goTo(path: Path, authId: RightId, query: LocationQueryRaw = {}) {
  if (!goToAuthList(authId)) return toast.fail('您还没有此操作的权限！')
  return router.push({ path, query })
}

/** Opens one of the maker's policies: "usage_protocol" or "privacy_policy". */
export const goWord = (title: string, type: string) =>
  router.push({ path: '/htmlTextSHow', query: { typeTitle: title, type } })

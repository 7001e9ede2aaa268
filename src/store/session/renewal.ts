import { tellLateSuccess } from '@/core/confirm'
import { sameId } from '@/core/ids'
import { applyTheme } from '@/core/layout'
import type { Work } from '@/core/overlay'
import { forever, insist } from '@/core/polling'
import { shell } from '@/core/shell'
import { storageGet, storeText } from '@/core/storage'
import { useCommonStore } from '@/store/common'
import { useShopStore } from '@/store/shop'
import { useTenantStore } from '@/store/tenant'
import { useUserStore } from '@/store/user'
import type { AccountRole } from '@/store/user/types'

/**
 * Asks for the session again, so that every screen shows what has just been changed. The answer is about the post whose
 * token asks, so the post that was signed in with goes back to work first: a right may have put another in its place.
 */
export async function renewSession() {
  const user = useUserStore()
  // From the device: at a start the store may not be filled yet.
  const [post, working] = await Promise.all([storageGet<AccountRole>('user.role'), storageGet('userId')])
  if (post?.token && !sameId(post.userId, working)) user.workAs(post)
  const record = await user.queryLoginInfo()
  useCommonStore().initLoginData(record)
  return record
}

/**
 * Changes what the session holds too, as the user's name. It then shows everywhere, also when nobody has waited for it;
 * only whoever has goes on from here.
 */
export async function changeOwn(work: Work, send: () => Promise<unknown>) {
  work.goesOn = true
  await send()
  await renewSession().catch(() => {}) // which the user has been told; the change is made either way
  if (!work.isGivenUp) return
  void tellLateSuccess()
  await forever()
}

/** Puts the stored session back. Nobody waits for it: each answer sets its own field. */
export function restoreSession() {
  const common = useCommonStore()
  const user = useUserStore()

  // Notifications start with the user's consent.
  void storageGet('checkAgree').then(agreed => {
    if (agreed && shell.push) void insist(() => import('./push'), { quiet: true }).then(push => push.startPush())
  })
  // The request layer reads the token at once, from the page's own storage.
  void storageGet('token').then(token => token && storeText('token', token))
  void storageGet('theme').then(applyTheme)
  void storageGet('realmName').then(url => url && common.setRealmName(url))
  void storageGet<typeof user.user>('user.user').then(info => user.setUserInfo(info ?? {}))
  void storageGet<typeof user.role>('user.role').then(role => user.setCurrentRole(role ?? {}))
  void storageGet<typeof user.roleList>('user.roleList').then(roles => user.setRoleList(roles ?? []))
  void storageGet<typeof user.authList>('user.authList').then(rights => user.setAuthList(rights ?? []))
  void storageGet<typeof user.cacheShop>('user.cacheShop').then(shop => user.setCacheShop(shop ?? {}))
  void storageGet('user.manageType').then((type = '') => user.setManageType(type))
  void storageGet('user.onlyShop').then(flag => user.setOnlyShop(flag))
  const tenant = useTenantStore()
  void storageGet<typeof tenant.info>('tenant.info').then(info =>
    tenant.setTenantInfo(info ?? ({} as typeof tenant.info)),
  )
  const shop = useShopStore()
  void storageGet<typeof shop.info>('shop.info').then(info => shop.setShopInfo(info ?? {}))
}

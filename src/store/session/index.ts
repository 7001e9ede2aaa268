import { effectScope, nextTick, reactive } from 'vue'
import { RequestFailure } from '@/core/http'
import { giveUp, useOverlay } from '@/core/overlay'
import { insist } from '@/core/polling'
import { router, type Address } from '@/core/router'
import { shell } from '@/core/shell'
import { storedText } from '@/core/storage'
import { useCommonStore } from '@/store/common'
import { useShopStore } from '@/store/shop'
import { toast, useToastStore } from '@/store/toast'
import type { UpdateInfo } from '@/store/update/types'
import { useUserStore } from '@/store/user'
import { roleOption } from '@/store/user/rules'
import type { UserInfo } from '@/store/user/types'
import { renewSession } from './renewal'

/** What the root screen draws for everybody, and what any screen may ask of it. */
export const root = reactive({
  /** Off for a moment while the screens that somebody works with are built anew. */
  isRouterAlive: true,
  /** The newer version on offer. */
  updateInfo: undefined as UpdateInfo | undefined,
})

/** Builds the screen and everything kept alive with it anew. What was begun below a notification waits for its own post. */
export async function reload() {
  root.isRouterAlive = false
  await nextTick()
  root.isRouterAlive = true
}

/** Lets the user choose among all posts of the account. */
export async function choosePost() {
  const roles = await useShopStore().queryAccountRoleList()
  useUserStore().goChangeRole(roles.map(role => roleOption(role, role.userId)))
}

/** No screen's: a post can be changed from any of them. */
const { run } = effectScope(true).run(useOverlay)!

/** Signs the account in under another of its posts, named by its user id or by its own id. */
export const doChangeRole = (userId: string, roleId?: string) =>
  run('正在切换登录岗位', async () => {
    useUserStore().closeChangeRole()
    const record = await useShopStore().changeLoginRole({ userId: userId || undefined, roleId })
    const common = useCommonStore()
    common.initLoginData(record)
    setJPushAlias(record.userInfo)
    toast.success('登录岗位切换成功')
    const { name, meta } = router.currentRoute.value
    common.setAlivePages(meta.keepAlive ? [name as string] : [])
    await reload()
  })

/** Ends the session on this device and opens the sign-in page, where it matters no more what has failed before. */
export async function signOut() {
  useCommonStore().clearDataAndGoLogin()
  giveUp()
  await router.replace('/login')
  const message = useToastStore()
  if (message.showFail) message.$reset()
}

/** Renews the stored session and opens the home tab; a session that the service no longer knows ends. */
export async function refreshLoginData() {
  try {
    setJPushAlias((await renewSession()).userInfo)
  } catch (failure) {
    return failure instanceof RequestFailure && !failure.isRefusal ? showOutage() : signOut()
  }
  return router.replace('/home')
}

/** From here a session leads to the home tab, which takes the place of whatever is shown. */
const ENTRANCES = ['/start', '/guide', '/login']

/** Opens what a notification or a link asks for. When it has started the app, the home tab comes first. */
export function openOnTop(to: Address, open: (to: Address) => unknown) {
  const path = () => router.currentRoute.value.path
  if (!storedText('token') || !ENTRANCES.includes(path())) return void open(to)
  const stop = router.afterEach(() => {
    if (!['/home', '/login'].includes(path())) return
    stop()
    if (path() === '/home') void open(to) // else the session has ended, and the next one may be somebody else's
  })
}

/** Shows why the service is out of reach; the session stays. */
export const showOutage = () => router.push(isOffline() ? '/noNetwork' : '/systemMaintenance')

export const isOffline = () => (shell.network ? shell.network.type === 'none' : !navigator.onLine)

/** Demonstration and test tenants share accounts: their phones are not to get each other's notices. */
const WITHOUT_ALIAS = ['T00001', 'T00002', 'T00003', 'T00145']

export function setJPushAlias({ accountId, tenantId }: Partial<UserInfo>) {
  if (shell.push && accountId && !WITHOUT_ALIAS.includes(tenantId!))
    void insist(() => import('./push'), { quiet: true }).then(push => push.setPushAlias(accountId))
}

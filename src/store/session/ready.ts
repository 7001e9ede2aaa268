import { sameId } from '@/core/ids'
import { SECOND } from '@/core/polling'
import { openBetween, router } from '@/core/router'
import { isApp, shell } from '@/core/shell'
import { useCommonStore } from '@/store/common'
import { useTenantStore } from '@/store/tenant'
import { useUpdateStore } from '@/store/update'
import { openOnTop, root } from './index'
import { restoreSession } from './renewal'
import { withRight } from './rights'
import { openInvitation } from './shareLink'

/** What can be done only once the phone has reported; in a plain browser that is at once. */
export async function whenReady() {
  const common = useCommonStore()
  if (isApp()) {
    restoreSession() // the shell's storage answers only now
    setTimeout(offerUpdate, 2 * SECOND)
  }

  window.addEventListener('offline', () => router.currentRoute.value.path !== '/noNetwork' && router.push('/noNetwork'))
  shell.deepLinks?.route(
    { '/hx': '/fastAddPipeline' },
    // The till reads a card at once, and puts its post to work by itself: what lies open goes on under the present one.
    () =>
      openOnTop('/fastAddPipeline?nfcscheme=1', till =>
        withRight({ authId: '1007', checkShow: true }, () => openBetween(till)),
      ),
    () => console.warn('No match'),
  )

  const safeArea = getComputedStyle(document.body).getPropertyValue('--safe-area-bottom').trim().replace('px', '')
  if (safeArea) common.setBottomSafeHeight(Number(safeArea))
  const height = await shell.statusBar?.height().catch(() => undefined)
  if (height !== undefined) common.setStatusBarHeight(height)
}

async function offerUpdate() {
  root.updateInfo = await checkUpdate()
}

/** The newer version of the app, if there is one. Asks nothing outside the phone. */
export async function checkUpdate() {
  if (!shell.device || !shell.app) return
  const platform = shell.device.platform.toUpperCase()
  const found = await useUpdateStore().checkUpdate({
    versionId: await shell.app.version(),
    use: 'ORG',
    platform,
  })
  return found?.versionNum ? found : undefined
}

/** The phone brings the app back from the background. */
export function whenResumed() {
  if (useCommonStore().checkDataLose) return void openInvitation()
  startAnew() // the web view lost the page's state
}

/** Another tab of the browser has signed in: what is shown and typed here must not reach another enterprise's books. */
export function whenStored({ key, newValue }: StorageEvent) {
  const { id } = useTenantStore().info
  if (key !== 'tenantId' || !newValue || !id || sameId(id, newValue)) return
  sessionStorage.clear()
  startAnew()
}

/** Behind the splash screen, whatever is open. */
function startAnew() {
  shell.splashScreen?.show()
  history.replaceState(null, '', `${location.pathname}${location.search}#/start`)
  location.reload()
}

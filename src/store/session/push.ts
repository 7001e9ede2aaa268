import { setFlag } from '@/core/flags'
import { SECOND } from '@/core/polling'
import { throttleKeepingLast } from '@/core/rate'
import { openBetween } from '@/core/router'
import { shell } from '@/core/shell'
import { useCommonStore } from '@/store/common'
import { useUserStore } from '@/store/user'
import { openOnTop } from './index'

/** What a notification says about itself. */
interface PushExtras {
  type: string
  /** The booking. */
  id?: string
  /** The bill of a scan-to-order order. */
  bizId?: string
}

/** Every alias call carries the same number. */
const SEQUENCE = 1
const MAX_STARTS = 10
const MAX_POLLS = 10

let starts = 0
let polls = 0
let pollTimer = 0

/**
 * Starts push notifications. Asked for once before the shell is ready, where a start may come to nothing though push
 * answers, and again when it is: the last call of a period must not be lost.
 */
export const startPush = throttleKeepingLast(() => {
  const { push } = shell
  if (!push) return
  push.onError(error => console.error('jpush error', error))
  // Before push is ready: the notification that started the app reports at once.
  document.addEventListener('jpush.openNotification', onNotificationOpened)
  starts++
  try {
    push.init()
  } catch {
    setTimeout(() => starts < MAX_STARTS && startPush(), 10 * SECOND)
    return
  }
  polls = 0
  clearInterval(pollTimer)
  setTimeout(pollPushReady, SECOND)
  pollTimer = window.setInterval(pollPushReady, 10 * SECOND)
}, 10 * SECOND)

/** Any answer about the alias, even a failure, shows that push is there. */
function pollPushReady() {
  if (polls > MAX_POLLS) {
    clearInterval(pollTimer)
    return startPush()
  }
  polls++
  shell.push!.getAlias(SEQUENCE).then(onPushReady, onPushReady)
}

function onPushReady() {
  clearInterval(pollTimer)
  useCommonStore().jgInit = true
  document.addEventListener('resume', clearPushBadge)
  setTimeout(() => setPushAlias(useUserStore().user.accountId), SECOND)
  shell.push!.setDebugMode(false)
  clearPushBadge()
}

/** Notices are addressed to the account by its alias. */
export async function setPushAlias(alias?: string) {
  const { push } = shell
  if (!push) return
  if (!useCommonStore().jgInit) return startPush() // the alias is set from the session once push is ready
  if (!alias) return
  if ((await push.isStopped().catch(() => 0)) === 1) push.resume()
  await push.deleteAlias(SEQUENCE).catch(() => {})
  if (useUserStore().user.accountId !== alias) return // signed out or changed meanwhile
  await push.setAlias(SEQUENCE, String(alias)).catch(() => {
    setTimeout(() => useUserStore().user.accountId === alias && setPushAlias(alias), 5 * SECOND)
  })
}

function clearPushBadge() {
  const { push } = shell
  push?.setBadge(0)
  push?.resetBadge()
  push?.setApplicationIconBadgeNumber(0)
}

/** Waits of 500 ms that an opened notification has used; the newest one starts them anew for all. */
let waits = 0

function onNotificationOpened(event: Event) {
  waits = 0
  routeNotification((event as Event & { extras?: PushExtras }).extras)
  clearPushBadge()
}

function routeNotification(extras?: PushExtras) {
  const ready = useCommonStore().isReady
  if (!ready || !useUserStore().user.id) {
    if (waits++ < (ready ? 50 : 30)) setTimeout(() => routeNotification(extras), SECOND / 2)
    return
  }
  switch (extras?.type) {
    case 'serviceReminder':
      setFlag('refreshPage')
      return openOnTop('/serviceReminderList', openBetween)
    case 'bookService':
      return openOnTop({ path: '/bookRecordDetail', query: { orderId: extras.id } }, openBetween)
    case 'scanCodeOrder':
    case 'refScanCodeOrder':
    case 'cancelScanCodeOrder':
      return openOnTop({ path: '/storeOrderDetail', query: { id: extras.bizId } }, openBetween)
  }
}

import { createPinia } from 'pinia'
import { Field } from 'vant/es/field'
import { Form } from 'vant/es/form'
import { createApp, nextTick } from 'vue'
import App from '@/App.vue'
import { ignoreBlindTaps } from '@/core/blindTaps'
import { asker } from '@/core/asker'
import { reactions, RequestFailure } from '@/core/http'
import { watchKeyboard } from '@/core/keyboard'
import { GoneFile, LostFile } from '@/core/lateFiles'
import { applyRootFontSize } from '@/core/layout'
import { underWay } from '@/core/overlay'
import { insist, SECOND } from '@/core/polling'
import { report, startReporting } from '@/core/report'
import { place, router, screens } from '@/core/router'
import { shelf } from '@/core/router/desks'
import { isApp, shell } from '@/core/shell'
import { storedText } from '@/core/storage'
import { fetchAhead, screenLoader } from '@/screens'
import { shelveHandOvers, useCommonStore } from '@/store/common'
import { showOutage, signOut } from '@/store/session'
import { whenResumed, whenStored } from '@/store/session/ready'
import { restoreSession } from '@/store/session/renewal'
import { tellFailure, toast, useToastStore } from '@/store/toast'
import '@/style.css'

const app = createApp(App).use(createPinia())
const common = useCommonStore()

// The core knows no screen: it is handed who finds them, and what a failed request does to the app.
screens.load = screenLoader(app)
shelf.take = shelveHandOvers
Object.assign(reactions, {
  signOut,
  showFailure: tellFailure,
  showOutage,
  hasScreen: () => router.currentRoute.value.matched.length > 0,
  asker,
  report,
} satisfies typeof reactions)

/** There is nothing to go back to. */
function isAtStart() {
  const { path, matched } = router.currentRoute.value
  return path === '/start' || !matched.length
}

/**
 * The app goes on with the new release once the user agrees, on the screen that was tapped; until then it keeps what was
 * typed. A failure that shows is not lost to it, for the next tap brings it again. A start has nothing to lose, and tries
 * again by itself.
 */
function offerRelease(file: GoneFile, to = router.currentRoute.value) {
  if (isAtStart()) return void setTimeout(() => isAtStart() && startAgain(), 5 * SECOND)
  if (useToastStore().showFail) return
  toast.success('重新加载后才能打开，未保存的内容会丢失。', {
    title: '应用已更新',
    hasBtn: true,
    buttonText: '重新加载',
    refusal: '稍后再说',
    onClose() {
      const { fullPath: back } = router.currentRoute.value
      const current = file.isOfErrand ? back : to.fullPath
      if (current !== back) history.pushState({ back, current, position: place() + 1 }, '', `#${current}`)
      location.reload()
    },
  })
}

// Refusals have been shown by the request layer; everything else is a mistake of ours.
function handleError(error: unknown) {
  if (error instanceof RequestFailure) return
  if (error instanceof GoneFile) return void (useToastStore().refusal || offerRelease(error))
  // Whoever waited for a screen has been told already.
  if (error instanceof LostFile) return void (useToastStore().showFail || toast.fail('加载失败，请检查网络'))
  console.error(error)
  report(error)
}
app.config.errorHandler = handleError
window.addEventListener('unhandledrejection', event => {
  event.preventDefault()
  handleError(event.reason)
})
router.onError((error, to) => {
  if (error instanceof GoneFile) return offerRelease(error, to)
  handleError(error)
  toast.fail('页面加载失败，请检查网络后重试', { onClose: isAtStart() ? startAgain : undefined })
})

// A message that appears when a field is left would move the next button away from under the finger.
Object.assign(Form.props.validateTrigger, { default: 'onSubmit' })
// On a small phone the field that refuses may be out of sight. The kit finds it by its name, which few of them have.
Object.assign(Form.props, {
  scrollToError: { type: Boolean, default: true },
  scrollToErrorPosition: { type: String, default: 'center' },
})
let fields = 0
Object.assign(Field.props, { name: { type: String, default: () => `field-${++fields}` } })

const expectBlindTap = ignoreBlindTaps()
router.afterEach(() => underWay.value && expectBlindTap())
applyRootFontSize()
const keyboard = watchKeyboard(shown => (common.hidBottomButton = shown))
document.addEventListener('resume', whenResumed)
window.addEventListener('storage', whenStored)
document.addEventListener('deviceready', () => {
  common.setReady(true)
  setTimeout(() => shell.splashScreen?.hide(), 5 * SECOND)
  shell.orientation?.lock('portrait').catch(() => {})
  keyboard.measure()
  applyRootFontSize()
})
if (!isApp()) common.setReady(true) // nobody will report
restoreSession()

app.use(router)
// What is stored tells where the start will lead, so that screen can load already.
void screens.load(storedText('token') ? 'Home' : storedText('learningGuidance') ? 'Login' : 'Guide').catch(() => {})

// Not awaited at the top: the first screens are in this very file, which would then wait for itself.
const mount = () => void app.mount('#app')
router.isReady().then(mount, mount) // without its first screen it still says why

// What the first screen can be drawn without. The page itself has the icons of the guide and of the sign-in page.
const stopWaiting = router.afterEach(({ path }) => {
  if (path === '/start') return
  stopWaiting()
  void nextTick(() => document.getElementById('first')?.remove()) // the screen has been drawn over it
  const fetchRest = () => {
    void insist(() => import('@/icons/sprite'), { quiet: true })
    // Its client is as large as the start, and reports wait for it: the next screens come first.
    setTimeout(() => void startReporting(router), 5 * SECOND)
  }
  requestAnimationFrame(() => setTimeout(fetchRest, ['/guide', '/login'].includes(path) ? SECOND : 0))
})

// What all others need is fetched while somebody types their password, the rest while the home tab is read.
router.afterEach(({ path }) => {
  if (path === '/login') setTimeout(() => import('@/later').catch(() => {}), SECOND)
  if (path === '/home') setTimeout(() => fetchAhead(screens.load), SECOND / 2)
})

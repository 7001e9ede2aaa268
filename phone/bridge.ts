/*
 * Assembles the simulated phone and puts two objects on the window: `shell`, which the app calls,
 * and `phone`, which plays the person holding the device. Both work on the same `settings`, so
 * what is set through `phone` shows in what `shell` reports next. Events such as pushes, pause and
 * resume travel to the app through `document`. The platform is read once while this module runs,
 * for `shell.device` and the user agent, so changing it needs a restart.
 */
import type { DeepLink, Shell } from '@/core/shell'
import { version } from '../package.json'
import { alipay, apple, launcher, wechat } from './apps'
import { draw, openSheet, prepare } from './layer'
import { crop, media, nativeAddress } from './media'
import { connect, download, http } from './network'
import { camera, permissions, photos } from './permissions'
import { nfc, scan, scanner, scanView, tag } from './reading'
import { note, notes, set, settings, type Settings } from './settings'
import { mouseAsFinger } from './touch'

/**
 * Loads the page again without its query or hash. Session storage goes, while local storage stays,
 * so stored values outlive a restart but not `reset`.
 */
function restart() {
  sessionStorage.clear()
  location.replace(location.pathname)
}

const splash = draw('div', 'splash', '岚络')
/**
 * Stays undefined until the app registers its routes; `phone.link` before that does nothing.
 */
let openLink: ((link: DeepLink) => void) | undefined

const shell: Shell = {
  device: { platform: settings.platform, uuid: 'simulated-phone' },
  app: {
    version: async () => version,
    exit: () => void openSheet('应用已退出', ['重新打开']).answer.then(restart),
  },
  http,
  storage: {
    async get(key) {
      const text = localStorage.getItem(`phone.storage.${key}`)
      // A missing key rejects, whereas a stored `null` comes back as `null`; callers can tell the
      // two apart.
      if (text === null) throw new Error(`没有这个键：${key}`)
      return JSON.parse(text)
    },
    // `JSON.stringify(undefined)` gives no text, and local storage would then keep the word
    // `undefined`, which `get` could not parse. Hence `null` in its place.
    set: async (key, value) => localStorage.setItem(`phone.storage.${key}`, JSON.stringify(value ?? null)),
    remove: async key => localStorage.removeItem(`phone.storage.${key}`),
  },
  statusBar: { height: async () => 44 },
  splashScreen: { show: () => (splash.hidden = false), hide: () => (splash.hidden = true) },
  orientation: { lock: async () => {} },
  network: {
    get type() {
      return settings.network
    },
  },
  permissions,
  camera,
  media,
  cropper: { crop },
  files: {
    externalDataDirectory: 'file:///Android/data/merchant/',
    resolve: async url => nativeAddress(url),
    download,
    openWith: async (path, mimeType) => note('打开文件', `${nativeAddress(path)} (${mimeType})`),
  },
  photos,
  geolocation: {
    async position() {
      if (!settings.position) throw new Error('无法获取当前位置')
      const [lat, lng] = settings.position.split(',').map(Number)
      return { lat, lng }
    },
  },
  scanner,
  scanView,
  nfc,
  clipboard: { read: async () => settings.clipboard, write: async clipboard => set({ clipboard }) },
  browser: { openInSystem: url => note('浏览器', url) },
  transitions: {
    slide: async ({ direction }) => note('转场', direction),
    fade: async () => note('转场', 'fade'),
  },
  deepLinks: {
    // Keeps the decision for later: `phone.link` runs it with a path, and a path that is a key of
    // `routes` goes to `match`, another to `noMatch`.
    route: (routes, match, noMatch) => (openLink = link => (link.path in routes ? match(link) : noMatch())),
  },
  push: {
    init() {},
    onError() {},
    setDebugMode() {},
    resume() {},
    isStopped: async () => 0,
    getAlias: async () => settings.alias,
    async setAlias(_, alias) {
      if (settings.network === 'none') throw new Error('没有网络')
      set({ alias })
      note('推送别名', alias)
    },
    deleteAlias: async () => set({ alias: '' }),
    setBadge: badge => set({ badge }),
    resetBadge: () => set({ badge: 0 }),
    setApplicationIconBadgeNumber: badge => set({ badge }),
  },
  wechat,
  alipay,
  apple,
  crashReports: {
    start: async () => {},
    monitorScriptErrors() {},
    setUserId: id => note('崩溃上报', id),
  },
  launcher,
}

/** Everything that somebody can do with the phone: the desk page's buttons and the tests both speak to it. */
const phone = {
  settings,
  /** What the app has asked of the phone. */
  notes,
  /** Answers that the phone's next questions take: the words of a button, or files for the camera and the album. */
  answer: prepare,
  // The order matters: values are stored first, then the line is cut or joined, and the restart
  // comes last because it ends this page. The theme is written twice, as JSON under the app's
  // storage prefix and as plain text under `theme`. Both writes have happened by the time of the
  // restart, since the async `set` runs its body at once.
  set(changes: Partial<Settings>) {
    set(changes)
    if (changes.network) connect(changes.network !== 'none')
    if (changes.theme) {
      void shell.storage.set('theme', changes.theme)
      localStorage.setItem('theme', changes.theme)
    }
    if (changes.theme || changes.platform) restart()
  },
  scan,
  tag,
  link: (path: string) => openLink?.({ path, query: {} }),
  /** Shows a notification; a tap on it is up to whoever holds the phone. */
  notify(type: string, id = '') {
    // The push data sits on the event itself as `extras`, with the one id under both `id` and
    // `bizId`.
    const tell = (event: string) =>
      document.dispatchEvent(Object.assign(new Event(`jpush.${event}`), { extras: { type, id, bizId: id } }))
    set({ badge: settings.badge + 1 })
    tell('receiveNotification')
    const banner = draw('button', 'banner', `通知：${type} ${id}`)
    banner.onclick = () => {
      banner.remove()
      tell('openNotification')
    }
    setTimeout(() => banner.remove(), 10_000)
  },
  async readSms() {
    const { data } = await (await fetch('/standin/sms')).json()
    note('短信', data.length ? `${data[0].mobileNo}：验证码 ${data[0].code}` : '还没有短信')
  },
  pause: () => document.dispatchEvent(new Event('pause')),
  resume: () => document.dispatchEvent(new Event('resume')),
  restart,
  /** As if it had just been bought. */
  reset() {
    localStorage.clear()
    restart()
  },
}
export type Phone = typeof phone

declare global {
  interface Window {
    phone: Phone
  }
}

Object.assign(window, { shell, phone })

// What else tells a phone from a desk.
const system = { Android: 'Linux; Android 14', iOS: 'iPhone; CPU iPhone OS 17_0 like Mac OS X' }[settings.platform]
// Replaces just the first bracketed part of the user agent, the one that names the system.
Object.defineProperty(navigator, 'userAgent', { value: navigator.userAgent.replace(/\(.*?\)/, `(${system})`) })
Object.defineProperty(window, 'orientation', { value: 0 })
document.body.style.setProperty('--safe-area-bottom', '20px')
if (!navigator.maxTouchPoints) mouseAsFinger()

window.navigation?.addEventListener('navigate', event => {
  if (!event.destination.url.startsWith('tel:')) return
  // Stops the browser from following the `tel:` link; the number after those four characters is
  // noted instead.
  event.preventDefault()
  note('拨打电话', event.destination.url.slice(4))
})

// Held back a little after `load`, so that listeners added while the page loads are in place.
addEventListener('load', () => setTimeout(() => document.dispatchEvent(new Event('deviceready')), 100))

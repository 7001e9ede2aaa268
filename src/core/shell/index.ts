/**
 * The phone as the app sees it. The native shell puts its bridge at `window.shell` before any script of the page
 * runs; in a plain browser nothing is there and every capability is absent, so callers ask with `shell.nfc?.…`.
 *
 * Operations answer with a promise; a refusal, a cancelled picker or a missing part of the phone is a rejection.
 * The shell tells the page of its own events on `document`: `pause`, `resume`, the `jpush.…` events, and `deviceready`
 * after each `load` of the page, whose scripts would miss an earlier one.
 */
export interface Shell {
  device: { platform: 'Android' | 'iOS'; uuid: string }
  app: AppInfo
  http: ShellHttp
  storage: ShellStorage
  /** CSS pixels. */
  statusBar: { height(): Promise<number> }
  splashScreen: { show(): void; hide(): void }
  orientation: { lock(orientation: 'portrait'): Promise<void> }
  /** "none" while the phone has no connection. */
  network: { readonly type: string }
  permissions: Permissions
  camera: CameraRight
  media: MediaPicker
  cropper: { crop(path: string, options: CropOptions): Promise<string> }
  files: Files
  /** Saves into the photo library; a text with "用户拒绝访问" is the rejection of a user who does not allow it. */
  photos: { save(base64: string, format: 'jpeg'): Promise<unknown> }
  /** Degrees in WGS-84, as satellites give them; the timeout is in milliseconds. */
  geolocation: { position(options: { timeout: number }): Promise<{ lat: number; lng: number }> }
  scanner: Scanner
  scanView: ScanView
  nfc: NfcReader
  clipboard: { read(): Promise<string>; write(text: string): Promise<void> }
  browser: { openInSystem(url: string): void }
  transitions: Transitions
  deepLinks: { route(routes: Record<string, unknown>, match: (link: DeepLink) => void, noMatch: () => void): void }
  push: Push
  wechat: WeChat
  /** A `resultStatus` of "9000" is paid, "6001" called off by the user; others are failures. */
  alipay: { pay(order: string): Promise<{ resultStatus: string; result?: string }> }
  /** Sign in with Apple. Scope 0 is the full name, 1 the e-mail; a rejection carries `code` "1001" when cancelled. */
  apple: { signIn(scopes: number[]): Promise<{ user: string; identityToken?: string }> }
  crashReports: CrashReports
  launcher: Launcher
}

export interface AppInfo {
  version(): Promise<string>
  exit(): void
}

export interface ShellRequest {
  url: string
  method: string
  headers: Record<string, string>
  data?: unknown
  serializer: 'json' | 'urlencoded'
  /** Seconds. */
  timeout: number
  /** "upload" only: the file's native address and the form field that carries it. */
  filePath?: string
  name?: string
}

export interface ShellHttp {
  /** Answers the body as text; rejects with a `ShellHttpError` for an HTTP error status and for a broken connection. */
  send(request: ShellRequest): Promise<{ status: number; data: string }>
}

/**
 * Unless the service itself has answered, in `error`, the app takes it that a change may have been made, and asks before
 * it is sent again.
 */
export interface ShellHttpError {
  /** The HTTP status. Without a reply it is 0 or less: -3 when the server cannot be reached, -4 after a time-out. */
  status: number
  /** The body of the reply as text; without a reply what went wrong, which is shown. */
  error?: string
  message?: string
}

/** Keeps records, lists and flags as they are. */
export interface ShellStorage {
  get(key: string): Promise<unknown>
  set(key: string, value: unknown): Promise<void>
  remove(key: string): Promise<void>
}

/**
 * Android's runtime permissions, by their full names: "android.permission." and CAMERA for pictures, films and codes,
 * ACCESS_FINE_LOCATION for the position, or READ_EXTERNAL_STORAGE for the album, read or written, and for sharing.
 * For one that the system no longer has, as Android 13 the last, the answer is true: after a no the app does nothing,
 * and says nothing. `media` and `photos` ask by themselves for what has taken its place.
 */
export interface Permissions {
  has(permission: string): Promise<boolean>
  /** Asks the user, showing `tip`; answers whether all were granted. */
  request(permissions: string[], tip?: string): Promise<boolean>
}

export interface CameraRight {
  isAuthorized(): Promise<boolean>
  requestAuthorization(): Promise<'GRANTED' | 'authorized' | 'authorized_when_in_use' | 'DENIED_ONCE' | 'DENIED_ALWAYS'>
  openSettings(): Promise<void>
}

export interface Media {
  path: string
  fullPath?: string
  /** Bytes. */
  size: number
  mediaType: 'image' | 'video'
  /** 1 to 100, what `compress` is to keep. */
  quality?: number
  thumbnailW?: number
  thumbnailH?: number
  thumbnailQuality?: number
}

export interface PickOptions {
  /** The album's kinds: 100 pictures, 101 pictures and videos, 102 videos. */
  selectMode: 100 | 101 | 102
  maxCount: number
  /** Bytes of one item. */
  maxSize: number
}

export interface MediaPicker {
  takePhoto(options: { quality: number }): Promise<Media>
  recordVideo(options: { limit: number; seconds: number }): Promise<Media[]>
  pick(options: PickOptions): Promise<Media[]>
  compress(media: Media): Promise<Media>
  thumbnail(media: Media): Promise<Media>
}

export interface CropOptions {
  widthRatio: number
  heightRatio: number
  quality: number
}

export interface Files {
  /** Where the app may keep files of its own; ends with "/". */
  readonly externalDataDirectory: string
  /** The native address of a "file://" address. */
  resolve(url: string): Promise<string>
  download(source: string, target: string, progress: (loaded: number, total: number) => void): Promise<void>
  /** Hands the file to the system's open-with chooser. */
  openWith(path: string, mimeType: string): Promise<void>
}

export interface Scanner {
  /** Shows the camera behind the page. */
  show(): Promise<void>
  hide(): Promise<void>
  /** One scan; answers the code's text. The user is shown why it rejects: the text, or the error's `message`. */
  scan(): Promise<string>
  light(on: boolean): Promise<void>
  destroy(): Promise<void>
}

/** The scan kit of some Android phones, which draws the camera into an element of the page. */
export interface ScanView {
  scan(elementId: string, types: ('QRCODE' | 'CODABAR' | 'DATAMATRIX')[]): Promise<string>
  toggleLight(): Promise<void>
  stop(): Promise<void>
}

/** A tag's id is text: two lowercase hexadecimal digits for each of its bytes. */
export interface NfcReader {
  /** Rejects with "NO_NFC" or "NFC_DISABLED" when no tag can be read. */
  enabled(): Promise<void>
  /** iOS: opens the reading sheet; rejects with "Session invalidated by user" when it is closed. */
  readOnce(): Promise<string>
  /** Android: called for every tag held to the phone, until the returned function is called. */
  listen(tag: (id: string) => void): () => void
}

export interface Transitions {
  /** `href` is the address that is slid in; going back has none. */
  slide(options: { direction: 'left' | 'right'; duration: number; iosdelay: number; href?: string }): Promise<void>
  fade(options: { duration: number; iosdelay: number; href: string }): Promise<void>
}

export interface DeepLink {
  path: string
  query: Record<string, string>
}

/** A notification's data is the record `extras` of its event; `jpush.openNotification` is one that was tapped. */
export interface Push {
  /** A notification that was tapped earlier, as the one that has started the app, waits for it. */
  init(): void
  onError(handler: (error: unknown) => void): void
  setDebugMode(on: boolean): void
  getAlias(sequence: number): Promise<unknown>
  setAlias(sequence: number, alias: string): Promise<unknown>
  deleteAlias(sequence: number): Promise<unknown>
  /** Answers 1 when push was stopped. */
  isStopped(): Promise<number>
  resume(): void
  setBadge(count: number): void
  resetBadge(): void
  setApplicationIconBadgeNumber(count: number): void
}

export interface WeChat {
  isInstalled(): Promise<boolean>
  /** Answers the authorisation code. */
  authorize(scope: 'snsapi_userinfo'): Promise<{ code: string }>
  /** Sends the card into a chat that the user chooses. */
  share(card: MiniProgramCard): Promise<void>
  /** Hands the server's payment parameters over unchanged; the rejection is the reason as text. */
  pay(parameters: Record<string, unknown>): Promise<void>
  openCustomerServiceChat(options: { corpId: string; url: string }): Promise<void>
}

/** Opens a page of the consumer mini program in its released version, with a share ticket. */
export interface MiniProgramCard {
  /** The mini program's account id. */
  userName: string
  path: string
  /** Opened by those whose WeChat knows no mini programs. */
  webpageUrl: string
  title: string
  description: string
  /** The picture's address: the card's thumbnail and its large picture. */
  picture?: string
}

export interface CrashReports {
  start(options: Record<string, unknown>): Promise<void>
  monitorScriptErrors(): void
  setUserId(id: string): void
}

/** Other apps, opened by their URI schemes. */
export interface Launcher {
  isInstalled(app: string): Promise<boolean>
  start(target: string | AndroidIntent): Promise<void>
}

export interface AndroidIntent {
  action: string
  category: string
  type: string
  package: string
  uri: string
  flags: string[]
  intentstart: string
}

declare global {
  interface Window {
    shell?: Shell
  }
}

export const shell: Partial<Shell> = window.shell ?? {}

export const isApp = () => !!shell.device
export const isIOSApp = () => shell.device?.platform.toUpperCase() === 'IOS'
export const isAndroidApp = () => shell.device?.platform.toUpperCase() === 'ANDROID'

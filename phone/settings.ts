/** What the phone is set to. It outlives the app's restarts. */
export const settings = {
  platform: 'Android' as 'Android' | 'iOS',
  theme: 'default',
  network: 'wifi' as 'wifi' | 'none',
  /** Why no tag can be read; empty while it can. */
  nfc: '' as '' | 'NFC_DISABLED' | 'NO_NFC',
  /** "latitude,longitude"; empty where there is no position. */
  position: '39.915,116.404',
  clipboard: '',
  apps: ['微信', '百度地图', '高德地图'],
  /** What the user has decided for good, by the permission's name. */
  permissions: {} as Record<string, boolean>,
  alias: '',
  badge: 0,
}
export type Settings = typeof settings

/** Something the app has asked of the phone. */
export interface Note {
  what: string
  detail: string
  picture?: string
}

const KEY = 'phone.settings'
Object.assign(settings, JSON.parse(localStorage.getItem(KEY) ?? '{}'))

export const notes: Note[] = []

/** The desk page redraws itself; a phone without one tells itself, which nobody hears. */
const tellDesk = (detail?: Note) => parent.dispatchEvent(new CustomEvent('phone', { detail }))

export function set(changes: Partial<Settings>) {
  Object.assign(settings, changes)
  localStorage.setItem(KEY, JSON.stringify(settings))
  tellDesk()
}

export function note(what: string, detail = '', picture?: string) {
  const entry = { what, detail, picture }
  notes.push(entry)
  tellDesk(entry)
}

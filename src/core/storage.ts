import { shell } from './shell'

/** What the page's own storage has no room for lasts as long as the page. */
const withoutRoom = new Map<string, string>()

/** Written for every key; the shell's own storage holds the value as it is, this copy can be read at once. */
export function storageSet(key: string, value: unknown) {
  shell.storage?.set(key, value).catch(() => {})
  storeText(key, value && typeof value === 'object' ? JSON.stringify(value) : String(value))
}

/** Only the copy. */
export function storeText(key: string, text: string) {
  withoutRoom.delete(key)
  try {
    localStorage.setItem(key, text)
  } catch {
    localStorage.removeItem(key) // the former session must not come back at the next start
    withoutRoom.set(key, text)
  }
}

export async function storageGet<Value = string>(key: string): Promise<Value | undefined> {
  if (shell.storage) return (await shell.storage.get(key).catch(() => undefined)) as Value | undefined
  return parsed(storedText(key)) as Value | undefined
}

export function storageRemove(key: string) {
  shell.storage?.remove(key).catch(() => {})
  withoutRoom.delete(key)
  localStorage.removeItem(key)
}

/** The copy's text; absent values were once written as "null" and "undefined". */
export function storedText(key: string) {
  const text = withoutRoom.get(key) ?? localStorage.getItem(key)
  return text === 'null' || text === 'undefined' || text === null ? undefined : text
}

function parsed(text?: string) {
  if (!text || !/^[{[]/.test(text)) return text
  try {
    return JSON.parse(text)
  } catch {
    return text // somebody's own words may begin with a bracket
  }
}

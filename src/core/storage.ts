import { shell } from './shell'

/** Written for every key; the shell's own storage holds the value as it is, this copy can be read at once. */
export function storageSet(key: string, value: unknown) {
  shell.storage?.set(key, value).catch(() => {})
  localStorage.setItem(key, value && typeof value === 'object' ? JSON.stringify(value) : String(value))
}

export async function storageGet<Value = string>(key: string): Promise<Value | undefined> {
  if (shell.storage) return (await shell.storage.get(key).catch(() => undefined)) as Value | undefined
  return parsed(storedText(key)) as Value | undefined
}

export function storageRemove(key: string) {
  shell.storage?.remove(key).catch(() => {})
  localStorage.removeItem(key)
}

/** The copy's text; absent values were once written as "null" and "undefined". */
export function storedText(key: string) {
  const text = localStorage.getItem(key)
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

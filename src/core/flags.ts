/**
 * Words that one screen leaves for another in session storage, because a kept-alive screen is not built again. They
 * are taken (read and removed) before they are used, so that nobody acts on one twice.
 */
export function setFlag(key: string, value: string | object = '1') {
  sessionStorage.setItem(key, typeof value === 'string' ? value : JSON.stringify(value))
}

/** Whether the flag stood at `value`; any other value is somebody else's and stays. */
export function takeFlag(key: string, value = '1') {
  if (sessionStorage.getItem(key) !== value) return false
  sessionStorage.removeItem(key)
  return true
}

export function takeRecord<Value>(key: string): Value | undefined {
  const text = sessionStorage.getItem(key)
  sessionStorage.removeItem(key)
  return text ? JSON.parse(text) : undefined
}

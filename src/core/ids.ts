/** One service counts its records, another names them, and a route's query makes text of both. Nothing is no id. */
export const sameId = (one?: string, other?: string) => !!one && String(one) === String(other)

/** For what the app names before the service does. (`crypto.randomUUID` is missing on older phones and without https.) */
export const newId = () =>
  Array.from(crypto.getRandomValues(new Uint8Array(16)), byte => byte.toString(16).padStart(2, '0')).join('')

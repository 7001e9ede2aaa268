/**
 * Query text as the service reads it: an empty text is sent as `key=`, absent values and empty lists are left out, a
 * list repeats its key.
 */
export function queryText(params: object = {}) {
  const query = new URLSearchParams()
  for (const [key, value] of Object.entries(params))
    for (const one of [value].flat())
      if (one !== undefined && one !== null)
        query.append(key, typeof one === 'object' ? JSON.stringify(one) : String(one))
  return query.toString()
}

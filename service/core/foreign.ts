/** Every field that the records of an answer have had so far. */
const known = new Map<string, Set<string>>()

const isRecord = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null

function fieldsOf(records: unknown[], at: string) {
  const fields = known.get(at) ?? new Set()
  for (const record of records.filter(isRecord)) for (const name of Object.keys(record)) fields.add(name)
  known.set(at, fields)
  return [...fields]
}

/**
 * An answer as services in other languages write it: null for what a record lacks and for an empty list, numbers as texts.
 * A chart speaks the language of what draws it.
 */
export function inForeign(value: unknown, at: string): unknown {
  if (/ (eData|rfmECharts)$/.test(at)) return value
  if (typeof value === 'number') return String(value)
  if (Array.isArray(value) && !value.length) return null
  if (!isRecord(value)) return value
  if (!Array.isArray(value))
    return Object.fromEntries(
      fieldsOf([value], at).map(name => [name, inForeign(value[name] ?? null, `${at} ${name}`)]),
    )
  fieldsOf(value, at)
  return value.map(one => inForeign(one, at))
}

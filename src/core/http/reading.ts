import { lists, numbers } from 'virtual:field-names'

const NUMBERS = new Set(numbers.split(' '))
const LISTS = new Set(lists.split(' '))
/** Without a leading zero, and short enough to keep all its digits. */
const NUMBER = /^-?(0|[1-9]\d{0,14})(\.\d+)?$/

const toNumber = (value: unknown) => (typeof value === 'string' && NUMBER.test(value) ? Number(value) : value)

/** What one endpoint counts, another one names: an id is a text everywhere. */
const toText = (value: unknown, name: string) =>
  typeof value === 'number' && /ids?$/i.test(name) ? String(value) : value

/**
 * What a service has written, in whatever language: null is absent, but keeps its place in a list, and is an empty
 * list where nothing else is expected; a number is one also where it comes as a text. The types of the stores tell which
 * fields are lists and numbers. A chart is drawn as it was sent.
 */
export function read<Value>(value: Value, name = ''): Value {
  if (name === 'eData' || name === 'rfmECharts') return value
  if (Array.isArray(value)) value.forEach((one, at) => (value[at] = read(one, name)))
  else if (typeof value === 'object')
    for (const key in value)
      if (value[key] !== null) value[key] = read(value[key], key)
      else if (LISTS.has(key)) value[key] = [] as never
      else delete value[key]
  return (NUMBERS.has(name) ? toNumber(value) : toText(value, name)) as Value
}

/** What is told about a whole list are counts and sums. */
export const readTotals = (totals: object = {}) =>
  Object.fromEntries(Object.entries(totals).map(([name, total]) => [name, toNumber(total)]))

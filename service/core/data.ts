import { randomUUID } from 'node:crypto'
import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { DAY, formatDate } from '@/core/date'
import { refuse } from './refusal'

/*
 * The service keeps its state in tables: plain lists of plain records, changed in place. A POST or PUT is answered when
 * all tables are in one file, so that nobody is told of a success that the end of the process could undo.
 */

const tables = new Map<string, unknown[]>()
const seeds: { rows: unknown[]; fill: () => void }[] = []

export function table<Row>(name: string): Row[] {
  const rows: Row[] = []
  tables.set(name, rows)
  return rows
}

/** Fills a table that the file does not know: at the first start, after a reset, and when an area is new. */
export function seed(rows: unknown[], fill: () => void) {
  seeds.push({ rows, fill })
}

export const newId = () => randomUUID().replaceAll('-', '')

/** Adds a row, which gets its id here. */
export function add<Row extends { id: string }>(rows: Row[], row: Omit<Row, 'id'>) {
  const added = { id: newId(), ...row } as Row
  rows.push(added)
  return added
}

/** The demonstration data is dated back from today. */
export const daysAgo = (days: number) => Date.now() - days * DAY

/** For `filter` and `find`. */
export const ofTenant = (wanted: string) => (row: { tenantId: string }) => row.tenantId === wanted

/** For `sort`. */
export const newestFirst = (one: { createdDate: number }, other: { createdDate: number }) =>
  other.createdDate - one.createdDate

interface Owned {
  id: string
  tenantId: string
}

/** The enterprise's own row of that id; other enterprises' rows do not exist for it. */
export const own = <Row extends Owned>(rows: Row[], id: string, { tenant }: { tenant: { id: string } }): Row =>
  rows.find(row => row.id === id && row.tenantId === tenant.id) ?? refuse('数据不存在或已删除')

/** Changes what is given; absent fields stay. */
export const merge = <Row extends object>(row: Row, changes: Partial<Row>) =>
  Object.assign(row, Object.fromEntries(Object.entries(changes).filter(([, value]) => value !== undefined)))

export function remove<Row>(rows: Row[], gone: (row: Row) => boolean) {
  rows.splice(0, rows.length, ...rows.filter(row => !gone(row)))
}

/** Nothing wanted is anything; several are any of them. */
export const among = (wanted: string[], value = '') => !wanted.length || wanted.includes(value)

export const mentions = (words: string, ...values: (string | undefined)[]) =>
  values.some(value => value?.toLowerCase().includes(words.trim().toLowerCase()))

/** A place in the service's folder. */
export function inFolder(name: string) {
  const folder = process.env.DATA || '.data'
  mkdirSync(folder, { recursive: true })
  return join(folder, name)
}

const FILE = 'state.json'

export async function load() {
  // What a write has left that was cut off.
  for (const name of readdirSync(inFolder(''))) if (name.startsWith(`${FILE}.`)) rmSync(inFolder(name))
  fill(kept())
  await writing
}

function kept(): Record<string, unknown[]> {
  const file = inFolder(FILE)
  if (!existsSync(file)) return {}
  try {
    const content = JSON.parse(readFileSync(file, 'utf8'))
    if (Object.values(content).every(Array.isArray)) return content
  } catch {
    // Told below.
  }
  const aside = inFolder(`broken-${formatDate(Date.now(), 'yyyyMMdd-HHmmss')}.json`)
  renameSync(file, aside)
  console.error(`${file} is broken. It was put aside as ${aside}, and the service starts with the demonstration data.`)
  return {}
}

/** Back to the demonstration data. */
export function reset() {
  rmSync(inFolder('files'), { recursive: true, force: true })
  fill({})
}

function fill(kept: Record<string, unknown[]>) {
  const fresh = new Set<unknown[]>()
  for (const [name, rows] of tables) {
    rows.length = 0
    if (kept[name]) for (const row of kept[name]) rows.push(row)
    else fresh.add(rows)
  }
  for (const { rows, fill } of seeds) if (fresh.has(rows)) fill()
  if (fresh.size) void save()
}

let writing: Promise<void> | undefined

/** Done when all that has changed is in the file; changes of the same moment share a write. */
export const save = () =>
  (writing ??= new Promise(setImmediate).then(() => {
    writing = undefined
    write()
  }))

/** The file is replaced as a whole, so that it is never half written. */
function write() {
  const next = inFolder(`${FILE}.${process.pid}`)
  writeFileSync(next, JSON.stringify(Object.fromEntries(tables)))
  renameSync(next, inFolder(FILE))
}

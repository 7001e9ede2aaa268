import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { parseSync, Visitor, type Plugin } from 'vite'

const STORES = join(import.meta.dirname, '../src/store')

/** Lists whose absence says something else than an empty one, and what a whole answer is called, list or not. */
const EXCEPTIONS = ['roles', 'shops', 'slotDetail', 'data']

/** The fields of all records, each with the types that it has in them. */
function fieldTypes() {
  const types = new Map<string, string[]>()
  for (const file of readdirSync(STORES, { recursive: true, encoding: 'utf8' })) {
    if (!file.endsWith('types.ts')) continue
    const source = readFileSync(join(STORES, file), 'utf8')
    const text = ({ start, end }: { start: number; end: number }) => source.slice(start, end)
    new Visitor({
      TSPropertySignature({ key, typeAnnotation }) {
        const name = text(key).replaceAll("'", '')
        types.set(name, [...(types.get(name) ?? []), text(typeAnnotation!.typeAnnotation)])
      },
    }).visit(parseSync(file, source).program)
  }
  return types
}

/** Also in a list or a union. What a record within declares is its own. */
const isNumber = (type: string) => /^[^\n;,(){}<]*\b(number|Price)\b/.test(type)
const isCode = (type: string) => /^[^\n;,(){}<]*'\d/.test(type)
const isList = (type: string) => type.endsWith('[]')

/**
 * `virtual:field-names`: what the records of the stores declare as numbers, and as lists. A name whose digits are codes
 * in another record is no number, and one that is something else in another record no list.
 */
export function fieldNames(): Plugin {
  return {
    name: 'field-names',
    resolveId: id => (id === 'virtual:field-names' ? '\0field-names' : undefined),
    load(id) {
      if (id !== '\0field-names') return
      const fields = [...fieldTypes()].sort()
      const names = (fits: (types: string[], name: string) => boolean) =>
        JSON.stringify(fields.flatMap(([name, types]) => (fits(types, name) ? name : [])).join(' '))
      const numbers = names(types => types.some(isNumber) && !types.some(isCode))
      const lists = names((types, name) => types.every(isList) && !EXCEPTIONS.includes(name))
      return `export const numbers = ${numbers}; export const lists = ${lists}`
    },
  }
}

import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'

const STORES = join(import.meta.dirname, '../src/store')

const namesWith = (types: string, kind: string) =>
  [...types.matchAll(new RegExp(`([\\w-]+)'?\\??: [^\\n;,(){}<]*${kind}`, 'g'))].map(([, name]) => name)

/**
 * `virtual:number-names`: the fields that the records of the stores declare as numbers. A name whose digits are codes in
 * another record is left out.
 */
export function numberNames(): Plugin {
  return {
    name: 'number-names',
    resolveId: id => (id === 'virtual:number-names' ? '\0number-names' : undefined),
    load(id) {
      if (id !== '\0number-names') return
      const files = readdirSync(STORES, { recursive: true, encoding: 'utf8' }).filter(name => name.endsWith('types.ts'))
      const types = files
        .map(name => readFileSync(join(STORES, name), 'utf8'))
        .join('\n')
        .replace(/\/\*.*?\*\//gs, '')
      const codes = namesWith(types, "'\\d")
      const names = new Set(namesWith(types, '\\b(number|Price)\\b').filter(name => !codes.includes(name)))
      return `export default ${JSON.stringify([...names].sort().join(' '))}`
    },
  }
}

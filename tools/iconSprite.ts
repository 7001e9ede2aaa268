/*
 * Turns the app's icon table into one string of SVG symbols, which other code imports as a virtual
 * module or builds symbol by symbol. The icon set is read once, on import.
 */
import { readFileSync } from 'node:fs'
import type { Plugin } from 'vite'
import { icons, type IconName } from '../src/icons/index.ts'

const set = JSON.parse(
  readFileSync(new URL('../node_modules/@iconify-json/tabler/icons.json', import.meta.url), 'utf8'),
)

function drawing(name: string): string {
  // An alias has no drawing of its own and borrows its parent's.
  const icon = set.icons[name] ?? set.icons[set.aliases[name]?.parent]
  if (!icon) throw new Error(`The icon set has no "${name}"`)
  return icon.body
}

export function symbolOf(id: string) {
  const body = icons[id as IconName]
  // A body starting with "<" is finished markup; anything else names a drawing in the set.
  return `<symbol id="icon-${id}" viewBox="0 0 24 24">${body.startsWith('<') ? body : drawing(body)}</symbol>`
}

/** `virtual:icons`: the one sprite with all icons of `src/icons`, drawn from the icon set at build time. */
export function iconSprite(): Plugin {
  return {
    name: 'icon-sprite',
    resolveId: id => (id === 'virtual:icons' ? '\0icons' : undefined),
    load(id) {
      if (id !== '\0icons') return
      return `export default ${JSON.stringify(Object.keys(icons).map(symbolOf).join(''))}`
    },
  }
}

import { mkdirSync, writeFileSync } from 'node:fs'
import { dirname, join, relative } from 'node:path'
import type { Plugin } from 'vite'

const FONT = join(import.meta.dirname, '../node_modules/.cache/kit-icons.woff2')

/**
 * Fits the control kit's styles to the app. The kit is in px, our layout in rem (16 px at a width of 375). It also
 * carries its icon font as text (26 KB before anything is drawn) and names an outside address as a second source: the
 * font becomes a file that the browser loads when the first kit icon is drawn.
 */
export function kitStyles(): Plugin {
  return {
    name: 'kit-styles',
    enforce: 'pre',
    transform(code, id) {
      if (!/\/vant\/es\/.*\.css$/.test(id)) return
      return code
        .replace(/src:url\(data:font\/woff2;[^,]*,([^)]*)\)[^}]*/, (_, font: string) => {
          mkdirSync(dirname(FONT), { recursive: true })
          writeFileSync(FONT, Buffer.from(font, 'base64'))
          return `src:url("${relative(dirname(id), FONT)}") format("woff2")`
        })
        .replace(/(\d*\.?\d+)px/g, (_, px: string) => `${Number(px) / 16}rem`)
    },
  }
}

/** The file of a control that a template names: each comes by itself, not through the kit's list of all. */
export function kitControl(name: string) {
  if (!name.startsWith('Van')) return
  const folder = name
    .slice(3)
    .replace(/\B[A-Z]/g, '-$&')
    .toLowerCase()
  return { name: 'default', from: `vant/es/${folder}/index.mjs`, sideEffects: `vant/es/${folder}/style/index.mjs` }
}

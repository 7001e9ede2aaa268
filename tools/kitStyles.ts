import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { dirname, join, relative } from 'node:path'
import type { Plugin } from 'vite'

const ICONS = join(import.meta.dirname, '../node_modules/vant/es/icon/index.css')
const FONT = join(import.meta.dirname, '../node_modules/.cache/kit-icons.woff2')
/** Whom the kit forbids to show that the keyboard is there. Said of all, it gives way to our own ring. */
const RINGLESS = /a:focus,[^{]*/
const GLYPH = /\.van-icon-[\w-]+:before\{[^}]*\}/g

/**
 * Fits the control kit's styles to the app. The kit is in px, our layout in rem (16 px at a width of 375). It also
 * carries its icon font as text (26 KB before anything is drawn) and names an outside address as a second source: the
 * font becomes a file that the browser loads when the first kit icon is drawn. The list of all icons is a module of its
 * own, `virtual:kit-glyphs.css`, which comes with the controls that later screens use.
 */
export function kitStyles(): Plugin {
  return {
    name: 'kit-styles',
    enforce: 'pre',
    resolveId: id => (id === 'virtual:kit-glyphs.css' ? id : undefined),
    load: id => (id === 'virtual:kit-glyphs.css' ? readFileSync(ICONS, 'utf8').match(GLYPH)!.join('') : undefined),
    transform(code, id) {
      if (!/\/vant\/es\/.*\.css$/.test(id)) return
      return code
        .replace(GLYPH, '')
        .replace(RINGLESS, '*')
        .replace(/src:url\(data:font\/woff2;[^,]*,([^)]*)\)[^}]*/, (_, font: string) => {
          mkdirSync(dirname(FONT), { recursive: true })
          writeFileSync(FONT, Buffer.from(font, 'base64'))
          return `src:url("${relative(dirname(id), FONT)}") format("woff2")`
        })
        .replace(/(\d*\.?\d+)px/g, (_, px: string) => `${Number(px) / 16}rem`)
    },
  }
}

/** What the sign-in page is made of. */
const FIRST_CONTROLS = ['VanForm', 'VanField']

/** The file of a control that a template names: each comes by itself, not through the kit's list of all. */
export function kitControl(name: string) {
  if (!name.startsWith('Van')) return
  const folder = name
    .slice(3)
    .replace(/\B[A-Z]/g, '-$&')
    .toLowerCase()
  const styles = [`vant/es/${folder}/style/index.mjs`]
  if (!FIRST_CONTROLS.includes(name)) styles.push('virtual:kit-glyphs.css')
  return { name: 'default', from: `vant/es/${folder}/index.mjs`, sideEffects: styles }
}

import { readFileSync } from 'node:fs'
import type { Plugin } from 'vite'

const theme = new URL('../public/themes/default.css', import.meta.url)

/** Puts the default theme into the start page, so that its frame is drawn in the right colours before any script. */
export function startPage(): Plugin {
  return {
    name: 'start-page',
    transformIndexHtml: {
      order: 'pre',
      handler: html => html.replace('/* the default theme */', () => readFileSync(theme, 'utf8')),
    },
  }
}

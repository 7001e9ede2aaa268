import { readFileSync } from 'node:fs'
import type { Plugin } from 'vite'

const theme = new URL('../public/themes/default.css', import.meta.url)

/**
 * Loads Baidu's page analytics, which take their commands from a list of this name. They are told the screen, because the
 * page's address may hold a member's name and number in its query. Behind such an address they stay away: they also read
 * it by themselves.
 */
const analytics = (address: string) => `
      if (!location.hash.includes('?')) {
        window._hmt ||= []
        _hmt.push(['_setAutoPageview', false], ['_trackPageview', location.hash.slice(1) || '/'])
        document.scripts[0].before(Object.assign(document.createElement('script'), { src: ${JSON.stringify(address)} }))
      }
    `

/**
 * Puts the default theme into the start page, so that its frame is drawn in the right colours before any script, and
 * page analytics behind the app where the build has an address for them.
 */
export function startPage(): Plugin {
  let settings: Record<string, string>
  return {
    name: 'start-page',
    configResolved: ({ env }) => void (settings = env),
    transformIndexHtml: {
      order: 'pre',
      handler(html) {
        const { ANALYTICS_URL: url, ANALYTICS_SITE: site } = settings
        return {
          html: html.replace('/* the default theme */', () => readFileSync(theme, 'utf8')),
          tags: url ? [{ tag: 'script', children: analytics(`${url}?${site}`), injectTo: 'body' }] : [],
        }
      },
    },
  }
}

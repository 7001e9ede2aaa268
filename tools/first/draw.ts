import './browser'
import { createPinia } from 'pinia'
import { createSSRApp, h, type Component } from 'vue'
import { renderToString } from 'vue/server-renderer'
import Page from '@/components/Page.vue'
import { router } from '@/core/router'
import Login from '@/pages/account/Login.vue'
import Guide from '@/pages/start/Guide.vue'

/* Prints the first screens as markup, by the names that `index.html` chooses them by. */

async function draw(screen: Component) {
  const frame = document.createElement('div')
  const markup = await renderToString(createSSRApp(screen).use(createPinia()).use(router))
  frame.innerHTML = markup.replace(/<!--.*?-->/g, '')
  for (const unseen of frame.querySelectorAll('section ~ section')) unseen.remove() // the guide's later slides
  for (const field of frame.querySelectorAll('input')) field.disabled = true
  return frame.innerHTML
}

const pictures = {
  guide: await draw(Guide),
  login: await draw(Login),
  // What stands on the home tab is different for everybody, but for the tab bar.
  home: await draw(() => h(Page, { activeTab: 'home' }, () => h('div', { class: 'first-wait' }))),
}
process.stdout.write(JSON.stringify(pictures), () => process.exit())

import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium } from '@playwright/test'
import { openApp, signIn } from '../tests/journeys/app'

/*
 * Takes the pictures that a screen is judged by: `npm run look -- "/clerk?shopId=1" "/tableList > 设置"`, where ">" taps
 * a text on the way. They show what the owner of the demonstration business sees on the simulated phone. With names of
 * pictures before the screens only those are taken: `npm run look -- light dark /my`.
 */

process.env.DATA = mkdtempSync(join(tmpdir(), 'look-'))
const { start } = await import('../service/server')
const { mode } = await import('../service/core/mode')
const service = await start({ port: 0 })
const browser = await chromium.launch({ executablePath: process.env.CHROMIUM })
const page = await browser.newPage({
  baseURL: service.address.replace('localhost', '127.0.0.1'), // without a look-up of the name, which can take seconds
  viewport: { width: 375, height: 812 },
  deviceScaleFactor: 2,
  hasTouch: true,
  isMobile: true,
  locale: 'zh-CN',
})
await openApp(page, '/phone.html')
await signIn(page)

/** Afresh: what the last screen still waits for would hold up the next one. */
async function startAt(route: string) {
  await page.goto('about:blank')
  await page.goto(`/phone.html#${route}`)
}

async function tap(text: string) {
  await page.getByText(text).or(page.getByLabel(text)).filter({ visible: true }).first().click({ timeout: 5000 })
  await page.waitForTimeout(500)
}

/** A failure's message and the phone's own splash screen would hide what they leave behind. */
const beneath = '.toast, phone-layer { display: none }'
const sound = { ...mode }
const pictures = {
  light: {},
  empty: { empty: true },
  failing: { fail: '/' },
  slow: { delay: 60_000 },
  dark: {},
}
const words = process.argv.slice(2)
const wanted = words.filter(word => word in pictures)
for (const [name, changes] of Object.entries(pictures)) {
  if (wanted.length && !wanted.includes(name)) continue
  Object.assign(mode, sound, changes)
  if (name === 'dark') {
    await startAt('/home')
    await Promise.all([page.waitForEvent('load'), page.evaluate(() => window.phone.set({ theme: 'dark' }))])
  }
  for (const way of words.filter(word => !wanted.includes(word))) {
    const [route, ...taps] = way.split(' > ')
    await startAt(route)
    await page.waitForSelector('[data-v-app]')
    if (name !== 'slow') await page.waitForLoadState('networkidle')
    await page.waitForTimeout(1000)
    if (name !== 'slow') for (const text of taps) await tap(text).catch(() => console.log(`Nothing to tap: ${text}`))
    const file = `test-results/look/${[route.split('?')[0].slice(1).replaceAll('/', '-'), ...taps, name].join('-')}.png`
    await page.screenshot({ path: file, style: beneath })
    console.log(file)
  }
}
await browser.close()
process.exit() // without the answers that are still feigned to be slow

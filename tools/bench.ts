import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium, devices, type Page } from '@playwright/test'

/*
 * How the built app feels on a cheap phone: Chromium with its CPU slowed six times. The times swing with the machine, so
 * compare runs on one machine only. Nothing is asserted here.
 */

process.env.DATA = mkdtempSync(join(tmpdir(), 'bench-'))
const { start } = await import('../service/server')
const service = await start({ port: 0 })
const browser = await chromium.launch({ executablePath: process.env.CHROMIUM })

const ROUNDS = 5
const ROWS = 1000
const median = (times: number[]) => [...times].sort((a, b) => a - b)[Math.floor(times.length / 2)]
const print = (what: string, value: number, unit = 'ms') =>
  console.log(`${what.padEnd(58)}${value.toFixed(0).padStart(6)} ${unit}`)

/** A phone whose page notes when its first words were drawn. */
async function newPhone() {
  const context = await browser.newContext({ ...devices['Pixel 5'], viewport: { width: 375, height: 812 } })
  const page = await context.newPage()
  const session = await context.newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: 6 })
  await page.addInitScript('globalThis.__name = run => run') // what the TypeScript runner puts round functions
  await page.addInitScript(() => {
    const look = () => {
      if (document.querySelector('h1'))
        requestAnimationFrame(() => Object.assign(window, { drawnAt: performance.now() }))
      else requestAnimationFrame(look)
    }
    look()
  })
  return { context, page, session }
}

async function firstScreen(page: Page) {
  await page.goto(service.address)
  return (await page.waitForFunction(() => (window as unknown as { drawnAt?: number }).drawnAt)).jsonValue()
}

const cold: number[] = []
const warm: number[] = []
for (let round = 0; round < ROUNDS; round++) {
  const { context, page } = await newPhone()
  cold.push((await firstScreen(page))!)
  await page.waitForTimeout(500)
  warm.push((await firstScreen(page))!)
  await context.close()
}
print('First screen, empty cache', median(cold))
print('First screen, warm cache', median(warm))

/** From the tap until the other screen has been drawn. */
const tapTab = (page: Page, name: string) =>
  page.evaluate(async name => {
    const before = document.querySelector('.page')
    const start = performance.now()
    document.querySelector<HTMLElement>(`.tab-bar__tab--${name}`)!.click()
    const frame = () => new Promise(requestAnimationFrame)
    while (document.querySelector('.page') === before) await frame()
    await frame()
    return performance.now() - start
  }, name)

const fresh: number[] = []
const seen: number[] = []
const { page, session } = await newPhone()
await page.goto(service.address)
const sessionRecord = await page.evaluate(async () => {
  const post = (url: string, body: object) =>
    fetch(url, { method: 'POST', body: JSON.stringify(body), headers: { 'Content-Type': 'application/json' } })
  const { data: accounts } = await (await fetch('/sysapi/queryExperienceUserInfo')).json()
  return (await (await post('/api/transfer/tenantUser/login', accounts[0])).json()).data
})
await page.evaluate(token => localStorage.setItem('token', `Bearer ${token}`), sessionRecord.token)
for (let round = 0; round < ROUNDS; round++) {
  await page.goto('about:blank')
  await page.goto(service.address)
  await page.waitForSelector('.tab-bar')
  await page.waitForTimeout(500)
  fresh.push(await tapTab(page, 'my'))
  await page.waitForTimeout(500)
  await tapTab(page, 'home')
  await page.waitForTimeout(500)
  seen.push(await tapTab(page, 'my'))
}
print('Tap to a new tab', median(fresh))
print('Tap to a tab seen before', median(seen))

/** A quick flick of the thumb, and the moment in which the list runs on. */
async function swipeUp() {
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...ys: number[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints: ys.map(y => ({ x: 180, y })) })
  await touch('touchStart', 650)
  for (let y = 600; y >= 150; y -= 50) {
    await touch('touchMove', y)
    await page.waitForTimeout(10)
  }
  await touch('touchEnd')
  await page.waitForTimeout(300)
}

// A list that grows while it is swiped, up to a thousand rows.
await page.route('**/sysapi/querySmsSendRecordList*', route => {
  const query = new URL(route.request().url()).searchParams
  const size = Number(query.get('size'))
  const first = Number(query.get('page')) * size
  const data = Array.from({ length: size }, (_, i) => ({
    id: String(first + i),
    bizName: `预约提醒 ${first + i}`,
    smsSize: 2,
    phone: '13800138000',
    createdDate: Date.now(),
  }))
  return route.fulfill({ json: { code: 200, data, header: { 'X-Total-Page': ROWS / size, 'X-Total-Count': ROWS } } })
})
await page.evaluate(() => (location.hash = '#/record'))
await page.getByText('预约提醒 0', { exact: true }).waitFor()
await page.waitForTimeout(500)
// Asking for every frame would itself keep the page busy.
await page.evaluate(() => {
  const longest = { ms: 0 }
  new PerformanceObserver(list => {
    for (const { duration } of list.getEntries()) longest.ms = Math.max(longest.ms, duration)
  }).observe({ type: 'long-animation-frame', buffered: false })
  Object.assign(window, { longest })
})
await session.send('Performance.enable')
const busy = async () => {
  const { metrics } = await session.send('Performance.getMetrics')
  return metrics.find(({ name }) => name === 'TaskDuration')!.value
}
const [busyBefore, startedAt] = [await busy(), performance.now()]
for (let i = 0; i < 40; i++) await swipeUp()
const share = ((await busy()) - busyBefore) / ((performance.now() - startedAt) / 1000)
const { ms } = await page.evaluate(() => (window as unknown as { longest: { ms: number } }).longest)
print('Longest frame over 50 ms while a growing list is swiped', ms)
print('Main thread busy meanwhile', share * 100, '%')

await browser.close()
await service.stop()

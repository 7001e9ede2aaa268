import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium, devices, type BrowserContextOptions, type Page } from '@playwright/test'
import { go, openApp, signIn, swipe } from '../tests/journeys/app'

/*
 * How the built app feels on a cheap phone: Chromium with its CPU slowed six times, on a phone's network. The times swing
 * with the machine, so compare runs on one machine only. Nothing is asserted here.
 */

process.env.DATA = mkdtempSync(join(tmpdir(), 'bench-'))
const { start } = await import('../service/server')
const service = await start({ port: 0 })
const baseURL = service.address.replace('localhost', '127.0.0.1')
const browser = await chromium.launch({ executablePath: process.env.CHROMIUM })

const ROUNDS = 5
const ROWS = 1000
/** Ms for each request, and bytes in a second. */
const NETWORK = { offline: false, latency: 150, downloadThroughput: 200_000, uploadThroughput: 95_000 }

const median = (times: number[]) => [...times].sort((a, b) => a - b)[Math.floor(times.length / 2)]
const print = (what: string, value: number, unit = 'ms') =>
  console.log(`${what.padEnd(58)}${value.toFixed(0).padStart(6)} ${unit}`)

/** A phone that nobody has opened the app on, but for what `storageState` says. */
async function newPhone(storageState?: BrowserContextOptions['storageState']) {
  const view = { ...devices['Pixel 5'], viewport: { width: 375, height: 812 } }
  const context = await browser.newContext({ ...view, baseURL, storageState })
  const page = await context.newPage()
  const session = await context.newCDPSession(page)
  await page.addInitScript(WATCH)
  await session.send('Emulation.setCPUThrottlingRate', { rate: 6 })
  await session.send('Network.enable')
  await session.send('Network.emulateNetworkConditions', NETWORK)
  return { context, page, session }
}

/** Tells when the app itself shows its first screen; what shows before is a picture. Asking the page would slow it down. */
const WATCH = `(function look() {
  if (document.querySelector('#app .tab-bar, #app .login__fields')) console.log('ready', performance.now())
  else requestAnimationFrame(look)
})()`

/** Until something can be read, and until it can be tapped. */
async function open(page: Page) {
  await page.goto('about:blank')
  const told = page.waitForEvent('console', message => message.text().startsWith('ready'))
  await page.goto('/')
  const ready = Number((await told).text().slice('ready '.length))
  // The browser tells of its first picture a moment after it has been seen.
  const paint = await page.waitForFunction(() => performance.getEntriesByName('first-contentful-paint')[0]?.startTime)
  const drawn = (await paint.jsonValue())!
  return { drawn, ready }
}

const quick = await browser.newPage({ baseURL, hasTouch: true })
await openApp(quick)
await signIn(quick)
const signedIn = await quick.context().storageState()
const memberId = await quick.evaluate(async () => {
  const headers = { Authorization: localStorage.getItem('token')! }
  return (await (await fetch('/api/queryMemberByPage?page=0&size=1', { headers })).json()).data[0].id as string
})
await quick.close()
const origin = { origin: baseURL, localStorage: [{ name: 'learningGuidance', value: 'true' }] }

for (const [who, storage] of Object.entries({
  'Sign-in page': { cookies: [], origins: [origin] },
  'Home tab': signedIn,
})) {
  const cold: Awaited<ReturnType<typeof open>>[] = []
  const warm: typeof cold = []
  for (let round = 0; round < ROUNDS; round++) {
    const { context, page } = await newPhone(storage)
    cold.push(await open(page))
    await page.waitForTimeout(3000)
    warm.push(await open(page))
    await context.close()
  }
  for (const [cache, times] of Object.entries({ 'new browser': cold, 'seen before': warm })) {
    print(`${who}, ${cache}: first picture`, median(times.map(({ drawn }) => drawn)))
    print(`${who}, ${cache}: ready for a tap`, median(times.map(({ ready }) => ready)))
  }
}
/** Until another screen has been drawn. */
const step = (page: Page, path: string) =>
  page.evaluate(`new Promise(resolve => {
    const before = document.querySelector('.page')
    const start = performance.now()
    location.hash = '#${path}'
    requestAnimationFrame(function look() {
      if (document.querySelector('.page') === before) requestAnimationFrame(look)
      else requestAnimationFrame(() => resolve(performance.now() - start))
    })
  })`) as Promise<number>

for (const [what, path] of [
  ['a tab', '/my'],
  ['a list', '/clerk'],
  ['the till', '/goodsListNew'],
  ['a member', `/memberDetail?memberId=${memberId}`],
]) {
  const times: number[][] = [[], []]
  for (let round = 0; round < ROUNDS; round++) {
    const { context, page } = await newPhone(signedIn)
    await open(page)
    for (const some of times) {
      await page.waitForTimeout(1500)
      some.push(await step(page, path))
      await page.waitForTimeout(1500)
      await step(page, '/home')
    }
    await context.close()
  }
  print(`Tap to ${what}, the first one`, median(times[0]))
  print(`Tap to ${what}, the second one`, median(times[1]))
}

const { page, session } = await newPhone(signedIn)
await open(page)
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
await go(page, '/record')
await page.getByText('预约提醒 0', { exact: true }).waitFor()
await page.waitForTimeout(500)
// Asking for every frame would itself keep the page busy.
await page.evaluate(`window.longest = 0
new PerformanceObserver(list => {
  for (const { duration } of list.getEntries()) longest = Math.max(longest, duration)
}).observe({ type: 'long-animation-frame', buffered: false })`)
await session.send('Performance.enable')
const busy = async () => {
  const { metrics } = await session.send('Performance.getMetrics')
  return metrics.find(({ name }) => name === 'TaskDuration')!.value
}
const [busyBefore, startedAt] = [await busy(), performance.now()]
for (let i = 0; i < 40; i++) {
  await swipe(page.locator('.page__content'), { y: -500 })
  await page.waitForTimeout(300) // the list runs on
}
const share = ((await busy()) - busyBefore) / ((performance.now() - startedAt) / 1000)
print('Longest frame over 50 ms while a growing list is swiped', (await page.evaluate('longest')) as number)
print('Main thread busy meanwhile', share * 100, '%')

// The counter's shelf, all of it drawn: how long a tap takes until the piece is in the cart.
const GOODS = 500
await page.route('**/queryGoodsClassListForMember*', route =>
  route.fulfill({ json: { code: 200, data: [{ id: 'class', classificationName: '全部', total: GOODS }] } }),
)
await page.route('**/queryGoodsListForTenant*', route => {
  const ids = Array.from({ length: GOODS }, (_, i) => `goods-${i}`)
  const sold = { classId: 'class', label: 'goods', skuCount: 1, skuPrice: 12.5, isShelves: true }
  const data = ids.map(id => ({ ...sold, id, goodsName: `商品 ${id}`, skuId: id }))
  const skuSurplus = ids.map(id => ({ id, surplus: 99 }))
  return route.fulfill({ json: { code: 200, data, header: { 'X-Total-Page': 1, skuSurplus } } })
})
await page.evaluate(() => (location.hash = '#/goodsListNew'))
await page.waitForFunction(wanted => document.querySelectorAll('.van-stepper__plus').length === wanted, GOODS)
await page.waitForTimeout(500)
const addPiece = (at: number) =>
  page.evaluate(async at => {
    // No function of its own has a name here: the page does not know how they are named.
    const basket = document.querySelector('.basket')!
    const before = basket.textContent
    const start = performance.now()
    document.querySelectorAll<HTMLElement>('.van-stepper__plus')[at].click()
    while (basket.textContent === before) await new Promise(requestAnimationFrame)
    await new Promise(requestAnimationFrame)
    return performance.now() - start
  }, at)
const added: number[] = []
for (let round = 0; round < 4 * ROUNDS; round++) added.push(await addPiece((round * 7) % 30))
print(`A piece into the cart, with ${GOODS} goods in the list`, median(added))

await browser.close()
await service.stop()

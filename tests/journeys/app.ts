import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test as base, type Locator, type Page } from '@playwright/test'

/** What the stand-in service feigns; see `service/core/mode.ts`. */
interface Mode {
  delay?: number
  maintenance?: boolean
  fail?: string
  foreign?: boolean
  update?: '' | 'optional' | 'forced'
}

interface Service {
  address: string
  mode(mode: Mode): Promise<void>
  /** The newest SMS code sent to a number. */
  codeFor(mobileNo: string): Promise<string>
}

interface Fixtures {
  service: Service
  /** The service writes like one in another language. */
  foreign: boolean
  /** What a test that breaks something lets the console say. */
  expectedErrors: RegExp | undefined
  console: void
}

/** Every worker has a service of its own; every test starts from the demonstration data and ends with a clean console. */
export const test = base.extend<Fixtures, { address: string }>({
  expectedErrors: [undefined, { option: true }],
  foreign: [false, { option: true }],
  address: [
    async ({}, use) => {
      process.env.DATA = mkdtempSync(join(tmpdir(), 'journeys-'))
      const { start } = await import('../../service/server')
      const service = await start({ port: 0 })
      await use(service.address.replace('localhost', '127.0.0.1')) // without a look-up of the name, which can take seconds
      await service.stop()
    },
    { scope: 'worker' },
  ],
  baseURL: ({ address }, use) => use(address),
  service: [
    async ({ address, request, foreign }, use) => {
      const mode = async (data: Mode) => void (await request.post('/standin/mode', { data }))
      await mode({ delay: 0, maintenance: false, fail: '', foreign, update: '' })
      await request.post('/standin/reset')
      await use({
        address,
        mode,
        async codeFor(mobileNo) {
          const { data } = await (await request.get('/standin/sms')).json()
          return data.find((sms: { mobileNo: string }) => sms.mobileNo === mobileNo).code
        },
      })
    },
    { auto: true },
  ],
  console: [
    async ({ page, browser, expectedErrors }, use) => {
      if (parseInt(browser.version()) < 105) await lendEyes(page)
      const complaints: string[] = []
      page.on('pageerror', error => complaints.push(error.message))
      page.on('console', message => message.type() === 'error' && complaints.push(message.text()))
      await use()
      expect(complaints.filter(text => !expectedErrors?.test(text))).toEqual([])
    },
    { auto: true },
  ],
})

/**
 * Playwright asks an element whether it is visible by a function that browsers before 105 lack. Its scripts live in a
 * world of their own, which bears the page's inner name.
 */
async function lendEyes(page: Page) {
  const session = await page.context().newCDPSession(page)
  await session.send('Page.enable')
  await session.send('Page.addScriptToEvaluateOnNewDocument', {
    source: 'Element.prototype.checkVisibility ||= function () { return this.getClientRects().length > 0 }',
    worldName: `__playwright_utility_world_${(page as Page & { _guid: string })._guid}`,
  })
}

export { expect }

export const OWNER = { tenantName: '岚络体验店', username: '13800138000', password: 'abc123' }

/** Opens the app, in a plain browser or on the simulated phone, behind the guide and on the sign-in page. */
export async function openApp(page: Page, address: '/' | '/phone.html' = '/') {
  await page.goto(address)
  await page.locator('#app').getByText('会员与卡，一眼看清').waitFor()
  await page.evaluate(() => (location.hash = '#/login'))
  await page.getByRole('heading', { name: '欢迎登录岚络会员' }).waitFor()
}

export async function signIn(page: Page, { tenantName, username, password } = OWNER) {
  await page.getByPlaceholder('请输入企业名').fill(tenantName)
  await page.getByPlaceholder('请输入手机号/登录账号').fill(username)
  await page.getByPlaceholder('请输入密码').fill(password)
  const agreed = page.getByRole('checkbox', { name: '同意' })
  if ((await agreed.getAttribute('aria-checked')) === 'false') await agreed.click()
  await page.getByRole('button', { name: '立即登录' }).click()
  await page.waitForURL(/#\/home$/)
}

/** Opens a screen by its address, as if it had been reached step by step: not while something is under way. */
export async function go(page: Page, path: string) {
  await page.locator('.my-loading').waitFor({ state: 'hidden' })
  await page.evaluate(path => (location.hash = `#${path}`), path)
}

/** Holds the answer to a change back until it is let go. */
export async function hold(page: Page, path: string) {
  let letGo = () => {}
  const isLetGo = new Promise<void>(resolve => (letGo = resolve))
  const sent = page.waitForRequest(path)
  await page.route(path, async route => {
    const response = await route.fetch()
    await isLetGo
    await route.fulfill({ response })
  })
  return { sent, letGo }
}

/** The service does what it is asked next, and nobody hears of it. */
export const loseAnswer = (page: Page, path: string) =>
  page.route(path, route => route.fetch().then(() => route.abort()), { times: 1 })

/** Lands a finger on the middle of something, moves it so many px and lifts it: `swipe(row, { x: -120 })`. */
export async function swipe(on: Locator, { x = 0, y = 0 }: { x?: number; y?: number }) {
  const box = (await on.boundingBox())!
  const session = await on.page().context().newCDPSession(on.page())
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...moved: number[]) =>
    session.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: moved.map(part => ({ x: box.x + box.width / 2 + x * part, y: box.y + box.height / 2 + y * part })),
    })
  await touch('touchStart', 0)
  for (let part = 0.1; part < 1.05; part += 0.1) await touch('touchMove', part)
  await touch('touchEnd')
  await session.detach()
}

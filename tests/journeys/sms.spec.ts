/*
 * Buys SMS packages and switches a reminder in the SMS centre, with payments answered through
 * `window.phone`. `openCentre` comes first, as `buy` starts from its screen and the balance it
 * returns is what the tests compare with later. Two tests leave a screen early and check that the
 * work begun there is still finished.
 */
import type { Page } from '@playwright/test'
import { expect, go, openApp, signIn, test } from './app'

const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

/** Opens the SMS centre and answers the balance. */
async function openCentre(page: Page) {
  await openApp(page, '/phone.html')
  await signIn(page)
  await go(page, '/messageCenter')
  const balance = page.locator('.amount')
  // Waits for a number that does not begin with 0, so that a zero shown before loading is not
  // taken for the balance.
  await expect(balance).toHaveText(/^[1-9]/)
  return Number(await balance.textContent())
}

async function buy(page: Page, sms: number, answer: string) {
  await tap(page, '短信充值')
  const goods = page.getByRole('button', { name: `${sms}条` })
  await goods.click()
  await expect(goods).toHaveAttribute('aria-pressed', 'true')
  await tap(page, '确定充值')
  // The payment's outcome must be set before the button is tapped, since the tap is what asks for
  // it.
  await page.evaluate(answer => window.phone.answer(answer), answer)
  await tap(page, '立即支付')
}

test('a paid package raises the balance, and who has left its screen is told of it', async ({ page }) => {
  // Puts the page's timers under the test's control, for the jump of half a minute below.
  await page.clock.install()
  const before = await openCentre(page)
  await buy(page, 500, '支付成功')
  await expect(page.getByText('支付结果查询中')).toBeVisible()
  await page.locator('.recharge-sheet').getByRole('button', { name: '返回' }).click()

  await expect(page.locator('.amount')).toHaveText(String(before + 500))
  await tap(page, '充值记录')
  const newest = page.locator('article').first()
  await expect(newest).toContainText('充值500条短信')
  await expect(newest).toContainText('已支付')

  // Lets the timers of 30 seconds run off at once. The message must then appear on the records
  // screen, far from the sheet where the payment began.
  await page.clock.fastForward('00:30')
  await expect(page.getByText('短信充值已到账！')).toBeVisible()
})

test('a payment that was called off leaves an order, which can be cancelled', async ({ page }) => {
  const before = await openCentre(page)
  await buy(page, 100, '取消支付')
  await expect(page.getByText('支付失败')).toBeVisible()
  await tap(page, '取消')
  await tap(page, '返回')

  await tap(page, '充值记录')
  const newest = page.locator('article').first()
  await expect(newest).toContainText('待支付')
  await newest.click()
  // The second attempt is called off as well, so the order is still unpaid and can be cancelled.
  await page.evaluate(() => window.phone.answer('取消支付'))
  await tap(page, '去支付')
  await tap(page, '取消订单')
  await expect(newest).toContainText('已取消')

  await tap(page, '返回')
  await expect(page.locator('.amount')).toHaveText(String(before))
})

test('a reminder is switched although its screen is left at once', async ({ page }) => {
  await openCentre(page)
  const reminder = page.getByRole('switch', { name: '消费提醒' })
  await reminder.click()
  const saved = page.waitForResponse('**/sysapi/updateSmsSendConfig')
  await tap(page, '返回')
  // The answer arrives after the screen was left, so leaving must not drop the change.
  await saved
  await go(page, '/messageCenter')
  await expect(reminder).not.toBeChecked()
})

test.describe('on a bad network', () => {
  test.use({ expectedErrors: /Failed to load resource/ })

  test('a popup whose file was lost still opens', async ({ page }) => {
    await openApp(page)
    await signIn(page)
    await go(page, '/SMSRecharge')
    // The file of the popup is lost three times, then the route ends. Confirming the message below
    // leads to a further try, which gets through.
    await page.route('**/RechargeSheet*', route => route.abort(), { times: 3 })
    await page.getByRole('button', { name: '100条' }).click()
    await tap(page, '确定充值')
    await tap(page, '确定')
    await expect(page.getByRole('button', { name: '立即支付' })).toBeVisible()
  })
})

/*
 * Drives orders through the kitchen and the till on the phone page: a takeaway is accepted and
 * served, a dish is partly refunded, and a table is cleared while its list cannot load. The small
 * helpers sign in and tap by exact name. Each test also looks at a second place that has to agree
 * with the action, such as the list behind or the day's income.
 */
import type { Page } from '@playwright/test'
import { expect, go, openApp, OWNER, signIn, test } from './app'

async function openKitchen(page: Page) {
  await openApp(page, '/phone.html')
  await signIn(page, { ...OWNER, username: '13800138003' })
}
const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
/** Somebody in a hurry taps twice, whatever stands there by then. */
const tapTwice = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).evaluate(button => {
    // The spot is measured once, so the second tap 300 ms later hits whatever lies there by then,
    // even if the button has gone. The test does not wait for that tap.
    const { x, y } = button.getBoundingClientRect()
    const tap = () => (document.elementFromPoint(x + 20, y + 20) as HTMLElement).click()
    tap()
    setTimeout(tap, 300)
  })
const goBack = (page: Page) => page.getByRole('button', { name: '返回' }).click()

test('a takeaway order is accepted and served, and the list behind it knows', async ({ page }) => {
  await openKitchen(page)
  await page.getByText('营销', { exact: true }).click()
  await page.getByRole('button', { name: '外卖点餐' }).click()
  const waiting = page.getByRole('article').filter({ hasText: '待接单' }).first()
  const [number] = (await waiting.innerText()).match(/#\d+/)!
  // `waiting` would find another card once this one is accepted and loses its 待接单, so the order is
  // followed by its number.
  const order = page.getByRole('article').filter({ hasText: number })
  await waiting.click()
  await tapTwice(page, '接单')
  await expect(page.getByText('接单成功')).toBeVisible()
  await expect(page.getByText('待出餐', { exact: true })).toBeVisible()
  await goBack(page)
  await expect(order).toContainText('最晚出餐时间')

  await order.click()
  await tap(page, '确认出餐')
  await tap(page, '确认送达')
  await expect(page.getByText('已完成')).toBeVisible()
  await goBack(page)
  // An empty list would satisfy the count of 0 at once, so another order must be visible first.
  await expect(page.getByRole('article').first()).toBeVisible()
  await expect(order).toHaveCount(0)
})

test("a table's order paid in two ways is refunded in part, and the workbench's sum follows", async ({ page }) => {
  await openKitchen(page)
  const income = page.locator('.today .money')
  // The sum is read just once below. Without a digit in it yet, `before` would not be a usable
  // number.
  await expect(income).toHaveText(/\d/)
  const before = Number((await income.innerText()).replace('¥', ''))

  await go(page, '/isStoreOrder')
  const asked = page.getByRole('article').filter({ hasText: '申请退菜' }).last()
  await asked.getByRole('button', { name: '去审核' }).click()
  await tap(page, '同意')
  const sheet = page.getByRole('heading', { name: '应退' })
  // "应退 ¥30" splits into the label and 30.
  const [, owed] = (await sheet.innerText()).split('¥')
  await page.getByLabel('现金').fill('1')
  await page.getByLabel('微信小程序').fill('0.5')
  await tap(page, '立即退款')
  await expect(page.getByText('退款金额不正确')).toBeVisible()
  await tap(page, '确定')
  // With 30 owed, 1 + 0.5 was refused, while 1 + 29.00 adds up. `toFixed` keeps binary remainders
  // out of the field.
  await page.getByLabel('微信小程序').fill((Number(owed) - 1).toFixed(2))
  await tap(page, '立即退款')
  await expect(page.getByText('部分退款')).toBeVisible()
  await expect(page.getByText('已退款商品')).toBeVisible()
  await expect(sheet).toBeHidden()

  await go(page, '/home')
  // Rounding removes binary remainders, and `Number` drops closing zeros: 100 - 29.5 is expected
  // as ¥70.5, not ¥70.50.
  await expect(income).toHaveText(`¥${Number((before - Number(owed)).toFixed(2))}`)
})

test.describe('when the network fails', () => {
  // The aborted request leaves an error in the console. It is allowed only within this group.
  test.use({ expectedErrors: /Failed to load resource/ })

  test('a table that was cleared is told so, though the list behind shows its order of before', async ({ page }) => {
    await openKitchen(page)
    await go(page, '/isStoreOrder')
    await page.getByRole('button', { name: '手动清台' }).first().click()
    await tap(page, '免单')
    // The route is set after the page has loaded and has no limit, so every later query of the
    // list fails while the clearing itself goes through.
    await page.route('**/api/meal/queryOrderList*', route => route.abort())
    await tap(page, '确认清台')
    await expect(page.getByText('最新内容加载失败')).toBeVisible()
    await expect(page.getByRole('heading', { name: '清台成功' })).toBeVisible()
  })
})

/*
 * Sells goods at the till, gives them back through the refund screen and checks the amounts that
 * the bill then shows. The first journey takes one bill through a wrong amount, a partial refund,
 * a refused repetition and the refund of the rest, so each step needs what the former has left.
 * The second leaves the refund screen while its request is still under way.
 */
import { expect, go, hold, openApp, OWNER, signIn, test } from './app'

test.use({ foreign: true })

test('a bill of two goods for a member, paid by card and cash, is refunded in part, then wholly', async ({ page }) => {
  const tap = (name: string) => page.getByRole('button', { name, exact: true }).click()
  const add = (name: string) =>
    page.locator('article').filter({ hasText: name }).first().locator('.van-stepper__plus').click()

  await openApp(page, '/phone.html')
  await signIn(page, { ...OWNER, username: '13800138003' })
  await go(page, '/goodsListNew')
  for (let pieces = 0; pieces < 4; pieces++) await add('双人下午茶套餐')
  await add('红油抄手')
  await tap('选好了')
  await page.getByRole('button', { name: '选择会员' }).click()
  await page.getByRole('heading', { name: '会员检索' }).waitFor()
  // The member is found by a tag that the phone reads, not by typing. The search screen must be
  // open by then, hence the wait for its heading.
  await page.evaluate(() => window.phone.tag('04d4e5f6'))
  await tap('选择')
  await expect(page.getByText('-¥268.5')).toBeVisible()
  await tap('开单并结账')
  await page.getByRole('radio', { name: '现金' }).click()
  await tap('立即收款')
  await expect(page.getByText('流水添加成功')).toBeVisible()

  await go(page, '/home')
  await page.locator('article').first().click()
  const loaded = page.waitForResponse('**/api/queryOrderForRefund*')
  await tap('退货')
  // The answer from before the first refund is kept, to be served again later as the view of
  // somebody who opened the screen earlier.
  const before = await (await loaded).json()
  await add('红油抄手')
  await tap('确认退款')
  // The heading holds the sum behind the currency sign: one that ends in ¥16 gives '16'.
  const [, owed] = (await page.getByRole('heading', { name: '应退' }).innerText()).split('¥')
  await page.getByLabel('储值卡').fill('1')
  // One cent short on purpose. With 16 owed, 1 on the card and 14.99 in cash make 15.99, which
  // must be refused; the second try adds 15.00 and fits. `toFixed` keeps binary fractions out of
  // the field.
  await page.getByLabel('现金').fill((Number(owed) - 1.01).toFixed(2))
  await tap('立即退款')
  await expect(page.getByText('退款金额不正确')).toBeVisible()
  await tap('确定')
  await page.getByLabel('现金').fill((Number(owed) - 1).toFixed(2))
  await tap('立即退款')
  await expect(page.getByText(`已退款(¥${owed})`)).toBeVisible()

  // Who has opened the refund before that cannot give the same piece back again.
  await page.route('**/api/queryOrderForRefund*', route => route.fulfill({ json: before }), { times: 1 })
  // Only this load gets the old answer, as the route ends after one use.
  await tap('退货')
  await add('红油抄手')
  await tap('确认退款')
  await page.getByLabel('现金').fill(owed)
  await tap('立即退款')
  await expect(page.getByText('订单刚有退款')).toBeVisible()
  await tap('确定')

  // What is left goes back to the last cent, by both ways, without a question.
  for (let pieces = 0; pieces < 4; pieces++) await add('双人下午茶套餐')
  await expect(page.getByText('退优惠券')).toBeVisible()
  await tap('确认退款')
  // One entry for the single piece and one for the rest. The refused attempts have left none.
  await expect(page.getByText(/^已退款/)).toHaveCount(2)
})

test('a bill shows what was refunded, also when a reminder was looked at meanwhile', async ({ page }) => {
  const tap = (name: string) => page.getByRole('button', { name, exact: true }).click()
  const add = () =>
    page.locator('article').filter({ hasText: '红油抄手' }).first().locator('.van-stepper__plus').click()

  await openApp(page, '/phone.html')
  await signIn(page, { ...OWNER, username: '13800138003' })
  await go(page, '/goodsListNew')
  await add()
  await add()
  await tap('选好了')
  await tap('开单并结账')
  await page.getByRole('radio', { name: '现金' }).click()
  await tap('立即收款')
  await expect(page.getByText('流水添加成功')).toBeVisible()

  await page.locator('article').first().filter({ hasText: '¥32' }).click() // once the list has it
  await tap('退货')
  // One of the two pieces goes back, hence ¥16 of the ¥32 at the end.
  await add()
  // The refund request is held until `letGo`, so that the reminder is opened and left again while
  // the answer is outstanding. Awaiting `sent` makes sure that the request is under way before the
  // screen changes.
  const { sent, letGo } = await hold(page, '**/api/refundBill')
  await tap('确认退款')
  await sent
  await page.evaluate(() => window.phone.notify('serviceReminder'))
  await page.getByText('通知：serviceReminder').click()
  await page.getByRole('heading', { name: '服务提醒' }).waitFor()
  await page.goBack()
  letGo()
  await expect(page.getByText('已退款(¥16)')).toBeVisible()
})

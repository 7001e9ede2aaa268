/*
 * Plays two phones against each other, each signed in on its own, to see what happens when both
 * work on the same record. The tests bring both phones to the same state first, let one save, and
 * then let the other act on what it had loaded earlier. That order is the point: if the second
 * phone loaded its data after the first save, there would be no conflict to see. Depending on the
 * record, the second is told of the change, has it merged, or simply ends in the same state.
 */
import type { Browser, Page } from '@playwright/test'
import { expect, go, openApp, OWNER, signIn, swipe, test } from './app'

const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
const add = (page: Page, name: string) =>
  page.locator('article').filter({ hasText: name }).first().locator('.van-stepper__plus').click()

/**
 * The owner's sign-in data are reused with another username, so both phones belong to the same
 * shop.
 */
const as = (phone: Page, username: string) =>
  openApp(phone, '/phone.html').then(() => signIn(phone, { ...OWNER, username }))

/** A second phone: of a clerk of the shop, unless somebody else is named. */
async function another(browser: Browser, baseURL?: string, username = '13800138004') {
  const phone = await (await browser.newContext({ baseURL })).newPage()
  await as(phone, username)
  return phone
}

test('two clerks extend one order, and both dishes are on it', async ({ page, browser, baseURL }) => {
  await as(page, '13800138003')
  await page.getByRole('button', { name: '消费结账' }).click()
  await add(page, '双人下午茶套餐')
  await tap(page, '选好了')
  await tap(page, '开单')
  await expect(page.getByText('开单成功')).toBeVisible()

  const other = await another(browser, baseURL)
  // The constant tuples keep the types apart, so phone is a Page and dish a string; without them,
  // both would be either.
  for (const [phone, dish] of [
    [page, '红油抄手'],
    [other, '葱油拌面'],
  ] as const) {
    // Both phones open the order while it is still at ¥128 and stop before saving, so the second
    // holds a state that the first save makes outdated.
    await phone.locator('article').filter({ hasText: '¥128' }).first().getByRole('button', { name: '加单' }).click()
    await expect(phone.getByRole('button', { name: '已选商品1件' })).toBeVisible()
    await add(phone, dish)
    await tap(phone, '选好了')
  }
  await tap(page, '开单')
  await expect(page.getByText('开单成功')).toBeVisible()

  await tap(other, '开单')
  await expect(other.getByText('订单刚被修改过')).toBeVisible()
  await tap(other, '确定')
  // The refused save keeps the clerk's own dish and adds the colleague's behind it, so nothing
  // picked on either phone is lost.
  await expect(other.locator('.cart-line')).toHaveText([/双人下午茶套餐/, /葱油拌面/, /红油抄手/])
  await tap(other, '开单并结账')
  await other.getByRole('radio', { name: '现金' }).click()
  await tap(other, '立即收款')
  await expect(other.getByText('流水添加成功')).toBeVisible()
  // 128 + 12.5 + 16 = 156.5: each dish is counted once, and the total was paid in cash.
  await expect(other.locator('article').filter({ hasText: '¥156.5' }).first()).toContainText('现金')
})

test('a coupon, a balance and points that another till has used are no longer on the bill', async ({
  page,
  browser,
  baseURL,
}) => {
  await as(page, '13800138003')
  const other = await another(browser, baseURL)
  // Both tills must show the deduction before either pays, so that the same ¥268.5 is promised
  // twice.
  for (const phone of [page, other]) {
    await phone.getByRole('button', { name: '消费结账' }).click()
    for (let pieces = 0; pieces < 4; pieces++) await add(phone, '双人下午茶套餐')
    await tap(phone, '选好了')
    await phone.getByRole('button', { name: '选择会员' }).click()
    for (const digit of '1000') await phone.getByRole('button', { name: digit, exact: true }).last().click()
    await phone.getByRole('button', { name: '选择' }).first().click()
    await expect(phone.getByText('-¥268.5')).toBeVisible()
  }
  const pay = async (phone: Page) => {
    await tap(phone, '开单并结账')
    await phone.getByRole('radio', { name: '现金' }).click()
    await tap(phone, '立即收款')
  }
  await pay(page)
  await expect(page.getByText('流水添加成功')).toBeVisible()
  await pay(other)
  await expect(other.getByText('储值卡余额不足')).toBeVisible()
  await tap(other, '确定')
  // The balance has to be off the bill before the next attempt, or it would be refused for the
  // same reason.
  await expect(other.getByText('-¥268.5')).toBeHidden()
  await pay(other)
  await expect(other.getByText('流水添加成功')).toBeVisible()
})

test('a dish that two people edit keeps what both have changed, and can be taken off sale after it', async ({
  page,
  browser,
  baseURL,
}) => {
  await as(page, '13800138003')
  const other = await another(browser, baseURL, OWNER.username)
  const dish = (phone: Page, name: string) => phone.getByRole('article').filter({ hasText: name })
  // Both forms are filled from the same dish before anything is changed, so each holds the old
  // value of the field that the other is about to edit.
  for (const phone of [page, other]) {
    await go(phone, '/goodsManage')
    await tap(phone, '甜品')
    await dish(phone, '主厨当日手作甜品').click()
  }
  await other.getByPlaceholder('商品描述信息').fill('请提前一天预订')
  await page.getByPlaceholder('请输入商品名称').fill('手作甜品')
  await tap(page, '保存')
  await expect(page.getByText('修改商品成功')).toBeVisible()
  await tap(page, '返回')
  await expect(dish(page, '手作甜品')).toBeVisible()

  await tap(other, '保存')
  await expect(other.getByText('修改商品成功')).toBeVisible()
  // The second phone never typed this name. Its form has to take it over from the first save and
  // still keep its own description.
  await expect(other.getByPlaceholder('请输入商品名称')).toHaveValue('手作甜品')
  await expect(other.getByPlaceholder('商品描述信息')).toHaveValue('请提前一天预订')

  // The first phone's list dates from before the second save, so this attempt is answered with a
  // message. After it is confirmed, the same tap works on the current dish.
  await dish(page, '手作甜品').getByRole('button', { name: '下架' }).click()
  await tap(page, '确定') // it has another id by now
  await dish(page, '手作甜品').getByRole('button', { name: '下架' }).click()
  await expect(dish(page, '手作甜品').getByRole('button', { name: '上架' })).toBeVisible()
})

test('a reminder that repeats is finished once, whoever else has called the member', async ({
  page,
  browser,
  baseURL,
}) => {
  await as(page, '13800138003')
  const other = await another(browser, baseURL)
  const reminder = (phone: Page) => phone.locator('.reminder-row').filter({ hasText: '皮肤护理回访' })
  for (const phone of [page, other]) {
    await go(phone, '/serviceReminderList')
    await tap(phone, '全部')
    // The row must be on both phones before either finishes it, or the second might have nothing
    // left to swipe.
    await reminder(phone).waitFor()
  }
  for (const [phone, answer] of [
    [page, '提交成功'],
    [other, '该提醒刚被处理过'],
  ] as const) {
    // The swipe of 150 to the left comes first, as it brings out the button for finishing. Both
    // phones do the same; just the answer differs.
    await swipe(reminder(phone), { x: -150 })
    await reminder(phone).getByRole('button', { name: '完成' }).click()
    await expect(phone.getByText(answer)).toBeVisible()
  }
})

test('a member card that a colleague has resumed shows so to whoever resumes it, too', async ({
  page,
  browser,
  baseURL,
}) => {
  await as(page, '13800138003')
  const other = await another(browser, baseURL, OWNER.username)
  for (const phone of [page, other]) {
    await go(phone, '/member')
    await phone.getByText('安思琪').first().click()
    await phone.locator('.card-item').filter({ hasText: '团操季卡' }).click()
    // Both phones still show the card as suspended here, so the second resumes a card that is
    // active by then.
    await phone.getByRole('button', { name: '解除停卡' }).waitFor()
  }
  for (const phone of [page, other]) {
    await tap(phone, '解除停卡')
    // The exact name is needed, because 解除停卡 contains 停卡 and would match before anything had
    // changed.
    await expect(phone.getByRole('button', { name: '停卡', exact: true })).toBeVisible()
  }
})

test('whoever sets the thresholds of all levels keeps the one that a colleague has just set', async ({
  page,
  browser,
  baseURL,
}) => {
  await as(page, OWNER.username)
  const other = await another(browser, baseURL, OWNER.username)
  // Both lists are loaded before the silver level is raised, so the first phone doesn't know of
  // 2000.5 when it saves all levels together.
  for (const phone of [page, other]) {
    await go(phone, '/memberLevel')
    await phone.getByRole('button', { name: '银卡会员' }).waitFor()
  }
  await other.getByRole('button', { name: '银卡会员' }).click()
  await other.getByLabel('累计获得(积分)').fill('2000.5')
  await tap(other, '保存')
  await expect(other.getByText('保存成功')).toBeVisible()

  await page.getByRole('radio', { name: '积分' }).click()
  // Positions count from 0, so this is the second field, which belongs to 铜卡会员 as the check below
  // shows.
  await page.getByRole('dialog').getByLabel('积分').nth(1).fill('600')
  await tap(page, '确定')
  await expect(page.getByRole('button', { name: '铜卡会员' })).toContainText('600')
  // Saving all levels must not write back the older silver value that the first phone had loaded.
  await expect(page.getByRole('button', { name: '银卡会员' })).toContainText('2000.5')
})

test('why a booking is cancelled is no longer asked once a colleague has cancelled it', async ({
  page,
  browser,
  baseURL,
}) => {
  await as(page, '13800138003')
  const other = await another(browser, baseURL, '13800138003')
  const reasons = (phone: Page) => phone.getByRole('dialog', { name: '取消原因' })
  // The first booking in the same list is opened on both phones, and both dialogs are open before
  // either reason is confirmed.
  for (const phone of [page, other]) {
    await go(phone, '/bookList?fromSource=bookList')
    await phone.getByRole('tab', { name: '已预约' }).click()
    await phone.getByRole('button', { name: '取消预约' }).first().click()
    await reasons(phone).waitFor()
  }
  for (const [phone, answer] of [
    [page, '操作成功'],
    [other, '预约状态已变化'],
  ] as const) {
    await reasons(phone).getByRole('button', { name: '确定' }).click()
    await expect(phone.getByText(answer)).toBeVisible()
    // The dialog has to close on the second phone too, although its request was turned down, as
    // there is nothing left to cancel.
    await expect(reasons(phone)).toBeHidden()
  }
})

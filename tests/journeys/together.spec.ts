import type { Browser, Page } from '@playwright/test'
import { expect, openApp, OWNER, signIn, test } from './app'

const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
const add = (page: Page, name: string) =>
  page.locator('article').filter({ hasText: name }).first().locator('.van-stepper__plus').click()

const as = (phone: Page, username: string) =>
  openApp(phone, '/phone.html').then(() => signIn(phone, { ...OWNER, username }))

/** A phone of a second clerk of the shop. */
async function another(browser: Browser, baseURL?: string) {
  const phone = await (await browser.newContext({ baseURL })).newPage()
  await as(phone, '13800138004')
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
  for (const [phone, dish] of [
    [page, '红油抄手'],
    [other, '葱油拌面'],
  ] as const) {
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
  await expect(other.locator('.cart-line')).toHaveText([/双人下午茶套餐/, /葱油拌面/, /红油抄手/])
  await tap(other, '开单并结账')
  await other.getByRole('radio', { name: '现金' }).click()
  await tap(other, '立即收款')
  await expect(other.getByText('流水添加成功')).toBeVisible()
  await expect(other.locator('article').filter({ hasText: '¥156.5' }).first()).toContainText('现金')
})

test('a coupon, a balance and points that another till has used are no longer on the bill', async ({
  page,
  browser,
  baseURL,
}) => {
  await as(page, '13800138003')
  const other = await another(browser, baseURL)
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
  await expect(other.getByText('-¥268.5')).toBeHidden()
  await pay(other)
  await expect(other.getByText('流水添加成功')).toBeVisible()
})

import type { Route } from '@playwright/test'
import { expect, go, openApp, OWNER, signIn, test } from './app'

test.use({ foreign: true })

/** Runs a shop, where coupons are written off. */
const MANAGER = { ...OWNER, username: '13800138003' }

test('a bag of two coupons is given away, received and written off, and its figures follow', async ({
  page,
  request,
}) => {
  await openApp(page)
  await signIn(page, MANAGER)
  await go(page, '/couponBag')
  await page.getByRole('button', { name: '新建券包' }).click()
  await page.getByRole('button', { name: '添加券' }).click()
  // An ally has made one of the same name, which stands below.
  const row = (name: string) => page.locator('.coupon').filter({ hasText: name }).first()
  await row('新客代金券').locator('.van-stepper__plus').click()
  await row('生日八五折').locator('.van-stepper__plus').click()
  await page.getByRole('button', { name: '确定' }).click()
  // One of this coupon per bag, so the 4 bags entered below make the total of 4 that is checked at
  // the end.
  const count = row('生日八五折').getByRole('spinbutton')
  await count.clear()
  await count.fill('1')
  await page.getByPlaceholder('请输入券包名称').fill('见面礼包')
  await page.getByPlaceholder('券包最多可发放的次数').fill('4')
  await page.getByRole('button', { name: '保存' }).dblclick()
  await expect(page.locator('.coupon-bag').filter({ hasText: '见面礼包' })).toHaveCount(1)

  const customer = { couponBagName: '见面礼包', mobileNo: '13700001000' }
  const { data: codes } = await (await request.post('/standin/receiveBag', { data: customer })).json()
  expect(codes).toHaveLength(2)
  // The codes hold one coupon of each kind. The first is expected to be the 生日八五折, because only
  // its row must show 1 written off at the end.
  await go(page, `/couponDetail?couponCode=${codes[0]}`)
  await page.getByRole('button', { name: '确认核销' }).dblclick()
  await expect(page.getByText('已核销')).toBeVisible()
  await expect(page.getByRole('button', { name: '确认核销' })).toBeHidden()

  await go(page, '/couponBag')
  await page.locator('.coupon-bag').filter({ hasText: '见面礼包' }).click()
  await expect(page.getByRole('button', { name: '已领取 (套)' })).toContainText('1 / 4')
  // One of 4 bags was received, which leaves 4 - 1 = 3 in stock.
  await expect(page.getByRole('button', { name: '库存 (套)' })).toContainText('3')
  await expect(row('生日八五折')).toContainText(/总数\s*4\s*核销\s*1\s*领取\s*1\s*转赠\s*0/)
  await expect(row('新客代金券')).toContainText(/总数\s*4\s*核销\s*0\s*领取\s*1\s*转赠\s*0/)
})

test('a refund that a customer asks for is passed once, after a word on the coupon that she has used since', async ({
  page,
}) => {
  await openApp(page)
  await signIn(page, MANAGER)
  await go(page, '/couponOrderList')
  await page.getByRole('tab', { name: '待退款' }).click()
  const order = page.locator('.bag-order-row').first()
  const audits: string[] = []
  page.on('request', asked => asked.url().includes('refundAudit') && audits.push(asked.postData()!))

  // Once the row is there, the first load of the list is over, so the one-time route below is left
  // for a later request.
  await order.waitFor()
  const useOne = async (route: Route) => {
    const { data, ...rest } = await (await route.fetch()).json()
    // Only the first order is changed, the same one that `order` points at. The rest of the answer
    // stays as the service gave it.
    data[0].couponState = '4-0-0-1'
    await route.fulfill({ json: { ...rest, data } })
  }
  await page.route('**/api/coupon/buyCouponOrderList?*', useOne, { times: 1 })
  await order.getByRole('button', { name: '退单' }).dblclick()
  await expect(page.getByText('已使用：1张')).toBeVisible()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(order.getByText('已退款')).toBeVisible()
  await expect(order.getByRole('button', { name: '退单' })).toBeHidden()
  // The double tap on 退单 and the confirmation together may send one audit only.
  expect(audits).toHaveLength(1)

  await order.click()
  await expect(page.getByText('退款时间')).toBeVisible()
  await expect(page.getByRole('button', { name: '退单' })).toBeHidden()
})

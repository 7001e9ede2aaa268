/*
 * Drives the ordering settings through the browser and checks that values set on one screen
 * survive visits to the others. The first journey builds up a single configuration, so each block
 * relies on the drafts left by those before it, and the request sent by the last save is the proof
 * that they were kept. The other two choose recipients out of order and reload a page halfway
 * through the settings.
 */
import { expect, go, openApp, OWNER, signIn, test } from './app'

test('a shop sets up how guests order by its code, and no screen on the way loses what another has set', async ({
  page,
}) => {
  const tap = (name: string | RegExp) => page.getByRole('button', { name }).click()
  // Anchored at the start only, because a row's accessible name goes on with its present value.
  // The same locator therefore finds the row before and after that value changes.
  const row = (name: string) => page.getByRole('button', { name: new RegExp(`^${name}`) })
  const choose = async (name: string) => {
    await row(name).click()
    await page.getByRole('dialog', { name }).getByRole('button', { name: '确认' }).click()
  }

  await openApp(page, '/phone.html')
  await signIn(page, { ...OWNER, username: '13800138005' })
  await go(page, '/isStoreOrder')
  await tap('点单设置')
  await choose('点餐码方式')
  await page.getByPlaceholder('请输入名称').fill('前台')

  await row('二维码 ').click()
  await tap('录入二维码')
  await page.evaluate(() => window.phone.scan('printed-code'))
  await expect(row('二维码 ')).toContainText('已配置')

  await row('打印机').click()
  await tap('添加')
  for (const name of ['打印机名称', '设备编号', '设备密钥']) await page.getByLabel(name).fill('921500009')
  await tap('确认添加')
  await tap('返回')
  await expect(row('打印机')).toContainText('已添加')

  await row('接单通知与提示').click()
  await page.getByRole('article').filter({ hasText: '诺敏' }).click()
  await tap('确认选择')
  await expect(row('接单通知与提示')).toContainText('已开启')

  await row('取餐方式').click()
  await choose('取餐方式')
  await page.getByLabel('起始值').fill('1')
  await page.getByLabel('结束值').fill('99')
  await row('跳过的数字').click()
  await page.getByLabel('1.').fill('4')
  await tap('确定')
  await tap('保存')
  await expect(row('取餐方式')).toContainText('自助取餐')

  await row('打包费').click()
  await page.getByRole('radio', { name: '按订单收费' }).click()
  await page.getByLabel('打包费金额').fill('2')
  await tap('保存')
  await expect(row('打包费')).toContainText('按订单收取2元')

  await choose('支付方式')
  await choose('下单后商品备货时间')
  // The wait has to begin before the tap, or a quick request would be missed. It is not awaited
  // here, since the tap that causes the request comes next.
  const saved = page.waitForRequest('**/api/mealConfig/saveAllConfig')
  await tap('保存')
  // Fields beyond those listed may differ, but arrays must match in length: exactly one code, one
  // receiver and one number to skip, the latter sent as text.
  expect((await saved).postDataJSON()).toMatchObject({
    type: 'SCAN_CODE',
    shopCodes: [{ code: 'printed-code', codeName: '前台' }],
    receivers: [expect.any(String)],
    ignoreNum: ['4'],
  })

  await tap('点单设置')
  await tap('暂停使用')
  await expect(page.getByRole('button', { name: '恢复使用' })).toBeVisible()
  await expect(page.getByPlaceholder('请输入名称')).toHaveValue('前台')
  await expect(row('接单通知与提示')).toContainText('已开启')

  await row('接单通知与提示').click()
  // A reload empties the page's memory, so the tick must come from something that outlives it.
  await page.reload()
  await expect(page.getByRole('article').filter({ hasText: '诺敏' }).getByRole('checkbox')).toBeChecked()
})

test('whoever is told of new orders may be chosen in any order', async ({ page }) => {
  await openApp(page)
  await signIn(page, { ...OWNER, username: '13800138003' })
  await go(page, '/mealConfig')
  await page.getByRole('button', { name: '接单通知与提示' }).click()
  // Clicks the second entry before the first, so the order of choosing differs from the order of
  // the list.
  for (const at of [1, 0]) await page.getByRole('article').nth(at).click()
  await page.getByRole('button', { name: '确认选择' }).click()
  await page.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('保存成功')).toBeVisible()
})

test('what a browser has loaded anew on the way through the settings is still saved whole', async ({ page }) => {
  const save = () => page.getByRole('button', { name: '保存' }).click()

  await openApp(page)
  await signIn(page, { ...OWNER, username: '13800138003' })
  await go(page, '/upMethod')
  await expect(page.getByLabel('结束值')).toHaveValue('999')

  await go(page, '/setGoodsSaleOrderConfig')
  await page.getByRole('button', { name: '取餐号设置' }).click()
  await page.getByPlaceholder('请输入最大号').waitFor()
  // Drops what the settings screen before held in memory. The `id` and `useScene` expected at the
  // end were never typed here, so they must be found again after this.
  await page.reload()
  await page.getByPlaceholder('请输入最大号').fill('200')
  await save()
  // Both screens have a button of the same name. Without this wait the second save could hit the
  // one on the number screen again.
  await page.getByText('堂食设置').waitFor()
  const saved = page.waitForRequest('**/api/goodsv3/saveGoodsSaleOrderConfig')
  await save()
  expect((await saved).postDataJSON()).toMatchObject({
    id: expect.any(String),
    useScene: 'ONE_DESK_ONE_CODE',
    minPickUpNum: 1,
    maxPickUpNum: 200,
  })
})

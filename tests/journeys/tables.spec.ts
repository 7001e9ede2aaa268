/*
 * Sets up dining tables for a shop that has none, then looks for them at the till. Each stage
 * feeds the next: the area made first receives the batch of tables, the second table gets a
 * scanned code, and the checkout's picker must list all three. The stages therefore can't be
 * reordered.
 */
import { expect, go, openApp, signIn, test } from './app'

test('a shop without tables gets an area and three tables, and the till offers them', async ({ page }) => {
  const tap = (name: string) => page.getByRole('button', { name }).click()

  await openApp(page, '/phone.html')
  await signIn(page, { tenantName: '岚络美发体验店', username: 'meifa', password: 'abc123' })
  await go(page, '/my')
  await tap('营业时间') // under the post of her shop from here on
  await page.getByRole('heading', { name: '节日放假' }).waitFor()

  await go(page, '/areaAndTable')
  await tap('区域管理 去设置')
  await tap('添加区域')
  await page.getByPlaceholder('请输入名称').fill('A&B=露台')
  await tap('确认')
  await expect(page.getByText('添加成功')).toBeVisible()
  await expect(page.getByRole('button', { name: 'A&B=露台' })).toBeVisible()
  await tap('返回')

  await expect(page.getByText('1个区域')).toBeVisible()
  await tap('桌码管理 去设置')
  await tap('批量添加')
  await page.getByPlaceholder('请选择餐台所在区域').click()
  await page.getByRole('dialog').getByRole('button', { name: '确认' }).click()
  await page.getByPlaceholder('请输入餐台数量').fill('3')
  await page.getByPlaceholder('请输入人数').fill('4')
  await page.getByPlaceholder('请输入餐台前缀').fill('露台')
  // The double click stands for an impatient thumb. The count of 3 below fails if the second click
  // creates another batch, which would make it 6.
  await page.locator('footer').getByRole('button', { name: '确认' }).dblclick()
  await expect(page.getByRole('tab', { name: '全部(3)' })).toBeVisible()

  const table = page.locator('article').filter({ hasText: '露台02' })
  await table.getByRole('button', { name: '设置' }).click()
  await tap('添加二维码')
  await tap('录入二维码')
  await page.goBack() // ends the scan
  await expect(page.getByText('请扫描二维码进行设备绑定')).toBeHidden()
  await tap('添加二维码')
  await tap('录入二维码')
  await page.evaluate(() => window.phone.scan('printed-code'))
  await page.getByPlaceholder('请输入二维码名称').last().fill('靠窗')
  // Listening starts before the tap, since a request that leaves first would be missed.
  const saved = page.waitForRequest('**/api/dinner/editDinnerTable')
  await tap('保存')
  // Exactly two codes may be sent: the one the table already had and the one scanned. An entry
  // left by the abandoned scan would make the list longer and fail here.
  expect((await saved).postDataJSON().codeList).toEqual([
    { code: expect.any(String), codeName: '露台02' },
    { code: 'printed-code', codeName: '靠窗' },
  ])
  await expect(page.getByText('编辑成功')).toBeVisible()

  await go(page, '/goodsListNew')
  await page.locator('.van-stepper__plus').first().click()
  await tap('选好了')
  await page.getByPlaceholder('选择桌台').click()
  await expect(page.getByRole('button', { name: /^露台0/ })).toHaveText(['露台01', '露台02', '露台03'])
})

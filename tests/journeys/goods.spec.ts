/*
 * Creates a goods with several specifications in the browser and then sells one of them for cash.
 * The prices given to the combinations in the first half are what the menu, the bill and the
 * payment are checked against in the second, so the steps depend on each other from top to bottom.
 */
import { expect, go, openApp, OWNER, signIn, test } from './app'

test.use({ foreign: true })

const MANAGER = { ...OWNER, username: '13800138003' }

test('a goods with two attributes is created and sold', async ({ page }) => {
  await openApp(page, '/phone.html')
  await signIn(page, MANAGER)
  await go(page, '/goodsManage')
  await page.getByRole('button', { name: '新增商品' }).click()
  await page.getByRole('button', { name: '上传图片' }).click()
  await page.getByText('拍照').click()
  await page.getByPlaceholder('请输入商品名称').fill('桂花拿铁')
  await page.getByPlaceholder('请选择菜单分组').click()
  await page.getByRole('radio', { name: '咖啡与茶' }).click()
  await page.getByRole('button', { name: '确定' }).click()

  await page.getByText('添加规格').click()
  // Two sizes, one temperature and one sweetness make 2 × 1 × 1 = 2 combinations: 大杯/热/少糖 and
  // 中杯/热/少糖.
  for (const value of ['大杯', '中杯', '热', '少糖'])
    await page.getByRole('button', { name: value, exact: true }).click()
  await page.getByText('批量设置').click()
  await page.getByRole('checkbox', { name: '全选' }).click()
  await page.getByRole('button', { name: '设置价格' }).click()
  // The batch gives both combinations 26, so that one of them can differ afterwards.
  await page.getByPlaceholder('请输入价格').fill('26')
  await page.getByRole('button', { name: '保存' }).click()
  await page.getByText('中杯 / 热').click()
  await page.getByRole('button', { name: '下一个规格' }).click()
  // The editor was opened on 中杯 and has moved on to the other combination, so 大杯 gets 29.5 and 中杯
  // stays at 26.
  await page.getByPlaceholder('请输入价格').fill('29.5')
  await page.getByRole('button', { name: '保存' }).click()
  await page.getByRole('button', { name: '确定' }).click()

  await expect(page.getByPlaceholder('请输入商品名称')).toHaveValue('桂花拿铁')
  await page.getByRole('button', { name: '新增商品' }).dblclick()
  await expect(page).toHaveURL(/goodsManage$/)
  await page.getByRole('button', { name: '咖啡与茶' }).click()
  // The menu names the lowest price, 26 out of 26 and 29.5. The locator must match a single
  // article, so a second goods made by the double tap would fail here too.
  await expect(page.getByRole('article').filter({ hasText: '桂花拿铁' })).toHaveText(/库存 无限制\s*¥26起/)

  await go(page, '/home')
  await page.getByRole('button', { name: '消费结账' }).click()
  await page.getByRole('button', { name: '咖啡与茶' }).click()
  await page.getByRole('article').filter({ hasText: '桂花拿铁' }).getByRole('button', { name: '选规格' }).click()
  // Only the size is picked, as temperature and sweetness have one value each. The sale must still
  // name all three.
  await page.getByRole('radio', { name: '大杯' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await page.getByRole('button', { name: '选好了' }).click()
  await page.getByRole('button', { name: '开单并结账' }).click()
  await page.getByRole('radio', { name: '现金' }).click()
  await page.getByRole('button', { name: '立即收款' }).click()
  const sale = page.getByRole('article').first()
  await expect(sale).toContainText('¥29.5') // the list is loaded anew
  await sale.click()
  await expect(page.getByText('大杯/热/少糖')).toBeVisible()
  await expect(page.getByText('现金 ¥29.5')).toBeVisible()
})

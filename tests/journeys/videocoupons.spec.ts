/*
 * Takes a video coupon activity from its film to the published entry in the list, then publishes
 * an existing one again without changes. The first test fills the settings in the order the app
 * asks for them, with a detour to another screen halfway, and ends by counting its row. The second
 * compares nothing typed, only what must survive: the comments and the film.
 */
import { expect, go, openApp, signIn, test } from './app'

test.use({ foreign: true })

test('a film becomes an activity, is published and found in its list', async ({ page }) => {
  await openApp(page, '/phone.html')
  await signIn(page)
  await go(page, '/videoCouponList')
  await page.getByRole('tab', { name: '进行中' }).click()
  await page.getByRole('button', { name: '创建活动' }).click()
  await page.getByRole('button', { name: '创建视频活动' }).click()
  await page.getByRole('button', { name: '从相册选择' }).click()

  // Nothing is saved yet, so that publishing leads to the settings.
  const publish = page.getByRole('button', { name: '正式发布' })
  await publish.click()
  await page.getByPlaceholder('3', { exact: true }).fill('8')
  await page.getByPlaceholder('请选择券包').click()
  await expect(page.getByText('生日惊喜包')).toBeVisible()
  // A look at the form for a new bag drops the screen, which finds its fields again.
  await go(page, '/couponBagAdd')
  await page.getByPlaceholder('请输入券包名称').waitFor()
  await page.getByRole('button', { name: '返回' }).click()
  await page.getByRole('radio').filter({ hasText: '生日惊喜包' }).click()
  await page.getByRole('button', { name: '确认选择' }).click()
  // The price was never typed here; it comes with the chosen bag. The 8 was typed before the
  // detour and must have outlasted it.
  await expect(page.getByPlaceholder('请输入活动价格')).toHaveValue('19.9')
  await expect(page.getByPlaceholder('3', { exact: true })).toHaveValue('8')
  await page.getByRole('button', { name: '全部' }).click()
  await page.getByPlaceholder('请选择开始时间').click()
  // Confirming the start leads on to the end, so the titles have to be met in this order.
  for (const title of ['选择开始日期', '选择结束日期'])
    await page.getByRole('dialog').filter({ hasText: title }).getByRole('button', { name: '确认' }).click()
  for (const picture of ['券包封面图', '分享封面图', '上传海报']) {
    const button = page.getByRole('button', { name: picture })
    await button.click()
    await page.getByRole('button', { name: '拍照' }).last().click()
    // Waiting for the picture in its own button ends one upload before the next begins.
    await expect(button.locator('img')).toBeVisible()
  }
  await page.getByPlaceholder('请输入活动标题').fill('老板娘的拿手菜')
  await page.getByRole('tab', { name: '虚拟数值' }).click()
  await page.getByText('引用评论模版').click()
  await expect(page.getByText('这个价格太划算了！')).toBeVisible()
  // Tapped twice on purpose, as is publishing below: the single row counted at the end shows that
  // no second activity came of it.
  await page.getByRole('button', { name: '保存' }).dblclick()

  await publish.dblclick()
  await expect(page.getByRole('button', { name: '创建图片活动' })).toBeVisible()
  await page.getByRole('button', { name: '返回' }).click()
  const row = page.locator('.activity-card').filter({ hasText: '老板娘的拿手菜' })
  await expect(row).toHaveCount(1)
  await expect(row).toContainText('上架中')
})

test('an activity that is published once more as it is keeps its film and its comments', async ({ page }) => {
  await openApp(page, '/phone.html')
  await signIn(page)
  await go(page, '/videoCouponList')
  await page.getByRole('tab', { name: '进行中' }).click()
  await page.getByText('周末双人套餐限时抢').click()
  await page.getByRole('button', { name: '编辑' }).click()
  await page.getByRole('button', { name: '正式发布' }).click()
  await page.getByRole('tab', { name: '虚拟数值' }).click()
  await expect(page.getByText('离公司很近，下班就去试试')).toBeVisible()
  // The film is looked for in the form, which is therefore opened once more after publishing.
  await page.getByRole('button', { name: '编辑' }).click()
  await expect(page.locator('video')).toBeVisible()
})

/*
 * Covers group buys in the browser: publishing one from a coupon bag in spite of a lost request,
 * editing it, and refunding an order. Requests are recorded while the screens are used, so the
 * tests can compare what was sent with what is shown. The refund test reads the bag's figure
 * before and after.
 */
import type { Page } from '@playwright/test'
import { expect, go, openApp, signIn, test } from './app'

test.use({ foreign: true, expectedErrors: /Failed to load resource/ })

const row = (page: Page, title: string) => page.locator('.collage-row').filter({ hasText: title })

test('a coupon bag becomes a group buy with two pictures, though its first answer is lost; an edited one keeps what was not touched', async ({
  page,
}) => {
  const saved: Record<string, unknown>[] = []
  // An aborted request ends in `requestfailed`, not here, so `saved` holds only the submissions
  // that got through.
  page.on('requestfinished', asked => asked.url().endsWith('/addGoods') && saved.push(asked.postDataJSON()))

  await openApp(page, '/phone.html')
  await signIn(page)
  await go(page, '/commodityManagement')
  await page.getByRole('button', { name: '新建团购商品' }).click()
  await page.getByPlaceholder('请输入商品标题').fill('老友记四人团')

  await page.getByPlaceholder('请选择券包').click()
  await page.getByRole('radio', { name: '生日惊喜包' }).click()
  await page.getByRole('button', { name: '确认选择' }).click()
  await expect(page.getByLabel('拼团价格')).toHaveValue('19.9')
  await page.getByRole('button', { name: '全部' }).click()
  await page.getByPlaceholder('请输入分享标题').fill('四个人才热闹')
  // 封面轮播图 stands twice on purpose, to put two pictures into one field. Each round counts the
  // pictures first and waits for one more: 0 to 1, then 1 to 2.
  for (const name of ['分享图片', '上传海报', '封面轮播图', '封面轮播图']) {
    const field = page.locator('.van-field').filter({ hasText: name })
    const pictures = await field.locator('img').count()
    await field.getByRole('button', { name: '上传图片' }).click()
    await page.getByRole('button', { name: '拍照' }).last().click()
    await expect(field.locator('img')).toHaveCount(pictures + 1)
  }
  const publish = page.getByRole('button', { name: '发布' })
  // No start time has been chosen yet, so this tap ends in a dialog. Had it saved anything, the
  // count of `saved` further down would be off.
  await publish.click()
  await page.getByRole('button', { name: '确定' }).click()
  await page.getByPlaceholder('请选择开始时间').click()
  for (const title of ['选择开始日期', '选择结束日期'])
    await page.getByRole('dialog').filter({ hasText: title }).getByRole('button', { name: '确认' }).click()
  // The first submission is cut off before it reaches the service and the next one passes, as the
  // route works once.
  await page.route('**/addGoods', route => route.abort(), { times: 1 })
  await publish.click()
  await page.getByRole('button', { name: '确定' }).click()
  await page.goBack()
  // Nothing was saved, so the list must not show the goods. The input has to come back from the
  // form's draft.
  await expect(row(page, '老友记四人团')).toHaveCount(0)
  await page.getByRole('button', { name: '新建团购商品' }).click()
  await page.getByRole('button', { name: '继续编辑' }).click()
  await page.getByPlaceholder('请选择券包').click()
  // The selection is confirmed without choosing a bag again, so the draft must have kept the
  // choice.
  await page.getByRole('button', { name: '确认选择' }).click()
  await publish.dblclick()
  await expect(row(page, '老友记四人团')).toHaveCount(1)
  await expect(row(page, '老友记四人团')).toContainText('上架中')
  expect(saved).toHaveLength(1)
  // The pictures travel as one string joined by commas, and both have to be in it.
  expect(String(saved[0].swiperImages).split(',')).toHaveLength(2)

  await row(page, '老友记四人团').getByRole('button', { name: '编辑' }).click()
  await page.getByPlaceholder('请输入商品标题').fill('老友记')
  await page.route('**/addGoods', route => route.abort(), { times: 1 })
  for (const name of ['保存', '确定', '保存']) await page.getByRole('button', { name }).click() // no question: it was compared
  // `row` matches parts of a text, so 老友记 would also find the old title. That the old one is gone
  // must be checked first.
  await expect(row(page, '老友记四人团')).toHaveCount(0)
  await expect(row(page, '老友记')).toHaveCount(1)
  // The id is copied from the second body itself. Apart from it, only the title and `autoCollage`
  // may differ from the first submission.
  expect(saved[1]).toEqual({ ...saved[0], id: saved[1].id, title: '老友记', autoCollage: 'false' })
})

test('an order is refunded once, and the figures of its bag follow', async ({ page }) => {
  await openApp(page)
  await signIn(page)
  const received = async () => {
    await go(page, '/couponBag')
    await page.locator('.coupon-bag').filter({ hasText: '生日惊喜包' }).click()
    const figure = page.getByRole('button', { name: '已领取 (套)' })
    // The text is read just once below, so the figures must have arrived, which the slash shows.
    await expect(figure).toContainText('/')
    // The leading non-digits are cut off and `parseInt` stops at the space: "已领取 (套) 12 / 30"
    // gives 12.
    return parseInt((await figure.textContent())!.replace(/\D*/, ''))
  }
  const before = await received()

  await go(page, '/storeOrder')
  await page.getByRole('tab', { name: '退款中' }).click()
  await page.locator('article').filter({ hasText: '生日惊喜二人团' }).first().click()
  await expect(page.locator('.facts').first()).toHaveText(/^订单编号\s*\d+.*¥\d/)
  await expect(page.getByText('匿名会员')).toBeHidden()
  const audits: string[] = []
  page.on('request', asked => asked.url().endsWith('refundAudit') && audits.push(asked.postData()!))
  await page.getByRole('button', { name: '退单' }).dblclick()
  await expect(page.getByRole('heading', { name: /已退款|退款中/ })).toBeVisible()
  await expect(page.getByRole('button', { name: '退单' })).toBeHidden()
  expect(audits).toHaveLength(1)
  // The figure is loaded afresh, and a refund taken twice would lower it by more than 1.
  expect(await received()).toBe(before - 1)
})

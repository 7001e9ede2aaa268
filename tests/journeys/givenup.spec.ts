/*
 * Plays a user who stops waiting while a request is still open, and checks what the screen does
 * with the late answer. Each test holds a request back, acts, waits until it was sent, closes the
 * waiting layer and lets the answer go. What is asserted before the release shows the state
 * without an answer, and what is asserted after it shows that the answer still counts.
 */
import type { Page } from '@playwright/test'
import { expect, go, hold, openApp, OWNER, signIn, test } from './app'

/** It can be tapped after ten seconds, and a test has no time. */
const stopWaiting = (page: Page) => page.locator('.my-loading__close').dispatchEvent('click')

test('a new name that nobody has waited for stands on the screen behind its form', async ({ page }) => {
  await openApp(page)
  await signIn(page)
  await go(page, '/personalInformation')
  await page.getByText('昵称').click()
  await page.getByPlaceholder('请输入昵称').fill('小美')
  // The hold has to stand before the tap, or the request could slip past it.
  const { sent, letGo } = await hold(page, '**/api/tenantUser/updateSelfInfo')
  await page.getByRole('button', { name: '保存' }).click()
  await sent
  await stopWaiting(page)
  await page.goBack()
  // The form must be left before the answer is released, so that the answer meets the screen
  // behind it and not the form that sent it.
  await page.getByRole('heading', { name: '个人信息设置' }).waitFor()
  letGo()
  await expect(page.getByText('小美')).toBeVisible()
  await expect(page.getByText('之前提交的内容已经成功')).toBeVisible()
})

test('whoever has only stopped waiting for the list behind has sorted the classes and named a value', async ({
  page,
}) => {
  await openApp(page)
  await signIn(page, { ...OWNER, username: '13800138003' })
  await go(page, '/clazzManage')
  const sort = page.getByRole('button', { name: '排序' })
  await sort.click()
  // What is held here is the list's reload, not the saving of the order. Setting it after the page
  // has opened keeps the first load out of it.
  const classes = await hold(page, '**/api/goodsv2/queryGoodsClassificationList')
  await page.getByRole('button', { name: '保存' }).click()
  await classes.sent
  await stopWaiting(page)
  // The sort button is back although the list is still unanswered: giving up on the reload must
  // not look like a failed save.
  await expect(sort).toBeVisible()
  classes.letGo()

  await page.getByRole('button', { name: '咖啡与茶' }).click()
  await page.getByRole('button', { name: '+自定义' }).first().click()
  // The locator is looked up anew on each use, so it serves for the second opening of the sheet
  // too.
  const sheet = page.getByRole('dialog', { name: '自定义规格' })
  await sheet.getByPlaceholder('请输入规格值').fill('巨杯')
  const values = await hold(page, '**/api/goodsv3/queryAttributesByClazzId**')
  await sheet.getByRole('button', { name: '保存' }).click()
  await values.sent
  await stopWaiting(page)
  // The value was saved and only the reload of the values is held, so the sheet has to close
  // before the release.
  await expect(sheet).toBeHidden()
  values.letGo()
  await expect(page.getByRole('button', { name: '巨杯', exact: true })).toBeVisible()

  await page.getByRole('button', { name: '+自定义' }).first().click()
  await sheet.getByPlaceholder('请输入规格值').fill('迷你杯')
  // This time the submission itself is held, so the new value can appear only after the late
  // answer has been taken in.
  const value = await hold(page, '**/api/goodsv2/addClassAttributeValue')
  await sheet.getByRole('button', { name: '保存' }).click()
  await value.sent
  await stopWaiting(page)
  value.letGo()
  await expect(page.getByRole('button', { name: '迷你杯', exact: true })).toBeVisible()
})

test('an order that was accepted after all no longer offers it', async ({ page }) => {
  await openApp(page)
  await signIn(page, { ...OWNER, username: '13800138003' })
  await go(page, '/orderList')
  await page.getByRole('heading', { name: '订单列表' }).waitFor()
  await page.getByRole('article').first().click()
  const accept = page.getByRole('button', { name: '接单', exact: true })
  const { sent, letGo } = await hold(page, '**/api/takeOutMeal/makeMeal')
  await accept.click()
  await sent
  await stopWaiting(page)
  // Without an answer nobody knows whether the order was accepted, so the button is still offered.
  // It may go only after the release.
  await expect(accept).toBeVisible()
  letGo()
  await expect(accept).toBeHidden()
})

test('a kitchen ticket that nobody has waited for is not printed again without a question', async ({ page }) => {
  await openApp(page)
  await signIn(page, { ...OWNER, username: '13800138003' })
  await go(page, '/isStoreOrder')
  await page.getByRole('button', { name: '打单' }).first().click()
  const { sent, letGo } = await hold(page, '**/api/takeOutMeal/patchReceipt')
  const print = page.getByRole('button', { name: '后厨单' })
  await print.click()
  await sent
  await stopWaiting(page)
  await print.click()
  // The answer is still held when the question appears, so the second tap alone must have raised
  // it.
  await expect(page.getByText('上一次提交没有收到结果')).toBeVisible()
  letGo()
})

test('a review that was pinned after all stays so when it is pinned again', async ({ page }) => {
  await openApp(page)
  await signIn(page, { ...OWNER, username: '13800138003' })
  await go(page, '/evaluateList')
  const pinned = page.getByRole('button', { name: '取消置顶' })
  const pin = page.getByRole('button', { name: '设为置顶' }).first()
  // `count()` does not wait. Read before the list is there, it would give 0 and spoil the
  // comparison below.
  await pin.waitFor()
  const before = await pinned.count()
  const { sent, letGo } = await hold(page, '**/api/takeOutMeal/commentTop')
  await pin.click()
  await sent
  await stopWaiting(page)
  await pin.click()
  await expect(page.getByText('设置成功')).toBeVisible()
  // With 2 pinned before, 3 are expected: 2 would mean that the second tap undid the first, 4 that
  // another review was pinned as well.
  await expect(pinned).toHaveCount(before + 1)
  letGo()
})

test('a lottery that was deleted after all is left for the list, without a word that it is missing', async ({
  page,
}) => {
  await openApp(page)
  await signIn(page, { ...OWNER, username: '13800138003' })
  await go(page, '/activityList')
  await page.getByRole('article').filter({ hasText: '实付满' }).first().click()
  await page.getByRole('button', { name: '删除' }).click()
  const { sent, letGo } = await hold(page, '**/api/lucky/deleteDrawConfig/**')
  await page.getByRole('button', { name: '确定' }).click()
  await sent
  await stopWaiting(page)
  letGo()
  await expect(page.getByText('删除成功')).toBeVisible()
  await expect(page).toHaveURL(/activityList$/)
  // A check for something hidden passes at once, so requests that are still running get time to
  // bring up a message first.
  await page.waitForLoadState('networkidle')
  await expect(page.getByRole('alertdialog')).toBeHidden()
})

test('an activity that nobody has waited for is not only saved, but on the shelf', async ({ page }) => {
  await openApp(page, '/phone.html')
  await signIn(page)
  await go(page, '/videoCouponList')
  await page.getByRole('tab', { name: '进行中' }).click()
  const row = page.locator('.activity-card').filter({ hasText: '周年庆直播返场' })
  // The starting state is checked so that 上架中 at the end proves a change.
  await expect(row).toContainText('下架中')
  await row.click()
  await page.getByRole('button', { name: '编辑' }).click()
  // Only the save is held. For the activity to reach the shelf, the work that follows the save
  // must go on after the user has stopped waiting.
  const { sent, letGo } = await hold(page, '**/api/collage/addCollageGoodsVideo')
  await page.getByRole('button', { name: '正式发布' }).click()
  await sent
  await stopWaiting(page)
  letGo()
  await expect(page.getByText('之前提交的内容已经成功')).toBeVisible()
  // The details and the form were both opened on top of the list, so it takes two steps to get
  // back to it.
  await page.goBack()
  await page.goBack()
  await expect(row).toContainText('上架中')
})

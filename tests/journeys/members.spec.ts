/*
 * Works on members and their groups in the browser, mostly while something fails. The tests switch
 * failures on just before the step that should meet them and off again before the retry. What they
 * then check is that input, membership and points survive the failure without being lost or given
 * twice.
 */
import { expect, go, loseAnswer, openApp, signIn, test } from './app'

test.use({ foreign: true })

test('a new member is added at the counter and found at once', async ({ page }) => {
  await openApp(page)
  await signIn(page)
  await go(page, '/searchMemberForWFC?from=sellCard')
  // These are the last four digits of the number entered below, so the new member fits the search
  // that is already open.
  for (const digit of '4321') await page.getByRole('button', { name: digit, exact: true }).click()
  await page.getByRole('button', { name: '添加会员' }).click()

  await page.getByPlaceholder('请输入电话').fill('18800004321')
  await page.getByPlaceholder('请输入姓名').fill('新来的客人')
  await page.getByRole('button', { name: '保存' }).click()

  const row = page.getByRole('article').filter({ hasText: '新来的客人' })
  await expect(row.getByRole('button', { name: '添加会员卡' })).toBeVisible()
})

test('a group that could not be removed is removed by one more tap on the open question', async ({ page, service }) => {
  await openApp(page)
  await signIn(page)
  await go(page, '/memberGroup')
  await page.getByRole('tab', { name: '自定义' }).click()
  await page.getByText('还没有人').click()
  await page.getByRole('button', { name: '删除此分组' }).click()
  // The failure is switched on only now, so the list and the question have loaded normally.
  await service.mode({ fail: '/api/deleteLabelGroup' })
  await page.getByRole('button', { name: '确定删除' }).click()
  await page.getByRole('alertdialog').getByRole('button', { name: '确定' }).click()
  await service.mode({ fail: '' })
  // The question has stayed open after the error, so this tap reaches the same button without
  // going through the group again.
  await page.getByRole('button', { name: '确定删除' }).click()
  // The other group must be shown first, as a list that is still empty would also hide 还没有人.
  await expect(page.getByRole('article').filter({ hasText: '学生' })).toBeVisible()
  await expect(page.getByText('还没有人')).toBeHidden()
})

test('a group keeps its members when its list fails to load', async ({ page, service }) => {
  await openApp(page)
  await signIn(page)
  await go(page, '/memberGroup')
  await page.getByRole('tab', { name: '自定义' }).click()
  const group = page.getByRole('article').filter({ hasText: '学生' })
  await expect(group).toContainText('9')

  await service.mode({ fail: '/api/labelMembers' })
  await group.click()
  await page.getByRole('button', { name: '确定' }).click()
  await page.getByPlaceholder('请输入分组名称').fill('大学生')
  // A new name is not enough to save while the members are unknown, since the group could lose
  // them that way.
  await expect(page.getByRole('button', { name: '保存' })).toBeDisabled()

  await service.mode({ fail: '' })
  await page.getByRole('button', { name: '加载失败，点击重试' }).click()
  await page.getByRole('button', { name: '保存' }).click()
  // Still 9, as before the failure: the members loaded by the retry were saved along with the
  // name.
  await expect(page.getByRole('article').filter({ hasText: '大学生' })).toContainText('9')
})

test.describe(() => {
  test.use({ expectedErrors: /Failed to load resource/ })

  test('points whose answer was lost are not given again unasked while the member shows those of before', async ({
    page,
  }) => {
    await openApp(page)
    await signIn(page)
    await go(page, '/member')
    await page.getByRole('heading', { name: '会员列表' }).waitFor()
    await page.getByRole('article').first().click()
    const give = async () => {
      await page.getByText('积分余额').click()
      await page.getByRole('switch', { name: '加积分' }).click()
      await page.getByPlaceholder('请输入增加积分').fill('100')
      await page.getByRole('button', { name: '保存' }).click()
    }
    // Set before the first `give`, so that the answer lost is the one to the points.
    await loseAnswer(page, '**/api/modifyMemberIntegral')
    await give()
    await page.getByRole('button', { name: '确定' }).click()
    // The reload of the member fails once, so the page keeps the points of before and cannot tell
    // whether the first 100 arrived.
    await page.route('**/api/queryMemberById*', route => route.abort(), { times: 1 })
    await page.goBack()
    await page.getByRole('button', { name: '确定' }).click()
    await give()
    // The second `give` makes the same entry of 100, and it has to raise a question instead of
    // going straight out.
    await expect(page.getByText('上一次提交没有收到结果')).toBeVisible()
  })
})

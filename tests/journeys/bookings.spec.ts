/*
 * Follows one booking from the list through a new time and its completion to the bill, where the
 * deposit of ¥40 must be used up. The steps depend on each other and run in this order on the
 * simulated phone.
 */
import { expect, go, openApp, OWNER, signIn, test } from './app'

test('a booking is moved, completed and billed with its deposit', async ({ page }) => {
  await openApp(page, '/phone.html')
  await signIn(page, { ...OWNER, username: '13800138003' })
  await go(page, '/serverBookCenter')
  const tap = (name: string) => page.getByRole('button', { name, exact: true }).click()
  await tap('预约列表')
  await page.getByRole('tab', { name: '已预约' }).click()
  await page
    .getByRole('article')
    .filter({ hasText: /植物染发.*14:00-15:00/ })
    .click()

  await tap('编辑')
  await page.getByRole('tab').last().click()
  await tap('20:00-20:59')
  await tap('修改预约时间')
  await expect(page.getByText(/预约时间: \S+ 20:00-20:59/)).toBeVisible()

  await tap('完成')
  await tap('去收款')
  await expect(page.getByText('已用¥40')).toBeVisible()
  await tap('开单并结账')
  await page.getByRole('radio', { name: '现金' }).click()
  await tap('立即收款')
  await expect(page.getByText('流水添加成功')).toBeVisible()
  await expect(page.getByText('使用押金：¥40')).toBeVisible()
  // A missing button counts as hidden too, so this means something only because the bill was
  // awaited first.
  await expect(page.getByRole('button', { name: '退款', exact: true })).toBeHidden()
})

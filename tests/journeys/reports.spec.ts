/*
 * Reads a figure from the workbench, makes a sale through the screens and expects the figure to
 * have grown by just that sale. Comparing with the earlier value keeps the tests independent of
 * what the shop had sold before. The second journey carries the resulting sum on to three reports,
 * which must agree with it.
 */
import { expect, go, openApp, OWNER, signIn, test } from './app'

test.use({ foreign: true })

test('a card that was sold in the roster stands in the workbench', async ({ page }) => {
  await openApp(page)
  await signIn(page, { ...OWNER, username: '13800138003' })
  const cards = page.locator('.today').getByText('售卡数量').locator('..')
  // The figure arrives after the page is drawn, and `innerText` does not wait for it, so a digit
  // has to be there first.
  await expect(cards).toContainText(/\d/)
  // `match` gives an array with one entry, which `Number` turns into its number: ['7'] becomes 7.
  const before = Number((await cards.innerText()).match(/\d+/))
  await page.getByText('会员', { exact: true }).click()
  await page.getByText('陈晓东').click()
  await page.getByRole('button', { name: '办卡' }).click()
  await page.getByText('请选择持有会员卡').click()
  await page.getByRole('article').filter({ hasText: '永久理疗次卡' }).click()
  await page.getByRole('button', { name: '确认开通' }).click()
  await page.getByRole('radio', { name: '现金' }).click()
  await page.getByRole('button', { name: '立即收款' }).click()
  await expect(page.getByText('会员卡添加成功')).toBeVisible()
  await page.goBack()
  await page.getByText('今日', { exact: true }).click()
  await expect(cards).toContainText(`${before + 1}`)
  await expect(page.getByRole('article').first()).toContainText('陈晓东')
})

test('a sale at the till stands in the workbench, the sales query and the reconciliation with the same sum', async ({
  page,
}) => {
  await openApp(page)
  await signIn(page, { ...OWNER, username: '13800138003' })
  const income = page.locator('.today .money')
  await expect(income).toHaveText(/\d/)
  const before = Number((await income.innerText()).replace('¥', ''))

  await page.getByRole('button', { name: '快速收款' }).click()
  for (const key of ['1', '2', '.', '5', '完成']) await page.getByRole('button', { name: key, exact: true }).tap()
  await page.getByRole('button', { name: '确认收款' }).click()
  await page.getByRole('radio', { name: '现金' }).click()
  // A double tap must take the money once. Taken twice, the income would rise by 25 and miss the
  // sum below.
  await page.getByRole('button', { name: '立即收款' }).dblclick()
  await expect(page).toHaveURL(/home$/)
  // Written as the page writes it, without trailing zeros: 100 before gives '112.50', then 112.5,
  // then ¥112.5. The rounding also removes errors of binary fractions.
  const sum = `¥${Number((before + 12.5).toFixed(2))}`
  await expect(income).toHaveText(sum)
  await expect(page.getByRole('article').first()).toContainText('¥12.5')

  await go(page, '/salesQuery')
  await expect(page.getByText('合计金额')).toContainText(sum)
  await go(page, '/analysis')
  await expect(page.getByText('销售额(元)').locator('..')).toContainText(sum.slice(1))
  await go(page, '/cashierReconciliation')
  const takings = page.locator('.van-collapse-item__title .money')
  // `allInnerTexts` takes what is there at that moment, even nothing, so the first sum must be
  // visible before.
  await expect(takings.first()).toBeVisible()
  // Adds in whole cents, 12.5 being 1250, and divides once at the end, so that fractions cannot
  // pile up an error.
  const totals = (await takings.allInnerTexts()).map(text => Math.round(Number(text.replace('¥', '')) * 100))
  expect(`¥${totals.reduce((all, one) => all + one, 0) / 100}`).toBe(sum)
})

/*
 * Plays an operator's work on one vending cabinet in the phone app: pricing and restocking slots,
 * planning a refill by bar code, and renaming the cabinet. Each test opens the app, signs in and
 * goes to its own starting screen, then taps controls by their visible labels. The expectations
 * between the taps also wait, so a step starts only when the screen or dialog it needs has come.
 * Amounts are checked as they pass from slot to plan, to summary and to stock.
 */
import { expect, go, openApp, signIn, test } from './app'

test('a cabinet gets goods for three slots and is refilled', async ({ page }) => {
  const tap = (name: string) => page.getByRole('button', { name, exact: true }).click()
  const slot = (place: string) => page.getByText(place, { exact: true })
  const stock = page.getByText('剩余库存').locator('+ dd')
  await openApp(page, '/phone.html')
  await signIn(page)
  await go(page, '/deviceDetail?deviceId=1')
  // Read before anything changes, so that the last check can count from it: a stock of 40 would
  // have to become 66.
  const before = Number(await stock.textContent())

  await tap('商品模版')
  await tap('多选')
  for (const place of ['2-4', '3-8', '4-7']) await slot(place).click()
  await tap('选择商品')
  await page.getByPlaceholder('请输入关键字').fill('提拉米苏')
  await page.getByRole('article').filter({ hasText: '提拉米苏' }).first().click()
  // Saving without a price must be refused. 确定 closes the message and the form is still there, so
  // only the price is typed again.
  await page.getByRole('textbox').last().fill('')
  await tap('保存')
  await expect(page.getByText('请输入零售价格')).toBeVisible()
  await tap('确定')
  await page.getByRole('textbox').last().fill('19.5')
  await tap('保存')
  const filled = page.getByRole('article').filter({ hasText: '¥19.5' })
  await expect(filled).toHaveCount(5) // two others sell it already, at the same price from now on

  // What isn't saved yet outlasts a walk to the goods.
  await slot('5-6').click()
  await page.getByPlaceholder('请输入关键字').fill('没有的商品')
  await page.getByText('去创建').click()
  await expect(page).toHaveURL(/goodsManage$/)
  await tap('返回')
  await tap('返回')
  await expect(filled).toHaveCount(5)
  await tap('保存')

  await tap('补货')
  await page.getByRole('button', { name: /图表/ }).click()
  for (const place of ['2-4', '3-8', '4-7']) {
    await slot(place).click()
    const slider = page.locator('.van-slider')
    // One pixel inside the right end pushes the slider to its maximum. The box is measured anew
    // for each slot.
    await slider.click({ position: { x: (await slider.boundingBox())!.width - 1, y: 1 } })
    await tap('确定')
  }
  await tap('下一步')
  await expect(page.getByText('共上架26件')).toBeVisible()
  // The screen has a 下一步 of its own, so the search is narrowed to the dialog.
  await page.getByRole('dialog').getByRole('button', { name: '下一步' }).click()
  await tap('确认补货')
  await expect(stock).toHaveText(String(before + 26))

  await tap('补货记录')
  await page.getByRole('article').first().click()
  await expect(page.getByText('共上架26件')).toBeVisible()
})

test('a plan for a cabinet finds its goods by their bar code, and is not lost by a slip', async ({ page }) => {
  const tap = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).click()
  const answer = (name: string) => page.getByRole('dialog').getByRole('button', { name }).click()
  await openApp(page, '/phone.html')
  await signIn(page)
  await go(page, '/deviceDetail?deviceId=1')
  await tap('补货')
  const scanButton = page.getByRole('button', { name: '扫码', exact: true })
  // Both clicks run in one go inside the page, with no waiting between them, as in a hasty double
  // tap.
  await scanButton.evaluate((button: HTMLElement) => [button, button].forEach(one => one.click()))
  await page.evaluate(() => window.phone.scan('6901230302008'))
  await expect(page.getByText('6-6', { exact: true })).toBeVisible()
  const slider = page.locator('.van-slider')
  await slider.click({ position: { x: (await slider.boundingBox())!.width - 1, y: 1 } })
  const plan = page.getByText('本次上架10件')
  await expect(plan).toBeVisible()

  await tap('扫码')
  await expect(plan).toBeHidden()
  await tap('返回') // ends the scan
  await expect(plan).toBeVisible()

  const question = page.getByText('清空本次补货计划？')
  // Each way out has to ask first, and 取消 has to leave the ten pieces in the plan.
  for (const leave of [() => page.goBack(), () => tap('返回'), () => tap(/图表/)]) {
    await leave()
    await expect(question).toBeVisible()
    await answer('取消')
    await expect(question).toBeHidden()
    await expect(plan).toBeVisible()
  }
  await tap('返回')
  await expect(question).toBeVisible()
  await page.goBack() // closes it
  await expect(question).toBeHidden()
  await expect(plan).toBeVisible()

  // All that is short of goods, whatever was searched for.
  await tap('一键补货')
  await expect(page.getByText('货道1-4')).toBeVisible()
  await page.goBack() // closes the proposal
  await expect(page.getByRole('dialog')).toBeHidden()
  await tap('下一步')
  // Still ten, because a proposal closed by going back adds nothing to the plan.
  await expect(page.getByText('共上架10件')).toBeVisible()
  await page.getByRole('dialog').getByRole('button', { name: '下一步' }).click()
  await expect(page).toHaveURL(/replenishment\?/)
  await tap('返回')
  await answer('放弃')
  await expect(page).toHaveURL(/restock/)
  // Nobody answers a question here: after 放弃 the plan is gone, and one that still asked would hold
  // the page at restock.
  await tap('返回')
  await expect(page).toHaveURL(/deviceDetail/)
})

test('a renamed cabinet leads back to the list, which is left by one step', async ({ page }) => {
  await openApp(page, '/phone.html')
  await signIn(page)
  await go(page, '/machineHome')
  await page.getByRole('button', { name: /大堂饮品柜/ }).click()
  await page.getByRole('button', { name: '编辑' }).click()
  await page.getByPlaceholder('请输入设备名称').fill('大堂')
  await page.getByRole('button', { name: '保存' }).click()
  await expect(page).toHaveURL(/machineHome$/)
  await page.getByRole('button', { name: '返回' }).click()
  // The small "h" matters, since "machineHome" would not match. A form or detail screen left in
  // the history would be reached here instead.
  await expect(page).toHaveURL(/home$/)
})

/*
 * Sells cards and writes them off, edits a kind of card with a gift bag, and types a long text,
 * against a service that writes as if in another language. Two tests lose the answer to a request
 * that the service has carried out; the app must then ask before it sends anything similar, since
 * a repeat could sell or create twice. The others check sums, remaining counts and that an edit or
 * a composition disturbs nothing else.
 */
import { expect, go, loseAnswer, openApp, OWNER, signIn, test } from './app'

test.use({ foreign: true })

const MANAGER = { ...OWNER, username: '13800138003' }

test('a count card is sold with a coupon and two pay modes, and written off until it is used up', async ({ page }) => {
  await openApp(page)
  await signIn(page, MANAGER)
  // Finds the customer on the number pad, one tap per digit. `from` decides what the result
  // offers: adding a card or writing one off. The returned locator is looked up only when used, so
  // the click on it waits for the search.
  const find = async (from: string) => {
    await go(page, `/searchMemberForWFC?from=${from}`)
    for (const digit of '5948') await page.getByRole('button', { name: digit, exact: true }).click()
    return page.getByRole('article').filter({ hasText: '陈晓东' })
  }

  await (await find('sellCard')).getByRole('button', { name: '添加会员卡' }).click()
  await page.getByText('请选择持有会员卡').click()
  await page.getByRole('article').filter({ hasText: '永久理疗次卡' }).click()
  await page.getByText('店铺优惠券').click()
  await page.getByRole('radio', { name: '生日八五折' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await page.getByRole('button', { name: '确认开通' }).click()

  await page.getByRole('button', { name: '可组合收款' }).click()
  await page.getByText('现金').click()
  await page.getByText('银行卡').click()
  await page.getByRole('button', { name: '确定' }).click()
  // 398.5 × 0.85 is 338.725, and the half cent must not be rounded up. The two pay modes below
  // have to add up to it: 300 + 38.72.
  await expect(page.getByRole('heading', { name: '实收 ¥338.72' })).toBeVisible() // 15 % less than 398.5
  await page.getByLabel('现金').fill('300')
  await page.getByLabel('银行卡').fill('38.72')
  await page.getByRole('button', { name: '立即收款' }).click()
  await expect(page.getByText('会员卡添加成功')).toBeVisible()

  await (await find('writeOffCard')).getByRole('button', { name: '核卡' }).click()
  await page
    .getByRole('button', { name: /^第\d张$/ })
    .last()
    .click()
  // Steps from the service's name up to its parent, which also holds the remaining count and the
  // input field.
  const service = page.locator('main').getByText('足底按摩 45 分钟').last().locator('..')
  // `taken` is what the field should hold after typing, which differs from `typed` when the field
  // corrects the number.
  const writeOff = async (typed: string, taken = typed) => {
    await service.getByRole('spinbutton').fill(typed)
    await expect(service.getByRole('spinbutton')).toHaveValue(taken)
    await page.getByRole('button', { name: '扣减' }).click()
  }
  // Two are taken and three remain, so the card began with five.
  await writeOff('2')
  await expect(service).toContainText('3次')
  // More than is left: 30 is cut to the remaining 3, which uses the card up, and the field then
  // disappears.
  await writeOff('30', '3')
  await expect(service).toContainText('0次')
  await expect(service.getByRole('spinbutton')).toHaveCount(0)
})

test.describe(() => {
  test.use({ expectedErrors: /Failed to load resource/ })

  test('a card whose answer was lost is not sold again unasked, also when a coupon was forgotten or another card is wanted', async ({
    page,
  }) => {
    await openApp(page)
    await signIn(page, MANAGER)
    await go(page, '/searchMemberForWFC?from=sellCard')
    for (const digit of '5948') await page.getByRole('button', { name: digit, exact: true }).click()
    await page.getByRole('article').filter({ hasText: '陈晓东' }).getByRole('button', { name: '添加会员卡' }).click()
    await page.getByText('请选择持有会员卡').click()
    await page.getByRole('article').filter({ hasText: '永久理疗次卡' }).click()
    const sell = async () => {
      await page.getByRole('button', { name: '确认开通' }).click()
      await page.getByRole('radio', { name: '现金' }).click()
      await page.getByRole('button', { name: '立即收款' }).click()
    }
    // The service does sell the card, but the app gets no answer. Only this one request is
    // affected, so a second sale would go through if the app did not ask first.
    await loseAnswer(page, '**/api/applyCard')
    await sell()
    await page.getByRole('button', { name: '确定' }).click()
    // Adding a coupon changes what would be sent, yet the earlier sale may have happened, so the
    // question must still come.
    await page.getByText('店铺优惠券').click()
    await page.getByRole('radio', { name: '生日八五折' }).click()
    await page.getByRole('button', { name: '确定' }).click()
    await sell()
    const question = page.getByText('上一次提交没有收到结果')
    await expect(question).toBeVisible()
    await page.getByRole('button', { name: '取消' }).click()
    await expect(question).toBeHidden()
    // Another card for the same customer does not settle the open sale either, and cancelling the
    // question has not made the app forget it.
    await page.getByText('选择开通卡').click()
    await page.getByRole('article').filter({ hasText: '剪发十次卡' }).click()
    await sell()
    await expect(question).toBeVisible()
  })

  test('a new kind of card whose answer was lost is not made again unasked from what is still typed', async ({
    page,
  }) => {
    await openApp(page)
    await signIn(page)
    await loseAnswer(page, '**/api/addCardInfo')
    const name = page.getByPlaceholder('请输入卡名')
    const save = async () => {
      await page.getByText('请选择持有会员卡').click()
      // Waits for the picker of card faces, so that the first image is taken from there and not
      // from the screen before.
      await page.getByRole('heading', { name: '选择卡面' }).waitFor()
      await page.locator('main img').first().click()
      await page.getByRole('radio', { name: '请选择' }).click()
      await page.getByRole('button', { name: '确认' }).click()
      await page.getByRole('button', { name: '保存' }).click()
    }
    await go(page, '/recordingCard?from=store')
    await name.fill('新年储值卡')
    // Placeholders match in part, so "0" may fit several fields; the first one is meant.
    await page.getByPlaceholder('0').first().fill('500')
    await save()
    await page.getByRole('button', { name: '确定' }).click()
    await page.goBack()
    await go(page, '/recordingCard?from=store')
    // The name is still there after leaving and returning, so a tap on save could easily make the
    // same card twice.
    await expect(name).toHaveValue('新年储值卡')
    await save()
    await expect(page.getByText('上一次提交没有收到结果')).toBeVisible()
  })
})

test('a gift bag survives an edit, also when nothing is known of it', async ({ page, service }) => {
  await openApp(page)
  await signIn(page)
  const edit = async () => {
    await go(page, '/card')
    await page.getByRole('heading', { name: '剪发十次卡' }).click()
  }
  // Only the details of the gift bag fail; the card itself still opens and can be saved.
  await service.mode({ fail: '/api/coupon/couponBagDetailById' })
  await edit()
  await page.getByRole('button', { name: '确定' }).click()
  await page.getByPlaceholder('0').fill('599')
  await page.getByRole('button', { name: '保存' }).click()
  // Shows that the save is done before the card is opened again.
  await expect(page.getByText('¥599')).toBeVisible()

  await service.mode({ fail: '' })
  await edit()
  // The save above was made without knowing the bag, and it must not have removed it from the
  // card.
  await expect(page.getByText('周年庆四季超值大礼包').first()).toBeVisible()
})

test('a long text stays where it is while words are composed at its end', async ({ page }) => {
  await openApp(page)
  await signIn(page)
  await go(page, '/descriptionOfMembershipInterests')
  const text = page.getByPlaceholder('请填写内容')
  // Sixty lines make the field taller than the window, so its top is scrolled out of sight when
  // the cursor is at the end.
  await text.fill('会员日双倍积分\n'.repeat(60))
  await text.press('Enter')
  const top = () => text.evaluate(field => field.getBoundingClientRect().top)
  const before = await top()
  const keyboard = await page.context().newCDPSession(page)
  // Plays an input method through the browser's own protocol: five letters are composed with the
  // cursor behind them, then replaced by the finished word.
  await keyboard.send('Input.imeSetComposition', { text: 'nihao', selectionStart: 5, selectionEnd: 5 })
  await keyboard.send('Input.insertText', { text: '你好' })
  await expect(text).toHaveValue(/\n你好$/)
  // Makes sure that the field was scrolled at all; otherwise an unchanged position would prove
  // little.
  expect(before).toBeLessThan(0)
  expect(await top()).toBe(before)
})

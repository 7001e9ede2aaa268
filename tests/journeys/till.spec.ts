/*
 * Drives the till on one phone, from picking goods to a paid or extended bill, and disturbs it on
 * the way with notifications, back keys, lost answers and a cut network. The helpers share no
 * variables; what links them is the screen on show. Choosing dishes leads from the workbench to
 * the checkout, paying starts at the checkout, and opening a bill needs the workbench's list. A
 * test signs in first, then puts its route or hold in place before the step whose request it
 * should catch.
 */
import type { Page } from '@playwright/test'
import { expect, go, hold, loseAnswer, openApp, OWNER, signIn, test } from './app'

test.use({ foreign: true })

async function openTill(page: Page) {
  await openApp(page, '/phone.html')
  await signIn(page, { ...OWNER, username: '13800138003' })
}

/**
 * A name can match several cards, so the first one is taken; without that, a click on several
 * matches would be an error.
 */
const ofGoods = (page: Page, name: string) => page.locator('article').filter({ hasText: name }).first()
const add = (page: Page, name: string) => ofGoods(page, name).locator('.van-stepper__plus').click()
/** Opens a bill of the workbench by its sum, once the list has it. */
async function openBill(page: Page, sum: string, at = 0) {
  // The position is counted from 0 at the top of the list. The sum is awaited before the click
  // because the list may still show an older bill at that position.
  const bill = page.locator('article').nth(at)
  await expect(bill).toContainText(sum)
  await bill.click()
  await page.getByRole('heading', { name: '流水详情' }).waitFor()
}
/**
 * The exact name matters: 开单 is also part of 开单并结账, and 结账 is part of 消费结账, so a partial match
 * could find more than one button.
 */
const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
/** Opens the checkout of a dish. */
async function choose(page: Page, dish: string, pieces = 1) {
  await page.getByRole('button', { name: '消费结账' }).click()
  for (let piece = 0; piece < pieces; piece++) await add(page, dish)
  await tap(page, '选好了')
}
/** Her card pays what it holds; the service chooses it, as it does the coupon. */
async function chooseMember(page: Page) {
  await page.getByRole('button', { name: '选择会员' }).click()
  // Types 1, 0, 0, 0 on the number keys. The last button with that digit is used, in case another
  // one earlier in the page has the same name.
  for (const digit of '1000') await page.getByRole('button', { name: digit, exact: true }).last().click()
  await page.getByRole('button', { name: '选择' }).first().click()
  // Waiting for the deduction keeps callers from reading the sum or paying before the card has
  // been counted.
  await expect(page.getByText('-¥268.5')).toBeVisible()
}
async function payInCash(page: Page) {
  await tap(page, '开单并结账')
  await page.getByRole('radio', { name: '现金' }).click()
  await tap(page, '立即收款')
}
/** Opens a bill of one dish, and the picker for more. */
async function extendBill(page: Page) {
  await choose(page, '双人下午茶套餐')
  await tap(page, '开单')
  await expect(page.getByText('开单成功')).toBeVisible()
  await openBill(page, '¥128')
  await tap(page, '加单')
  await expect(page.getByRole('button', { name: '已选商品1件' })).toBeVisible()
}

test('a bill of two goods for a member is paid by card and cash', { tag: '@old' }, async ({ page }) => {
  await openTill(page)
  await page.getByRole('button', { name: '消费结账' }).click()
  await ofGoods(page, '招牌牛肉面').getByRole('button', { name: '选规格' }).click()
  await page.getByRole('radio', { name: '大份' }).click()
  await tap(page, '确定')
  for (let pieces = 0; pieces < 4; pieces++) await add(page, '双人下午茶套餐')
  await tap(page, '选好了')

  await chooseMember(page)
  // Read now, because paying leaves the checkout. The text is taken as it stands without retrying,
  // which is why chooseMember has to have seen the deduction first.
  const left = await page.locator('.checkout__sum .money').innerText()
  await payInCash(page)

  await expect(page.getByText('流水添加成功')).toBeVisible()
  // The bill shows the whole sum, cash and card together. If ¥100 were left, slice(1) would drop
  // the sign and 100 + 268.5 would look for ¥368.5.
  await openBill(page, `¥${Number(left.slice(1)) + 268.5}`)
  await expect(page.getByText('已收款', { exact: true })).toBeVisible()
  await expect(page.getByText(`现金 ${left}`)).toBeVisible()
  await expect(page.getByText('储值卡 ¥268.5')).toBeVisible()
})

test('an open bill is extended, and paid by a code that is decided at the second question', async ({ page }) => {
  await openTill(page)
  await extendBill(page)
  await add(page, '双人下午茶套餐')
  await tap(page, '选好了')
  await expect(page.getByText('x2')).toBeVisible()
  await tap(page, '开单并结账')
  await page.getByRole('radio', { name: '微信支付' }).click()
  // The fake clock has to be there before the payment starts, so that the timers behind the
  // repeated questions run on it and needn't be waited for in real time.
  await page.clock.install()
  await tap(page, '立即收款')
  await page.getByText('扫描二维码').waitFor()
  await page.evaluate(() => window.phone.scan('130000000000000001'))
  await expect(page.getByText('正在查询订单支付结果...')).toBeVisible()
  // Moves the clock ten seconds on and waits for the answer to the question this sets off. The
  // listener is set up before the clock moves, or a quick answer could slip past. Two rounds are
  // needed, as the payment is decided at the second.
  const askAgain = async () => {
    const answer = page.waitForResponse('**/api/queryBillPayState*')
    await page.clock.fastForward('00:10')
    await answer
  }
  await askAgain()
  await askAgain()
  await expect(page.getByText('支付成功！')).toBeVisible()
  // Two pieces at ¥128 make 256, so the added piece has been paid for as well.
  await expect(page.getByText('+256.00')).toBeVisible()
})

test('a bill that was paid while a notification was looked at shows after the back key', async ({ page }) => {
  await openTill(page)
  await choose(page, '红油抄手')
  await tap(page, '开单并结账')
  await page.getByRole('radio', { name: '微信支付' }).click()
  await tap(page, '立即收款')
  await page.getByText('扫描二维码').waitFor()
  // The hold is set before the scan, which sends the payment. Waiting for sent then makes sure
  // that the payment is under way when the notification opens its page.
  const { sent, letGo } = await hold(page, '**/api/doBillPay')
  await page.evaluate(() => window.phone.scan('130000000000000006'))
  await sent
  await page.evaluate(() => window.phone.notify('serviceReminder'))
  await page.getByText('通知：serviceReminder').click()
  await page.getByRole('heading', { name: '服务提醒' }).waitFor()
  // Registered before letGo, since the answer may come at once after it.
  const answered = page.waitForResponse('**/api/doBillPay')
  letGo()
  await answered
  await page.waitForTimeout(200) // until the app has read it
  // Goes back through the page's own history, as a back key does, and returns without waiting for
  // a navigation to finish.
  await page.evaluate(() => history.back())
  await expect(page.getByRole('heading', { name: '流水详情' })).toBeVisible()
})

test('an order that is extended keeps its new dish while a notification leads to a table that pays', async ({
  page,
}) => {
  await openTill(page)
  await go(page, '/isStoreOrder')
  await page.getByRole('article').filter({ hasText: '手动清台' }).first().click()
  await page.getByRole('button', { name: '结账', exact: true }).waitFor()
  // Takes the id from the text behind the first question mark: an address ending in ?id=7 gives 7.
  // The notification below uses it to lead to this same table.
  const table = new URLSearchParams(page.url().split('?')[1]).get('id')!
  await go(page, '/home')

  await extendBill(page)
  await add(page, '红油抄手')

  // The id is handed over as an argument because the function runs inside the page, where the
  // test's variables don't exist.
  await page.evaluate(id => window.phone.notify('scanCodeOrder', id), table)
  await page.getByText('通知：scanCodeOrder').click()
  await tap(page, '结账')
  await tap(page, '免单')
  await tap(page, '确认清台')
  await expect(page.getByText('清台成功')).toBeVisible()
  await page.getByRole('heading', { name: '订单详情' }).waitFor()
  await page.goBack()

  // One piece from the open bill and one just picked make 2. A count of 1 would mean that the
  // visit to the other table had dropped the new dish.
  await expect(page.getByRole('button', { name: '已选商品2件' })).toBeVisible()
  await tap(page, '选好了')
  // A list of patterns checks the number of lines and their order as well as their text.
  await expect(page.locator('.cart-line')).toHaveText([/双人下午茶套餐/, /红油抄手/])
})

test('a bill waits for its own shop while a notification leads to a table of another one', async ({ page }) => {
  await openApp(page, '/phone.html')
  await signIn(page)
  await page
    .getByRole('article')
    .filter({ hasText: /程诺.*B03/ })
    .getByText('开单时间')
    .click()
  await expect(page.getByText('望京SOHO旗舰概念体验中心店')).toBeVisible()
  // Kept for later: the order is looked up while it is easy to reach, but its notification is sent
  // once a bill of the first shop is under way.
  const table = new URLSearchParams(page.url().split('?')[1]).get('id')!
  await page.goBack()

  await tap(page, '消费结账')
  await tap(page, '确定')
  await tap(page, '确认') // the first shop's post
  await expect(page.getByText('王小美')).toBeVisible()
  await tap(page, '消费结账')
  await add(page, '红油抄手')
  await tap(page, '选好了')

  await page.evaluate(id => window.phone.notify('scanCodeOrder', id), table)
  await page.getByText('通知：scanCodeOrder').click()
  await tap(page, '结账')
  // The first tap on 结账 asks for a change of post, as the table belongs to another shop. Paying
  // starts with the second tap, after the switch has been reported.
  await tap(page, '确定')
  await expect(page.getByText('登录岗位切换成功')).toBeVisible()
  await tap(page, '结账')
  await tap(page, '免单')
  await tap(page, '确认清台')
  await expect(page.getByText('清台成功')).toBeVisible()
  await page.getByRole('heading', { name: '订单详情' }).waitFor()
  await page.goBack()

  await expect(page.locator('.cart-line')).toHaveText([/红油抄手/])
  await tap(page, '开单')
  // The same name showed after the first shop's post was chosen. Seeing it again with the ¥16 bill
  // on top shows that the bill was saved in its own shop, though the post had been switched in
  // between.
  await expect(page.getByText('王小美')).toBeVisible()
  await expect(page.locator('article').first()).toContainText('¥16')
})

test('the back key, pressed twice while a bill is saved, leads nowhere; what follows is asked again after a notification', async ({
  page,
}) => {
  await openTill(page)
  await go(page, '/addPipeline')
  await page.getByText('商品详情').click()
  await add(page, '双人下午茶套餐')
  await tap(page, '选好了')
  let answer = () => {}
  // The promise runs its function at once, so answer is already the real release when the route is
  // set up. Until it is called, the page sees the save as still running.
  const isLate = new Promise<void>(resolve => (answer = resolve))
  await page.route('**/api/addBillsDetail', async route => {
    const { data, ...envelope } = await (await route.fetch()).json()
    await isLate
    // The service's own answer is kept except for the deposit, which is set to 20 so that the
    // question about returning it must appear.
    await route.fulfill({ json: { ...envelope, data: { ...data, surplusDepositMoney: 20 } } })
  })
  await tap(page, '开单并结账')
  await page.getByRole('radio', { name: '现金' }).click()
  // The back keys must fall into the time of the save, so the test goes on once the request has
  // left and its answer is still held.
  const saved = page.waitForRequest('**/api/addBillsDetail')
  await tap(page, '立即收款')
  await saved
  for (let press = 0; press < 2; press++) {
    await page.evaluate(() => history.back())
    await page.waitForTimeout(100) // as quick as a thumb
  }
  await expect(page).toHaveURL(/addPipeline/)
  answer()

  const question = page.getByText('尚剩余押金20元，是否退还？')
  await question.waitFor()
  await page.evaluate(() => window.phone.notify('serviceReminder'))
  await page.getByText('通知：serviceReminder').click()
  // The question must not lie over the notification's page, and must come back with the checkout,
  // because it hasn't been answered yet.
  await expect(question).toBeHidden()
  await page.goBack()
  await question.waitFor()
  await tap(page, '取消')
  await expect(page).toHaveURL(/home$/)
})

test.describe('when the network fails', () => {
  // The browser logs this line itself for a request that is aborted or answered with 404, and the
  // tests below cause both.
  test.use({ expectedErrors: /Failed to load resource/ })

  test('a save whose answer is lost does not make a second bill', async ({ page }) => {
    await openTill(page)
    await choose(page, '双人下午茶套餐')
    let saves = 0
    // Fetching before aborting lets the service save the bill while the page sees a failure.
    // Aborting alone would test a different case, where nothing was saved.
    await page.route('**/api/addBillsDetail', async route => {
      saves++
      await route.fetch()
      await route.abort()
    })
    await payInCash(page)
    await tap(page, '确定')
    await payInCash(page)
    await expect(page.getByText('上一次提交没有收到结果')).toBeVisible()
    await tap(page, '取消')
    // The second attempt has to stop at the question. A count of 2 would mean that it was sent
    // before the clerk had decided.
    expect(saves).toBe(1)
  })

  test('a coupon still lowers the bill when the list that it is chosen from is lost', async ({ page, service }) => {
    // Messages about the lost list may come up at different moments, so a handler confirms them
    // whenever they turn up, instead of the test expecting one at a fixed step.
    await page.addLocatorHandler(page.getByRole('button', { name: '确定', exact: true }), message => message.click())
    await openTill(page)
    await choose(page, '双人下午茶套餐', 4)
    // Has to be set before the member is chosen, as the coupon list must fail when it is asked
    // for.
    await service.mode({ fail: '/api/queryUsableCouponList' })
    await chooseMember(page)
    await expect(page.getByRole('button', { name: '店铺优惠券' })).toContainText('-¥20 点击重试')
    await payInCash(page)
    // A bare currency sign accepts whatever sum the first bill has; the exact amount is checked in
    // the next line.
    await openBill(page, '¥')
    await expect(page.getByText('现金 ¥91.66')).toBeVisible()
  })

  test('whoever has forgotten a dish is asked before a bill whose answer was lost is saved with it', async ({
    page,
  }) => {
    await openTill(page)
    await choose(page, '红油抄手')
    await loseAnswer(page, '**/api/addBillsDetail')
    await payInCash(page)
    await tap(page, '确定')
    await page.goBack()
    // The goods now differ from those of the unanswered save. The question must still come, since
    // the first bill may exist without this dish.
    await add(page, '葱油拌面')
    await tap(page, '选好了')
    await payInCash(page)
    await expect(page.getByText('上一次提交没有收到结果')).toBeVisible()
  })

  test('a saved bill whose scanner has gone with the last release shows, and still does after the reload', async ({
    page,
  }) => {
    await openTill(page)
    await choose(page, '双人下午茶套餐')
    await tap(page, '开单并结账')
    await page.getByRole('radio', { name: '微信支付' }).click()
    // Makes loading the scanner's script fail. It is set before 立即收款, the step that needs the
    // scanner after the bill is saved.
    await page.route('**/assets/Scanner-*', route => route.fulfill({ status: 404 }))
    await tap(page, '立即收款')
    // A locator is looked up anew at each use, so the same one serves before and after the reload.
    const bill = page.getByRole('heading', { name: '流水详情' })
    await bill.waitFor()
    await tap(page, '重新加载')
    await expect(page.getByRole('alertdialog')).toBeHidden()
    await expect(bill).toBeVisible()
    await expect(page.getByText('待支付')).toBeVisible()
  })

  test('a dish whose answer was lost is not ordered again with the next one', async ({ page }) => {
    await openTill(page)
    await extendBill(page)
    await add(page, '红油抄手')
    await tap(page, '选好了')
    await loseAnswer(page, '**/api/openBill')
    await tap(page, '开单')
    await tap(page, '确定')
    await page.goBack()
    await add(page, '葱油拌面')
    await tap(page, '选好了')
    await tap(page, '开单')
    await expect(page.getByText('开单成功')).toBeVisible()
    // 128 for the set, 16 for the 红油抄手 and 12.5 for the 葱油拌面 make 156.5. Had the unanswered dish
    // been ordered twice, the sum would be 172.5.
    await expect(page.getByText('¥156.5')).toBeVisible()
  })

  test('a second without network, before a save and during it, changes neither the sum nor the way back', async ({
    page,
    context,
  }) => {
    // Waits for the banner to appear and to go, so that the app has noticed both changes. Whatever
    // is passed in runs between them, while the phone is offline.
    const withoutNetwork = async (meanwhile?: () => Promise<unknown>) => {
      await context.setOffline(true)
      await expect(page.getByText('暂无网络')).toBeVisible()
      await meanwhile?.()
      await context.setOffline(false)
      await expect(page.getByText('暂无网络')).toBeHidden()
    }
    await openTill(page)
    await page.getByRole('button', { name: '消费结账' }).click()
    await add(page, '双人下午茶套餐')
    await add(page, '红油抄手')
    await tap(page, '选好了')
    const sum = page.locator('.checkout__sum .money')
    const both = await sum.innerText()
    await withoutNetwork()
    // The event is sent straight to the button, because a normal click needs it to be within reach
    // on the screen.
    await page.getByRole('button', { name: '删除', exact: true }).first().dispatchEvent('click') // beside the row, until it is swiped
    await expect(page.locator('.cart-line')).toHaveCount(1)
    await expect(sum).not.toHaveText(both)

    let answer = () => {}
    const isCut = new Promise<void>(resolve => (answer = resolve))
    // The service gets the save, but the page has its answer held until the network is cut, so
    // that saving and the offline banner overlap.
    await page.route('**/api/addBillsDetail', async route => {
      const response = await route.fetch()
      await isCut
      await route.fulfill({ response })
    })
    await tap(page, '开单并结账')
    await page.getByRole('radio', { name: '现金' }).click()
    await tap(page, '立即收款')
    await withoutNetwork(async () => {
      answer()
      await expect(page.getByText('流水添加成功')).toBeVisible()
    })
    await expect(page).toHaveURL(/home$/)
  })
})

test('the checkouts of two orders, opened in turn, keep their own goods and table', async ({ page }) => {
  await openTill(page)
  // Finds the table field of whichever checkout is open, as it is looked up again at each use.
  const table = page.locator('.van-field', { hasText: '桌台' }).getByRole('textbox')
  for (const [name, place] of [
    ['双人下午茶套餐', 'A01'],
    ['红油抄手', 'A02'],
  ]) {
    await go(page, '/goodsListNew')
    await add(page, name)
    await tap(page, '选好了')
    await table.click()
    await tap(page, place)
    await tap(page, '开单')
    await expect(page.getByText('开单成功')).toBeVisible()
  }
  // Starts and ends at the list: one step back leaves the checkout, the second leaves the bill.
  // Nothing is paid, so both bills stay open for the next round.
  const settle = async (at: number, name: string, place: string, sum: string) => {
    await openBill(page, sum, at)
    await tap(page, '去结账')
    await expect(page.locator('.cart-line')).toHaveCount(1)
    await expect(page.locator('.cart-line')).toContainText(name)
    await expect(table).toHaveValue(place)
    await page.goBack()
    await page.goBack()
  }
  // The newer bill stands first, so 0 is the ¥16 one and 1 the ¥128 one. Coming back to the first
  // after the second shows whether goods or table were carried over.
  await settle(0, '红油抄手', 'A02', '¥16')
  await settle(1, '双人下午茶套餐', 'A01', '¥128')
  await settle(0, '红油抄手', 'A02', '¥16')
})

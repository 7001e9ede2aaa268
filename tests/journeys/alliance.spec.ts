/*
 * Drives the app in a browser through four journeys that end in money or coupons: an alliance
 * coupon between two enterprises, an invitation corrected after a failed share, a lottery, and a
 * recharge. The helpers from `./app` sign in and change screens by the address hash, so what one
 * step makes is found again by the text shown on a later screen. Several steps tap twice on
 * purpose and then count what came of it, because a repeated tap must not create or pay anything
 * again.
 */
import type { Page } from '@playwright/test'
import { expect, go, openApp, OWNER, signIn, test } from './app'

const ALLY = { tenantName: '岚络餐饮体验店', username: 'canyin', password: 'abc123' }
/**
 * Without `exact`, a name matches as a part of longer ones: "3" would also fit the wheel's "第3格",
 * and "确定" would fit "确定充值".
 */
const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

test('an alliance coupon goes from one enterprise to the other, and its kickback is paid by one and confirmed by the other', async ({
  page,
  request,
}) => {
  // Changes the account within the same page. `go` sets only the hash, which loads no new
  // document, and `signIn` returns once the home screen is reached, so the next `go` starts from a
  // finished sign-in.
  const signInAs = async (who: typeof OWNER) => {
    await go(page, '/login')
    await signIn(page, who)
  }
  await openApp(page, '/phone.html')
  await signIn(page)
  await go(page, '/cooperationManagement')
  await tap(page, '联盟券管理')
  await tap(page, '新建联盟券')
  await page.getByPlaceholder('请输入数量').fill('500')
  await page.getByPlaceholder('请选择').click()
  await page.locator('.coupon').filter({ hasText: '生日八五折' }).click()
  // The count was typed before the coupon was picked on another view, and choosing one must not
  // empty the form.
  await expect(page.getByPlaceholder('请输入数量')).toHaveValue('500')
  // Both kickback fields have the same placeholder, so only their order tells them apart: 1.5 goes
  // into the first, 6 into the last.
  await page.getByPlaceholder('请输入金额').first().fill('1.5')
  await page.getByPlaceholder('请输入金额').last().fill('6')
  // The percent sign is there for a reason: the share path is joined unescaped, and "% " is no
  // valid escape sequence, so decoding it on the way would fail. The ally must read the very same
  // words.
  await page.getByPlaceholder('请输入附言').fill('100% 真诚')
  await tap(page, '转发给微信好友')
  await expect(page.locator('.alliance-coupon').filter({ hasText: '生日八五折' })).toHaveCount(1)

  // The chat leads the ally's phone to the invitation.
  await signInAs(ALLY)
  await page.evaluate(() => window.phone.resume())
  await expect(page.getByText('岚络体验店邀您联盟')).toBeVisible()
  await expect(page.getByText('“100% 真诚”')).toBeVisible()
  // Two quick taps must still bring in a single coupon. The text is awaited first below, so the
  // count is taken when the coupon is there.
  await page.getByRole('button', { name: '点击领取' }).dblclick()
  const received = page.locator('.alliance-coupon').filter({ hasText: '生日八五折' })
  await expect(received).toContainText('赠送方 岚络体验店')
  await expect(received).toHaveCount(1)

  // She gives it to a customer of hers, who uses it where it was made.
  await go(page, '/couponBag')
  await tap(page, '新建券包')
  await page.getByRole('button', { name: '添加券' }).click()
  await page.locator('.coupon').filter({ hasText: '生日八五折' }).last().locator('.van-stepper__plus').click()
  await tap(page, '确定')
  await page.getByPlaceholder('请输入券包名称').fill('邻居送的')
  await page.getByPlaceholder('券包最多可发放的次数').fill('1')
  await tap(page, '保存')
  await expect(page.locator('.coupon-bag').filter({ hasText: '邻居送的' })).toHaveCount(1)
  const customer = { couponBagName: '邻居送的', mobileNo: '13700001000' }
  // Plays the customer, who is not part of this app. The bag is found by the name typed above, and
  // the answer lists the codes of the coupons in it, of which the first is written off next.
  const { data: codes } = await (await request.post('/standin/receiveBag', { data: customer })).json()
  // Another account of the enterprise that made the coupon; tenant and password stay those of
  // `OWNER`.
  await signInAs({ ...OWNER, username: '13800138003' })
  await go(page, `/couponDetail?couponCode=${codes[0]}`)
  await tap(page, '确认核销')
  await expect(page.getByText('核销成功')).toBeVisible()

  await signInAs(OWNER)
  await go(page, '/cooperationCommissionSettlement')
  const settlement = page.getByRole('article').filter({ hasText: '岚络餐饮体验店' }).first()
  // Read before paying, because this text is what finds the same settlement on the ally's side
  // later.
  const owed = await settlement.locator('.money').textContent()
  await settlement.getByRole('button', { name: '去支付' }).click()
  await tap(page, '确定')
  // A locator is looked up anew at each use, so this also needs the paid settlement to remain the
  // first one for this ally.
  await expect(settlement).toContainText('已支付')

  await signInAs(ALLY)
  await go(page, '/cooperationCommissionSettlement')
  await page.getByRole('tab', { name: '应收佣金' }).click()
  await page.getByRole('article').filter({ hasText: owed! }).first().click()
  await expect(page.getByText('企业佣金详情')).toBeVisible()
  await expect(page.locator('.coupon').filter({ hasText: '生日八五折' })).toHaveCount(1)
  await tap(page, '待确认')
  await tap(page, '确定')
  await expect(page.getByText('已完成')).toBeVisible()
})

test('an invitation that could not be shared goes out as it was corrected, and only once', async ({ page }) => {
  await openApp(page) // a plain browser has no WeChat
  await signIn(page)
  await go(page, '/cooperationCouponList')
  await tap(page, '新建联盟券')
  await page.getByPlaceholder('请选择').click()
  await page.locator('.coupon').filter({ hasText: '生日八五折' }).click()
  for (const kickback of await page.getByPlaceholder('请输入金额').all()) await kickback.fill('1')
  // The wait has to begin before the tap, or a quick answer could be missed. It is awaited before
  // the listener below is added, so `sent` leaves out this first request.
  const made = page.waitForResponse('**/api/createPartnerCoupon')
  await page.getByPlaceholder('请输入数量').fill('457')
  await tap(page, '转发给微信好友')
  await made
  const sent: string[] = []
  page.on('request', asked => asked.url().endsWith('/createPartnerCoupon') && sent.push(asked.url()))
  // The first attempt went out with 457, but could not be shared, so the form is still open and
  // the count can be corrected.
  await page.getByPlaceholder('请输入数量').fill('45')
  // The first tap sends the correction; the second finds nothing changed and must send no further
  // request.
  for (let taps = 0; taps < 2; taps++) await tap(page, '转发给微信好友')
  await tap(page, '返回')
  // "核销" has to follow the number directly, so a total of 457 does not match. One hit means that
  // the correction replaced the first version instead of adding a second.
  await expect(page.locator('.coupon-figures').filter({ hasText: /总数\s*45\s*核销/ })).toHaveCount(1)
  expect(sent).toHaveLength(1)
})

test('a lottery of three prizes is made, and its wheel shows four wedges', async ({ page }) => {
  await openApp(page)
  await signIn(page, { ...OWNER, username: '13800138003' })
  await go(page, '/activityList')
  await tap(page, '新建抽奖活动')
  await tap(page, '3')
  const wedge = (at: number) => page.getByRole('button', { name: `第${at}格` })
  for (const at of [1, 2, 3]) {
    // Its label lies over the wedge and lets the tap through.
    await wedge(at).click()
    await page.getByPlaceholder('请选择优惠券').click()
    // `nth` counts from 0, so wedges 1, 2 and 3 get the second, third and fourth coupon, each a
    // different one.
    await page.locator('.coupon').nth(at).click()
    // `exact` is needed because "请输入" also begins the placeholders of the prize name and of the
    // amount.
    await page.getByPlaceholder('请输入', { exact: true }).fill('30')
  }
  // The loop ended on wedge 3, so this name belongs to the third prize. It has 13 characters, and
  // the label is checked below for the first ten.
  await page.getByPlaceholder('请输入奖品名称').fill('十二个汉字的奖品名称太长了')
  await page.getByPlaceholder('请输入金额').fill('88')
  await page.getByText('一次消费最多能中1次').click()
  await page.getByPlaceholder('选择开始日期').click()
  // The last day is asked for at once, while the first picker is still closing.
  for (const name of ['选择开启日期', '选择结束日期'])
    await page.getByRole('dialog', { name }).getByRole('button', { name: '确认' }).click()
  await page.getByRole('button', { name: '保存' }).dblclick()

  const lottery = page.getByRole('article').filter({ hasText: '实付满88元抽奖' })
  await expect(lottery).toHaveCount(1)
  await lottery.click()
  await expect(page.locator('.turntable path')).toHaveCount(4)
  // A list is compared in order and needs exactly as many labels as it has entries: the third is
  // the named prize, and the fourth is the wedge without one.
  await expect(page.locator('.turntable__label')).toContainText(['', '', '十二个汉字的奖品名称', '谢谢参与'])
  await expect(page.getByText('全天')).toBeVisible()
})

test('a recharge whose answer is late is counted once', async ({ page }) => {
  await openApp(page, '/phone.html')
  await signIn(page)
  await go(page, '/commissionRechargeCenter')
  const balance = page.locator('.amount')
  // Waits for a figure, as `textContent` below takes whatever stands there at that moment.
  await expect(balance).toHaveText(/^\d/)
  const before = Number(await balance.textContent())

  await page.locator('.commission-center__buttons').getByRole('button', { name: '充值' }).click()
  await page.getByPlaceholder('输入任意金额').fill('47.5')
  await expect(page.getByText('到账金额¥47.21')).toBeVisible()
  await tap(page, '确定充值')
  // Sets the simulated phone's answer before the payment is started, since the tap below already
  // needs it.
  await page.evaluate(() => window.phone.answer('支付成功'))
  await page.getByRole('button', { name: '立即支付' }).dblclick()
  await expect(page.getByText('支付结果查询中')).toBeVisible()
  // The result is asked for repeatedly until it arrives, which may outlast the usual time limit of
  // an expectation.
  await expect(page.getByText('支付成功', { exact: true })).toBeVisible({ timeout: 20_000 })
  await page.goBack() // leaves the whole screen, where the same could be paid again

  // Adds what is credited, 47.21, not the 47.5 paid. Rounding to cents removes floating-point
  // remainders, and `String` drops trailing zeros: 152.79 before gives "200".
  await expect(balance).toHaveText(String(Math.round((before + 47.21) * 100) / 100))
  await expect(page.getByRole('article').filter({ hasText: '+ 47.21' })).toHaveCount(1)
})

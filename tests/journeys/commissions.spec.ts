/*
 * Follows money going out: the refund of an order, commissions paid to a promoter, and a refund of
 * the enterprise's own balance. Customers' purchases and a nearly empty balance are arranged by
 * direct requests to the service, and the app is then used to deal with them. Each test checks
 * that a payment happens once and that a refused or unanswered one leaves a correct state behind.
 */
import { expect, go, loseAnswer, openApp, OWNER, signIn, test } from './app'

test.use({ foreign: true })

/**
 * Named as the promoter of the purchases below, which is what makes commissions due.
 */
const FRIEND = '13700002237'

test('an order of an activity is refunded once, and its bag gets it back', async ({ page, request }) => {
  await openApp(page)
  await signIn(page)
  const bag = page.locator('.coupon-bag').filter({ hasText: '生日惊喜包' })
  const order = { title: '生日月惊喜，好友同享', mobileNo: '13700001000', refundReason: '日期看错了' }
  const { data: orderNo } = await (await request.post('/standin/buyActivity', { data: order })).json()
  await go(page, '/couponBag')
  // Read after the purchase, so the refund has to raise it by exactly one: a stock of 12 must
  // become 13 in the last line of the test.
  const stock = Number((await bag.getByText('库存').textContent())!.replace(/\D/g, ''))

  // The listener is added before the refund, so it sees both taps of the double click; only one
  // may lead to a request.
  const audits: string[] = []
  page.on('request', asked => asked.url().includes('refundAudit') && audits.push(asked.url()))
  await go(page, '/videoOrderList')
  await page.getByRole('tab', { name: '待退款' }).click()
  await page.getByText(orderNo).click()
  await expect(page.getByText('日期看错了')).toBeVisible()
  await page.getByRole('button', { name: '退单' }).dblclick()
  await expect(page.getByRole('heading', { name: '已退款' })).toBeVisible()
  await expect(page.getByRole('button', { name: '退单' })).toBeHidden()
  expect(audits).toHaveLength(1)

  await page.getByRole('button', { name: '返回' }).click()
  // Waits for the list to be filled, because the missing order would also count as hidden in a
  // list that is still empty.
  await expect(page.getByText('订单编号').first()).toBeVisible()
  await expect(page.getByText(orderNo)).toBeHidden()
  await go(page, '/couponBag')
  await expect(bag).toContainText(`库存:${stock + 1}`)
})

test.describe('with a balance that ends', () => {
  test.use({ expectedErrors: /余额不足/ })

  test('commissions are paid until the balance is short', async ({ page, request }) => {
    for (const mobileNo of ['13700001000', '13700003474']) {
      const data = { title: '周末双人套餐限时抢', mobileNo, promoter: FRIEND }
      await request.post('/standin/buyActivity', { data })
    }
    // The 3 that are left must cover the first commission, but not another one after it; the two
    // payments below rely on that.
    await request.post('/standin/spendCommission', { data: { tenantName: OWNER.tenantName, left: 3 } })
    await openApp(page)
    await signIn(page)
    await go(page, '/commissionSettlement')
    await page.getByRole('tab', { name: '待支付' }).click()
    // `exact` keeps out the button "一键支付", which contains the same word.
    const due = page.getByRole('button', { name: '支付', exact: true })
    const question = page.getByRole('dialog').filter({ hasText: '支付后不可更改' })
    // `count` does not wait, so the list has to be there first.
    await due.first().waitFor()
    const count = await due.count()
    const pay = async (way: string) => {
      await question.getByRole('button', { name: '确定' }).click()
      await page.getByRole('button', { name: way }).click()
    }
    await due.first().click()
    await pay('打款到微信零钱')
    await expect(question).toBeHidden()
    await expect(due).toHaveCount(count - 1)

    await due.first().click()
    await pay('打款到微信零钱')
    const refusal = page.getByRole('alertdialog').filter({ hasText: '余额不足' })
    await refusal.getByRole('button', { name: '确定' }).click()
    // The refusal lies over the question, which stays open after it and must be closed separately;
    // nothing was paid, so the count does not change.
    await question.getByRole('button', { name: '取消' }).click()
    await expect(due).toHaveCount(count - 1)

    await page.getByRole('button', { name: '一键支付' }).click()
    // One of the commissions was paid and one refused, so all but the first are still due.
    await expect(question).toContainText(`当前共有${count - 1}笔`)
    // Paying outside the app goes through even though the balance was just too short.
    await pay('线下支付')
    await expect(due).toHaveCount(0)
    await expect(question).toBeHidden()
  })
})

test.describe(() => {
  test.use({ expectedErrors: /Failed to load resource/ })

  test('a refund of the balance whose answer was lost is not made again unasked, also of another sum', async ({
    page,
  }) => {
    await openApp(page)
    await signIn(page)
    await go(page, '/commissionRefund')
    const refund = async (sum: string) => {
      await page.getByPlaceholder('最多可退').fill(sum)
      await page.getByRole('button', { name: '确定退款' }).click()
      await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
    }
    // The service makes the refund of 10, but the app never learns of it.
    await loseAnswer(page, '**/sysapi/promote/doRefund')
    await refund('10')
    await page.getByRole('alertdialog').getByRole('button', { name: '确定' }).click()
    // A different sum is no proof that a new refund is wanted, so the app must ask here too.
    await refund('12')
    await expect(page.getByText('上一次提交没有收到结果')).toBeVisible()
  })
})

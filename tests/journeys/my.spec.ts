/*
 * Goes through the user's own settings in the browser: nickname, mobile number, signing out and
 * working hours. Beside what is shown, the tests check what a screen leaves behind, such as the
 * requests sent, the address after going back and the post kept in local storage.
 */
import { expect, go, openApp, signIn, test } from './app'

test('a new nickname shows at once, and two quick taps save it once and step back once', async ({ page }) => {
  await openApp(page)
  await signIn(page)
  await page.getByRole('button', { name: '店铺' }).click()
  await page.getByRole('link', { name: '个人信息' }).click()
  await page.getByText('昵称').click()
  await page.getByLabel('昵称').fill('小岚')
  await page.getByRole('button', { name: '保存' }).dblclick()
  await expect(page.getByRole('button', { name: '昵称' })).toContainText('小岚')
  // A second step back would have left this page as well.
  await expect(page).toHaveURL(/personalInformation/)
})

test('a new mobile number is sent once, with its code', async ({ page, service }) => {
  const sent: unknown[] = []
  // Listening from the start, it would also record a request set off by the early Enter below.
  page.on('request', request => request.url().includes('SelfMobileNo') && sent.push(request.postDataJSON()))
  await openApp(page)
  await signIn(page)
  await go(page, '/personalInformation')
  await page.getByText('绑定电话').click()
  await page.getByLabel('手机号').press('Enter') // nothing has been changed yet
  await page.getByLabel('手机号').fill('13900001111')
  await page.getByRole('button', { name: '获取验证码' }).click()
  // The countdown shows that the request for a code has been answered, so there is a code to look
  // up.
  await page.getByText('s后重发送').waitFor()
  const code = await service.codeFor('13900001111')
  await page.getByLabel('验证码').fill(code)
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByRole('button', { name: '绑定电话' })).toContainText('13900001111')
  // Exactly one body is expected: the Enter on the unchanged number must have sent nothing.
  expect(sent).toEqual([{ mobileNo: '13900001111', code, type: '' }])
})

test('signing out needs no service, and no step back shows the session again', async ({ page, service }) => {
  await openApp(page)
  await signIn(page)
  await page.getByRole('button', { name: '店铺' }).click()
  await page.getByRole('button', { name: '设置' }).click()
  // With such a delay, the login page can appear in time only if signing out does not wait for an
  // answer.
  await service.mode({ delay: 20_000 })
  await page.getByRole('button', { name: '退出登录' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page).toHaveURL(/login/)
  // The delay is lifted before the step back, so a slow service cannot be what keeps the session
  // off the screen.
  await service.mode({ delay: 0 })
  await page.goBack()
  await expect(page).toHaveURL(/login/)
  await expect(page.getByRole('heading', { name: '欢迎登录岚络会员' })).toBeVisible()
})

test('a single shop changes its post by a tap on the menu, never by drawing it', async ({ page }) => {
  const workingAs = () => page.evaluate(() => localStorage.getItem('user.manageType'))
  await openApp(page)
  await signIn(page, { tenantName: '岚络餐饮体验店', username: 'canyin', password: 'abc123' })
  await go(page, '/my')
  await expect(page.getByRole('button', { name: '营业时间' })).toBeVisible()
  // This value is read once without retrying, so the button is awaited first: it has been drawn by
  // now, and the post must still be unchanged.
  expect(await workingAs()).toBe('tenant')
  await page.getByRole('button', { name: '营业时间' }).click()
  // The address is awaited before the second reading, so the tap has taken effect by then.
  await expect(page).toHaveURL(/businessHours/)
  expect(await workingAs()).toBe('shop')
})

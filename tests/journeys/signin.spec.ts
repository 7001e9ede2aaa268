/*
 * Walks the ways into the app beside the plain password: binding a WeChat user, replacing a
 * forgotten password and registering an enterprise. Where a code is needed, it is fetched from
 * `service` once the screen counts down. Each journey goes on until the account proves usable, be
 * it by reaching the home page, by signing in with the new password or by using the first
 * settings.
 */
import { expect, go, openApp, OWNER, signIn, test } from './app'

const { tenantName, username: mobileNo } = OWNER

test('an unknown WeChat user binds an account, and is let in at once the next time', async ({ page, service }) => {
  // Stops after the consent, because what follows differs: the first time the binding form, the
  // second time the home page.
  const signInByWechat = async () => {
    await openApp(page, '/phone.html')
    await page.getByPlaceholder('请输入企业名').fill(tenantName)
    await page.getByRole('button', { name: '微信登录' }).click()
    await page.getByRole('button', { name: '同意并登录' }).click()
  }
  await signInByWechat()
  await expect(page.getByText('微信授权成功!')).toBeVisible()
  await page.getByPlaceholder('请输入手机号').fill(mobileNo)
  await page.getByRole('button', { name: '获取验证码' }).click()
  // The countdown shows that a code was requested. Asking the service for it earlier could find
  // none.
  await expect(page.getByText('s后重发送')).toBeVisible()
  await page.getByPlaceholder('请输入验证码').fill(await service.codeFor(mobileNo))
  await page.getByRole('button', { name: '绑定' }).click()

  // Whoever reads the policy first comes back to the question.
  const consent = page.getByRole('dialog')
  await consent.getByText('《用户协议》').click()
  await expect(page.getByRole('heading', { name: '用户协议', exact: true })).toBeVisible()
  await page.getByRole('button', { name: '返回' }).first().click()
  await consent.getByRole('button', { name: '同意并登录' }).click()
  await expect(page).toHaveURL(/home/)

  // Removes the session from the device, so that the second sign-in has to rest on the binding
  // that the service remembers.
  await page.evaluate(() => localStorage.clear())
  await signInByWechat()
  await expect(page).toHaveURL(/home/)
})

test('a forgotten password is replaced by an SMS code', { tag: '@old' }, async ({ page, service }) => {
  await openApp(page)
  await page.getByRole('link', { name: '忘记密码' }).click()
  await page.getByRole('heading', { name: '修改密码' }).waitFor()
  await page.getByPlaceholder('请输入企业名').fill(tenantName)
  await page.getByPlaceholder('请输入手机号').fill('138-0013-8000') // as some phones write it, others with blanks
  await page.getByRole('button', { name: '获取验证码' }).click()
  await expect(page.getByText('s后重发送')).toBeVisible()
  // The code is looked up under `mobileNo`, so the number typed with dashes must have reached the
  // service without them.
  await page.getByPlaceholder('请输入验证码').fill(await service.codeFor(mobileNo))
  await page.getByPlaceholder('新密码').fill('new-123')
  await page.getByRole('button', { name: '确认提交' }).click()
  await expect(page).toHaveURL(/login/)
  await signIn(page, { ...OWNER, password: 'new-123' })
})

test('a new enterprise signs up, takes money and sets itself up at once, although a field was tapped before and a policy read', async ({
  page,
}) => {
  await openApp(page)
  // A complaint about the field that is left would move the button away from under the finger.
  await page.getByPlaceholder('请输入手机号/登录账号').tap()
  await page.getByRole('button', { name: '注册账号' }).tap()
  await page.getByPlaceholder('请输入企业名(必填)').fill('青禾小馆')
  await page.getByPlaceholder('手机号(必填)').fill('13712345678')
  await page.getByPlaceholder('请输入密码(必填)').fill('abc123')
  await page.getByRole('button', { name: '确认注册' }).click()
  await page.getByText('请您详阅').getByText('《隐私政策》').click()
  await page.waitForURL(/htmlTextSHow/)
  await page.goBack() // closes nothing of the form beneath
  await page.getByRole('button', { name: '同意并登录' }).click()
  await expect(page.getByText('开通成功')).toBeVisible()
  await expect(page).toHaveURL(/home/)
  // A new enterprise has no sales yet, so the home page must show zero and not fail for want of
  // data.
  await expect(page.getByText('共计0笔')).toBeVisible()
  await page.getByRole('button', { name: '快速收款' }).click()
  await expect(page.getByText('消费总价')).toBeVisible()
  // Pairs of a settings page and the switch on it. Each switch has to be usable with nothing set
  // up beforehand.
  for (const [path, name] of [
    ['/memberLevel', '是否开启会员等级'],
    ['/evaluateList', '五星好评自动显示'],
  ]) {
    await go(page, path)
    await page.getByRole('switch', { name }).click()
    await expect(page.getByRole('switch', { name })).toBeChecked()
  }
})

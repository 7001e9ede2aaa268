/*
 * Checks that stepping back undoes one thing at a time, and that failures leave what was typed
 * alone. `page.goBack()` plays the back key: it should close whatever lies over a screen first,
 * and leave the screen only when nothing does. After each step the tests look at the address or at
 * a field's value, which shows whether the form beneath survived.
 */
import { expect, go, hold, openApp, signIn, test } from './app'

test.describe(() => {
  // The browser logs each failed request as an error, and the `console` fixture fails a test on
  // errors that are not expected here.
  test.use({ expectedErrors: /Failed to load resource/ })

  test('neither a lost network nor maintenance empties a form, and the back key closes the message over it', async ({
    page,
    context,
    service,
  }) => {
    await openApp(page)
    await signIn(page)
    await go(page, '/modifyNickName')
    const name = page.getByPlaceholder('请输入昵称')
    await name.fill('小美')
    await context.setOffline(true)
    await expect(page.getByText('暂无网络')).toBeVisible()
    await context.setOffline(false)
    await expect(page.getByText('暂无网络')).toBeHidden()

    await service.mode({ maintenance: true })
    await page.getByRole('button', { name: '保存' }).click()
    await expect(page.getByText('系统维护中，请稍后再试...')).toBeVisible()
    // Maintenance ends, but calls under /api/ now fail. So the refresh can take the maintenance
    // message away, while the next save runs into an ordinary error.
    await service.mode({ maintenance: false, fail: '/api/' })
    await page.getByRole('button', { name: '刷新' }).click()
    await expect(page.getByText('系统维护中，请稍后再试...')).toBeHidden()
    await expect(name).toHaveValue('小美')

    await page.getByRole('button', { name: '保存' }).click()
    await expect(page.getByRole('alertdialog')).toBeVisible()
    // The message lies over the form, so this step may close only the message; the name checked
    // below shows that the form is still there.
    await page.goBack()
    await expect(page.getByRole('alertdialog')).toBeHidden()
    await expect(name).toHaveValue('小美')
  })
})

test.describe(() => {
  test.use({ expectedErrors: /Failed to load resource|LostFile|\.js: / })

  test('a screen whose script was lost once opens at the next tap', async ({ page }) => {
    await openApp(page)
    await signIn(page)
    // Only the first request for the script is cut off, so the second tap can succeed if the app
    // really asks for it again. The route must be set before the screen is first opened.
    await page.route('**/assets/AboutUs-*.js', route => route.abort(), { times: 1 })
    await go(page, '/setting')
    await page.getByText('关于我们').click()
    await expect(page.getByText('页面加载失败，请检查网络后重试')).toBeVisible()
    await page.getByRole('button', { name: '确定' }).click()
    await page.getByText('关于我们').click()
    await expect(page.getByRole('heading', { name: '关于我们' })).toBeVisible()
  })
})

test('the back key closes a picker or a question, and only then leaves the form', async ({ page }) => {
  await openApp(page)
  await signIn(page)
  await go(page, '/clerk')
  await page.getByRole('button', { name: '添加店员' }).click()
  await page.getByPlaceholder('请输入名称').fill('小美')
  await page.getByPlaceholder('请选择岗位').click()
  await expect(page.getByRole('button', { name: '确认' })).toBeVisible()
  // The first step back closes the picker and keeps the typed name; the second one, below, leaves
  // the form.
  await page.goBack()
  await expect(page.getByRole('button', { name: '确认' })).toBeHidden()
  await expect(page.getByPlaceholder('请输入名称')).toHaveValue('小美')
  await page.goBack()
  await expect(page).toHaveURL(/clerk$/)

  await page.getByRole('button', { name: '编辑' }).last().click()
  await page.getByRole('button', { name: '删除' }).click()
  await expect(page.getByRole('dialog')).toBeVisible()
  await page.goBack()
  await expect(page.getByRole('dialog')).toBeHidden()
  await expect(page).toHaveURL(/editClerk/)
  await page.getByRole('button', { name: '返回' }).click()
  // The pattern respects case, so an address ending in "editClerk" would not pass for the list.
  await expect(page).toHaveURL(/clerk$/)
})

test('the back key neither hides a running update nor leaves the form beneath it', async ({ page, service }) => {
  // Set before the app is opened, so that it finds the update when it starts.
  await service.mode({ update: 'optional' })
  await openApp(page, '/phone.html')
  await signIn(page)
  await go(page, '/modifyNickName')
  // Keeps the download unfinished, so the progress bar stays for as long as the test presses back.
  // It must be in place before the update is started.
  const { letGo } = await hold(page, '**/api/file/getFileByPath*')
  await page.getByRole('button', { name: '立即升级' }).click()
  const bar = page.locator('.van-progress')
  await expect(bar).toBeVisible()
  for (let press = 0; press < 2; press++) {
    await page.goBack()
    await expect(page).toHaveURL(/modifyNickName$/)
    await expect(bar).toBeVisible()
  }
  // Only now can the download end, after which the simulated phone reports that the app has quit.
  letGo()
  await expect(page.getByText('应用已退出')).toBeAttached()
})

test('two taps on a picker step back once, to the form beneath it', async ({ page }) => {
  await openApp(page)
  await signIn(page)
  await go(page, '/businessCardprinting')
  await page.getByRole('button', { name: '储值卡' }).click()
  await page.getByText('请选择持有会员卡').click()
  const face = page.getByRole('button', { name: '卡面', exact: true }).first()
  // Both clicks run in one script call, so Vue cannot redraw between them and the second still
  // hits the button. A double click by mouse could come too late for that.
  await face.evaluate((button: HTMLElement) => [button, button].forEach(one => one.click()))
  await expect(face).toBeHidden()
  // The form's own complaint about the missing amount proves that the form is still open; a second
  // step back would have left it.
  await page.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('请输入充值金额')).toBeVisible()
})

test('one step back leaves a screen that a link has opened before all addresses were known', async ({ page }) => {
  await openApp(page)
  await go(page, '/aboutUs')
  await expect(page.getByRole('heading', { name: '关于我们' })).toBeVisible()
  // A single step must reach the sign-in page, so opening the link may add only one entry to the
  // history.
  await page.goBack()
  await expect(page).toHaveURL(/login$/)
})

/*
 * Covers how the app starts and how it recovers: consent, the guide, notifications and links from
 * the phone, outages, lost files and sessions that are over. Faults are made with routes that
 * abort or answer wrongly, with `service.mode` and by taking the context offline, and are lifted
 * at a chosen step to see the app carry on. Where a session has to survive the fault, the sign-in
 * comes before it.
 */
import { expect, go, openApp, OWNER, signIn, swipe, test } from './app'

test('a password sign-in asks for consent, and the way back does not return to it', async ({ page }) => {
  await openApp(page)
  await page.getByPlaceholder('请输入企业名').fill(OWNER.tenantName)
  await page.getByPlaceholder('请输入手机号/登录账号').fill(OWNER.username)
  await page.getByPlaceholder('请输入密码').fill(OWNER.password)
  await page.getByRole('button', { name: '立即登录' }).click()
  await page.getByRole('button', { name: '不同意' }).click()
  await expect(page).toHaveURL(/login/)
  // Nothing is typed again: after a refusal the fields must still hold what was entered.
  await page.getByRole('button', { name: '立即登录' }).click()
  await page.getByRole('button', { name: '同意并登录' }).click()
  await expect(page).toHaveURL(/home/)

  await page.reload() // the session is on the device now
  await expect(page.getByRole('button', { name: '今日' })).toHaveAttribute('aria-current', 'page')
})

test('the guide lets a newcomer try the app with one tap', async ({ page }) => {
  await page.goto('/')
  // Three swipes to the left lead from the first slide to the fourth.
  for (let slide = 1; slide < 4; slide++) await swipe(page.locator('#app .guide__slides'), { x: -300 })
  await page.getByRole('button', { name: '无需账号 体验一下' }).click()
  await page.getByRole('button', { name: '餐饮' }).click()
  await expect(page).toHaveURL(/home/)
})

test.describe('on a desk', () => {
  test.use({ viewport: { width: 1280, height: 720 }, hasTouch: false, isMobile: false })

  test('the guide is turned by mouse, wheel and keys, and ends with a way on', async ({ page }) => {
    await page.goto('/')
    const heading = (text: string) => page.locator('#app').getByRole('heading', { name: text })
    // Puts the pointer on the first slide, where the drag then begins.
    await heading('会员与卡，一眼看清').hover()
    await page.mouse.down()
    await page.mouse.move(300, 300, { steps: 5 })
    await page.mouse.up()
    // A ratio of 1 asks for the whole heading to be in view, so a slide that stopped halfway does
    // not pass.
    await expect(heading('收款扫一下就好')).toBeInViewport({ ratio: 1 })
    await page.waitForTimeout(250) // at once, the wheel would belong to the same move
    await page.mouse.wheel(0, 100)
    await expect(heading('订单与预约不漏单')).toBeInViewport({ ratio: 1 })
    await page.keyboard.press('ArrowRight')
    const signIn = page.getByRole('button', { name: '登录' })
    await expect(signIn).toBeInViewport({ ratio: 1 })
    await page.keyboard.press('Tab')
    // The outline shows that Tab went to the button on the current slide and that the focus can be
    // seen. Enter then has to press that button.
    await expect(signIn).toHaveCSS('outline-style', 'solid')
    await page.keyboard.press('Enter')
    await expect(page).toHaveURL(/login/)
  })
})

test('a notification that has started the app opens on top of the home tab', async ({ page, service }) => {
  await openApp(page, '/phone.html')
  await signIn(page)
  // Slows the service down, so that the notification comes while the app is still asking for its
  // session.
  await service.mode({ delay: 500 })
  const session = page.waitForRequest(/queryLoginInfo/)
  await page.goto('/phone.html')
  // Waits only until the question is sent, not for its answer. The notification must not get lost
  // in between.
  await session
  await page.evaluate(() => window.phone.notify('serviceReminder'))
  await page.getByText('通知：serviceReminder').click()
  await expect(page).toHaveURL(/serviceReminderList/)
  // The home page must lie beneath the reminders, although the notification came before it was
  // reached.
  await page.goBack()
  await expect(page).toHaveURL(/home/)
})

test('who looks at a notification finds the form as it was left', async ({ page }) => {
  await openApp(page, '/phone.html')
  await signIn(page)
  await go(page, '/clerk')
  await page.getByRole('button', { name: '添加店员' }).click()
  await page.getByLabel('名称').fill('周琪')
  await page.evaluate(() => window.phone.notify('serviceReminder'))
  await page.getByText('通知：serviceReminder').click()
  await expect(page).toHaveURL(/serviceReminderList/)
  await page.goBack()
  await expect(page.getByLabel('名称')).toHaveValue('周琪')

  // This time the form itself is left by going back, which ends its draft. The next one has to be
  // empty.
  await page.goBack()
  await page.getByRole('button', { name: '添加店员' }).click()
  await expect(page.getByLabel('名称')).toHaveValue('')
})

test('the owner of a single shop saves the dish that she was changing when a member’s card has opened the till', async ({
  page,
}) => {
  await openApp(page, '/phone.html')
  await signIn(page, { ...OWNER, tenantName: '岚络餐饮体验店', username: 'canyin' })
  await go(page, '/goodsManage')
  await page.getByText('美式咖啡').first().click()
  const name = page.getByPlaceholder('请输入商品名称')
  await name.fill('冰美式')
  // The link opens the till on top of the unsaved dish.
  await page.evaluate(() => window.phone.link('/hx'))
  await expect(page.getByText('消费总价')).toBeVisible() // which only the shop's post may take
  await page.goBack()
  await expect(name).toHaveValue('冰美式')
  // Saving must still work after the till has made the app use the shop's post in between.
  await page.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('修改商品成功')).toBeVisible()
})

test.describe('when the service or the network is gone', () => {
  // The browser reports each failed file in its own words: as a resource, a module script or a
  // dynamic import. The pattern admits all three.
  test.use({ expectedErrors: /Failed to (load (resource|module script)|fetch dynamically imported module)/ })

  test('an outage at start keeps the session and ends with the first try that succeeds', async ({ page, service }) => {
    await openApp(page)
    await signIn(page)
    const proxy = '**/api/queryLoginInfo*'
    // An error status with a page of HTML in place of JSON must count as an outage, not as the end
    // of the session.
    await page.route(proxy, route => route.fulfill({ status: 524, body: '<h1>A timeout occurred</h1>' }))
    await page.goto('/')
    await expect(page.getByText('系统维护中，请稍后再试...')).toBeVisible()
    await page.unroute(proxy)
    // The second kind of outage is announced by the service itself, so the route had to be removed
    // first to let the request through.
    await service.mode({ maintenance: true })
    await page.goto('/')
    await expect(page.getByText('系统维护中，请稍后再试...')).toBeVisible()
    await page.goBack() // the phone's own step back tries again too, and stays
    await expect(page.getByText('系统检测中')).toBeVisible()
    // The check has to end as well as begin. As maintenance goes on, it leaves the user on this
    // screen.
    await expect(page.getByText('系统检测中')).toBeHidden()
    await service.mode({ maintenance: false })
    await page.getByRole('button', { name: '刷新' }).click()
    // Reaching the home page without signing in shows that the session was kept through both
    // outages.
    await expect(page).toHaveURL(/home/)
  })

  test('a lost network shows its screen, and the returning one leads back at once', async ({ page, context }) => {
    await openApp(page)
    await signIn(page)
    await page.goto('/', { waitUntil: 'networkidle' }) // the screen for this case comes along with the first one
    await context.setOffline(true)
    await expect(page.getByText('暂无网络')).toBeVisible()
    await page.goBack()
    await expect(page.getByText('暂无网络')).toBeVisible()
    // Nothing is tapped after this: the return of the network alone has to lead back.
    await context.setOffline(false)
    await expect(page).toHaveURL(/home/)
  })

  test('who has begun to type is not thrown back because a file of the start came only later', async ({ page }) => {
    // Lets the five seconds below pass at once for whatever timer watches over the start.
    await page.clock.install()
    await page.route('**/assets/rolldown-runtime-*', route => route.abort(), { times: 1 })
    await openApp(page)
    const name = page.getByPlaceholder('请输入企业名')
    await name.fill('岚络')
    await page.clock.fastForward('00:05')
    await page.waitForTimeout(500) // a page that loads anew is still there for a moment
    // A page loaded anew would show an empty field.
    await expect(name).toHaveValue('岚络')
  })

  test('a home tab whose script was lost once on its way comes, or says how it will @old', async ({ page }) => {
    await openApp(page)
    await signIn(page)
    let asked = 0 // by hand, for an old browser forgets what it asks while a route ends by itself
    // `asked++` gives 0 for the first request, which is aborted, and a higher number for those
    // after it, which go through.
    await page.route('**/assets/later-*.js', route => (asked++ ? route.continue() : route.abort()))
    await page.goto('about:blank')
    await page.goto('/')
    const home = page.locator('#app').getByText('经营流水', { exact: true })
    // Older browsers keep the loss until the page is loaded anew.
    const again = page.getByRole('button', { name: '确定' })
    // Either the tab comes by itself or the question does. Waiting for whichever is first lets one
    // test serve both kinds of browser.
    await home.or(again).waitFor()
    if (await again.isVisible()) await again.click()
    await expect(home).toBeVisible()
  })

  test('a home tab that cannot be loaded leaves the session alone and is tried again, once there is a network', async ({
    page,
    context,
  }) => {
    await openApp(page)
    await signIn(page)
    for (const address of ['/', '/#/home']) {
      await page.route('**/assets/later*', route => route.abort())
      // From a blank page the app really starts anew. Going straight to an address that differs
      // only behind the # would merely move within the running app.
      await page.goto('about:blank')
      await page.goto(address)
      await expect(page.getByText('页面加载失败，请检查网络后重试')).toBeVisible()
      await page.unroute('**/assets/later*')
      // In the first round the retry is made without a network, so the app has to hold out until
      // it is back. In the second it is online throughout, and only the files had been missing.
      await context.setOffline(address === '/')
      await page.getByRole('button', { name: '确定' }).click()
      await page.waitForTimeout(500) // a browser's error page would be there by then
      expect(page.url()).toContain('#/')
      await context.setOffline(false)
      await expect(page.locator('#app').getByText('经营流水', { exact: true })).toBeVisible()
    }
  })

  test('a screen that went with the last release opens once the app was loaded anew, and not before somebody agrees', async ({
    page,
  }) => {
    await openApp(page)
    await signIn(page)
    await page.route('**/assets/renderer-*', route => route.fulfill({ status: 404 }))
    await page.getByText('统计图表').click()
    // Only one part of a screen is lost here. Declining must leave the app usable, as the way to
    // the settings shows.
    await page.getByRole('button', { name: '稍后再说' }).click()
    await go(page, '/setting')
    const about = page.getByText('关于我们')
    await about.waitFor()
    await page.route('**/assets/*', route => route.fulfill({ status: 404 }))
    await about.click()
    await page.getByRole('button', { name: '稍后再说' }).click()
    // The screen stays where it was, for without consent the app must neither load anew nor move
    // on.
    await expect(page).toHaveURL(/setting$/)
    // Many a server answers its start page for whatever it does not have.
    await page.route('**/assets/*', route => route.fulfill({ contentType: 'text/html', body: '<title>岚络</title>' }))
    // The route added last is asked first, so the files now come with status 200 and HTML as their
    // content, and no longer as 404.
    await about.click()
    await page.getByRole('heading', { name: '应用已更新' }).waitFor()
    const start = page.waitForResponse('**/assets/start-*')
    await page.getByRole('button', { name: '重新加载' }).click()
    await start // which the release, half-way, does not have yet
    // Removes both routes for this pattern. The start file has failed once by now, so the app must
    // try again by itself to get any further.
    await page.unroute('**/assets/*')
    await expect(page.getByRole('heading', { name: '关于我们' })).toBeVisible()
    // The reload must also keep the way back: the settings lie beneath the screen that was asked
    // for.
    await page.getByRole('button', { name: '返回' }).click()
    await expect(page.getByRole('heading', { name: '设置' })).toBeVisible()
  })
})

test('whoever finds the session over at the till sees the sign-in page, and no message about the till', async ({
  page,
}) => {
  await openApp(page)
  for (const till of ['/fastAddPipeline', '/goodsListNew?orderId=1']) {
    // Each round ends with the session over, so the next till needs a new sign-in.
    await signIn(page, { ...OWNER, username: '13800138003' })
    // Replaces the stored token while the app is running, so it believes in its session until the
    // service refuses it.
    await page.evaluate(() => localStorage.setItem('token', 'over'))
    await go(page, till)
    await expect(page.getByRole('button', { name: '立即登录' })).toBeVisible()
    // An answer still on its way could bring up a message later. Only when the network is quiet
    // does its absence mean something.
    await page.waitForLoadState('networkidle')
    await expect(page.getByRole('alertdialog')).toBeHidden()
  }
})

test('a session that the service no longer knows ends on the sign-in page', async ({ page, request }) => {
  await openApp(page)
  await signIn(page)
  await page.evaluate(() => localStorage.setItem('learningGuidance', 'true')) // which `openApp` has skipped
  // Makes the service forget its sessions, while the device still holds a token for one.
  await request.post('/standin/reset')
  await page.goto('/')
  await expect(page).toHaveURL(/login/)
  expect(await page.evaluate(() => localStorage.getItem('token'))).toBeNull()
  // With the token gone, asking for the home page directly must lead to the sign-in page as well.
  await go(page, '/home')
  await expect(page).toHaveURL(/login/)
})

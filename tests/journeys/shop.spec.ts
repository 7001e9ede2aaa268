/*
 * Edits shops and the enterprise through their forms and checks what is sent, what the lists show
 * and what stays in the fields while the user visits a map or a preview. Where the exact data
 * matter, the test answers the requests itself; elsewhere it saves through the service and looks
 * at the result. The last two tests concern the drawing of the page: buttons above a keyboard, and
 * long lists.
 */
import { expect, go, openApp, OWNER, signIn, test } from './app'

test('a new shop keeps what was typed while its place is chosen on the map', async ({ page }) => {
  await openApp(page, '/phone.html')
  await signIn(page)
  await go(page, '/store')
  await page.getByRole('button', { name: '创建门店' }).click()
  await page.getByPlaceholder('请输入店名').fill('三里屯店')
  await page.getByPlaceholder('请输入店长').fill('李雷')
  await page.getByPlaceholder('请输入电话').fill('010-65058888')

  await page.getByText('请输入地址').click()
  await page.getByPlaceholder('搜索地点').fill('咖啡馆')
  await page.getByPlaceholder('搜索地点').press('Enter')
  await page.getByRole('button', { name: '文昌路咖啡馆' }).first().click()
  // The map has replaced the form meanwhile, so the name must have been kept somewhere until the
  // place was chosen.
  await expect(page.getByPlaceholder('请输入店名')).toHaveValue('三里屯店')

  const saved = page.waitForRequest('**/api/addShopInfo')
  await page.getByRole('button', { name: '保存' }).dblclick()
  // The longitude goes out as text with exactly seven decimals, as in 116.3974280. A number would
  // lose the zero at the end.
  expect((await saved).postDataJSON()).toMatchObject({ longitude: expect.stringMatching(/^116\.\d{7}$/) })
  // Counts one entry although the save button was tapped twice.
  await expect(page.getByRole('button', { name: /三里屯店\s*文昌路咖啡馆/ })).toHaveCount(1)

  await page.getByRole('button', { name: '创建门店' }).click()
  // The draft that survived the map must end with the save, or the next new shop would start with
  // the old name.
  await expect(page.getByPlaceholder('请输入店名')).toHaveValue('')
})

test('an edited shop goes back whole, with a name too long to be typed, and what it lacks stays absent', async ({
  page,
}) => {
  const shopName = '青禾小馆餐饮管理有限公司国贸商城店'
  const shop = { id: '7', shopName, shopDirector: '王小美', contact: '13800138001', status: 'normal' }
  // Fields that the test never edits but that have to return with the shop. The & and = would
  // break the value apart if it travelled through a query without being encoded.
  const unseen = { memberCode: 'a&b=c', createdDate: 1700000000000 }
  await page.route('**/api/queryShopListData', route =>
    route.fulfill({ json: { code: 200, data: [{ ...shop, ...unseen, address: null }] } }),
  )
  await page.route('**/api/addShopInfo', route => route.fulfill({ json: { code: 200 } }))
  await openApp(page)
  await signIn(page)
  await go(page, '/store')
  await page.getByRole('button', { name: shopName }).click()
  await page.getByPlaceholder('请输入店长').fill('韩梅梅')
  const saved = page.waitForRequest('**/api/addShopInfo')
  await page.getByRole('button', { name: '保存' }).click()
  // `toEqual` also fails on keys too many, so the address that came as null must be left out, not
  // sent as null or as empty text.
  expect((await saved).postDataJSON()).toEqual({
    ...shop,
    ...unseen,
    shopDirector: '韩梅梅',
    createdDate: '1700000000000', // as a route's query carries it
  })
  await expect(page).toHaveURL(/store$/)
})

test('a shop edits itself only, and its session knows the new name', async ({ page }) => {
  await openApp(page)
  await signIn(page, { ...OWNER, username: '13800138003' })
  await go(page, '/store')
  await page.getByRole('button', { name: '五道口店' }).click()
  // A shop account may see the other shop in the list, but tapping it brings this message instead
  // of the form.
  await expect(page.getByText('门店账号只能修改本店信息！')).toBeVisible()
  await page.getByRole('button', { name: '确定' }).click()
  await page.getByRole('button', { name: '国贸店' }).click()
  await page.getByPlaceholder('请输入店名').fill('国贸二店')
  await page.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('门店信息修改成功！')).toBeVisible()
  // The name has to change in the stored session too, not just in the list.
  expect(await page.evaluate(() => localStorage.getItem('shop.info'))).toContain('国贸二店')
})

test('an only shop that the enterprise renames has the new name when its owner works in it', async ({ page }) => {
  await openApp(page)
  await signIn(page, { tenantName: '岚络餐饮体验店', username: 'canyin', password: 'abc123' })
  await go(page, '/store')
  await page.getByRole('button', { name: '餐饮体验店 国贸商城' }).click()
  await page.getByPlaceholder('请输入店名').fill('胡同小馆')
  await page.getByRole('button', { name: '保存' }).click()
  await expect(page).toHaveURL(/store$/)
  await go(page, '/my')
  // From here the owner works in the shop itself. The record stored for it must have the name
  // given by the enterprise just before.
  await page.getByRole('button', { name: '营业时间' }).click()
  expect(await page.evaluate(() => localStorage.getItem('shop.info'))).toContain('胡同小馆')
})

test('the enterprise is previewed as saved, while its form keeps the edits', async ({ page }) => {
  await openApp(page)
  await signIn(page)
  await go(page, '/businessManagement')
  await page.getByPlaceholder('请输入企业介绍').fill('新的介绍')
  await page.getByRole('button', { name: '预览' }).click()
  // The preview shows the saved text, not the one just typed, which is still waiting in the form.
  await expect(page.getByText('一张会员卡，三家门店通用')).toBeVisible()
  await page.getByRole('button', { name: '返回' }).click()
  await expect(page.getByPlaceholder('请输入企业介绍')).toHaveValue('新的介绍')

  await page.getByText('国贸商城').click()
  await page.getByPlaceholder('搜索地点').fill('酒店') // the only way without a position
  await page.getByPlaceholder('搜索地点').press('Enter')
  await page.getByRole('button', { name: '友谊路酒店' }).first().click()
  await page.getByRole('button', { name: '提交' }).dblclick()
  await expect(page).toHaveURL(/home$/)
  await go(page, '/businessManagementPreview')
  await expect(page.getByText('新的介绍')).toBeVisible()
  await expect(page.getByText('友谊路酒店')).toBeVisible()
})

test('a form that two quick taps have opened on a slow network outlives its picker', async ({ page }) => {
  await openApp(page)
  await signIn(page)
  await go(page, '/store')
  // Holds each style sheet back for half a second, so that the second tap falls while the first is
  // still loading the form.
  await page.route('**/*.css', async route => {
    await new Promise(resolve => setTimeout(resolve, 500))
    await route.continue()
  })
  await page.getByRole('button', { name: '创建门店' }).dblclick()
  await page.getByPlaceholder('请输入店名').fill('三里屯店')
  await page.waitForTimeout(600) // both loads are over
  await page.getByText('请输入地址').click()
  await expect(page).toHaveURL(/mapSelection/)
  // A single step back from the map must reach the form with its text, whichever of the two taps
  // opened it.
  await page.goBack()
  await expect(page.getByPlaceholder('请输入店名')).toHaveValue('三里屯店')
})

test('bottom buttons make room for the keyboard', async ({ page }) => {
  await openApp(page, '/phone.html')
  await signIn(page)
  await go(page, '/businessManagement')
  const submit = page.getByRole('button', { name: '提交' })
  await expect(submit).toBeVisible()
  // Taking 300 pixels off the height imitates an open keyboard. The button must give way then and
  // return with the full height.
  await page.setViewportSize({ width: 375, height: 512 })
  await expect(submit).toBeHidden()
  await page.setViewportSize({ width: 375, height: 812 })
  await expect(submit).toBeVisible()
})

test('a long list is drawn as far as the user has come, down to its last row', async ({ page }) => {
  const shops = Array.from({ length: 200 }, (_, at) => ({ id: String(at), shopName: `${at}号店`, status: 'normal' }))
  await page.route('**/api/queryShopListData', route => route.fulfill({ json: { code: 200, data: shops } }))
  await openApp(page)
  await signIn(page)
  await go(page, '/selectShop')
  const rows = page.getByRole('checkbox')
  await expect(rows.first()).toBeVisible()
  // `count` does not wait, hence the check for the first row before it. Fewer than 100 of the 200
  // rows may be drawn at the start.
  expect(await rows.count()).toBeLessThan(100)
  // Each round scrolls to the last row drawn so far, which makes the list draw more. `rows.last()`
  // is looked up anew every time, and the short timeout inside lets the next round start soon.
  await expect(async () => {
    await rows.last().scrollIntoViewIfNeeded()
    await expect(rows).toHaveCount(200, { timeout: 100 })
  }).toPass()
  // With all 200 rows drawn, this is the real end of the list, which must react like any other
  // row.
  await rows.last().click()
  await expect(rows.last()).toBeChecked()
})

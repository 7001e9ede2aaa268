/*
 * Follows posts and their rights through the management screens, from granting and renaming to
 * handing them out to clerks. `beforeEach` opens the app and signs in, so each journey starts with
 * a session. Several journeys put something in the way, such as a second page with the same form,
 * a double tap, a failed load or a late answer, and check what is kept in spite of it.
 */
import type { Page } from '@playwright/test'
import { expect, go, openApp, OWNER, signIn, test } from './app'

test.beforeEach(async ({ page }) => {
  await openApp(page)
  await signIn(page)
})

/**
 * Returns the locator and not a click, because the tests also double-click the button and check
 * whether it is enabled.
 */
const save = (page: Page) => page.getByRole('button', { name: '保存' })
const editPost = (page: Page, name: string) =>
  page.getByRole('article').filter({ hasText: name }).getByRole('button', { name: '编辑' }).click()

/**
 * Chooses one option in a picker and confirms it. `name` is used for the placeholder and for the
 * dialog's title, so it works only for fields where the two agree. The option is matched exactly,
 * lest a longer one that contains it be hit.
 */
async function pick(page: Page, name: string, option: string) {
  await page.getByPlaceholder(`请选择${name}`).click()
  const picker = page.getByRole('dialog', { name })
  await picker.getByRole('button', { name: option, exact: true }).click()
  await picker.getByRole('button', { name: '确认' }).click()
}

test('a right granted to a post appears in the menu of its clerk', async ({ page }) => {
  await go(page, '/position')
  await editPost(page, '实习生')
  await page.getByRole('tab', { name: '运营报表' }).click()
  await page.getByText('全部开启').click()
  await save(page).click()
  await expect(page.getByRole('article').filter({ hasText: '实习生' })).toContainText('权限：运营报表')

  await go(page, '/clerk')
  await page.getByRole('button', { name: '添加店员' }).click()
  await page.getByPlaceholder('请输入电话').fill('13700137000')
  await page.getByPlaceholder('请输入名称').fill('小新')
  await page.getByLabel('密码').fill('abc123')
  await pick(page, '门店', '国贸店')
  await pick(page, '岗位', '实习生')
  await save(page).click()
  await expect(page.getByRole('article').filter({ hasText: '小新' })).toContainText('国贸店 实习生')

  await go(page, '/login')
  // Only the user name is replaced, so the password typed for the new clerk above must be the one
  // in `OWNER`.
  await signIn(page, { ...OWNER, username: '13700137000' })
  await page.getByRole('button', { name: '店铺' }).click()
  await expect(page.getByText('运营报表')).toBeVisible()
  // Checked after the granted entry is visible, since a menu that is not drawn yet would pass as
  // well.
  await expect(page.getByText('岗位管理')).toBeHidden()
})

test('whoever renames the post they work under finds the new name in the menu', async ({ page }) => {
  await go(page, '/my')
  await expect(page.getByText('超级管理员')).toBeVisible()
  await go(page, '/position')
  await editPost(page, '超级管理员')
  await page.getByText('岗位名称').click()
  await page.getByPlaceholder('请输入岗位名称').fill('老板')
  await save(page).click()
  await expect(page).toHaveURL(/position$/)
  await go(page, '/my')
  await expect(page.getByText('老板')).toBeVisible()
})

test('two quick taps create one post and go back one screen', async ({ page }) => {
  await go(page, '/position')
  await page.getByRole('button', { name: '添加岗位' }).click()
  await page.getByPlaceholder('请输入岗位名称').fill('夜班')
  await page.getByText('全部开启').click()
  // If both taps counted, there would be two posts of this name, or a second step back would leave
  // the list.
  await save(page).dblclick()
  await expect(page).toHaveURL(/position/)
  await expect(page.getByRole('article').filter({ hasText: '夜班' })).toHaveCount(1)
})

test('a post that clerks hold is not deleted but leads to them', async ({ page }) => {
  await go(page, '/position')
  await editPost(page, '店长 国贸店')
  await page.getByRole('button', { name: '删除' }).click()
  // The post is still held by clerks, so the attempt to delete it ends in an offer to reassign
  // them, which opens their list.
  await page.getByRole('button', { name: '去分配' }).click()
  await expect(page.getByRole('article')).toHaveCount(2)

  // The shop that the list was opened for counts as chosen.
  await page.getByText('国贸店', { exact: true }).click()
  await page.getByRole('checkbox', { name: '望京' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('国贸店,望京SOHO旗舰概念体验中心店')).toBeVisible()
  await expect(page.getByRole('article')).toHaveCount(2)
})

test('a clerk whom somebody else has given another post keeps it', async ({ page, context }) => {
  const clerk = (phone: Page) => phone.getByRole('article').filter({ hasText: '李雷' })
  const other = await context.newPage()
  // The second page belongs to the same context and shares its storage, so it has the session
  // without signing in.
  await other.goto('/')
  // Both pages open the form before either saves. The first one therefore still holds the old post
  // when the other changes it.
  for (const phone of [page, other]) {
    await go(phone, '/clerk')
    await clerk(phone).getByRole('button', { name: '编辑' }).click()
  }
  await pick(other, '岗位', '店长')
  await save(other).click()
  await expect(clerk(other)).toContainText('国贸店 店长')
  // Saved without touching the post. If the form sent back the post it had loaded, the change made
  // on the other page would be undone.
  await save(page).click()
  await expect(clerk(page)).toContainText('国贸店 店长')
})

test('a post whose rights did not load keeps them', async ({ page, service }) => {
  const saves: string[] = []
  // Collects the requests that would change a post; the list must still be empty at the end.
  page.on('request', request => request.url().includes('updateStation') && saves.push(request.url()))
  await go(page, '/position')
  // Set before the post is opened, so that the query for its rights is the one to fail.
  await service.mode({ fail: '/api/queryAuthListByRole' })
  await editPost(page, '财务')
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('加载失败，点击重试')).toBeVisible()
  // With no rights loaded the form has nothing chosen. Saving must stop at the message, for an
  // empty choice would take from the post what it has.
  await save(page).click()
  await expect(page.getByText('请选择权限')).toBeVisible()
  expect(saves).toEqual([])
})

test('a late answer to a former number binds a new clerk to nobody', async ({ page }) => {
  // Does nothing until the route below is hit and puts its own `resolve` here. Calling it then
  // releases the held answer.
  let answerFirst = () => {}
  await page.route('**/queryAccountInfoByMobile?mobileNo=13800138001', async route => {
    await new Promise<void>(resolve => (answerFirst = resolve))
    await route.continue()
  })
  await go(page, '/addClerk')
  const number = page.getByPlaceholder('请输入电话')
  await number.fill('13800138001')
  // While the number is being looked up, saving is blocked. The next number is answered at once
  // and enables the button, although the first answer is still held.
  await expect(save(page)).toBeDisabled()
  await number.fill('13700137000')
  await expect(save(page)).toBeEnabled()
  // Registered before the release, so the late answer cannot slip by unnoticed.
  const late = page.waitForResponse(/13800138001/)
  answerFirst()
  await late
  await expect(page.getByPlaceholder('请输入名称')).toHaveValue('')

  await number.fill('13800138002')
  // A known number does fill in the name, which shows that the empty field above was not due to a
  // lookup that never works.
  await expect(page.getByPlaceholder('请输入名称')).toHaveValue('欧阳慕容·阿依古丽')
})

test('of two posts in a shop with a long name, the picker shows which is which', async ({ page }) => {
  // The role names differ only in their last two characters, so a name cut off at the end would
  // make the two look alike.
  const posts = ['早班', '晚班'].map(shift => ({
    userId: shift,
    shopId: '1',
    shopName: '三里屯太古里南区美食广场旗舰店',
    roleName: `前台收银兼仓管${shift}`,
  }))
  await page.route('**/queryAccountRoleList*', route => route.fulfill({ json: { code: 200, data: posts } }))
  await page.getByRole('button', { name: '店铺' }).click()
  await page.getByRole('button', { name: '超级管理员' }).click()
  const names = page.getByRole('dialog', { name: '切换岗位' }).getByText('前台收银')
  await expect(names).toHaveCount(2)
  // Text wider than its box has a `scrollWidth` above its `clientWidth`, which means that its end
  // is not shown.
  const cut = await names.evaluateAll(all => all.filter(name => name.scrollWidth > name.clientWidth).length)
  expect(cut).toBe(0)
})

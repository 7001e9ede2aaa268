import { expect, go, openApp, signIn, test } from './app'

test('the back key closes a picker or a question, and only then leaves the form', async ({ page }) => {
  await openApp(page)
  await signIn(page)
  await go(page, '/clerk')
  await page.getByRole('button', { name: '添加店员' }).click()
  await page.getByPlaceholder('请输入名称').fill('小美')
  await page.getByPlaceholder('请选择岗位').click()
  await expect(page.getByRole('button', { name: '确认' })).toBeVisible()
  await page.goBack()
  await expect(page.getByRole('button', { name: '确认' })).toBeHidden()
  await expect(page.getByPlaceholder('请输入名称')).toHaveValue('小美')
  await page.goBack()
  await expect(page).toHaveURL(/clerk$/)

  await page.getByRole('button', { name: '编辑' }).last().click()
  await page.getByRole('button', { name: '删除' }).click()
  await page.goBack()
  await expect(page.getByRole('dialog')).toBeHidden()
  await expect(page).toHaveURL(/editClerk/)
  await page.getByRole('button', { name: '返回' }).click()
  await expect(page).toHaveURL(/clerk$/)
})

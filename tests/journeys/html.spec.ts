/*
 * Checks what becomes of formatted text when the app shows it. All cases are sent as one made-up
 * answer of the update notes, read back from the page's DOM and compared in order. A link is then
 * followed to see that it opens outside the app.
 */
import { expect, go, openApp, signIn, test } from './app'

/**
 * Each case is the text given and, where it must change, the text expected. A single entry has to
 * come through unaltered.
 */
const CASES = [
  ['<h2>新</h2><p><font color="red">红</font><br><strong>粗</strong></p>'],
  ['<ul><li>一</li></ul><table border="1"><tbody><tr><td colspan="2">价</td></tr></tbody></table>'],
  ['<img alt="店" src="data:image/gif;base64,R0lGODlhAQABAAAAACw="><a href="https://a.example/b">官网</a>'],
  ['<p>甲</p><style>#app { display: none }</style>', '<p>甲</p>'],
  ['<form action="https://a.example"><p>密码</p><input name="p"><button>登录</button></form>', '<p>密码</p>登录'],
  ['<svg><a href="https://a.example">乙</a></svg><iframe src="https://a.example"></iframe>', ''],
  [
    '<img src="data:," onerror="document.body.remove()"><a href="javascript:alert(1)">丙</a>',
    '<img src="data:,"><a>丙</a>',
  ],
  ['<a href="data:text/html,丁" target="_top">丁</a>', '<a>丁</a>'],
  ['<div class="van-overlay" id="app" tabindex="0">戊</div>', '<div>戊</div>'],
  [
    '<p style="color: red; position: fixed; inset: 0; margin-top: -100vh; background-image: url(https://a.example)">己</p>',
    '<p style="color: red">己</p>',
  ],
  [`<p style="color: red; font-family: '{b}'">庚</p>`, '<p style="color: red">庚</p>'],
]

test('formatted text keeps its looks, but cannot take over the app, and its links leave it', async ({ page }) => {
  await openApp(page)
  await signIn(page)
  // The `<hr>` joins the cases and splits them again below, so no case may contain one itself.
  const description = CASES.map(([given]) => given).join('<hr>')
  const notes = { code: 200, data: [{ id: '1', versionNum: '9', description }], header: { 'X-Total-Page': '1' } }
  await page.route('**/updateHis/list*', route => route.fulfill({ json: notes }))
  await go(page, '/updateHis')

  const text = page.locator('.html-text')
  await expect(text).toContainText('己')
  const shown = (await text.innerHTML()).split('<hr>')
  // `??` keeps an empty string as an expectation, where `||` would fall back to the given text.
  expect(shown).toEqual(CASES.map(([given, clean]) => clean ?? given))

  // The route belongs to the context because the link opens a new page, whose first request a
  // route on `page` would not catch.
  await page.context().route('https://a.example/**', route => route.fulfill({ body: '' }))
  // Listening starts together with the click, so the popup cannot open unnoticed.
  const [outside] = await Promise.all([page.waitForEvent('popup'), text.getByText('官网').click()])
  await outside.waitForURL('https://a.example/b')
  await expect(page).toHaveURL(/updateHis/)
})

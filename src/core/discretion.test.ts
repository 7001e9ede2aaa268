/*
 * Checks that reports and recordings lose what could identify a customer and keep what helps to
 * find an error. Most cases pair an input with its cleaned form.
 */
import { expect, it } from 'vitest'
import { discreet, withoutLinks } from './discretion'

// The question stays whole because no slash comes before its "?", and the 13-digit number because
// only a run of exactly 11 digits can pass for a phone number.
it.each([
  ['an address', 'https://a.example/#/memberDetail?member=%7B%22phone%22', 'https://a.example/#/memberDetail'],
  ['a name with an apostrophe', "/#/card?name=O'Neil&key=1", '/#/card'],
  ['a sentence', 'GET "/api/x?id=1" failed, why?', 'GET "/api/x" failed, why?'],
  ['a question', '确定删除吗?是', '确定删除吗?是'],
  [
    'a tapped button',
    'div.row > button.icon[aria-label="删除 "张三""][type="button"]',
    'div.row > button.icon[type="button"]',
  ],
  ['a refusal', '会员13812345678不存在 1767295200000', '会员***不存在 1767295200000'],
  [
    'a record',
    { spans: [{ data: { url: '/a?b=1', 'http.query': 'b=1', 'query.b': '1', status: 200 } }], at: undefined },
    { spans: [{ data: { url: '/a', status: 200 } }], at: undefined },
  ],
])('%s is reported without what tells who it was', (_, report, clean) => expect(discreet(report)).toEqual(clean))

it('a recording keeps where links lead, but neither for whom nor what they dial', () => {
  const link = (href: string) => ({ tagName: 'a', attributes: { class: 'row', href }, childNodes: [] })
  // The first link stands both deep in the node tree and directly under `data`, so both depths are
  // checked.
  const recorded = (...links: string[]) => ({
    type: 2,
    data: { node: { childNodes: links.map(link) }, href: links[0] },
  })
  expect(withoutLinks(recorded('https://a.example/#/card?key=1', 'tel:0451-88881234'))).toEqual(
    recorded('https://a.example/#/card', 'tel:'),
  )
})

import { expect, it } from 'vitest'
import { withoutQueries } from './discretion'

it.each([
  ['an address', 'https://a.example/#/memberDetail?member=%7B%22phone%22', 'https://a.example/#/memberDetail'],
  ['a sentence', 'GET "/api/x?id=1" failed, why?', 'GET "/api/x" failed, why?'],
  ['a question', '确定删除吗?是', '确定删除吗?是'],
  [
    'a record',
    { spans: [{ data: { url: '/a?b=1', 'http.query': 'b=1', 'query.b': '1', status: 200 } }], at: undefined },
    { spans: [{ data: { url: '/a', status: 200 } }], at: undefined },
  ],
])('%s is reported without its queries', (_, report, clean) => expect(withoutQueries(report)).toEqual(clean))

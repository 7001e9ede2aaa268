import { expect, it } from 'vitest'
import { parseShareLink } from './shareLink'

it.each<[string, Record<string, string> | undefined]>([
  ['share?{"shareId":"a1","partnerTenantId":7}', { shareId: 'a1', partnerTenantId: '7' }],
  ['share?{"shareId":"a1"}?from=chat', { shareId: 'a1' }],
  ['share?{"shareId":"a1","path":["/x"],"query":{"a":1},"on":true}', { shareId: 'a1' }],
  ['share?["a1"]', undefined],
  ['share?{"shareId":', undefined],
  ['share', undefined],
  ['Share?{"shareId":"a1"}', undefined],
  ['dear share?{"shareId":"a1"}', undefined],
])('"%s" invites to %o', (text, query) => expect(parseShareLink(text)).toEqual(query))

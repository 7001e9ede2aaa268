/*
 * Answers the first nonce request with an error and signs in straight away, then looks at what was
 * sent last.
 */
import { createPinia, setActivePinia } from 'pinia'
import { effectScope } from 'vue'
import { expect, it, vi } from 'vitest'
import { usePasswordSignIn } from './passwordSignIn'

it('a sign-in whose first nonce was lost fetches another at once, and takes a number as phones write it', async () => {
  setActivePinia(createPinia())
  const sent: object[] = []
  let asked = 0
  vi.stubGlobal('fetch', async (url: string, { body = '{}' }: { body?: string }) => {
    // `asked` counts nonce requests only, as `&&` skips it for other addresses. The second one
    // succeeds, and its body lands in `sent` too, which is why the sign-in is read from the end.
    if (url === '/sysapi/getNonce' && !asked++) return new Response('', { status: 500 })
    sent.push(JSON.parse(body))
    return Response.json({ code: 200, data: { nonce: 'n', sid: 's', userInfo: {} } })
  })
  const signIn = effectScope().run(usePasswordSignIn)!
  await signIn({ tenantName: 't', username: '138 0013 8000', password: 'p' })
  expect(sent.at(-1)).toMatchObject({ sid: 's', username: '13800138000' })
})

/*
 * Drives `request` through a faked `fetch` or a faked shell client and checks both what the caller
 * gets and which reaction the app hears. The stored token plays the session: tests change it while
 * a request is under way to see who may still receive the answer. Query text, server addresses and
 * uploads are checked on the way.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { pause } from '@/core/polling'
import { shell } from '@/core/shell'
import { queryText } from './query'
import { reactions } from './reactions'
import { request, RequestFailure } from './request'
import { serverAddress } from './transports'
import { upload } from './upload'

const told = { signOut: vi.fn(), showFailure: vi.fn(), showOutage: vi.fn(), report: vi.fn() }
const fetched = vi.fn()

// `hasScreen` and `asker` keep their defaults, so there is a screen for an outage to cover and the
// asker is still waiting. Without `shell.http` requests go through `fetch`; a test that wants the
// shell puts its own client in.
beforeEach(() => {
  vi.resetAllMocks()
  Object.assign(reactions, told)
  vi.stubGlobal('fetch', fetched)
  localStorage.setItem('token', 'Bearer mine')
  delete shell.http
})

/** The service's next reply to the page's own client. */
const replies = (body: unknown, status = 200) =>
  fetched.mockImplementationOnce(async () => new Response(JSON.stringify(body), { status }))
const sentHeaders = () => fetched.mock.lastCall![1].headers

it.each([
  ['an empty text is sent', { name: '' }, 'name='],
  ['absent values and empty lists are left out', { a: undefined, b: null, c: [], page: 0 }, 'page=0'],
  ['a list repeats its key', { ids: ['a', 'b'], flag: false }, 'ids=a&ids=b&flag=false'],
  ['names are escaped', { key: '小 & 大' }, 'key=%E5%B0%8F+%26+%E5%A4%A7'],
])('query: %s', (_, params, text) => expect(queryText(params)).toBe(text))

// "/sysapi/promoteless" shows that a listed name must end at a slash, and the search for
// "qrConfirm" that the query doesn't count. A browser reads a backslash in such an address as a
// slash, so "/\" leads to another host just as "//" does.
it.each([
  ['/api/queryShopList', true],
  ['/api/transfer/modifyPasswordByForget', true],
  ['/api/queryClerk?searchKey=sysapi', true],
  ['/sysapi/qrConfirm/7', true],
  ['/sysapi/promote/doRefund', true],
  ['/sysapi/promoteless', false],
  ['/sysapi/queryTenantInfo', false],
  ['/sysapi/search?word=qrConfirm', false],
  ['/api/transfer/tenantUser/loginv2', false],
  ['/api/transfer/sendVerificationCode', false],
  ['/mapapi/place', false],
  ['https://elsewhere.example/api/x', false],
  ['//elsewhere.example/api/x', false],
  ['/\\elsewhere.example/api/x', false],
])('%s carries the token: %s', async (url, carried) => {
  replies({ code: 200, data: 1 })
  await request({ url })
  expect(sentHeaders().Authorization).toBe(carried ? 'Bearer mine' : undefined)
})

// Without a session at the start there is none that could end meanwhile, so the answer arrives
// instead of being held back for good.
it('a token stored as "undefined" is none', async () => {
  localStorage.setItem('token', 'undefined')
  replies({ code: 200 })
  await request({ url: '/api/x' })
  expect(sentHeaders().Authorization).toBeUndefined()
})

it('the shell gets each path with its server', () => {
  expect(serverAddress('/api/x', 'https://tenant')).toBe('https://tenant/api/x')
  // A build that names no other server means that of the page.
  expect(serverAddress('/api/transfer/x', 'https://tenant')).toBe(`${location.origin}/api/transfer/x`)
  expect(serverAddress('/mapapi/x', 'https://tenant')).toBe(`${location.origin}/api/x`)
})

it('a change without data has an empty record as its body, a question none', async () => {
  for (const method of ['post', 'get'] as const) {
    replies({ code: 200 })
    await request({ url: '/api/x', method })
  }
  // In the order of the loop: the post first, then the get.
  expect(fetched.mock.calls.map(([, { body }]) => body)).toEqual(['{}', undefined])
})

it.each([
  ['a refusal shows the message of the server', { code: 500, message: '余额不足' }, 200, 'showFailure', '余额不足'],
  ['a refusal without a message', { code: 500 }, 200, 'showFailure', '系统错误：未知异常'],
  ['an HTTP error', {}, 403, 'showFailure', '拒绝访问'],
  ['maintenance by code', { code: 503 }, 200, 'showOutage', undefined],
  ['maintenance by status', {}, 502, 'showOutage', undefined],
  ['the end of the session', { code: 401 }, 200, 'signOut', undefined],
] as const)('%s rejects and tells the user once', async (_, body, status, reaction, message) => {
  replies(body, status)
  await expect(request({ url: '/api/x' })).rejects.toBeInstanceOf(RequestFailure)
  // `false` says that a question failed, not a change; the number is the time of asking. Sign-out
  // and outage are told without arguments.
  expect(told[reaction].mock.calls).toEqual([message ? [message, false, expect.any(Number)] : []])
  // Counted over all reactions together, so a second one beside the expected one fails the test.
  expect(Object.values(told).flatMap(({ mock }) => mock.calls)).toHaveLength(1)
})

// The stored tenant must equal `NOT_404` of the build; `errorText` then answers an empty message
// and no toast follows. The caller still gets its rejection.
it('a brand whose missing addresses stay silent', async () => {
  localStorage.setItem('tenantId', 'dode')
  replies({}, 404)
  await expect(request({ url: '/api/x' })).rejects.toBeInstanceOf(RequestFailure)
  expect(told.showFailure).not.toHaveBeenCalled()
})

it.each([
  ['ends the session', '{"code":401}'],
  ['comes after a sign-out', '{"code":200,"data":{"token":"t"}}'],
])('an answer that %s reaches no screen, whose words would cover the sign-in page', async (_, body) => {
  const signOut = () => localStorage.removeItem('token')
  // The mock has to remove the token as a real sign-out does, because `request` recognises the end
  // of a session by its absence. In the second case the token goes while the answer is on its way.
  told.signOut.mockImplementation(signOut)
  fetched.mockImplementationOnce(async () => {
    if (body.includes('200')) signOut()
    return new Response(body)
  })
  const heard = vi.fn()
  void request({ url: '/api/x' }).then(heard, heard)
  // The promise stays pending for good and can't be awaited, so the test waits a little and then
  // looks that neither outcome was heard.
  await pause(10)
  expect([heard, told.showFailure].flatMap(({ mock }) => mock.calls)).toEqual([])
})

// The token differs from the one at the time of asking, so `request` throws `lostAnswer()` before
// it reads the reply. The 401 belongs to the old session and must not sign out the new one.
it('a refusal after a change of post reaches nobody', async () => {
  fetched.mockImplementationOnce(async () => {
    localStorage.setItem('token', 'Bearer another post')
    return new Response('{"code":401}')
  })
  // Whether it has been done is unknown to whoever asks next.
  await expect(request({ url: '/api/x' })).rejects.toMatchObject({ isUnknown: true, data: undefined })
  expect(Object.values(told).flatMap(({ mock }) => mock.calls)).toEqual([])
})

it('a question leaves at once, before the screen that asks is drawn', async () => {
  replies({ code: 200 })
  const answer = request({ url: '/api/x' })
  // Looked at before any `await`: an asynchronous step put ahead of the sending in `request` would
  // fail here.
  expect(fetched).toHaveBeenCalled()
  await answer
})

it.each<[string, Partial<typeof window.early>, string]>([
  ['is taken once', {}, 'early'],
  ['reaches no other post', { token: 'Bearer another post' }, 'asked now'],
  ['is no answer to another question', { url: '/api/y' }, 'asked now'],
  ['may have failed', { response: Promise.resolve(undefined) }, 'asked now'],
])('what the page has asked for before the app was there %s', async (_, early, answer) => {
  const response = Promise.resolve(Response.json({ code: 200, data: 'early' }))
  window.early = { url: '/api/x', token: 'Bearer mine', response, ...early }
  // Builds a new response for each call, since a body can be read only once and some rows fetch
  // twice.
  fetched.mockImplementation(async () => Response.json({ code: 200, data: 'asked now' }))
  expect((await request({ url: '/api/x' })).data).toBe(answer)
  // The same question again must go to the service, whether or not the first one used the early
  // answer.
  expect((await request({ url: '/api/x' })).data).toBe('asked now')
})

// `request` returns for this path before it judges the reply, so even a 401 resolves.
it('a sign-out is not looked at', async () => {
  replies({ code: 401 })
  await request({ url: '/sysapi/appLogout', method: 'post' })
  expect(told.signOut).not.toHaveBeenCalled()
})

it('the shell sends to the tenant, reports failures and knows a broken connection', async () => {
  localStorage.setItem('realmName', 'https://tenant')
  const send = vi.fn().mockRejectedValue({ status: -3, error: 'no route' })
  shell.http = { send }
  const failure: RequestFailure = await request({ url: '/api/x', params: { a: 1 } }).catch(error => error)
  expect(send.mock.lastCall![0]).toMatchObject({ url: 'https://tenant/api/x?a=1', timeout: 600 })
  // A status of 0 or less counts as an outage, yet the user gets the message: only 502, 503 and
  // 504 lead to the outage screen.
  expect(failure.isOutage).toBe(true)
  expect(told.showFailure).toHaveBeenCalledWith('no route', false, expect.any(Number))
  expect(told.report).toHaveBeenCalledOnce()
})

// A code in the envelope outweighs the status: 500 with code 500 is the service's own no, while
// 500 with a bare page leaves the outcome open. Maintenance is neither unknown nor a refusal,
// because 503 says that nothing was done but counts as an outage.
it.each<[string, object, isUnknown: boolean, isRefusal?: boolean]>([
  ['no connection', { status: -3 }, true],
  ['a time-out of the transport', { status: -4, error: 'timed out' }, true],
  ['a transport that knows no status', { status: 0 }, true],
  ['a time-out of a proxy', { status: 524, error: '<html>A timeout occurred</html>' }, true],
  ['the page of a broken server', { status: 500, error: '<h1>Internal Server Error</h1>' }, true],
  ['a service that is just being replaced', { status: 404, error: '<h1>Not Found</h1>' }, true],
  ['a gateway that tells in an envelope', { status: 504, error: '{"code":504}' }, true],
  ['a refusal of the service', { status: 500, error: '{"code":500,"message":"库存不足"}' }, false, true],
  ['maintenance', { status: 503, error: '<html>' }, false],
  ['the end of the session', { status: 401 }, false, true],
  ['a status that lets nobody in', { status: 403, error: '<h1>Forbidden</h1>' }, false, true],
])('after %s a change may have been made: %j', async (_, error, isUnknown, isRefusal = false) => {
  shell.http = { send: vi.fn().mockRejectedValue(error) }
  await expect(request({ url: '/api/x', method: 'post' })).rejects.toMatchObject({ isUnknown, isRefusal })
})

// With a shell `errorText` passes on the reply's error as it stands, so a proxy's markup has to be
// gone before it gets there.
it.each([
  ['an envelope', '{"code":500,"message":"库存不足"}', '库存不足'],
  ["a proxy's page", '<html>413 Request Entity Too Large</html>', '系统错误：未知异常'],
])('what the shell reports as %s is shown in plain words', async (_, error, message) => {
  shell.http = { send: vi.fn().mockRejectedValue({ status: 500, error }) }
  await expect(request({ url: '/api/x' })).rejects.toBeInstanceOf(RequestFailure)
  expect(told.showFailure).toHaveBeenCalledWith(message, false, expect.any(Number))
})

it.each([{ id: 'f1' }, '{"id":"f1"}'])('an upload reads the answer %j and forces no content type', async data => {
  // The order matters: the first reply answers the reading of "blob:x", the second the upload
  // itself.
  replies('the file itself')
  replies({ code: 200, data })
  expect(await upload('/api/upload/logo', 'blob:x')).toEqual({ id: 'f1' })
  // `toEqual` on the whole record fails on any further header that has a value, a content type
  // included.
  expect(sentHeaders()).toEqual({ Authorization: 'Bearer mine' })
})

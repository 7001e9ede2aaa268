// @vitest-environment node
import { constants, createPublicKey, publicEncrypt } from 'node:crypto'
import { readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { request } from 'node:http'
import { expect, it, vi } from 'vitest'
import { WebSocket } from 'ws'
import { read } from '@/core/http/reading'
import type { BizRecord } from '@/store/biz/types'
import type { SmsOrder, SmsPayRecord } from '@/store/messageCenter/types'
import type { AccountRole, LoginRecord } from '@/store/user/types'
import { demonstration, trials } from './account/people.seed'
import { publicKey } from './keys'
import { ask, clerk, restart, service, signIn, type Answer } from './testing'

/**
 * Takes the first entry, so it counts on the latest message being listed first.
 */
const smsCode = async () => (await ask<{ code: string }[]>('/standin/sms')).data[0].code

/**
 * The key comes as base64 of its DER form and is rebuilt from that. The padding is random, so the
 * same text gives a different result each time.
 */
function encrypted(text: string) {
  const key = createPublicKey({ key: Buffer.from(publicKey(), 'base64'), format: 'der', type: 'spki' })
  return publicEncrypt({ key, padding: constants.RSA_PKCS1_PADDING }, Buffer.from(text)).toString('base64')
}

it('goes on after an address that no file can have', async () => {
  // The path treats a file as if it were a folder, which makes the file system report an error
  // other than a missing file. It has to end as a plain 404.
  expect((await fetch(`${service.address}/index.html/x`)).status).toBe(404)
})

it('opens an encrypted password only with the nonce that belongs to its sid', async () => {
  const { data } = await ask<{ nonce: string; sid: string }>('/sysapi/getNonce')
  // What is encrypted is password, nonce and time, joined by colons. Nonce and sid default to the
  // pair just fetched, so a call can falsify one and leave the other right.
  const send = (password: string, nonce = data.nonce, sid = data.sid) =>
    ask<LoginRecord>('/api/transfer/tenantUser/loginv2', {
      tenantName: demonstration.tenantName,
      username: demonstration.mobileNo,
      password: encrypted(`${password}:${nonce}:${Date.now()}`),
      sid,
    })

  // The password has a colon of its own, so the text has four parts instead of three. It must be
  // turned down as a wrong password and not as a malformed secret.
  expect(await send('wrong:1')).toMatchObject({ code: 400, message: '账号或密码错误' })
  // The same nonce still works after the failed attempt before it.
  expect((await send('abc123')).data.userInfo.nickName).toBe('林晓岚')
  expect((await send('abc123', 'made-up')).code).toBe(400)
  // Here the nonce is real and the sid is made up, the reverse of the call above.
  expect((await send('abc123', data.nonce, `${Date.now()}.0`)).code).toBe(400)
})

it('asks for a session, and for the right that guards an endpoint', async () => {
  expect((await ask('/api/queryClerk')).code).toBe(401)
  const { token } = await signIn('13800138004')
  // The same token is good for reading, so the refusal below is about the missing right and not
  // about the session.
  expect((await ask('/api/queryClerk', undefined, token)).code).toBe(200)
  const station = { roleName: '新岗位', shopId: '', auth: ['4004'] }
  expect(await ask('/api/createStation', station, token)).toMatchObject({ message: '您还没有此操作的权限！' })
})

it('lets an owner change what is the enterprise’s from a shop’s post too, but no shop manager', async () => {
  const { accountRoles } = await signIn(demonstration.mobileNo)
  const settings = { openState: true, autoIssue: true, upgradeBy: 'total_integral' }
  const answer = (token?: string) => ask('/api/memberLevel/settingState', settings, token)
  // Picks a post of the owner that belongs to a shop: an empty shopId is falsy and is passed over.
  expect(await answer(accountRoles.find(({ shopId }) => shopId)?.token)).toMatchObject({ code: 200 })
  expect(await answer((await signIn('13800138003')).token)).toMatchObject({ message: '您还没有此操作的权限！' })
})

it('tells a clerk of a right as soon as their post has it, and keeps it when the post is renamed', async () => {
  const owner = await signIn(demonstration.mobileNo)
  const clerk = await signIn('13800138004')
  // Asks with the token from before the change, so a new right has to show without signing in
  // again.
  const has = async (right: string) =>
    (await ask<LoginRecord>('/api/queryLoginInfo', undefined, clerk.token)).data.authList.some(({ id }) => id === right)
  const { id: roleId } = clerk.currentRole
  const update = (form: object) => ask('/api/updateStation', { roleId, ...form }, owner.token)

  // Without this check, the right could have been there from the start and the next one would
  // prove nothing.
  expect(await has('4006')).toBe(false)
  await update({ roleName: '收银员', auth: ['4000', '4006'] })
  expect(await has('4006')).toBe(true)
  // Sends no auth at all, which must leave the rights as they are and not clear them.
  await update({ roleName: '收银主管' })
  expect(await has('4006')).toBe(true)
})

it('never leaves a person or an enterprise without their place', async () => {
  const { token, currentRole, userInfo } = await signIn(demonstration.mobileNo)
  const put = (path: string) => ask(path, undefined, token, 'PUT')
  // The post is the one the owner holds at this moment, so it still has a clerk and cannot go.
  expect((await put(`/api/delStation/${currentRole.id}`)).message).toContain('已关联的店员')
  expect((await put(`/api/delClerk/${userInfo.id}`)).message).toBe('企业至少要有一名超级管理员')
  expect((await ask('/api/delAccount', {}, token)).message).toBe('你是超级管理员，请先解除相关身份')
})

it('lets the staff of a shop touch their own shop only, and nobody another enterprise', async () => {
  const { accountRoles } = await signIn(demonstration.mobileNo)
  // The first post is skipped; the two after it belong to different shops, and the token of one is
  // used on the other.
  const [, guomao, wangjing] = accountRoles as [AccountRole, AccountRole, AccountRole]
  const shop = { shopName: '新名', shopDirector: '店长', contact: '13800138000', status: 'normal' }
  const rename = (id = '', token: string) => ask('/api/addShopInfo', { id, ...shop }, token)
  expect((await rename(wangjing.shopId, guomao.token)).message).toBe('门店账号只能修改本店信息！')

  const stranger = await signIn(trials[0].username, trials[0].tenantName)
  // Another enterprise is told that the data does not exist, while a shop of the same enterprise
  // is told that it may not change it. The answer thus does not give away that the id is taken.
  expect((await rename(wangjing.shopId, stranger.currentRole.token)).message).toBe('数据不存在或已删除')
  expect(stranger.onlyShop).toBe('1')
})

it('keeps the clerks of the enterprise out of the reach of a shop', async () => {
  const { accountRoles } = await signIn(demonstration.mobileNo)
  const { id: stationId, shopId, token } = accountRoles[1] as AccountRole
  const { userInfo } = await signIn('13800138001')
  // With a userId the call is about an existing clerk, whom the shop tries to move to itself by
  // its own token.
  const moved = await ask('/api/createClerk', { userId: userInfo.id, stationId, shopId }, token)
  expect(moved.message).toBe('门店账号只能修改本店信息！')
})

it('shows nobody the cards and members of another enterprise', async () => {
  const owner = await signIn(demonstration.mobileNo)
  const stranger = await signIn(trials[0].username, trials[0].tenantName)
  const idFrom = async (path: string) => (await ask<{ id: string }[]>(path, undefined, owner.token)).data[0].id
  const [card, member] = [await idFrom('/api/cardList'), await idFrom('/api/queryMemberByPage')]
  for (const path of [
    `/api/cardSalesRecordList?goodId=${card}`,
    `/api/cardGroupMembers?cardId=${card}`,
    `/api/queryMemberCouponList?memberId=${member}`,
  ]) {
    // The owner asks first, to show that path and id are good; otherwise the refusal for the
    // stranger could come from a wrong id.
    expect((await ask(path, undefined, owner.token)).code).toBe(200)
    expect((await ask(path, undefined, stranger.token)).message).toBe('数据不存在或已删除')
  }
})

it('lets a new clerk in with the password that the app has shown', async () => {
  const { tenantName, mobileNo } = demonstration
  const { accountRoles } = await signIn(mobileNo)
  const { id: stationId, shopId, token } = accountRoles[1] as AccountRole
  const clerk = { mobileNo: '18800001111', nickName: '新人', stationId, shopId }
  expect((await ask('/api/createClerk', clerk, token)).code).toBe(200)
  // The password is read from the setting that the app shows as its hint, so the test fails if the
  // service gives new clerks another one.
  const form = { tenantName, username: clerk.mobileNo, password: import.meta.env.PASSWORD_HINT }
  expect((await ask('/api/transfer/tenantUser/login', form)).code).toBe(200)
})

it('takes a code once, for the number and purpose that it was sent for', async () => {
  const { tenantName, mobileNo } = demonstration
  const query = new URLSearchParams({ tenantName, mobileNo })
  await ask(`/api/transfer/sendVerificationCode?${query}`)
  const code = await smsCode()
  const reset = { tenantName, mobileNo, captcha: code, password: 'abc123' }
  const signIn = { tenantName, username: mobileNo, code, type: 'captcha' }
  // The code was sent for signing in, so it does not reset a password. This refusal must not use
  // it up either, as the next line still signs in with it.
  expect((await ask('/api/transfer/modifyPasswordByForget', reset)).code).toBe(400)
  expect((await ask('/api/transfer/tenantUser/login', signIn)).code).toBe(200)
  // The same form as a line before: the code is spent by its first success.
  expect((await ask('/api/transfer/tenantUser/login', signIn)).code).toBe(400)
})

it('knows a WeChat user from the moment they are bound', async () => {
  const { tenantName, mobileNo } = demonstration
  // The same code is sent both times and must lead to the same WeChat user, or the binding in
  // between could not be seen.
  const byWechat = () =>
    ask<{ isExist: string; openid: string }>('/api/transfer/tenant/wechatLogin', { tenantName, code: 'somebody' })
  const { isExist, openid } = (await byWechat()).data
  expect(isExist).toBe('false')
  const query = new URLSearchParams({ tenantName, mobileNo, openId: openid })
  await ask(`/api/transfer/tenant/sendBindWechatCode?${query}`)
  await ask('/api/transfer/tenant/doBindWechatInLogin', { tenantName, mobileNo, openid, captcha: await smsCode() })
  expect((await byWechat()).data.isExist).toBe('true')
})

it('sells SMS at its own price, and credits a payment once', async () => {
  const { id: tenantId } = (await signIn(demonstration.mobileNo)).tenant
  const balance = async () =>
    (await ask<{ smsNum: number }>(`/sysapi/querySmsCountList?tenantId=${tenantId}`)).data.smsNum
  const before = await balance()
  // The fee of 0.01 is the caller's claim and is ignored: 500 messages cost 45, which is 0.09
  // each.
  const { data } = await ask<SmsOrder>('/sysapi/createAlipayInfo', { tenantId, smsNum: 500, fee: 0.01 })
  expect(data.money).toBe(45)
  // An order by itself credits nothing; the balance moves when the payment is reported.
  expect(await balance()).toBe(before)

  const pay = (result: string) => ask('/standin/pay', { payInfo: data.payInfo, result })
  // A failed payment leaves the order open, so the next one can still succeed. The second success
  // repeats the first and must add nothing: the balance grows by 500, not 1000.
  await pay('failed')
  await pay('paid')
  await pay('paid')
  expect(await balance()).toBe(before + 500)
  // Once paid, an order can no longer be cancelled.
  expect((await ask('/sysapi/cancelOrderData', { orderId: data.smsOrderId })).code).toBe(400)

  const rows = await ask<SmsPayRecord[]>(`/sysapi/querySmsPayRecordList?tenantId=${tenantId}&status=TRADE_SUCCESS`)
  expect(rows.data[0]).toMatchObject({ id: data.smsOrderId, smsFee: 45 })
})

it('stores an upload and shows it, but never as a page', async () => {
  const { token } = await signIn(demonstration.mobileNo)
  const upload = async (type: string) => {
    const body = new FormData()
    // The content is the same eight bytes for both types, so a difference in the answers comes
    // from the declared type alone.
    body.append('file', new Blob(['<script>'], { type }))
    const headers = { Authorization: `Bearer ${token}` }
    const reply = await fetch(`${service.address}/api/upload/logo?maxSize=32768`, { method: 'POST', headers, body })
    const { data } = (await reply.json()) as Answer<{ id: string }>
    return fetch(`${service.address}/api/getFile/${data.id}?&imgResize=true&width=300`)
  }
  const picture = await upload('image/png')
  expect(picture.headers.get('content-type')).toBe('image/png')
  expect(await picture.text()).toBe('<script>')
  // As an attachment it is downloaded, so a browser does not run its script under the address of
  // the service.
  expect((await upload('text/html')).headers.get('content-disposition')).toBe('attachment')

  // The file has bytes 0 to 7. The first range lies within it, the second is cut to 6-7, and the
  // third starts behind the end, for which the whole file comes with a 200.
  const pieces = ['bytes=0-1', 'bytes=6-99', 'bytes=8-'].map(async Range => {
    const piece = await fetch(picture.url, { headers: { Range } })
    return [piece.status, piece.headers.get('content-range'), await piece.text()]
  })
  expect(await Promise.all(pieces)).toEqual([
    [206, 'bytes 0-1/8', '<s'],
    [206, 'bytes 6-7/8', 't>'],
    [200, null, '<script>'],
  ])
})

it('keeps what was changed over a restart', async () => {
  const { token } = await signIn(demonstration.mobileNo)
  await ask('/api/tenantUser/updateSelfInfo', { key: 'nickName', value: '新昵称' }, token)
  await restart()
  // The token is from before the restart, so the session has to survive along with the name.
  const { data } = await ask<LoginRecord>('/api/queryLoginInfo', undefined, token)
  expect(data.userInfo.nickName).toBe('新昵称')
})

// Four ways to be broken: cut off in the middle, empty, valid JSON that holds no tables, and a
// table that is no list.
it.each(['{"bills":[', '', 'null', '{"bills":7}'])('puts a broken state aside and names it: %s', async content => {
  const folder = process.env.DATA!
  // Keeps the expected complaint out of the test output and records it, as the name of the file
  // put aside is read from it.
  const told = vi.spyOn(console, 'error').mockImplementation(() => {})
  writeFileSync(`${folder}/state.json`, content)
  // A leftover of an unfinished write, which must be gone in the end as well.
  writeFileSync(`${folder}/state.json.1`, 'cut off')
  await restart()
  // The test before this one changed the nickname, so the old name shows that the service went
  // back to its seeds.
  expect((await signIn()).userInfo.nickName).toBe('林晓岚')
  const [, aside] = /state\.json is broken.* as (\S+\.json)/.exec(told.mock.lastCall![0])!
  expect(readFileSync(aside, 'utf8')).toBe(content)
  // The file put aside must not begin with "state" in this folder, and state.json has to exist
  // anew.
  expect(readdirSync(folder).filter(name => name.startsWith('state'))).toEqual(['state.json'])
  told.mockRestore()
})

it('hands a message to the socket that it is meant for', async () => {
  const socket = new WebSocket(`${service.address.replace('http', 'ws')}/websocket?U1abcd`)
  await new Promise(resolve => socket.on('open', resolve))
  // Listens before the message is sent, so that it cannot slip by.
  const told = new Promise<string>(resolve => socket.on('message', data => resolve(String(data))))
  await ask('/standin/socket', { socketId: 'U1abcd', message: { type: 'auth' } })
  expect(JSON.parse(await told)).toEqual({ type: 'auth' })
  socket.terminate()
})

// Without an Origin the caller is let in. With one, it has to match the Host, and the last row
// shows that a match is not enough: the Host must be localhost or an IP address too.
it.each<[string, number, Record<string, string>]>([
  ['a tool', 200, {}],
  ['the app on another machine', 200, { Host: '192.168.1.20:8080', Origin: 'http://192.168.1.20:8080' }],
  ['the app under the newer kind of address', 200, { Host: '[::1]:8080', Origin: 'http://[::1]:8080' }],
  ['another page', 403, { Origin: 'http://example.com' }],
  ['a page of another port', 403, { Origin: 'http://localhost:1' }],
  ['a page without an address', 403, { Origin: 'null' }],
  ['a name that leads here', 403, { Host: 'example.com:8080', Origin: 'http://example.com:8080' }],
])('hears %s: %i', async (_, status, headers) => {
  const answered = await new Promise(resolve =>
    request(`${service.address}/standin/mode`, { method: 'POST', headers }, ({ statusCode }) =>
      resolve(statusCode),
    ).end('{}'),
  )
  expect(answered).toBe(status)
  const socket = new WebSocket(`${service.address.replace('http', 'ws')}/websocket?U1`, { headers })
  // A refused upgrade is cut off without a status, so the error is turned into 403 to compare both
  // ways in by one number.
  const opened = await new Promise(resolve => socket.on('open', () => resolve(200)).on('error', () => resolve(403)))
  expect(opened).toBe(status)
  socket.terminate()
})

it('is careless: an empty list is null, and pages are uncounted or of a size of their own', async () => {
  const { get } = await clerk()
  const { data: bills } = await get<BizRecord[]>('/api/bizFlowV2', { status: 'unpaid', size: '99' })
  // Bills without payments have null or nothing there, and the others have two entries; a length
  // of 0 would fail.
  expect(new Set(bills.map(({ payDetail }) => payDetail?.length ?? null))).toEqual(new Set([null, 2]))
  const { header } = await get('/api/order/queryDeviceOrderByPage')
  expect([header['X-Total-Page'], header['X-Total-Count']]).toEqual([undefined, expect.any(Number)])
  // No size is asked for, so the 12 rows are the service's own choice.
  expect((await get<unknown[]>('/api/queryMemberByPage')).data).toHaveLength(12)
})

it('writes like a service in another language when it is told to', async () => {
  const { get } = await clerk()
  const rows = async () => (await get<Record<string, unknown>[]>('/api/queryMemberByPage')).data
  const plain = await rows()
  await ask('/standin/mode', { foreign: true })
  const foreign = await rows()
  // The mode holds for the whole service, so it is set back before the checks; a failing one would
  // otherwise leave it on for later tests.
  await ask('/standin/mode', { foreign: false })
  expect(foreign[0].integral).toBe(String(plain[0].integral))
  // The rows have equally many keys in this mode, even where a member lacks a value, and numbers
  // come as strings. read has to undo both to give the plain rows again.
  expect(new Set(foreign.map(row => Object.keys(row).length)).size).toBe(1)
  expect(read(foreign)).toEqual(plain)
})

it.each<[string, string, object | string | undefined, number]>([
  ['a body that is no JSON', '/api/transfer/tenantUser/login', '{', 400],
  ['a body that is a list', '/api/transfer/tenantUser/login', [], 400],
  ['a field of another type', '/sysapi/createAlipayInfo', { tenantId: {}, smsNum: 'many' }, 400],
  ['a secret that is none', '/api/transfer/tenantUser/loginv2', { tenantName: 'a', username: 'b', password: 'c' }, 400],
  ['an unknown path', '/api/nothing', undefined, 404],
])('answers %s with an envelope', async (_, path, body, code) => {
  const answer = await ask(path, body)
  expect(answer.code).toBe(code)
  // Looks for at least one Chinese character, so a bare English error from the runtime would not
  // pass.
  expect(answer.message).toMatch(/[\u4e00-\u9fff]/)
})

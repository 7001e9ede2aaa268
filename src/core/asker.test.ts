/*
 * Checks how requests, overlays and screens share what is known of an action that was given up.
 * The real `asker` is plugged into the http layer, while `fetch` and the dialogs are mocked. Most
 * tests hold an answer back, give up, let the answer come and then look at what a second `commit`
 * asks or what the screen has loaded.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope, watch } from 'vue'
import { later } from '../../tests/later'
import { asker } from './asker'
import { news } from './flags'
import { get, post, reactions } from './http'
import { thenReload, useLoad } from './load'
import { giveUp, useOverlay } from './overlay'
import { pause } from './polling'

/**
 * `vi.mock` is moved above the imports, so what its factory uses has to be created by
 * `vi.hoisted`.
 */
const { confirm, notice } = vi.hoisted(() => ({ confirm: vi.fn(), notice: vi.fn() }))
vi.mock('./confirm', () => ({ confirm, tellLateSuccess: notice }))
reactions.asker = asker
// After the reset `confirm` answers undefined, and its calls count from zero in each test.
beforeEach(() => void confirm.mockReset())

/** As a screen has it. */
const anOverlay = () => effectScope().run(useOverlay)!

it('what was given up acts on nothing any more, yet whoever pays again hears that it was done', async () => {
  const answer = later<Response>()
  vi.stubGlobal('fetch', () => answer.promise)
  const { commit } = anOverlay()
  const after = vi.fn()
  void commit('支付中', () => post('/api/doBillPay')().then(after))
  giveUp()
  answer.resolve(new Response('{"code":200}'))
  await vi.waitFor(() => expect(notice).toHaveBeenCalled())
  // The same words again stand for paying again: this is what brings the question about the
  // earlier action.
  await commit('支付中', async () => {})
  expect(confirm.mock.lastCall![0]).toContain('已经成功')
  expect(after).not.toHaveBeenCalled()
})

it.each<[string, (lose: (reason: Error) => void) => void]>([
  ['is lost', lose => lose(new TypeError('no network'))],
  ['is still awaited', () => giveUp()],
])(
  'nobody is told that a table has paid when the second of two changes %s; the screen tells how it stands',
  async (_, leave) => {
    // The first change succeeds and the second stays open. Sending the second sets the fate back
    // from done to unknown, so the question must not speak of success.
    const second = later<Response>()
    const send = vi.fn((url: string) => (url === '/api/openBill' ? Response.json({ code: 200 }) : second.promise))
    vi.stubGlobal('fetch', send)
    const { commit } = anOverlay()
    const clear = commit('正在清台', () => post('/api/openBill')().then(post('/api/meal/manualOperation')))
    await vi.waitFor(() => expect(send).toHaveBeenCalledTimes(2))
    leave(second.reject)
    // A lost answer ends `clear`, but one given up may stay pending, so the pause bounds the wait.
    await Promise.race([clear?.catch(() => {}), pause(0)])

    const renew = vi.fn()
    // Watched from here on, so that only news told by the second `commit` is counted.
    watch(news, renew, { flush: 'sync' })
    await commit('正在清台', async () => {})
    expect(confirm.mock.lastCall![0]).toContain('没有收到结果')
    expect(renew).toHaveBeenCalledOnce()
  },
)

it('whoever stops waiting for the screen that loads anew is asked about what was done only until it has', async () => {
  vi.stubGlobal('fetch', async () => Response.json({ code: 200 }))
  const { commit } = anOverlay()
  const answer = later<string>()
  const load = effectScope().run(() => useLoad(() => answer.promise, { later: true }))!
  const reload = vi.spyOn(load, 'reload')
  void commit('处理中', () => thenReload(load, post('/api/refund')), 'refund')
  await vi.waitFor(() => expect(reload).toHaveBeenCalled())
  // The refund is done by now and only the reload is still awaited.
  giveUp()
  await commit('处理中', async () => {}, 'refund')
  expect(confirm.mock.lastCall![0]).toContain('已经成功')
  answer.resolve('refunded')
  await vi.waitFor(() => expect(load.value).toBe('refunded'))
  await commit('处理中', async () => {}, 'refund')
  // The third `commit` asked nothing: the loaded answer had settled the action.
  expect(confirm).toHaveBeenCalledOnce()
})

it('an action that was given up while its screen loads anew goes no further, though the screen shows what has come', async () => {
  const answers: ((answer: Response) => void)[] = []
  vi.stubGlobal('fetch', () => new Promise(resolve => answers.push(resolve)))
  const { run } = anOverlay()
  const load = effectScope().run(() => useLoad(get<void, string>('/api/levels'), { later: true }))!
  const openSheet = vi.fn()
  void run('加载中', () => load.reload().then(openSheet))
  giveUp()
  // The first answer goes down with the action; the screen then asks again and shows the second.
  for (const data of ['late', 'asked anew']) {
    await vi.waitFor(() => expect(answers).not.toEqual([]))
    answers.shift()!(Response.json({ code: 200, data }))
  }
  await vi.waitFor(() => expect(load.value).toBe('asked anew'))
  // Gives a wrongly continued action time to open the sheet before the check.
  await pause(0)
  expect(openSheet).not.toHaveBeenCalled()
})

it('what a screen loads in two steps comes, although an action was given up between them', async () => {
  const answers: ((answer: Response) => void)[] = []
  vi.stubGlobal('fetch', () => new Promise(resolve => answers.push(resolve)))
  const { run } = anOverlay()
  const [area, tables] = [get<void, string>('/api/area'), get<void, string>('/api/tables')]
  const load = effectScope().run(() => useLoad(async () => (await area()) + (await tables())))!
  // Never ends, so its overlay still shows when the second request is sent.
  void run('处理中', () => new Promise(() => {}))
  const answer = async (data: string) => {
    await vi.waitFor(() => expect(answers).not.toEqual([]))
    answers.shift()!(Response.json({ code: 200, data }))
  }
  await answer('hall')
  // The request for the tables must be on its way before giving up, or it would not be lost with
  // the action.
  await vi.waitFor(() => expect(answers).not.toEqual([]))
  giveUp()
  // Losing this answer starts the whole question again, so the area is answered a second time
  // before the tables.
  await answer('that nobody waits for')
  await answer('hall ')
  await answer('with three tables')
  await vi.waitFor(() => expect(load.value).toBe('hall with three tables'))
})

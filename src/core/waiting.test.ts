/*
 * Settles late, lost and given-up answers by hand and checks what the user is then shown or asked,
 * and what is sent again. The tests build their overlays and loads in effect scopes, as a
 * component would, and decide the order of events through promises that they resolve or reject
 * themselves. Some tests hand over bare functions, others go through the request layer with a
 * stubbed `fetch` and with `reactions.asker` set first. The mocked `confirm` is shared by the
 * whole file and emptied before each test; its calls show whether a repeated action was
 * questioned.
 */
import { effectScope, watch } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { asker } from './asker'
import { news, takeFlag } from './flags'
import { get, post, reactions, RequestFailure } from './http'
import { thenReload, useLoad, useNewest } from './load'
import { giveUp, shownOverlay, useOverlay } from './overlay'
import { pause } from './polling'

/**
 * Calls of `vi.mock` are moved above the imports, so the two mocks have to be made in
 * `vi.hoisted`, or the factory would reach for constants that do not exist yet.
 */
const { confirm, notice } = vi.hoisted(() => ({ confirm: vi.fn(), notice: vi.fn() }))
vi.mock('./confirm', () => ({ confirm, tellLateSuccess: notice }))
/**
 * Never set back: the rows of an `it.each` count as tests of their own, so each of them gets a new
 * number as well.
 */
let accounts = 0
// After the reset `confirm` answers undefined unless a test says otherwise, and `commit` takes
// that for a no: the work is not sent.
beforeEach(() => {
  confirm.mockReset()
  localStorage.setItem('userId', String(accounts++)) // nobody is asked about what another one has sent
})

/** As a screen has it. */
const anOverlay = () => effectScope().run(useOverlay)!

/**
 * A promise that is settled from outside. The executor runs at once, so both functions are
 * assigned before they are returned, which is what the `!` promises the compiler.
 */
function later<Value>() {
  let resolve!: (value: Value) => void
  let reject!: (reason: Error) => void
  const promise = new Promise<Value>((yes, no) => ((resolve = yes), (reject = no)))
  return { promise, resolve, reject }
}

it('only the newest answer lands, and none once the screen is gone', async () => {
  const scope = effectScope()
  const { ask, asking } = scope.run(useNewest)!
  const landed: string[] = []
  const land = (answer: string) => landed.push(answer)
  const [first, second, third] = [later<string>(), later<string>(), later<string>()]

  const all = [ask(first.promise, land), ask(second.promise, land)]
  second.resolve('second')
  await all[1]
  // The first question is still open here: `asking` speaks of the newest one alone.
  expect(asking.value).toBe(false)
  first.resolve('first')
  await all[0]

  const last = ask(third.promise, land)
  // Stopping has to come before the answer, for the test is about an answer that finds its screen
  // gone. The promise of `ask` still settles, or the next `await` would hang.
  scope.stop()
  third.resolve('third')
  await last
  expect(landed).toEqual(['second'])
})

it('an answer that comes when its screen was left changes nothing outside it', async () => {
  const scope = effectScope()
  const answer = later<string>()
  const land = vi.fn()
  // With `later: true` nothing is asked until `reload` is called; without it the load starts by
  // itself.
  const { reload } = scope.run(() => useLoad(() => answer.promise, { later: true, land }))!
  const loaded = reload()
  scope.stop()
  answer.resolve('late')
  await loaded
  expect(land).not.toHaveBeenCalled()
})

it('a second tap does nothing, and the overlay closes after a failure too', async () => {
  const { run } = anOverlay()
  const save = later<void>()
  let runs = 0
  const work = () => (runs++, save.promise)
  const first = run('保存中', work)
  // The second call returns at once without calling `work`. Were it to wait for the first, this
  // line would hang, since `save` is settled only below.
  await run('保存中', work)
  expect([runs, shownOverlay.value?.work?.msg]).toEqual([1, '保存中'])
  save.reject(new Error('no'))
  await expect(first).rejects.toThrow('no')
  expect(shownOverlay.value).toBeUndefined()
})

// Giving up ends the run that is shown at that moment, and for good. Its answer arrives while a
// second run with the same words is waiting, yet the first yields undefined and only the second
// yields its own true.
it('what was given up is not awaited, whatever is waited for since', async () => {
  const { run } = anOverlay()
  const [first, second] = [later<void>(), later<void>()]
  const work = (answer: Promise<void>) => () => answer.then(() => true)
  const signIns = [run('登录中...', work(first.promise))]
  giveUp()
  signIns.push(run('登录中...', work(second.promise)))
  first.resolve()
  second.resolve()
  expect(await Promise.all(signIns)).toEqual([undefined, true])
})

it('another app that never answers leaves the screen free again', async () => {
  // The clock has to be replaced before `openApp` is called, or its timer would run on the real
  // one.
  vi.useFakeTimers()
  const { openApp } = anOverlay()
  const open = vi.fn(() => new Promise(() => {}))
  void openApp('微信登录中...', open)
  expect(await openApp('微信登录中...', open)).toBeUndefined()
  expect([open.mock.calls.length, !!shownOverlay.value]).toEqual([1, true])
  // The async variant also lets promise callbacks run between the timers, so the overlay has been
  // closed by the time it is looked at.
  await vi.advanceTimersByTimeAsync(1000)
  expect(shownOverlay.value).toBeUndefined()
  vi.useRealTimers()
})

// The last column tells whether the outcome is in doubt. If it is, the two later commits both ask
// and both get a no, so there are 2 questions and 1 sending. If the service has clearly not done
// it, nobody is asked and all 3 commits send.
it.each([
  ['a lost connection', { status: -3 }, 1],
  ['a gateway that gave up', { status: 504 }, 1],
  ['maintenance', { status: 503 }, 0],
  ['a refusal', { status: 200, body: { code: 400, message: '余额不足', data: null } }, 0],
])('after %s a payment is sent again only when the user says so', async (_, reply, questions) => {
  const { commit } = anOverlay()
  const pay = vi.fn(async () => {})
  pay.mockRejectedValueOnce(new RequestFailure(reply))
  // In the rows without a question this answer is not used up; the reset before the next row drops
  // it.
  confirm.mockResolvedValueOnce(false)
  await expect(commit('支付中', pay)).rejects.toThrow()
  await commit('支付中', pay)
  await commit('支付中', pay)
  expect([confirm.mock.calls.length, pay.mock.calls.length]).toEqual(questions ? [2, 1] : [0, 3])
})

// The words and the record together tell one action from another. The second refund goes through
// without a question, and its success does not settle the doubt about the first.
it('after a lost answer all lists load anew, and only the same record is asked about', async () => {
  const { commit } = anOverlay()
  const refund = vi.fn(async () => {})
  refund.mockRejectedValueOnce(new RequestFailure({ status: -3 }))
  await expect(commit('提交中', refund, 'first')).rejects.toThrow()
  expect(['refreshPage', 'refreshGoods', 'coupon'].map(flag => takeFlag(flag as 'coupon'))).toEqual([true, true, true])
  await commit('提交中', refund, 'second')
  expect(confirm).not.toHaveBeenCalled()
  await commit('提交中', refund, 'first')
  expect(confirm).toHaveBeenCalledOnce()
})

// The change itself succeeded, so `commit` must not fail, and the next one must not ask. The
// failed reload calls `lapse` instead; the second reload works and leaves that count at 1.
it('a refund stays one when the screen cannot load anew, which then shows nothing that no longer holds', async () => {
  const { commit } = anOverlay()
  const reload = vi.fn(async () => {}).mockRejectedValueOnce(new RequestFailure({ status: 200, body: { code: 500 } }))
  const lapse = vi.fn()
  await commit('提交中', () => thenReload({ reload, lapse }, async () => {}))
  expect(lapse).toHaveBeenCalledOnce()
  await commit('提交中', () => thenReload({ reload, lapse }, async () => {}))
  expect([confirm.mock.calls.length, lapse.mock.calls.length]).toEqual([0, 1])
})

// Each commit has a new overlay and a new object for the bill, so the memory outlives the overlay
// and compares records by content. The payments sent are the lost one of ann and the one of bob;
// the last is held back by the question.
it('a lost bill is asked about on the till that is opened next, unless it is the next customer', async () => {
  const pay = vi.fn(async () => {})
  pay.mockRejectedValueOnce(new RequestFailure({ status: -3 }))
  await expect(anOverlay().commit('支付中', pay, { member: 'ann' })).rejects.toThrow()
  await anOverlay().commit('支付中', pay, { member: 'bob' })
  expect(confirm).not.toHaveBeenCalled()
  await anOverlay().commit('支付中', pay, { member: 'ann' })
  expect([confirm.mock.calls.length, pay.mock.calls.length]).toEqual([1, 2])
})

it('a lost payment is asked about after a reload, too', async () => {
  const lost = () => Promise.reject(new RequestFailure({ status: -3 }))
  await expect(anOverlay().commit('支付中', lost, 'bill')).rejects.toThrow()
  window.dispatchEvent(new Event('pagehide'))
  // From here a new import gets fresh modules with nothing in their memory, so the question can
  // only come from what was stored. The overlay must therefore be imported again, as the one at
  // the top is still the old copy.
  vi.resetModules()
  const { commit } = effectScope().run((await import('./overlay')).useOverlay)!
  await commit('支付中', async () => {}, 'bill')
  expect(confirm).toHaveBeenCalledOnce()
})

it('what was given up acts on nothing any more, yet whoever pays again hears that it was done', async () => {
  const answer = later<Response>()
  vi.stubGlobal('fetch', () => answer.promise)
  reactions.asker = asker
  const { commit } = anOverlay()
  const after = vi.fn()
  void commit('支付中', () => post('/api/doBillPay')().then(after))
  giveUp()
  answer.resolve(new Response('{"code":200}'))
  // The notice shows that the late answer has been dealt with. Without this wait the next commit
  // could come too early and meet a payment that is still open.
  await vi.waitFor(() => expect(notice).toHaveBeenCalled())
  await commit('支付中', async () => {})
  expect(confirm.mock.lastCall![0]).toContain('已经成功')
  expect(after).not.toHaveBeenCalled()
})

// The first change is answered and the second is not, so the action as a whole counts as unknown:
// the question must say that no result came, not that it was done.
it.each<[string, (lose: (reason: Error) => void) => void]>([
  ['is lost', lose => lose(new TypeError('no network'))],
  ['is still awaited', () => giveUp()],
])(
  'nobody is told that a table has paid when the second of two changes %s; the screen tells how it stands',
  async (_, leave) => {
    const second = later<Response>()
    const send = vi.fn((url: string) => (url === '/api/openBill' ? Response.json({ code: 200 }) : second.promise))
    vi.stubGlobal('fetch', send)
    reactions.asker = asker
    const { commit } = anOverlay()
    const clear = commit('正在清台', () => post('/api/openBill')().then(post('/api/meal/manualOperation')))
    await vi.waitFor(() => expect(send).toHaveBeenCalledTimes(2))
    leave(second.reject)
    // A work that was given up may stay pending for ever, so the race goes on after one turn of
    // the event loop; the `catch` takes the failure of the other row.
    await Promise.race([clear?.catch(() => {}), pause(0)])

    const renew = vi.fn()
    // Watched only now, so that earlier news is not counted, and with a synchronous flush, so that
    // two changes in a row would not be merged into one call.
    watch(news, renew, { flush: 'sync' })
    await commit('正在清台', async () => {})
    expect(confirm.mock.lastCall![0]).toContain('没有收到结果')
    expect(renew).toHaveBeenCalledOnce()
  },
)

it('whoever stops waiting for the screen that loads anew is asked about what was done only until it has', async () => {
  vi.stubGlobal('fetch', async () => Response.json({ code: 200 }))
  reactions.asker = asker
  const { commit } = anOverlay()
  const answer = later<string>()
  const load = effectScope().run(() => useLoad(() => answer.promise, { later: true }))!
  // The spy passes the call on; it merely shows when the refund is through and the screen has
  // begun to load.
  const reload = vi.spyOn(load, 'reload')
  void commit('处理中', () => thenReload(load, post('/api/refund')), 'refund')
  await vi.waitFor(() => expect(reload).toHaveBeenCalled())
  giveUp()
  await commit('处理中', async () => {}, 'refund')
  expect(confirm.mock.lastCall![0]).toContain('已经成功')
  answer.resolve('refunded')
  await vi.waitFor(() => expect(load.value).toBe('refunded'))
  await commit('处理中', async () => {}, 'refund')
  expect(confirm).toHaveBeenCalledOnce()
})

// One reload leads to two requests here, since the load is asked anew after giving up. Its value
// is the second answer, while the chain that the action hung on the reload is never continued.
it('an action that was given up while its screen loads anew goes no further, though the screen shows what has come', async () => {
  const answers: ((answer: Response) => void)[] = []
  vi.stubGlobal('fetch', () => new Promise(resolve => answers.push(resolve)))
  reactions.asker = asker
  const { run } = anOverlay()
  const load = effectScope().run(() => useLoad(get<void, string>('/api/levels'), { later: true }))!
  const openSheet = vi.fn()
  void run('加载中', () => load.reload().then(openSheet))
  giveUp()
  for (const data of ['late', 'asked anew']) {
    await vi.waitFor(() => expect(answers).not.toEqual([]))
    answers.shift()!(Response.json({ code: 200, data }))
  }
  await vi.waitFor(() => expect(load.value).toBe('asked anew'))
  // One more turn of the event loop, so that a callback that should not run would have had its
  // chance.
  await pause(0)
  expect(openSheet).not.toHaveBeenCalled()
})

it('what a screen loads in two steps comes, although an action was given up between them', async () => {
  const answers: ((answer: Response) => void)[] = []
  vi.stubGlobal('fetch', () => new Promise(resolve => answers.push(resolve)))
  reactions.asker = asker
  const { run } = anOverlay()
  const [area, tables] = [get<void, string>('/api/area'), get<void, string>('/api/tables')]
  // Both steps start over after giving up. The first 'hall' has no space at its end and the second
  // has one, so the expected text proves that the area was asked again and not kept from the first
  // round.
  const load = effectScope().run(() => useLoad(async () => (await area()) + (await tables())))!
  void run('处理中', () => new Promise(() => {}))
  const answer = async (data: string) => {
    await vi.waitFor(() => expect(answers).not.toEqual([]))
    answers.shift()!(Response.json({ code: 200, data }))
  }
  await answer('hall')
  // Waits until the second request is out, so that giving up falls between the two steps.
  await vi.waitFor(() => expect(answers).not.toEqual([]))
  giveUp()
  await answer('that nobody waits for')
  await answer('hall ')
  await answer('with three tables')
  await vi.waitFor(() => expect(load.value).toBe('hall with three tables'))
})

it('a reload that fails late takes nothing away that has come since', async () => {
  const [late, newer] = [later<string>(), later<string>()]
  // Answers in the order of the calls: the first load gets 'old', the reload after the change gets
  // the late one, and the pull gets the newer one.
  const question = vi.fn().mockResolvedValueOnce('old').mockReturnValueOnce(late.promise).mockReturnValue(newer.promise)
  const load = effectScope().run(() => useLoad<string>(question, { later: true }))!
  await load.reload()
  const change = thenReload(load, async () => {})
  await vi.waitFor(() => expect(question).toHaveBeenCalledTimes(2))
  const pulled = load.reload()
  newer.resolve('new')
  await pulled
  late.reject(new RequestFailure({ status: -3 }))
  await change
  expect(load.value).toBe('new')
})

it('an edit whose record was looked at since is sent again without a question', async () => {
  const { commit, settle } = anOverlay()
  const save = vi.fn(async () => {}).mockRejectedValueOnce(new RequestFailure({ status: -3 }))
  await expect(commit('保存中', save)).rejects.toThrow()
  // Clears the doubt about the lost save, so the same edit goes out a second time with 0
  // questions.
  settle()
  await commit('保存中', save)
  expect([confirm.mock.calls.length, save.mock.calls.length]).toEqual([0, 2])
})

it('who has waited too long closes the overlay, and is asked before a payment goes out again', async () => {
  const { commit } = anOverlay()
  const lost = later<void>()
  const first = commit('支付中', () => lost.promise)
  giveUp()
  expect(takeFlag('refreshPage')).toBe(true) // the screens behind tell how it stands
  await commit('支付中', async () => {})
  expect(confirm).toHaveBeenCalledOnce()
  lost.resolve()
  await first
})

// The first refund ends after it was given up, and while the second is shown. That settles the
// first alone: it can be sent again freely, whereas the second is still open when it is given up
// and has to be asked about.
it('what becomes of one refund says nothing of the next, which is still awaited', async () => {
  const { commit } = anOverlay()
  const [first, second] = [later<void>(), later<void>()]
  const refunds = [commit('提交中', () => first.promise, 'first')]
  giveUp()
  refunds.push(commit('提交中', () => second.promise, 'second'))
  first.resolve()
  await refunds[0]
  giveUp()
  await commit('提交中', async () => {}, 'first')
  expect(confirm).not.toHaveBeenCalled()
  await commit('提交中', async () => {}, 'second')
  expect(confirm).toHaveBeenCalledOnce()
  second.resolve()
  await refunds[1]
})

/*
 * Follows what `commit` remembers of a payment, refund or edit whose outcome is unknown, and when
 * it asks before sending the same again. The question is a mock, so the cases compare how often it
 * was put with how often the request went out. That memory outlasts a single overlay, and even a
 * reload, but belongs to a tenant; a new tenant for each case keeps them apart.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { later } from '../../tests/later'
import { takeFlag } from './flags'
import { RequestFailure } from './http'
import { thenReload } from './load'
import { giveUp, useOverlay } from './overlay'

/**
 * `vi.mock` is lifted above the imports, so the mock that its factory hands out must be hoisted
 * too.
 */
const { confirm } = vi.hoisted(() => ({ confirm: vi.fn() }))
vi.mock('./confirm', () => ({ confirm }))
let tenants = 0
beforeEach(() => {
  // After the reset `confirm` answers undefined, which counts as a no: unless a case sets an
  // answer, whatever is asked about is not sent.
  confirm.mockReset()
  localStorage.setItem('tenantId', String(tenants++)) // nobody is asked about what another one has sent
})

/** As a screen has it. */
const anOverlay = () => effectScope().run(useOverlay)!

it.each([
  ['a lost connection', { status: -3 }, 1],
  ['a gateway that gave up', { status: 504 }, 1],
  ['maintenance', { status: 503 }, 0],
  ['a refusal', { status: 200, body: { code: 400, message: '余额不足', data: null } }, 0],
])('after %s a payment is sent again only when the user says so', async (_, reply, questions) => {
  const { commit } = anOverlay()
  const pay = vi.fn(async () => {})
  pay.mockRejectedValueOnce(new RequestFailure(reply))
  confirm.mockResolvedValueOnce(false)
  await expect(commit('支付中', pay)).rejects.toThrow()
  await commit('支付中', pay)
  await commit('支付中', pay)
  // After a lost answer both later tries ask and neither is sent: two questions, one payment. A
  // known failure leaves nothing in doubt, so all three go out unasked.
  expect([confirm.mock.calls.length, pay.mock.calls.length]).toEqual(questions ? [2, 1] : [0, 3])
})

it('after a lost answer all lists load anew, and only the same record is asked about', async () => {
  const { commit } = anOverlay()
  const refund = vi.fn(async () => {})
  refund.mockRejectedValueOnce(new RequestFailure({ status: -3 }))
  await expect(commit('提交中', refund, 'first')).rejects.toThrow()
  // Nobody knows whether the refund went through, so whatever the lists show may be outdated.
  expect(['refreshPage', 'refreshGoods', 'coupon'].map(flag => takeFlag(flag as 'coupon'))).toEqual([true, true, true])
  // The third argument tells records apart; the doubt about the first does not hold up the second.
  await commit('提交中', refund, 'second')
  expect(confirm).not.toHaveBeenCalled()
  await commit('提交中', refund, 'first')
  expect(confirm).toHaveBeenCalledOnce()
})

it('a refund stays one when the screen cannot load anew, which then shows nothing that no longer holds', async () => {
  const { commit } = anOverlay()
  const reload = vi.fn(async () => {}).mockRejectedValueOnce(new RequestFailure({ status: 200, body: { code: 500 } }))
  const lapse = vi.fn()
  // The refund itself succeeds and just the reload fails. `commit` must not reject here, or a
  // refund that is done would count as lost.
  await commit('提交中', () => thenReload({ reload, lapse }, async () => {}))
  expect(lapse).toHaveBeenCalledOnce()
  await commit('提交中', () => thenReload({ reload, lapse }, async () => {}))
  // The second reload works, so `lapse` stays at its one call from before.
  expect([confirm.mock.calls.length, lapse.mock.calls.length]).toEqual([0, 1])
})

it('a lost bill is asked about on the till that is opened next, unless it is the next customer', async () => {
  const pay = vi.fn(async () => {})
  pay.mockRejectedValueOnce(new RequestFailure({ status: -3 }))
  await expect(anOverlay().commit('支付中', pay, { member: 'ann' })).rejects.toThrow()
  await anOverlay().commit('支付中', pay, { member: 'bob' })
  expect(confirm).not.toHaveBeenCalled()
  // Another user id under the same tenant does not wipe out the doubt.
  localStorage.setItem('userId', 'of her other post')
  // A new overlay and a new object with equal content: the bill is recognised by what it holds,
  // not by identity. The payments counted are Ann's first and Bob's; her second stops at the
  // question.
  await anOverlay().commit('支付中', pay, { member: 'ann' })
  expect([confirm.mock.calls.length, pay.mock.calls.length]).toEqual([1, 2])
})

it('a lost payment is asked about after a reload, too', async () => {
  const lost = () => Promise.reject(new RequestFailure({ status: -3 }))
  await expect(anOverlay().commit('支付中', lost, 'bill')).rejects.toThrow()
  window.dispatchEvent(new Event('pagehide'))
  // Drops what the modules hold in memory, so the import below starts as a reloaded page does. Its
  // overlay still gets the same hoisted `confirm`.
  vi.resetModules()
  const { commit } = effectScope().run((await import('./overlay')).useOverlay)!
  await commit('支付中', async () => {}, 'bill')
  expect(confirm).toHaveBeenCalledOnce()
})

it('an edit whose record was looked at since is sent again without a question', async () => {
  const { commit, forgetSent } = anOverlay()
  const save = vi.fn(async () => {}).mockRejectedValueOnce(new RequestFailure({ status: -3 }))
  await expect(commit('保存中', save)).rejects.toThrow()
  // Without this the second save would stop at a question, like the payments above.
  forgetSent()
  await commit('保存中', save)
  expect([confirm.mock.calls.length, save.mock.calls.length]).toEqual([0, 2])
})

it('who has waited too long closes the overlay, and is asked before a payment goes out again', async () => {
  const { commit } = anOverlay()
  const lost = later<void>()
  const first = commit('支付中', () => lost.promise)
  // The request is still under way here; giving up puts it in doubt just as a lost connection
  // does.
  giveUp()
  expect(takeFlag('refreshPage')).toBe(true) // the screens behind tell how it stands
  await commit('支付中', async () => {})
  expect(confirm).toHaveBeenCalledOnce()
  // Settles the first request, so that nothing pending reaches the next case.
  lost.resolve()
  await first
})

it('what becomes of one refund says nothing of the next, which is still awaited', async () => {
  const { commit } = anOverlay()
  const [first, second] = [later<void>(), later<void>()]
  const refunds = [commit('提交中', () => first.promise, 'first')]
  giveUp()
  refunds.push(commit('提交中', () => second.promise, 'second'))
  // The first refund was given up and now turns out well, which clears its own doubt but must
  // leave the second as it is.
  first.resolve()
  await refunds[0]
  // Now the second is the one in doubt, so of the two repeats below it alone is asked about.
  giveUp()
  await commit('提交中', async () => {}, 'first')
  expect(confirm).not.toHaveBeenCalled()
  await commit('提交中', async () => {}, 'second')
  expect(confirm).toHaveBeenCalledOnce()
  second.resolve()
  await refunds[1]
})

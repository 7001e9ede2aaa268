/*
 * Drives the real router, with empty screens, through status screens that cover a page and
 * notifications that open a desk above it. The cases share one router, one history, one list of
 * desks and one shelf. Those that count desks or kept screens therefore begin at `/login`, which
 * reduces the desks to a single one and empties its alive list.
 */
import { flushPromises } from '@vue/test-utils'
import { effectScope } from 'vue'
import { expect, it, vi } from 'vitest'
import { onLeft } from '../errand'
import { alivePages, isBetween, openBetween, router, screens, useStepBack } from '.'
import { desks, shelf, topDesk } from './desks'

// The loader that the router starts with throws, so no move would get through without this one.
screens.load = async () => ({})

async function back() {
  const { path } = router.currentRoute.value
  // `router.back` returns before the browser has moved, hence the wait for another path. It would
  // time out between two screens of the same path.
  router.back()
  await vi.waitFor(() => expect(router.currentRoute.value.path).not.toBe(path))
}

it('a status screen only covers a till, whose step back waits until it has gone', async () => {
  const left = vi.fn()
  await router.push('/login')
  await router.push('/fastAddPipeline')
  // Both must be set up after the push, since `useStepBack` remembers the address that is current
  // when it is called. The scope takes their clean-up.
  const stepBack = effectScope().run(() => (onLeft((to, steps) => left(to.path, steps)), useStepBack()))!

  await router.push('/noNetwork')
  void stepBack()
  // Gives a step that did not wait the time to show itself; this one is held because the till is
  // what lies `beneath`.
  await flushPromises()
  expect(router.currentRoute.value.path).toBe('/noNetwork')
  expect(left).not.toHaveBeenCalled()

  await back()
  // Two moves happen here: `back` uncovers the till, which releases the waiting step, and that one
  // goes on to `/login`.
  await vi.waitFor(() => expect(router.currentRoute.value.path).toBe('/login'))
  expect(left.mock.calls).toEqual([['/login', -1]])
})

it('a till that is left from under a status screen is left', async () => {
  const left = vi.fn()
  await router.push('/fastAddPipeline')
  effectScope().run(() => onLeft(left))
  await router.push('/noNetwork')
  await router.replace('/login')
  expect(left).toHaveBeenCalledOnce()
})

it('a till that was left and opened anew is not led away from by what the last one has awaited', async () => {
  await router.push('/fastAddPipeline')
  const last = effectScope()
  const stepBack = last.run(useStepBack)!
  await router.replace('/login')
  // The next till has the same address, so comparing addresses could not tell the two apart. The
  // disposed scope is what makes the old step answer no.
  last.stop()
  await router.push('/fastAddPipeline')
  const go = vi.spyOn(router, 'go')
  await stepBack()
  expect(go).not.toHaveBeenCalled()
})

it('what was begun waits beneath a notification, whoever goes on from there, until a tab page is opened', async () => {
  const waiting = () => desks.value.filter(({ left }) => left).map(({ left }) => left!.route.path)
  const putBack = vi.fn()
  // Answers undefined rather than false, so a desk that is returned to keeps its screens and its
  // id.
  shelf.take = () => putBack
  await router.push('/login')
  await router.push('/goodsListNew')
  await openBetween('/bookRecordDetail')
  await router.push('/goodsListNew')
  await openBetween('/storeOrderDetail')
  expect(waiting()).toEqual(['/goodsListNew', '/goodsListNew'])
  // The first step returns to the second desk and puts it back, the second step stays on that
  // desk. So `putBack` has run once, and one desk still waits.
  await back()
  await back()
  expect([router.currentRoute.value.path, waiting()]).toEqual(['/bookRecordDetail', ['/goodsListNew']])
  expect(putBack).toHaveBeenCalledOnce()

  await back()
  // The desk is taken up after the move without anybody awaiting it, so the second `putBack` may
  // come a little later than the new path.
  await vi.waitFor(() => expect([waiting(), putBack.mock.calls.length]).toEqual([[], 2]))
  // An invitation has the depth of a tab page but is itself a notification, so opening it must not
  // discard the goods list below.
  await openBetween('/share')
  await openBetween('/bookRecordDetail')
  await back()
  expect([waiting(), isBetween()]).toEqual([['/goodsListNew'], true])
  await router.push('/member')
  expect(waiting()).toEqual([])
  await openBetween('/bookRecordDetail')
  // The member page does wait below, but as a tab page it holds nothing that was begun: hence one
  // waiting desk and yet `isBetween` is false.
  expect([waiting(), isBetween()]).toEqual([['/member'], false])
})

it('what cannot be put back is built anew', async () => {
  await router.push('/login')
  await router.push('/goodsListNew')
  const { id } = topDesk()
  // False means that the stores could not be restored, so `takeUp` gives the desk a new id. This
  // shelf stays in place for the cases that follow.
  shelf.take = () => () => false
  await openBetween('/bookRecordDetail')
  await back()
  await vi.waitFor(() => expect(topDesk()).toMatchObject({ isShown: true, keepsAll: false }))
  expect(topDesk().id).not.toBe(id)
})

it('two notifications, the second before the first has opened, lie above each other and above what was begun', async () => {
  const left = () => desks.value.flatMap(({ left }) => left?.route.path ?? [])
  await router.push('/login')
  await router.push('/goodsListNew')
  // The second call queues behind the first, so it finds the first notification's screen as the
  // one to leave.
  await Promise.all([openBetween('/bookRecordDetail'), openBetween('/storeOrderDetail')])
  expect([router.currentRoute.value.path, left()]).toEqual([
    '/storeOrderDetail',
    ['/goodsListNew', '/bookRecordDetail'],
  ])
})

it('a till outlives its member search, also when a notification is looked at in between', async () => {
  await router.push('/login')
  await router.push('/addPipelineNew')
  await router.push('/searchMemberForWFC')
  await openBetween('/fastAddPipeline')
  await router.push('/searchMemberForWFC')
  // The search takes its depth from its opener, one deeper, and each desk remembers its own. The
  // upper desk's list knows nothing of the till below.
  expect(alivePages.value).toEqual(['FastAddPipeline', 'SearchMemberForWFC'])
  await back()
  await back()
  await vi.waitFor(() => expect(alivePages.value).toEqual(['AddPipelineNew', 'SearchMemberForWFC']))
  // Going up from the search drops it, as it lies one deeper than the till, which stays.
  await back()
  expect(alivePages.value).toEqual(['AddPipelineNew'])
})

it('a form whose save ends while a notification is looked at is left as soon as it is shown again', async () => {
  await router.push('/login')
  await router.push('/addMember')
  const stepBack = effectScope().run(useStepBack)!
  await openBetween('/bookRecordDetail')
  // The desk of the form is not shown now, so the step waits instead of leading away from the
  // notification.
  void stepBack()
  await flushPromises()
  expect(router.currentRoute.value.path).toBe('/bookRecordDetail')
  await back()
  await vi.waitFor(() => expect(router.currentRoute.value.path).toBe('/login'))
})

/*
 * Mounts throwaway components inside Vue's `KeepAlive` and swaps them through a `shallowRef`, so
 * that the activation hooks run as they do when the user moves between screens. A mock handed to
 * the hook under test counts its runs. Each swap needs a `nextTick` before anything is expected of
 * it. Flags outlive a test, so what one sets is taken again before it ends.
 */
import { mount } from '@vue/test-utils'
import { defineComponent, h, KeepAlive, nextTick, shallowRef, type Component } from 'vue'
import { expect, it, vi } from 'vitest'
import { setFlag, takeFlag, tellNews, type Flag } from './flags'
import { onChanged, onNews, onShownAgain } from './shown'

it('a kept-alive screen is told when it is shown again, not when it is shown first', async () => {
  const again = vi.fn()
  const List = defineComponent({ setup: () => (onShownAgain(again), () => h('p')) })
  const Detail = defineComponent({ render: () => h('b') })
  const screen = shallowRef<Component>(List)
  mount(() => h(KeepAlive, () => h(screen.value)))
  expect(again).not.toHaveBeenCalled()
  for (const next of [Detail, List, Detail, List]) {
    screen.value = next
    await nextTick()
  }
  // List is activated three times: on mounting, then by the second and the fourth swap. The first
  // is swallowed, which leaves two.
  expect(again).toHaveBeenCalledTimes(2)
})

it.each(['refreshPage', 'changeOrder'] as const)(
  'a change (%s) is heard by the screen that is shown again, and by those below once it closes',
  async flag => {
    const renew = vi.fn()
    const List = defineComponent({ setup: () => (onChanged(renew, flag), () => h('p')) })
    const Detail = defineComponent({ render: () => h('b') })
    const screen = shallowRef<Component>(List)
    const app = mount(() => h(KeepAlive, () => h(screen.value)))
    screen.value = Detail
    await nextTick()
    setFlag(flag)
    screen.value = List
    await nextTick()
    // `onChanged` has already taken the flag, hence false; closing the screen sets it again for
    // those below.
    expect([renew.mock.calls.length, takeFlag(flag)]).toEqual([1, false])
    app.unmount()
    expect(takeFlag(flag)).toBe(true)
  },
)

it('the tabs hear of a change too, whoever takes the word of all lists', () => {
  setFlag('refreshPage')
  expect(['refreshPage', 'refreshHome', 'refreshMemberList'].map(flag => takeFlag(flag as Flag))).toEqual([
    true,
    true,
    true,
  ])
  expect(takeFlag('refreshHome')).toBe(false)
})

it('a change that nobody waits for any more is heard by the screen that shows, and by others when they are shown again', async () => {
  const [list, detail] = [vi.fn(), vi.fn()]
  const List = defineComponent({ setup: () => (onNews(list), () => h('p')) })
  const Detail = defineComponent({ setup: () => (onNews(detail), () => h('b')) })
  const screen = shallowRef<Component>(List)
  mount(() => h(KeepAlive, () => h(screen.value)))
  screen.value = Detail
  await nextTick()
  tellNews()
  await nextTick()
  // List is hidden, so the news passes it by; `refreshPage` stays set for it to find later.
  expect([list.mock.calls.length, detail.mock.calls.length, takeFlag('refreshPage')]).toEqual([0, 1, true])
})

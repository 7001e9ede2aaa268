import { mount } from '@vue/test-utils'
import { defineComponent, h, KeepAlive, nextTick, shallowRef, type Component } from 'vue'
import { expect, it, vi } from 'vitest'
import { setFlag, takeFlag } from './flags'
import { onChanged, onShownAgain } from './shown'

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
    expect([renew.mock.calls.length, takeFlag(flag)]).toEqual([1, false])
    app.unmount()
    expect(takeFlag(flag)).toBe(true)
  },
)

import { mount } from '@vue/test-utils'
import { defineComponent, h, KeepAlive, nextTick, shallowRef, type Component } from 'vue'
import { expect, it, vi } from 'vitest'
import { onShownAgain } from './shown'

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

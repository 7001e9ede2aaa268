/*
 * Switches a kept-alive screen off and on again, and reads the display style of its open sheet at
 * each stage.
 */
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { defineComponent, h, KeepAlive, nextTick, ref } from 'vue'
import Sheet from './Sheet.vue'

it('a sheet is hidden with its screen, and is still open when that is shown again', async () => {
  const isShown = ref(true)
  const close = vi.fn()
  const Screen = defineComponent(() => () => h(Sheet, { show: true, title: '备注', 'onUpdate:show': close }))
  mount(() => h(KeepAlive, () => (isShown.value ? h(Screen) : null)))
  // The sheet is looked up in the document because `mount` leaves its own tree detached from it.
  const display = () => document.querySelector<HTMLElement>('.sheet')!.style.display
  const seen = [display()]
  for (const shown of [false, true]) {
    isShown.value = shown
    await nextTick()
    seen.push(display())
  }
  expect(seen).toEqual(['', 'none', ''])
  // Being hidden must not count as being closed, or the parent would forget that the sheet was
  // open.
  expect(close).not.toHaveBeenCalled()
})

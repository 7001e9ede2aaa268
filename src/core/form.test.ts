/*
 * Mounts a real text field with `roomFor` and `whenTyped` to see that a stored value longer than
 * its limit survives being shown.
 */
import { mount } from '@vue/test-utils'
import { Field } from 'vant'
import { expect, it } from 'vitest'
import { defineComponent, ref } from 'vue'
import { roomFor, whenTyped } from './form'

it('what is stored is not cut before somebody types', async () => {
  const unit = ref('30分钟')
  const letters = (text: string) => text.replace(/\d/g, '')
  const template = '<VanField v-model="unit" :maxlength="roomFor(unit, 2)" :formatter="whenTyped(unit, letters)" />'
  const setup = () => ({ unit, letters, roomFor, whenTyped })
  const field = mount(defineComponent({ components: { VanField: Field }, setup, template })).get('input')
  expect(unit.value).toBe('30分钟')
  // "3分钟" differs from the stored "30分钟", so now `letters` runs and strips the digit.
  await field.setValue('3分钟')
  expect(unit.value).toBe('分钟')
})

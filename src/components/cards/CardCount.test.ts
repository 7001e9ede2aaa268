/*
 * Types '', '1' and '15' over a quantity of 3: nothing is emitted until blur, which emits 15, and
 * the plus button then counts on to 16.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import CardCount from './CardCount.vue'

it('a number that is typed over another one counts when it is complete', async () => {
  const row = mount(CardCount, { props: { modelValue: 3 } })
  const input = row.get('input')
  await input.trigger('focus')
  for (const typed of ['', '1', '15']) await input.setValue(typed)
  expect(row.emitted('update:modelValue')).toBeUndefined()
  await input.trigger('blur')
  await row.get('.van-stepper__plus').trigger('click')
  expect(row.emitted('update:modelValue')).toEqual([[15], [16]])
})

import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { defineComponent, nextTick, ref } from 'vue'
import AmountField from './AmountField.vue'

function field(start: number | string, template: string) {
  const amount = ref(start)
  const form = mount(defineComponent({ components: { AmountField }, setup: () => ({ amount }), template }))
  return { amount, input: form.get('input') }
}

it('a number stays as it is typed, and is one at every key', async () => {
  const { amount, input } = field(0, '<AmountField v-model.number="amount" or-zero />')
  const seen = []
  for (const typed of ['03', '3.', '3.0', '3.05', '3.059', '']) {
    await input.setValue(typed)
    seen.push([input.element.value, amount.value])
  }
  expect(seen).toEqual([
    ['3', 3],
    ['3.', 3],
    ['3.0', 3],
    ['3.05', 3.05],
    ['3.05', 3.05],
    ['', 0],
  ])
})

it('the field follows its value, within its maximum', async () => {
  const { amount, input } = field('12.', '<AmountField v-model="amount" :max="99.99" />')
  await input.trigger('blur')
  expect(amount.value).toBe('12')
  amount.value = 250
  await nextTick()
  await nextTick()
  expect([input.element.value, amount.value]).toEqual(['99.99', '99.99'])
})

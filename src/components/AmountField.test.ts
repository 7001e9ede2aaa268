/*
 * Compares what stands in an amount input with what its parent holds. `field` mounts the input
 * under a small parent and returns both sides, so a test can type into the one or set the other.
 * The template is a parameter because modifiers and limits differ from test to test.
 */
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
  // Text and number part ways while a decimal is being typed: "3." must stay on the screen though
  // its value is already 3. A third decimal is cut, and an emptied field counts as 0.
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
  // The 250 has to reach the field first, and its correction to 99.99 has to come back, hence two
  // ticks.
  await nextTick()
  await nextTick()
  expect([input.element.value, amount.value]).toEqual(['99.99', '99.99'])
})

it.each<[string, string, number, string]>([
  ['what is no part of an amount goes before it is cut', '￥5,678.00', 9, '5678'],
  ['a full field takes another amount', '56789', 5, '5678'],
  ['a digit too many goes, whatever stands behind it', '12934', 3, '1234'],
  ['a "-" touched among the digits takes none of them away', '12-34', 3, '1234'],
])('%s', async (_, typed, caret, left) => {
  const { amount, input } = field('1234', '<AmountField v-model="amount" maxlength="4" />')
  await input.trigger('focus')
  input.element.value = typed
  // The caret tells which digit is the new one: in "12934" with the caret at 3 it is the 9, so
  // "1234" is left. Without the caret a cut at the end would give "1293".
  input.element.setSelectionRange(caret, caret)
  await input.trigger('input')
  expect([input.element.value, amount.value]).toEqual([left, left])
})

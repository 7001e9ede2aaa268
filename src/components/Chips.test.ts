/*
 * Taps chips and compares the last value they report. `choose` plays the parent and hands each
 * report back as the prop, so a second tap starts from the result of the first.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import Chips from './Chips.vue'

const options = ['早', '中', '晚'].map((text, value) => ({ text, value }))

it.each<[string, object, number[], unknown]>([
  ['one takes the place of another', { modelValue: 0 }, [2], 2],
  ['the one that is chosen is told again', { modelValue: 1 }, [1], 1],
  ['several stay in the order of the options', { modelValue: [2] }, [0, 1], [0, 1, 2]],
  ['or of the taps: one chosen again comes last', { modelValue: [0, 1, 2], asTapped: true }, [0, 0], [1, 2, 0]],
])('%s', async (_, props, taps, chosen) => {
  const choose = (modelValue: unknown) => row.setProps({ modelValue } as object)
  const row = mount(Chips, { props: { options, ...props, 'onUpdate:modelValue': choose } })
  // In the last case the first tap turns [0, 1, 2] into [1, 2], and the second puts 0 back at the
  // end.
  for (const at of taps) await row.findAll('button')[at].trigger('click')
  expect(row.emitted('update:modelValue')!.pop()).toEqual([chosen])
})

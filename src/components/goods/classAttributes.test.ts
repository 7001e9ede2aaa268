/*
 * Checks that `complete` fetches a stored class's attributes again, so that saving doesn't drop
 * values added elsewhere.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it } from 'vitest'
import { useGoodsStore } from '@/store/goods'
import { useClassAttributes } from './classAttributes'

it('a class is saved with the values that others have added since it was opened', async () => {
  setActivePinia(createPinia())
  const values = [{ id: 'l', attributeValue: '大杯' }]
  // Each answer copies the values; a shared array would show the later push even if `complete`
  // asked nothing.
  const queryAttributeListByClazz = async () => [
    { id: 's', attributeName: '杯型', restrictiveStock: true, values: [...values] },
  ]
  Object.assign(useGoodsStore(), { queryAttributeListByClazz })
  let list!: ReturnType<typeof useClassAttributes>
  // The id makes this a stored class; without one `complete` does nothing.
  mount({ setup: () => ((list = useClassAttributes({ productClassificationId: 'p' })), () => null) })
  await flushPromises()
  values.push({ id: 'm', attributeValue: '中杯' })
  await list.complete()
  expect(list.attributes.value[0].values).toEqual(values)
})

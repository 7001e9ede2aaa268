/*
 * Checks that a refund loads the screen anew only when the answer lacks the order's state.
 */
import { createPinia, setActivePinia } from 'pinia'
import { effectScope } from 'vue'
import { expect, it, vi } from 'vitest'
import { useOrderStore } from '@/store/order'
import { useBagOrder } from './bagOrder'

it.each([
  ['tells how the order stands', { recordDetailState: 'REFUND' as const }, 0],
  ['says nothing of the order', undefined, 1],
])('a refund whose answer %s', async (_, states, reloads) => {
  setActivePinia(createPinia())
  useOrderStore().orderRefundAudit = vi.fn().mockResolvedValue(states)
  const reload = vi.fn(async () => {})
  // No component is mounted here, so a scope stands in for its setup. Without `renew` in `shown`,
  // `audit` falls back to `reload`.
  const { audit } = effectScope().run(() => useBagOrder({ reload }))!
  expect(await audit({ id: '1', bizMode: 'couponBag' }, 'PASS')).toEqual(states)
  expect(reload).toHaveBeenCalledTimes(reloads)
})

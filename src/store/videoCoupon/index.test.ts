/*
 * Checks that a save answered late does not bring back an activity that was forgotten meanwhile.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it } from 'vitest'
import { newActivity } from './draft'
import { useVideoCouponStore } from './index'

beforeEach(() => setActivePinia(createPinia()))

it.each([
  ['is the one that is made', false, '7'],
  ['that was saved late leaves the next one alone', true, undefined],
])('a new activity %s', async (_, isLate, id) => {
  const store = useVideoCouponStore()
  store.addCollageGoodsVideo = async () => ({ id: '7' })
  const saving = store.saveVideoCoupon(newActivity(), {})
  // Puts a new record in place before the save is answered, so the store's comparison with the
  // record it started from fails and no id arrives.
  if (isLate) store.forgetVideoCoupon()
  await saving
  expect(store.videoCoupon.id).toBe(id)
})

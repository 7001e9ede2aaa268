/*
 * Checks what an activity shows and what it keeps while media are chosen and uploaded. Uploads are
 * replaced by promises that each test settles by hand, in whatever order it needs.
 */
import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import type { ActivityMedia } from '@/store/videoCoupon/types'
import { useMediaChoice } from './mediaChoice'

/**
 * One function for each upload begun, in the order of the files: an id stores the file, no id
 * loses it.
 */
const uploads: ((id?: string) => void)[] = []
vi.mock('@/core/images', () => ({
  uploadImg: () =>
    new Promise((resolve, reject) => uploads.push(id => (id ? resolve({ id }) : reject(new Error('lost'))))),
}))

const FILM: ActivityMedia = { type: 'video', videoId: 'film' }
const files = (count: number) =>
  Array.from({ length: count }, () => ({ path: '', size: 1, mediaType: 'image' as const }))

beforeEach(() => {
  setActivePinia(createPinia())
  uploads.length = 0
})
const start = () => effectScope().run(() => useMediaChoice(FILM))!

it('shows nothing after a choice that was called off, and replaces nothing', () => {
  const { media, kept, choose } = start()
  // This choice brings nothing, so the next one must still find the film as what is kept.
  choose('image')
  choose('video')
  expect(media.value.videoId).toBeUndefined()
  expect(kept()).toEqual(FILM)
})

it('shows pictures in the order in which they are stored, and goes on when one is lost', async () => {
  const { media, kept, choose, upload } = start()
  choose('image')
  void upload('image', files(3))
  // The third file is stored first and the second is lost, hence `c` before `a`.
  uploads[2]('c')
  uploads[1]()
  await flushPromises()
  uploads[0]('a')
  await flushPromises()
  expect(media.value).toEqual({ type: 'image', imageIds: ['c', 'a'] })
  expect(kept()).toEqual(media.value)
})

it('keeps late pictures of an earlier choice out of the new one', async () => {
  const { media, choose, upload } = start()
  choose('image')
  void upload('image', files(2))
  // The type is the same, yet the choice is a new object; `late` goes into the one before it.
  choose('image')
  uploads[0]('late')
  await flushPromises()
  expect(media.value.imageIds).toEqual([])
})

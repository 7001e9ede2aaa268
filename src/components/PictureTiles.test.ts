/*
 * Finishes uploads out of order, fails one and removes a tile whose upload is still running, then
 * checks which tiles remain and in what order. The mocked `uploadImg` hands its `resolve` to
 * `uploads`, so the test decides when and how each upload ends.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import type { PictureTile } from '@/core/tiles'
import { getMediaSrc } from '@/store/common/media'
import PictureSource from './PictureSource.vue'
import PictureTiles from './PictureTiles.vue'

const uploads: ((result: object | Promise<never>) => void)[] = []
vi.mock('@/core/images', () => ({ uploadImg: () => new Promise(resolve => uploads.push(resolve)) }))

it('pictures keep their order however long each takes and however often it is tried, and one removed meanwhile stays away', async () => {
  setActivePinia(createPinia())
  const tiles = reactive<PictureTile[]>([{ id: 'old' }])
  const row = mount(PictureTiles, { props: { modelValue: tiles, max: 4 }, global: { mocks: { getMediaSrc } } })
  const pictures = [1, 2, 3, 4].map(one => ({ path: String(one), size: 1, mediaType: 'image' as const }))
  row.findComponent(PictureSource).vm.$emit('taken', pictures)
  await flushPromises()
  // One tile was there and four pictures come in, but `max` is 4: three are taken and the button
  // for more disappears.
  expect(row.text()).not.toContain('上传图片')

  // Removes the first new tile, so the later answer of `uploads[0]` has no place to go.
  // `uploads[1]` fails and is tried again as `uploads[3]`, which must land before "new 2" although
  // it finishes last.
  await row.findAll('[aria-label="删除图片"]')[1].trigger('click')
  uploads[2]({ id: 'new 2' })
  uploads[1](Promise.reject(new Error('no network')))
  uploads[0]({ id: 'new 0' })
  await flushPromises()
  await row.get('button.thumb').trigger('click')
  uploads[3]({ id: 'new 1' })
  await flushPromises()
  expect(tiles.map(({ id }) => id)).toEqual(['old', 'new 1', 'new 2'])
  expect([uploads.length, row.text()]).toEqual([4, expect.stringContaining('上传图片')])
})

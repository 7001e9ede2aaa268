import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { ActionSheet } from 'vant'
import { expect, it, vi } from 'vitest'
import { shell } from '@/core/shell'
import { useToastStore } from '@/store/toast'
import PictureSource from './PictureSource.vue'

/**
 * 100 × 1024 × 1024 bytes; a film of exactly this size is still accepted.
 */
const MOST = 104_857_600

it.each([
  ['as large as it may be', MOST, 1, ''],
  ['a byte larger', MOST + 1, 0, '视频过大，请上传小于100M的视频'],
])('a recorded film that is %s', async (_, size, taken, message) => {
  setActivePinia(createPinia())
  const film = { path: '', size, mediaType: 'video' as const }
  // The recorder answers with two films, the first always a byte too large. It must not count, or
  // the film of exactly `MOST` would be refused too.
  shell.media = { recordVideo: vi.fn(async () => [{ ...film, size: MOST + 1 }, film]) } as never
  const cameraRight = async () => {}
  const source = mount(PictureSource, { props: { show: true, kind: 'video', cameraRight } })
  source.findComponent(ActionSheet).props('actions')![0].callback!({ name: '' })
  await flushPromises()
  expect(source.emitted('taken') ?? []).toHaveLength(taken)
  expect([source.emitted('choose')?.length, useToastStore().tipMsg]).toEqual([1, message])
})

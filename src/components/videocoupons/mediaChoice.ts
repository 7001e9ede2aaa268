import { ref } from 'vue'
import { uploadImg } from '@/core/images'
import { useOverlay } from '@/core/overlay'
import type { Media } from '@/core/shell'
import { toast } from '@/store/toast'
import { lastMedia } from '@/store/videoCoupon/media'
import type { ActivityMedia } from '@/store/videoCoupon/types'

/**
 * What an activity shows while new media are chosen. A choice shows only what it brings, but replaces nothing when it
 * brings nothing: `kept` is what the activity has.
 */
export function useMediaChoice(first: ActivityMedia) {
  const { run } = useOverlay()
  const media = ref(first)
  /** Whether new ones are asked for. */
  const asking = ref(false)
  let before = first

  const kept = () => lastMedia(before, media.value)

  function choose(type: 'video' | 'image') {
    before = kept()
    media.value = { type, imageIds: [] }
  }

  /** Each file shows as soon as it is stored. */
  function upload(type: 'video' | 'image', files: Media[]) {
    // What comes after yet another choice lands in the one that is forgotten.
    const choice = media.value
    const one = async (file: Media) => {
      const { id } = await uploadImg({ ...file, uploadPath: 'videoCoupon' })
      if (type === 'video') choice.videoId = id
      else choice.imageIds!.push(id)
      if (choice === media.value) asking.value = false
    }
    return run('文件正在上传', work => {
      work.goesOn = true // a film takes long, and may still be wanted
      return Promise.all(files.map(file => one(file).catch(() => toast.fail('图片上传失败'))))
    })
  }

  return { media, kept, asking, choose, upload }
}

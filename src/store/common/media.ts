import { router } from '@/core/router'
import defaultAvatar from '@/pictures/default-avatar.svg'
import { useCommonStore } from './index'

const isFileId = (value: string) => value.length === 32

/** The address of a stored file: 32 characters name one, anything else is an address already. */
export function getMediaSrc(value?: string, resize?: boolean, width?: number) {
  if (!value || value.startsWith('http') || !isFileId(value)) return value || undefined
  const address = `${useCommonStore().realmName}/api/getFile/${value}`
  return resize && width ? `${address}?&imgResize=true&width=${width}` : address
}

/** Shows pictures at their full size, the one at `start` first, until the next screen. */
export async function previewPictures(pictures: string[], start = 0) {
  const { showImagePreview } = await import('@/core/pictureViewer')
  const images = pictures.map(picture => getMediaSrc(picture)!)
  const viewer = showImagePreview({ images, startPosition: start, closeable: true })
  const stop = router.afterEach(() => {
    stop()
    viewer?.close()
  })
}

export const getAvatar = (value?: string) =>
  value && (value.startsWith('http') || isFileId(value)) ? getMediaSrc(value, true, 200)! : defaultAvatar

/** A picture that all enterprises share; a full address, because other apps are handed it too. */
export const publicPicture = (path: string) => (import.meta.env.PICTURE_STORE || location.origin) + path

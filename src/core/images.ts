import { upload } from './http'
import { shell, type Media } from './shell'

/** A file on the phone and what the service is to do with it. */
interface PhoneFile extends Partial<Media> {
  /** The service's folder; "memberAvatar" without one. */
  uploadPath?: string
  maxSize?: number
}

/** A picture for the WeChat membership card. */
interface WxPicture {
  url: string
  ossUrl: string
}

const SIGNATURES: [RegExp, string][] = [
  [/^89504e47/, 'image/png'],
  [/^47494638/, 'image/gif'],
  [/^ffd8ff(db|e[01238])/, 'image/jpeg'],
  [/^000000(18|20).{8}686569(63|66)/, 'image/heic'],
]

/** By the first bytes, because names lie. */
export function getFileType(bytes: Uint8Array) {
  const hex = Array.from(bytes.subarray(0, 12), byte => byte.toString(16).padStart(2, '0')).join('')
  return SIGNATURES.find(([signature]) => signature.test(hex))?.[1] ?? 'unknown'
}

export const getImgType = async (file: Blob) => getFileType(new Uint8Array(await file.slice(0, 12).arrayBuffer()))

/** Makes a picture of more than `maxBytes` smaller and an iPhone's HEIC a JPEG; with a size, answers its thumbnail. */
export async function compressImage<Picture extends Media>(
  media: Picture,
  maxBytes = 10_485_760,
  thumbnailW?: number,
  thumbnailH?: number,
): Promise<Picture> {
  const tooBig = media.size > maxBytes
  let made: Media
  if (thumbnailW && thumbnailH)
    made = await shell.media!.thumbnail({ ...media, thumbnailW, thumbnailH, thumbnailQuality: 99 })
  else if (tooBig || /heic$/i.test(media.path))
    made = await shell.media!.compress({ ...media, quality: tooBig ? (maxBytes / media.size) * 100 : 99 })
  else return media
  // `fullPath` is still the original, and an upload prefers it.
  return { ...media, path: made.path, fullPath: undefined }
}

const nativeAddress = (path: string) =>
  shell.files!.resolve(encodeURI(path.startsWith('file://') ? path : 'file://' + path))

export async function doUpload({ path = '', fullPath, uploadPath = 'memberAvatar', maxSize }: PhoneFile) {
  const address = await nativeAddress(fullPath || path)
  return upload('/api/upload/' + uploadPath, address, maxSize ? { maxSize } : undefined)
}

export const uploadImg = async (media: Media & PhoneFile) =>
  doUpload(media.mediaType === 'image' ? await compressImage(media) : media)

export const doWxUpload = async ({ path }: Pick<Media, 'path'>, tenantId: string, type: 'logo' | 'pic') =>
  upload<WxPicture>('/api/tenant/uploadImageToWechat', await nativeAddress(path), { tenantId, type })

export const uploadWxImg = async (media: Media, tenantId: string, type: 'logo' | 'pic') =>
  doWxUpload(await compressImage(media), tenantId, type)

/** Into the phone's album, as a JPEG; `background` fills what is transparent. */
export async function saveImageToPhone(url: string, background?: string) {
  const picture = new Image()
  picture.crossOrigin = 'anonymous'
  // A copy cached without the cross-origin headers could be drawn, but not read back.
  picture.src = `${url}${url.includes('?') ? '&' : '?'}time=${Date.now()}`
  await picture.decode()

  const canvas = document.createElement('canvas')
  canvas.width = picture.naturalWidth
  canvas.height = picture.naturalHeight
  const pen = canvas.getContext('2d')!
  if (background) {
    pen.fillStyle = background
    pen.fillRect(0, 0, canvas.width, canvas.height)
  }
  pen.drawImage(picture, 0, 0)
  return shell.photos!.save(canvas.toDataURL('image/jpeg', 1).split(',')[1], 'jpeg')
}

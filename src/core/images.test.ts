/*
 * Checks what reaches `upload` and the phone's album, with `upload` and the shell replaced by
 * mocks. The upload cases run the real choice of compression and the real building of addresses,
 * then look at the path, address and parameters handed over. The fake `resolve` only puts
 * "native:" before its input, so an expected address shows exactly what it was given.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { upload } from './http'
import { doUpload, getImgType, saveImageToPhone, uploadImg, uploadWxImg } from './images'
import { shell, type Media, type MediaPicker } from './shell'

vi.mock('./http', () => ({ upload: vi.fn() }))

const MB = 1_048_576
/**
 * The spread keeps the original's `fullPath`, so a case that expects small.jpg also proves that
 * `compressImage` drops it.
 */
const compress = vi.fn(async (media: Media) => ({ ...media, path: 'small.jpg' }))

beforeEach(() => {
  // Forgets the calls but keeps what `compress` does; the table below reads `calls[0]`, which must
  // belong to its own row.
  vi.clearAllMocks()
  shell.media = { compress } as Partial<MediaPicker> as MediaPicker
  shell.files = { resolve: async (url: string) => 'native:' + url } as typeof shell.files
})

// The fifth row differs from the fourth only in its last four bytes; the last one ends before the
// fourth byte that the JPEG signature needs.
it.each([
  ['image/png', '89504e470d0a1a0a'],
  ['image/gif', '4749463839610000'],
  ['image/jpeg', 'ffd8ffdb00430001'],
  ['image/heic', '000000186674797068656963'],
  ['unknown', '00000018667479706d703432'],
  ['unknown', 'ffd8ff'],
])('knows %s by its first bytes', async (type, hex) => {
  const bytes = Uint8Array.from(hex.match(/../g)!, byte => parseInt(byte, 16))
  expect(await getImgType(new File([bytes], 'picture.bmp'))).toBe(type)
})

describe('uploads', () => {
  const picture: Media = { path: 'a.jpg', fullPath: 'file:///full/a.jpg', size: 2 * MB, mediaType: 'image' }

  // 20 MB against the default limit of 10 MB gives 10 / 20 * 100 = 50. Undefined means that
  // `compress` was not called.
  it.each<[string, Partial<Media>, number | undefined, string]>([
    ['a small picture unchanged', {}, undefined, 'native:file:///full/a.jpg'],
    ['a big picture compressed', { size: 20 * MB }, 50, 'native:file://small.jpg'],
    ['a HEIC picture converted', { path: 'a.HEIC' }, 99, 'native:file://small.jpg'],
    ['a big video unchanged', { size: 20 * MB, mediaType: 'video' }, undefined, 'native:file:///full/a.jpg'],
  ])('%s', async (_, change, quality, address) => {
    await uploadImg({ ...picture, ...change })
    expect(compress.mock.calls[0]?.[0].quality).toBe(quality)
    expect(upload).toHaveBeenCalledWith('/api/upload/memberAvatar', address, undefined)
  })

  it('into a folder, with a size limit', async () => {
    await doUpload({ path: '/图 1.jpg', uploadPath: 'goods', maxSize: 32768 })
    expect(upload).toHaveBeenCalledWith('/api/upload/goods', 'native:file:///%E5%9B%BE%201.jpg', { maxSize: 32768 })
  })

  it('for the WeChat card', async () => {
    await uploadWxImg(picture, 'T1', 'logo')
    const path = '/api/tenant/uploadImageToWechat'
    // `doWxUpload` takes `path` alone, so the `fullPath` of the picture plays no part.
    expect(upload).toHaveBeenCalledWith(path, 'native:file://a.jpg', { tenantId: 'T1', type: 'logo' })
  })
})

it('saves a picture on a background, from a fresh copy', async () => {
  const steps: string[] = []
  vi.spyOn(HTMLImageElement.prototype, 'decode').mockImplementation(async function (this: HTMLImageElement) {
    steps.push(this.src.replace(/\d+$/, 'now'))
  })
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue({
    fillRect: () => steps.push('fill'),
    drawImage: () => steps.push('draw'),
  } as never)
  vi.spyOn(HTMLCanvasElement.prototype, 'toDataURL').mockReturnValue('data:image/jpeg;base64,AAAA')
  const save = vi.fn()
  shell.photos = { save }

  await saveImageToPhone('https://a.cn/b.png?width=9', '#ffffff')
  // Filling after drawing would cover the picture.
  expect(steps).toEqual(['https://a.cn/b.png?width=9&time=now', 'fill', 'draw'])
  expect(save).toHaveBeenCalledWith('AAAA', 'jpeg')
})

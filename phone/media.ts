/*
 * Simulates the camera, the album and picture editing on files held in memory. `choose` gets files
 * from prepared answers, drawn samples or the computer, `keep` gives each an address, and later
 * calls find them again by that address. Edits go through `cut`, which stores its result as a new
 * file and leaves the source as it was. The cropper shows the picture in a question and passes the
 * chosen position to `cut`.
 */
import type { CropOptions, Media, Shell } from '@/core/shell'
import { ask, preparedFiles } from './layer'
import { note } from './settings'

/** The phone's files by their native addresses. A restart of the app loses them. */
const files = new Map<string, Blob>()

/**
 * The number in the default address is the count of files before this one, so two pictures of the
 * same name stay apart: `/DCIM/0-sample.jpg`, then `/DCIM/1-sample.jpg`. A given address that is
 * already taken is overwritten.
 */
export function keep(
  file: Blob,
  address = `/DCIM/${files.size}-${file instanceof File ? file.name : 'edited.jpg'}`,
): Media {
  files.set(address, file)
  const mediaType = file.type.startsWith('video') ? 'video' : 'image'
  return { path: `file://${address}`, size: file.size, mediaType }
}

export function nativeAddress(url: string) {
  const address = decodeURI(url.replace(/^file:\/\//, ''))
  if (!files.has(address)) throw new Error(`没有这个文件：${address}`)
  return address
}

export const fileAt = (url: string) => files.get(nativeAddress(url))!

/** A picture that nobody takes for another one. */
function drawSample(context: CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D, hue: number) {
  const { width, height } = context.canvas
  for (let ring = 0; ring < 8; ring++) {
    context.fillStyle = `hsl(${hue + ring * 12} 55% ${45 + ring * 5}%)`
    // Each ring is a ninth smaller and starts an eighteenth further in, which keeps it centred:
    // ring 4 starts at 4/18 and is 5/9 wide.
    context.fillRect((width * ring) / 18, (height * ring) / 18, width * (1 - ring / 9), height * (1 - ring / 9))
  }
}

let samples = 0

async function samplePicture() {
  const canvas = new OffscreenCanvas(1200, 900)
  // The count moves the hue on by 70 for each sample, so pictures made one after another differ.
  drawSample(canvas.getContext('2d')!, ++samples * 70)
  return new File([await canvas.convertToBlob({ type: 'image/jpeg' })], 'sample.jpg', { type: 'image/jpeg' })
}

/** A second of film. */
async function sampleVideo() {
  const canvas = Object.assign(document.createElement('canvas'), { width: 360, height: 640 })
  const context = canvas.getContext('2d')!
  const recorder = new MediaRecorder(canvas.captureStream(), { mimeType: 'video/webm' })
  // Started without a time slice, the recorder hands over its data after `stop`, so one event
  // holds the whole film. The handler must be set before then.
  const film = new Promise<Blob>(resolve => (recorder.ondataavailable = event => resolve(event.data)))
  let hue = 0
  const frames = setInterval(() => drawSample(context, (hue += 9)), 40)
  recorder.start()
  await new Promise(resolve => setTimeout(resolve, 1000))
  recorder.stop()
  clearInterval(frames)
  return new File([await film], 'sample.webm', { type: 'video/webm' })
}

function browse(accept: string, multiple: boolean) {
  const input = Object.assign(document.createElement('input'), { type: 'file', accept, multiple })
  return new Promise<File[]>(resolve => {
    // Cancelling gives an empty list, which `choose` turns into the error 用户取消.
    input.onchange = input.oncancel = () => resolve([...input.files!])
    input.click()
  })
}

async function choose(title: string, kinds: ('image' | 'video')[], count = 1) {
  // Prepared files are taken all at once and skip the question, whatever `kinds` and `count` say;
  // `pick` and `takePhoto` cut the list down themselves.
  const given = preparedFiles()
  if (given.length) return given
  // The keys are the words on the buttons. Their order counts, because `ask` takes the first one
  // when nobody is there to answer, so a sample stands before the file dialog.
  const sources: Record<string, () => Promise<File[]>> = {
    ...(kinds.includes('image') && { 一张示例图片: async () => [await samplePicture()] }),
    ...(kinds.includes('image') && count > 2 && { 三张示例图片: () => Promise.all([1, 2, 3].map(samplePicture)) }),
    ...(kinds.includes('video') && { 示例视频: async () => [await sampleVideo()] }),
    选择电脑里的文件: () => browse(kinds.map(kind => `${kind}/*`).join(), count > 1),
    取消: async () => [],
  }
  const chosen = await sources[await ask(title, Object.keys(sources))]()
  if (!chosen.length) throw new Error('用户取消')
  return chosen
}

/** The largest part of the picture of the given shape; `at` is its place between the picture's two ends, 0 to 1. */
async function cut(url: string, quality = 100, shape?: number, at = 0.5, width?: number) {
  const picture = await createImageBitmap(fileAt(url))
  const ratio = shape ?? picture.width / picture.height
  // A 1200 × 900 picture cut to shape 1 gives 900 × 900. That leaves 300 px over in width and none
  // in height, so `at` 0.5 starts the cut at x 150.
  const wide = Math.min(picture.width, picture.height * ratio)
  const high = wide / ratio
  const canvas = new OffscreenCanvas(width ?? wide, (width ?? wide) / ratio)
  const from = [(picture.width - wide) * at, (picture.height - high) * at, wide, high] as const
  canvas.getContext('2d')!.drawImage(picture, ...from, 0, 0, canvas.width, canvas.height)
  return keep(await canvas.convertToBlob({ type: 'image/jpeg', quality: quality / 100 }))
}

export const media: Shell['media'] = {
  takePhoto: async () => keep((await choose('拍照', ['image']))[0]),
  recordVideo: async () => (await choose('拍视频', ['video'])).map(file => keep(file)),
  async pick({ selectMode, maxCount, maxSize }) {
    const kinds = { 100: ['image'], 101: ['image', 'video'], 102: ['video'] } as const
    const chosen = await choose('相册', [...kinds[selectMode]], maxCount)
    // Files that are too large go before the count is applied, so they don't use up places.
    const small = chosen.filter(file => file.size <= maxSize)
    if (small.length < chosen.length) note('相册', '太大的文件没有选上')
    // `keep` needs the wrapper: given to `map` directly, it would take the index as its address.
    return small.slice(0, maxCount).map(file => keep(file))
  },
  compress: ({ path, quality }) => cut(path, quality),
  thumbnail: ({ path, thumbnailQuality, thumbnailW, thumbnailH }) =>
    cut(path, thumbnailQuality, thumbnailW! / thumbnailH!, 0.5, thumbnailW),
}

export async function crop(url: string, { widthRatio, heightRatio, quality }: CropOptions) {
  const picture = Object.assign(new Image(), { className: 'crop', draggable: false })
  picture.src = URL.createObjectURL(fileAt(url))
  picture.style.aspectRatio = `${widthRatio} / ${heightRatio}`
  let at = 0.5
  picture.onpointermove = ({ buttons, movementX, movementY }) => {
    // The scale at which the picture just covers the frame. 1200 × 900 in a frame of 300 × 300 is
    // shown as 400 × 300, with 100 px to spare sideways; a drag of 10 px to the right then moves
    // `at` from 0.5 to 0.4.
    const scale = Math.max(picture.width / picture.naturalWidth, picture.height / picture.naturalHeight)
    const [spareX, spareY] = [
      picture.naturalWidth * scale - picture.width,
      picture.naturalHeight * scale - picture.height,
    ]
    if (!buttons || Math.max(spareX, spareY) < 1) return
    at = Math.min(1, Math.max(0, at - (spareX > spareY ? movementX / spareX : movementY / spareY)))
    picture.style.objectPosition = `${at * 100}% ${at * 100}%`
  }
  if ((await ask('裁剪图片', ['使用', '取消'], picture)) === '取消') throw new Error('用户取消')
  // The same fraction that placed the picture on the screen places the cut, so the result is what
  // was seen.
  return (await cut(url, quality, widthRatio / heightRatio, at)).path
}

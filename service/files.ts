import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { Download, open, post } from './api'
import { add, inFolder, table } from './core/data'
import { filled, flag, upload } from './core/fields'
import { refuse } from './core/refusal'
import { arts, type Drawing } from './pictures'

interface StoredFile {
  id: string
  /** The MIME type. */
  type: string
  drawing?: Drawing
}

const files = table<StoredFile>('files')

/** Some take long to draw, and are asked for by every screen. */
const drawn = new Map<string, string>()
function picture({ art, text }: Drawing) {
  const name = `${art} ${text}`
  const found = drawn.get(name) ?? arts[art](text)
  drawn.set(name, found)
  return found
}

const place = (id: string) => inFolder(`files/${id}`)

export function store(type: string, content: Buffer) {
  const { id } = add(files, { type })
  mkdirSync(inFolder('files'), { recursive: true })
  writeFileSync(place(id), content)
  return id
}

const storeUpload = async (file: File) => store(file.type, Buffer.from(await file.arrayBuffer()))

/** A drawn picture, as a file id. */
export const draw = (text: string, art: Drawing['art'] = 'word') =>
  add(files, { type: 'image/svg+xml', drawing: { art, text } }).id

/** What the service shows by itself: no reset takes it away. */
const signs = new Map<string, StoredFile>()

/** The sign of something as a file id: its hue in degrees, and the path of its strokes on a ground of 48 by 48. */
export function sign(hue: number, path: string) {
  const text = `${hue} ${path}`
  const id = createHash('md5').update(text).digest('hex')
  signs.set(id, { id, type: 'image/svg+xml', drawing: { art: 'sign', text } })
  return id
}

const kindOf = (type = '') => (type.startsWith('video/') ? 'VIDEO' : 'IMAGE')

export const fileType = (wanted: string) => kindOf(files.find(({ id }) => id === wanted)?.type)

post('/api/upload/', { fields: { file: upload } }, async ({ file }) => ({
  id: await storeUpload(file),
  fileType: kindOf(file.type),
}))

/** WeChat keeps a copy of the picture under an address of its own. */
post('/api/tenant/uploadImageToWechat', { fields: { file: upload } }, async ({ file }, { origin }) => {
  const address = `${origin}/api/getFile/${await storeUpload(file)}`
  return { url: address, ossUrl: address }
})

/** What follows is the folder. */
post('/api/uploadBase64/', { fields: { fileBase64: filled } }, ({ fileBase64 }) => {
  const [, type, content] = /^data:(image\/[\w.+-]+);base64,(.+)$/.exec(fileBase64) ?? refuse('图片的格式不正确')
  return { id: store(type, Buffer.from(content, 'base64')) }
})

open.get('/api/getFile/', { fields: { id: filled, imgResize: flag } }, ({ id, imgResize }) => {
  const stored = files.find(file => file.id === id) ?? signs.get(id)
  // A film's small picture is its cover.
  const isCover = imgResize && stored?.type.startsWith('video/')
  const file: StoredFile | undefined = isCover
    ? { id, type: 'image/svg+xml', drawing: { art: 'word', text: '▶' } }
    : stored
  if (!file || !(file.drawing || existsSync(place(id)))) return refuse('文件不存在', 404, 404)
  const shown = /^(image|video)\//.test(file.type)
  return new Download(file.drawing ? picture(file.drawing) : readFileSync(place(id)), {
    'Content-Type': shown ? file.type : 'application/octet-stream',
    'Content-Disposition': shown ? 'inline' : 'attachment',
    'Cache-Control': 'public, max-age=31536000, immutable',
    // Pictures are also drawn on a canvas by apps from another address.
    'Access-Control-Allow-Origin': '*',
    // What somebody uploaded must not run as a page of this address.
    'X-Content-Type-Options': 'nosniff',
    'Content-Security-Policy': "default-src 'none'; style-src 'unsafe-inline'; sandbox",
  })
})

import type { IncomingMessage, ServerResponse } from 'node:http'
import { buffer } from 'node:stream/consumers'
import { gzipSync } from 'node:zlib'
import { checkRight, clerks, sessionOf, type Session } from './account/people'
import { save } from './core/data'
import { number, optional, readFields, type Fields } from './core/fields'
import { inForeign } from './core/foreign'
import { feign, mode } from './core/mode'
import { Refusal, refuse } from './core/refusal'

/*
 * Endpoints are declared: path, right, fields, answer. What an answer returns becomes the envelope's data; a refusal
 * becomes an envelope with its message. A path that ends with "/" takes what follows it as the field `id`.
 */

type Input = Record<string, unknown>
interface Rules<Question> {
  /** The right that the asker's post must hold. */
  right?: string
  fields?: Fields<Question>
}
type Asker = Pick<Session, 'origin'>
type Reply = Download | { data: unknown; header?: object }

const endpoints = new Map<string, (request: IncomingMessage, input: Input) => Promise<Reply>>()

const asker = ({ headers }: IncomingMessage): Asker => ({ origin: `http://${headers.host}` })

function signedIn(request: IncomingMessage, right?: string): Session {
  const token = request.headers.authorization?.replace(/^Bearer /, '')
  const clerk = clerks.find(clerk => clerk.token === token) ?? refuse('登录已失效，请重新登录', 401)
  const session = sessionOf(clerk, asker(request).origin)
  if (right) checkRight(session, right)
  return session
}

const declare =
  <Who, Answer>(
    method: string,
    identify: (request: IncomingMessage, right?: string) => Who,
    finish: (answer: Awaited<Answer>, input: Input) => Reply,
  ) =>
  <Question = unknown>(
    path: string,
    { right, fields = {} as Fields<Question> }: Rules<Question>,
    answer: (question: Question, who: Who) => Answer,
  ) =>
    endpoints.set(`${method} ${path}`, async (request, input) => {
      const who = identify(request, right)
      return finish(await answer(readFields(input, fields), who), input)
    })

const toData = (answer: unknown): Reply => {
  if (answer instanceof Download) return answer
  return { data: mode.empty && Array.isArray(answer) ? [] : answer }
}

/** The rows of a list, with what some lists tell besides. */
interface Listing {
  rows: unknown[]
  totals?: object
  /** What the rows of one page are shown as, where they are not shown as they are. */
  shown?(page: unknown[]): unknown[]
  /** Rows are counted, pages are not. */
  withoutPages?: boolean
}
type Rows = unknown[] | Listing

/** Rows of a page where no size is asked for: the app cannot know. */
const SIZE = 12

function toPage(answer: Rows, input: Input) {
  if (mode.empty) answer = []
  const listing: Listing = Array.isArray(answer) ? { rows: answer } : answer
  const { rows, totals, shown = page => page, withoutPages = mode.foreign } = listing
  const { page = 0, size = SIZE } = readFields(input, { page: optional(number), size: optional(number) })
  const pages = !withoutPages && { 'X-Total-Page': Math.ceil(rows.length / size) }
  return {
    data: shown(rows.slice(page * size, (page + 1) * size)),
    header: { ...pages, 'X-Total-Count': rows.length, ...totals },
  }
}

/** As some areas write a page. */
function toPageInData(answer: Rows, input: Input): Reply {
  const { data: list, header } = toPage(answer, input)
  return { data: { list, total: header['X-Total-Count'] } }
}

export const get = declare('GET', signedIn, toData)
export const post = declare('POST', signedIn, toData)
export const put = declare('PUT', signedIn, toData)
/** Takes all rows and answers the page that was asked for. */
export const getPage = declare('GET', signedIn, toPage)
export const getPageInData = declare('GET', signedIn, toPageInData)

/** For questions that come without a session. */
export const open = {
  get: declare('GET', asker, toData),
  post: declare('POST', asker, toData),
  getPage: declare('GET', asker, toPage),
}

/** An answer that is no envelope but a file or a page. */
export class Download {
  readonly content: string | Buffer
  readonly headers: Record<string, string>

  constructor(content: string | Buffer, headers: Record<string, string>) {
    this.content = content
    this.headers = headers
  }
}

/** All of it, or the piece that a browser asks for: WebKit plays a film a second time only from pieces. */
function pieceOf({ content, headers }: Download, range = '') {
  const [, first, last] = /^bytes=(\d+)-(\d*)$/.exec(range) ?? []
  const end = Math.min(Number(last || Infinity), content.length - 1)
  if (typeof content === 'string' || !(Number(first) <= end)) return { status: 200, headers, content }
  const told = { ...headers, 'Content-Range': `bytes ${first}-${end}/${content.length}` }
  return { status: 206, headers: told, content: content.subarray(Number(first), end + 1) }
}

export async function answerApi(request: IncomingMessage, response: ServerResponse) {
  const { status, headers, content } = await answerTo(request)
  const isZipped = typeof content === 'string' && !!request.headers['accept-encoding']?.includes('gzip')
  const sent = isZipped ? gzipSync(content, { level: 1 }) : content
  const own = { 'Content-Length': Buffer.byteLength(sent), ...(isZipped && { 'Content-Encoding': 'gzip' }) }
  response.writeHead(status, { ...headers, ...own, Vary: 'Accept-Encoding' }).end(sent)
}

async function answerTo(request: IncomingMessage) {
  const { pathname, searchParams } = new URL(request.url!, 'http://service')
  const isTool = pathname.startsWith('/standin/')
  try {
    if (!isTool) await feign(pathname)
    const input = await inputOf(request, searchParams)
    const endpoint = endpoints.get(`${request.method} ${pathname}`) ?? endpointWithId(request.method!, pathname, input)
    const reply = await endpoint(request, input)
    if (request.method !== 'GET') await save()
    if (reply instanceof Download) return pieceOf(reply, request.headers.range)
    const written = mode.foreign && !isTool ? (inForeign(reply, pathname) as object) : reply
    return envelope({ code: 200, message: '', ...written })
  } catch (reason) {
    if (reason instanceof Refusal) return envelope({ code: reason.code, message: reason.message }, reason.status)
    console.error(`${request.method} ${pathname}`, reason)
    return envelope({ code: 500, message: '服务出错了，请稍后再试' })
  }
}

/** Lists that are null when they are empty, as many a service writes them. */
const NULLABLE = new Set(['payDetail', 'skuAttrs', 'productAttrs', 'deductPlans', 'goodsList'])
const carelessly = (name: string, value: unknown) =>
  NULLABLE.has(name) && Array.isArray(value) && !value.length ? null : value

const envelope = (body: object, status = 200) => ({
  status,
  headers: { 'Content-Type': 'application/json; charset=utf-8', 'Cache-Control': 'no-store' },
  content: JSON.stringify(body, carelessly),
})

/** What follows the longest path that is known is the id, which may hold slashes of its own. */
function endpointWithId(method: string, path: string, input: Input) {
  for (let at = path.lastIndexOf('/') + 1; at > 1; at = path.lastIndexOf('/', at - 2) + 1) {
    const endpoint = endpoints.get(`${method} ${path.slice(0, at)}`)
    if (!endpoint) continue
    input.id = path.slice(at)
    return endpoint
  }
  refuse('请求的地址不存在', 404, 404)
}

/** Query and body in one record. A key that is repeated becomes a list. */
async function inputOf(request: IncomingMessage, query: URLSearchParams): Promise<Input> {
  try {
    return { ...record(query), ...(await bodyOf(request)) }
  } catch {
    refuse('请求的格式不正确')
  }
}

async function bodyOf(request: IncomingMessage): Promise<object> {
  const content = await buffer(request)
  const type = request.headers['content-type'] ?? ''
  if (type.includes('form'))
    return record(await new Response(content, { headers: { 'Content-Type': type } }).formData())
  return content.length ? JSON.parse(content.toString()) : {}
}

function record(form: URLSearchParams | FormData) {
  const keys = [...new Set(form.keys())]
  return Object.fromEntries(keys.map(key => [key, form.getAll(key).length > 1 ? form.getAll(key) : form.get(key)]))
}

import { shell, type ShellHttpError } from '@/core/shell'
import { queryText } from './query'
import { read } from './reading'

export interface RequestConfig {
  /** A path of the service; the page's own client also takes a full address, which it leaves as it is. */
  url: string
  /** "upload" sends the file at `filePath` in the form field `name`. */
  method?: 'get' | 'post' | 'put' | 'upload'
  params?: object
  data?: unknown
  dataSerializer?: 'json' | 'urlencoded'
  filePath?: string
  name?: string
  /** The caller bears a failure by itself: no message, no status screen. */
  quiet?: boolean
}

/** What came back, or why nothing did; HTTP errors are replies too. */
export interface Reply {
  /** The HTTP status; 0 or less when there was no reply. */
  status: number
  /** The body, parsed where it is JSON. */
  body?: unknown
  /** The body as the transport hands it to those who get it unread. */
  raw?: unknown
  /** What went wrong, in the transport's words. */
  error?: string
}

export const UNREACHABLE = -3
const JSON_TYPE = { 'Content-Type': 'application/json' }

/** "//name" and "/\name" are addresses of other servers. */
export const isPath = (url: string) => /^\/(?![/\\\s])/.test(url)

const withQuery = ({ url, params }: RequestConfig) => {
  const query = queryText(params)
  return query ? `${url}${url.includes('?') ? '&' : '?'}${query}` : url
}

function parsed(text: string) {
  try {
    return /^\s*[{[]/.test(text) ? read(JSON.parse(text)) : text || undefined
  } catch {
    return text
  }
}

function serverPath(path: string, realmName: string) {
  if (path.startsWith('/api/transfer') || path.startsWith('/sysapi')) return import.meta.env.BACKSTAGE_PATH + path
  if (path.startsWith('/mapapi')) return import.meta.env.MAP_PATH + path.replace('/mapapi', '/api')
  return isPath(path) ? realmName + path : path
}

/** The shell knows no page address, so each path is given its server: without another one, that of the page. */
export const serverAddress = (path: string, realmName = '') => new URL(serverPath(path, realmName), location.href).href

export async function sendByShell(config: RequestConfig, token?: string, realmName?: string): Promise<Reply> {
  const { method = 'get', data = {}, dataSerializer = 'json', filePath, name } = config
  const upload = method === 'upload'
  try {
    const { status, data: text } = await shell.http!.send({
      url: serverAddress(method === 'get' || upload ? withQuery(config) : config.url, realmName),
      method,
      headers: { Authorization: token ?? '', ...(upload ? {} : JSON_TYPE) },
      data: dataSerializer === 'urlencoded' ? Object.fromEntries(new URLSearchParams(data as string)) : data,
      serializer: dataSerializer,
      timeout: 600,
      filePath,
      name,
    })
    return { status, body: parsed(text), raw: text }
  } catch (reason) {
    const { status, error, message } = reason as ShellHttpError
    // What the server replied, if it did, is the error text: an envelope, or the page of a proxy.
    const body = parsed(error ?? '')
    const text: string = body?.message || error || message || ''
    return { status: status ?? UNREACHABLE, body, error: /^\s*</.test(text) ? undefined : text }
  }
}

declare global {
  interface Window {
    /** What `index.html` has asked for while the app was on its way. */
    early?: { url: string; token: string; response: Promise<Response | undefined> }
  }
}

/** The app's first request takes the answer, or nobody: later it would be an old one. */
function takeEarly(url: string, token?: string) {
  const { early } = window
  delete window.early
  if (early?.url === url && early.token === token) return early.response
}

export async function sendByPage(config: RequestConfig, token?: string): Promise<Reply> {
  const { url, method = 'get', data = {}, filePath, name = 'file' } = config
  const upload = method === 'upload'
  const line = new AbortController() // the web views of older phones have no `AbortSignal.timeout`
  const timer = setTimeout(() => line.abort(), 500_000)
  try {
    const early = takeEarly(url, token)
    // Nothing waits where there is none: what a screen asks for is to leave before the screen is drawn.
    const response =
      (early && (await early)) ??
      (await fetch(withQuery(config), {
        method: upload ? 'POST' : method.toUpperCase(),
        headers: { ...(isPath(url) && !upload ? JSON_TYPE : {}), ...(token ? { Authorization: token } : {}) },
        body: upload ? await fileForm(filePath!, name) : method === 'get' ? undefined : JSON.stringify(data),
        credentials: 'include',
        signal: line.signal,
      }))
    const body = parsed(await response.text())
    return { status: response.status, body, raw: body, error: response.ok ? undefined : response.statusText }
  } catch {
    return { status: UNREACHABLE, error: line.signal.aborted ? '请求超时' : '网络连接失败，请稍后再试' }
  } finally {
    clearTimeout(timer)
  }
}

/** In a page a file's address is a "blob:" or "data:" one. */
async function fileForm(address: string, field: string) {
  const form = new FormData()
  form.append(field, await (await fetch(address)).blob())
  return form
}

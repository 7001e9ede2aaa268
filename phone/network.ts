/*
 * Carries the app's requests and downloads over `fetch` and lets the phone lose its connection.
 * One abort controller, `line`, stands for the connection: cutting it aborts what is tied to its
 * signal. Requests have a timeout as well, which `patience` joins with the line into one signal.
 */
import type { Shell, ShellRequest } from '@/core/shell'
import { fileAt, keep } from './media'
import { settings } from './settings'

let line = new AbortController()
if (settings.network === 'none') line.abort()

/** Cutting it also ends the requests that are under way. */
export function connect(connected: boolean) {
  // An aborted controller can't be revived, so connecting again takes a new one.
  if (connected) line = new AbortController()
  else line.abort()
  dispatchEvent(new Event(connected ? 'online' : 'offline'))
}

/** Ends what is asked when the line is cut, or after some ms. */
function patience(ms: number) {
  const { signal } = line
  const ended = new AbortController()
  const end = () => ended.abort()
  // A signal that has already aborted sends no further event, so a line that is down must be
  // checked for by hand.
  if (signal.aborted) end()
  signal.addEventListener('abort', end)
  const timer = setTimeout(end, ms)
  // Must be called when the request is over, or listeners would pile up on the line, which
  // outlives it.
  const forget = () => {
    clearTimeout(timer)
    signal.removeEventListener('abort', end)
  }
  return { signal: ended.signal, forget }
}

async function ask({ url, method, headers, data, serializer, timeout, filePath, name = 'file' }: ShellRequest) {
  // Left out so that the browser writes the type itself, with the boundary that an upload needs;
  // JSON bodies get the full headers back below.
  const { 'Content-Type': _, ...others } = headers
  // `timeout` is in seconds.
  const { signal, forget } = patience(timeout * 1000)
  const request: RequestInit = { method: method.toUpperCase(), headers: others, signal }
  if (method === 'upload') {
    request.method = 'POST'
    request.body = new FormData()
    request.body.append(name, fileAt(filePath!), filePath!.split('/').pop())
  } else if (serializer === 'urlencoded') {
    request.body = new URLSearchParams(data as Record<string, string>)
  } else if (method !== 'get') {
    request.body = JSON.stringify(data)
    request.headers = headers
  }
  try {
    const response = await fetch(url, request)
    return { status: response.status, ok: response.ok, data: await response.text() }
  } finally {
    forget()
  }
}

export const http: Shell['http'] = {
  async send(request) {
    // A cut line, a timeout and a failed fetch all end here without a reply and become status -3;
    // an HTTP error keeps its own status and text.
    const reply = await ask(request).catch(() => undefined)
    if (reply?.ok) return reply
    throw reply ? { status: reply.status, error: reply.data } : { status: -3, error: '网络连接失败' }
  },
}

export const download: Shell['files']['download'] = async (source, target, progress) => {
  const response = await fetch(new URL(source), { signal: line.signal }) // a phone knows no page address
  if (!response.ok) throw new Error(response.statusText)
  // Without the header this is 0, so `progress` may be given a total of 0.
  const total = Number(response.headers.get('Content-Length'))
  const parts: BlobPart[] = []
  let loaded = 0
  for await (const part of response.body as unknown as AsyncIterable<Uint8Array<ArrayBuffer>>) {
    parts.push(part)
    progress((loaded += part.length), total)
  }
  keep(new Blob(parts), target.replace('file://', ''))
}

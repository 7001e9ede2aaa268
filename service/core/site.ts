import { createHash } from 'node:crypto'
import { readFileSync, statSync } from 'node:fs'
import type { IncomingMessage, Server, ServerResponse } from 'node:http'
import { extname, join, normalize } from 'node:path'
import { gzipSync } from 'node:zlib'

export type Site = (request: IncomingMessage, response: ServerResponse) => void

const PHONE = '/phone.html'

/** The app inside the simulated phone, whose bridge runs before any module of the page; other scripts see that it comes. */
const onPhone = (html: string, bridge: string) =>
  html.replace('<head>', `<head><script>window.shell = {}</script><script type="module" src="${bridge}"></script>`)

const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.webmanifest': 'application/manifest+json; charset=utf-8',
  '.txt': 'text/plain; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.webp': 'image/webp',
  '.ico': 'image/x-icon',
  '.woff2': 'font/woff2',
}

interface Page {
  changed: number
  content: Buffer
  zipped?: Buffer
  headers: Record<string, string>
}
const pages = new Map<string, Page>()

/** The built file behind an address; the leading "/" keeps `normalize` inside the folder. */
function fileOf(path: string) {
  const name = path === PHONE || path === '/' ? '/index.html' : path.endsWith('/') ? `${path}index.html` : path
  return name.startsWith('/phone/')
    ? join('dist-phone', normalize(name.slice('/phone'.length)))
    : join('dist', normalize(`/${name}`))
}

/** When a file was changed; nothing where there is none, which also an impossible name means. */
function changeOf(file: string) {
  try {
    const found = statSync(file)
    return found.isFile() ? found.mtimeMs : undefined
  } catch {
    return undefined
  }
}

function pageOf(path: string) {
  const file = fileOf(path)
  const changed = changeOf(file)
  if (!changed) return
  const known = pages.get(path)
  if (known?.changed === changed) return known

  const built = readFileSync(file)
  const content = path === PHONE ? Buffer.from(onPhone(built.toString(), '/phone/bridge.js')) : built
  const type = TYPES[extname(file)] ?? 'application/octet-stream'
  const page: Page = {
    changed,
    content,
    zipped: /charset|svg/.test(type) ? gzipSync(content) : undefined,
    headers: {
      'Content-Type': type,
      ETag: `W/"${createHash('sha1').update(content).digest('base64url')}"`,
      // The names in this folder change with their content.
      'Cache-Control': path.includes('/assets/') ? 'public, max-age=31536000, immutable' : 'no-cache',
      Vary: 'Accept-Encoding',
    },
  }
  pages.set(path, page)
  return page
}

export const builtSite: Site = ({ url, headers }, response) => {
  const path = url!.split('?')[0]
  const page = pageOf(path)
  if (!page) {
    response.writeHead(404, { 'Content-Type': 'text/plain' })
    response.end(path === '/' ? 'The app is not built yet: npm run build' : 'Not found')
  } else if (headers['if-none-match'] === page.headers.ETag) {
    response.writeHead(304, page.headers).end()
  } else if (page.zipped && headers['accept-encoding']?.includes('gzip')) {
    response.writeHead(200, { ...page.headers, 'Content-Encoding': 'gzip', 'Content-Length': page.zipped.length })
    response.end(page.zipped)
  } else {
    response.writeHead(200, { ...page.headers, 'Content-Length': page.content.length }).end(page.content)
  }
}

/** The app from its sources, renewed while they are edited. */
export async function sourceSite(server: Server): Promise<Site> {
  process.env.VITE_CONFIG_NATIVE_IGNORE_WARNING = 'true' // it speaks of a way that Node 20 does not have yet
  const { createServer } = await import('vite')
  const vite = await createServer({ server: { middlewareMode: true, hmr: { server } }, appType: 'mpa' })
  return (request, response) => {
    if (request.url!.split('?')[0] !== PHONE) return vite.middlewares(request, response)
    response.setHeader('Content-Type', 'text/html; charset=utf-8')
    vite.transformIndexHtml(PHONE, onPhone(readFileSync('index.html', 'utf8'), '/phone/bridge.ts')).then(
      html => response.end(html),
      reason => response.writeHead(500).end(String(reason)),
    )
  }
}

import { resolve } from 'node:path'
import { gzipSync } from 'node:zlib'
import type { Plugin, Rolldown } from 'vite'

/** What a new browser needs until the sign-in page is drawn. */
const FIRST = ['src/main.ts', 'src/pages/start/Start.vue', 'src/pages/account/Login.vue'].map(file => resolve(file))

/**
 * Everything that the first screens need goes into one file: forty small ones take longer and compress worse. What only
 * later screens share is left to the bundler.
 */
export function startGroup() {
  const needed = new Set<string>()
  const name = (id: string, bundle: { getModuleInfo: Rolldown.GetModuleInfo }) => {
    const take = (module: string) => {
      if (needed.has(module)) return
      needed.add(module)
      bundle.getModuleInfo(module)?.importedIds.forEach(take)
    }
    if (!needed.size) FIRST.forEach(take)
    return needed.has(id) ? 'start' : null
  }
  return { name, debugName: 'start' }
}

/** Prints the size of the start, so that nobody has to guess what a change to it costs. */
export function startSize(): Plugin {
  return {
    name: 'start-size',
    apply: 'build',
    writeBundle(_, bundle) {
      const sizes = Object.values(bundle)
        .filter(({ fileName }) => fileName === 'index.html' || /\/(start|index)-[^/]+\.(js|css)$/.test(fileName))
        .map(part => ({
          file: part.fileName,
          size: gzipSync(part.type === 'chunk' ? part.code : part.source).length / 1024,
        }))
      for (const { file, size } of sizes) console.log(`${size.toFixed(1).padStart(7)} KB  ${file}`)
      const total = sizes.reduce((sum, { size }) => sum + size, 0)
      console.log(`Until the sign-in page is drawn: ${total.toFixed(1)} KB gzipped`)
    },
  }
}

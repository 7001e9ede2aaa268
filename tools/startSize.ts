import { resolve } from 'node:path'
import { gzipSync } from 'node:zlib'
import type { Plugin, Rolldown } from 'vite'

/** KB, gzipped: what a new browser may load until the sign-in page is drawn. */
export const LIMIT = 90

/** What a new browser needs until the sign-in page is drawn, and what it cannot fetch when it needs it. */
const FIRST = [
  'src/main.ts',
  'src/pages/start/Start.vue',
  'src/pages/start/NoNetwork.vue',
  'src/pages/start/SystemMaintenance.vue',
  'src/pages/account/Login.vue',
]

/** The till, the other tab pages, and what a clerk opens next. */
const NEXT = [
  'cashier/GoodsListNew',
  'cashier/AddPipelineNew',
  'cashier/FastAddPipeline',
  'members/Member',
  'members/MemberDetail',
  'members/SearchMemberForWFC',
  'members/SearchByCriteriaMember',
  'marketing/Activity',
  'account/My',
  'cashier/SalesDetails',
]

/** One file for all that some modules need: forty small ones take longer and compress worse. */
function group(name: string, roots: string[]) {
  const needed = new Set<string>()
  return {
    debugName: name,
    name(id: string, bundle: { getModuleInfo: Rolldown.GetModuleInfo }) {
      const take = (module: string) => {
        if (needed.has(module)) return
        needed.add(module)
        bundle.getModuleInfo(module)?.importedIds.forEach(take)
      }
      if (!needed.size) roots.map(file => resolve(file)).forEach(take)
      return needed.has(id) ? name : null
    },
  }
}

/**
 * What comes first, the home tab with what every screen needs, the list of these, the next ones, and what many others
 * share.
 */
export const groups = [
  group('start', FIRST),
  group('later', ['src/later.ts']),
  group('list', ['src/core/router/routes.ts', 'src/allScreens.ts']),
  group(
    'next',
    NEXT.map(name => `src/pages/${name}.vue`),
  ),
  { name: 'shared', minShareCount: 5 },
]

/**
 * Prints the size of the start, so that nobody has to guess what a change to it costs. The stores' library has a file
 * without its developer tools, of which a part would stay in the other.
 */
export function startSize(): Plugin {
  return {
    name: 'start-size',
    apply: (_, { command, isSsrBuild }) => command === 'build' && !isSsrBuild,
    config: () => ({ resolve: { alias: { pinia: resolve('node_modules/pinia/dist/pinia.esm-browser.prod.js') } } }),
    writeBundle(_, bundle) {
      const sizes = Object.values(bundle)
        .filter(({ fileName }) => fileName === 'index.html' || /\/(start|index)-[^/]+\.(js|css)$/.test(fileName))
        .map(part => ({
          file: part.fileName,
          size: gzipSync(part.type === 'chunk' ? part.code : part.source).length / 1024,
        }))
      for (const { file, size } of sizes) console.log(`${size.toFixed(1).padStart(7)} KB  ${file}`)
      const total = sizes.reduce((sum, { size }) => sum + size, 0)
      console.log(`Until the sign-in page is drawn: ${total.toFixed(1)} of at most ${LIMIT} KB gzipped`)
    },
  }
}

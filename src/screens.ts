import type { App, Component } from 'vue'
import { readTable } from '@/core/router'

type Files = Record<string, () => Promise<{ default: Component }>>

/** What can be drawn before anybody has signed in. */
const first = import.meta.glob<{ default: Component }>(['./pages/start/*.vue', './pages/account/Login.vue'])

const fileOf = (files: Files, name: string) =>
  Object.entries(files).find(([path]) => path.endsWith(`/${name}.vue`))?.[1]

/** Answers a screen by its name, which is that of its file. */
export const screenLoader = (app: App) => async (name: string) => {
  const load = fileOf(first, name)
  if (load) return (await load()).default

  const { Home, installMembers } = await import('@/later')
  installMembers(app)
  if (name === 'Home') return Home
  const { files } = await import('@/allScreens')
  return (await fileOf(files, name)!()).default
}

/** Fetches what nobody should wait for once the first screen behind the sign-in page stands. */
export async function fetchAhead(load: (name: string) => Promise<Component>) {
  readTable().catch(() => {})
  import('@/core/dialogs').catch(() => {}) // a tap on "删除" must ask at once
  // The first lies in one file with all that is opened next (see `tools/startSize.ts`), the second brings what others share.
  for (const name of ['GoodsListNew', 'SalesQuery']) await load(name).catch(() => {})
}

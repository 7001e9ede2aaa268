import type { App, Component } from 'vue'
import { readTable } from '@/core/router'

type Files = Record<string, () => Promise<{ default: Component }>>

/** What can be drawn before anybody has signed in. The list of all others is as large as a screen and comes later. */
const first = import.meta.glob<{ default: Component }>(['./pages/start/*.vue', './pages/account/Login.vue'])

const fileOf = (files: Files, name: string) =>
  Object.entries(files).find(([path]) => path.endsWith(`/${name}.vue`))?.[1]

/** Answers a screen by its name, which is that of its file. */
export const screenLoader = (app: App) => async (name: string) => {
  const load = fileOf(first, name) ?? fileOf(await laterScreens(app), name)!
  return (await load()).default
}

async function laterScreens(app: App) {
  const { files, installMembers } = await import('@/later')
  installMembers(app)
  return files
}

/** The other tab pages, and what a clerk opens first from the tabs. */
const AHEAD = [
  'My',
  'Member',
  'Activity',
  'GoodsListNew',
  'AddPipelineNew',
  'MemberDetail',
  'SalesDetails',
  'FastAddPipeline',
  'SearchMemberForWFC',
  'SearchByCriteriaMember',
]

/** Fetches what nobody should wait for once the first screen behind the sign-in page stands. */
export async function fetchAhead(load: (name: string) => Promise<Component>) {
  readTable().catch(() => {})
  import('@/core/dialogs').catch(() => {}) // a tap on "删除" must ask at once
  // One after the other, so that a tap never waits for all of them.
  for (const name of AHEAD) await load(name).catch(() => {})
}

import type { App, Component } from 'vue'

type Load = () => Promise<{ default: Component }>

/** Drawn before anybody has signed in, and therefore without the rest. */
const FIRST = ['Start', 'Guide', 'Login']
/** Wanted when nothing can be loaded any more. */
const STATUS = ['NoNetwork', 'SystemMaintenance']

/** The files of all screens by name. The first one after the sign-in page brings along what all later ones count on. */
export function allScreens(app: App) {
  const screens: Record<string, Load> = {}
  const loadRest = () => {
    for (const name of STATUS) screens[name]!().catch(() => {})
    return import('@/members').then(({ installMembers }) => installMembers(app))
  }
  for (const [file, load] of Object.entries(import.meta.glob<{ default: Component }>('./pages/*/*.vue'))) {
    const name = file.split('/').pop()!.replace('.vue', '')
    const alone = FIRST.includes(name) || STATUS.includes(name)
    screens[name] = alone ? load : async () => (await Promise.all([load(), loadRest()]))[0]
  }
  return screens
}

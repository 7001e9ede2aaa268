import type { Router } from 'vue-router'
import { insist } from './polling'

interface Reporter {
  captureException(error: unknown): void
  setUser(user: object | null): void
}

const { ERROR_HOST, ERROR_KEY, BUILD_MODE } = import.meta.env

/** What happened before the reporting client had loaded. */
const waiting: ((reporter: Reporter) => void)[] = []
let reporter: Reporter | undefined

function tell(message: (reporter: Reporter) => void) {
  if (reporter) message(reporter)
  else if (ERROR_HOST) waiting.push(message)
}

export const report = (error: unknown) => tell(client => client.captureException(error))

/** Who is signed in; nobody after a sign-out. */
export const setReportUser = (user: object | null) => tell(client => client.setUser(user))

/** Loads the client, which is as large as the app's start, once the first screen stands. */
export async function startReporting(router: Router) {
  if (!ERROR_HOST) return
  const client = await insist(() => import('./reportClient'), { quiet: true })
  client.start(router, { dsn: `https://${ERROR_KEY}@${ERROR_HOST}/3`, environment: BUILD_MODE.toLowerCase() })
  reporter = client
  for (const message of waiting.splice(0)) message(client)
}

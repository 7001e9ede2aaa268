import { browserTracingIntegration, init, replayIntegration } from '@sentry/vue'
import type { App } from 'vue'
import type { Router } from 'vue-router'

export { captureException, setUser } from '@sentry/vue'

export function start(app: App, router: Router, settings: { dsn: string; environment: string }) {
  init({
    app,
    ...settings,
    sendDefaultPii: true,
    integrations: [browserTracingIntegration({ router }), replayIntegration()],
    tracesSampleRate: 1,
    replaysSessionSampleRate: 0.1,
    replaysOnErrorSampleRate: 1,
    enableLogs: true,
  })
}

import {
  browserTracingIntegration,
  getDefaultIntegrations,
  globalHandlersIntegration,
  init,
  makeFetchTransport,
  replayIntegration,
} from '@sentry/vue'
import type { Router } from 'vue-router'
import { discreet, withoutLinks } from './discretion'

export { captureException, setUser } from '@sentry/vue'

/** All reports leave through here. Recordings are packed by then: they are cleaned while they are made. */
const transport: typeof makeFetchTransport = options => {
  const { send, flush } = makeFetchTransport(options)
  const clean = ([about, item]: unknown[]) => [about, typeof item === 'string' ? item : discreet(item)]
  return { flush, send: ([header, items]) => send([header, items.map(clean)] as Parameters<typeof send>[0]) }
}

function recordings() {
  const replay = replayIntegration({ maskAllText: true, maskAllInputs: true, beforeAddRecordingEvent: discreet })
  // The option sees only what the client adds, a plugin what the recorder has seen.
  const links = { name: 'links', options: {}, eventProcessor: withoutLinks }
  Object.assign(replay['_recordingOptions'], { plugins: [links] })
  return replay
}

/**
 * The app reports by itself what its own handlers find to be a mistake. The client's would add every refusal, and the
 * values of the component: what is typed at that moment.
 */
export function start(router: Router, settings: { dsn: string; environment: string }) {
  init({
    ...settings,
    defaultIntegrations: getDefaultIntegrations({}),
    sendDefaultPii: true,
    transport,
    integrations: [
      browserTracingIntegration({ router }),
      globalHandlersIntegration({ onunhandledrejection: false }),
      recordings(),
    ],
    tracesSampleRate: 1,
    replaysSessionSampleRate: 0.1,
    replaysOnErrorSampleRate: 1,
    enableLogs: true,
  })
}

import { browserTracingIntegration, init, makeFetchTransport, replayIntegration } from '@sentry/vue'
import type { App } from 'vue'
import type { Router } from 'vue-router'
import { withoutQueries } from './discretion'

export { captureException, setUser } from '@sentry/vue'

/** All reports leave through here. Recordings are packed by then: they are cleaned while they are made. */
const transport: typeof makeFetchTransport = options => {
  const { send, flush } = makeFetchTransport(options)
  const clean = ([about, item]: unknown[]) => [about, typeof item === 'string' ? item : withoutQueries(item)]
  return { flush, send: ([header, items]) => send([header, items.map(clean)] as Parameters<typeof send>[0]) }
}

function recordings() {
  const replay = replayIntegration({ beforeAddRecordingEvent: withoutQueries })
  // The option sees only what the client adds. The recorder's own events of this type hold the address of the page.
  const PAGE = 4
  const eventProcessor = (event: { type: number }) => (event.type === PAGE ? withoutQueries(event) : event)
  Object.assign(replay['_recordingOptions'], { plugins: [{ name: 'addresses', options: {}, eventProcessor }] })
  return replay
}

export function start(app: App, router: Router, settings: { dsn: string; environment: string }) {
  init({
    app,
    ...settings,
    sendDefaultPii: true,
    transport,
    integrations: [browserTracingIntegration({ router }), recordings()],
    tracesSampleRate: 1,
    replaysSessionSampleRate: 0.1,
    replaysOnErrorSampleRate: 1,
    enableLogs: true,
  })
}

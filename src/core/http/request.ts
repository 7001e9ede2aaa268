import { forever } from '@/core/polling'
import { shell } from '@/core/shell'
import { storedText } from '@/core/storage'
import { reactions } from './reactions'
import { isPath, sendByPage, sendByShell, UNREACHABLE, type Reply, type RequestConfig } from './transports'
import type { ApiEnvelope } from './types'

/** Why a request did not succeed. The user has been told already; callers only end their own waiting. */
export class RequestFailure extends Error {
  // Declared only: for the oldest browsers, fields of a class would bring a helper into the start.
  /** The HTTP status; 0 or less when the service gave no reply. */
  declare readonly status: number
  /** The envelope's code, when the service refused the operation. */
  declare readonly code?: number
  declare readonly data?: unknown

  constructor({ status, body, error }: Reply) {
    const envelope = body as ApiEnvelope | undefined
    super(envelope?.message || error || '')
    this.status = status
    this.code = envelope?.code
    this.data = envelope?.data
  }

  /** The service is down or out of reach, which says nothing about the session. */
  get isOutage() {
    return this.status <= 0 || isGatewayError(this.status) || isGatewayError(this.code)
  }

  /**
   * Nobody knows whether the service has done what was asked: only an answer of its own, its maintenance or a status that
   * lets nobody in says no. A proxy that has lost patience answers with a status and a page of its own.
   */
  get isUnknown() {
    return this.code ? this.code === 502 || this.code === 504 : ![401, 403, 503].includes(this.status)
  }

  /** The service itself has said no, and so knows more than the screen. */
  get isRefusal() {
    return !this.isOutage && !this.isUnknown
  }
}

/** Nobody knows what has become of a request. */
export const lostAnswer = () => new RequestFailure({ status: UNREACHABLE })

const isGatewayError = (code?: number) => code === 502 || code === 503 || code === 504

const WITHOUT_TOKEN = ['tenantUser/login', 'tenant/wechatLogin', 'sendVerificationCode']

/** Tests look at the path alone: what somebody searches for must not decide about the token. */
function needsToken(url: string) {
  const path = url.split('?')[0]
  if (!isPath(path) || path.startsWith('/mapapi')) return false
  if (path.startsWith('/sysapi')) return /^\/sysapi\/(qrConfirm|promote)\//.test(path)
  return !WITHOUT_TOKEN.some(part => path.includes(part))
}

let isQuiet = false

/** What `ask` sends at once fails without a word, because the screen shows it; what it sends after an answer speaks again. */
export function quietly<Answer>(ask: () => Answer) {
  isQuiet = true
  try {
    return ask()
  } finally {
    isQuiet = false
  }
}

/**
 * Asks the service and answers its envelope, or the bare body of a reply that has none. Every failure is answered here,
 * once for all screens: signing out, the status screens, the server's message in a toast.
 */
export async function request<Data>(config: RequestConfig): Promise<ApiEnvelope<Data>> {
  const path = config.url.split('?')[0]
  const session = storedText('token')
  const token = needsToken(config.url) ? session : undefined
  const quiet = config.quiet || isQuiet
  const asker = reactions.asker(isChange(config))
  const askedAt = performance.now()
  const reply = shell.http ? await sendByShell(config, token, storedText('realmName')) : await sendByPage(config, token)

  await asker.isBack()

  // Nobody waits for the end of a session, and its refusal must not sign out whoever came next.
  if (path === '/sysapi/appLogout') return undefined as never

  // What the screens of a session that is over have to say must not cover the sign-in page.
  const isOver = () => !!session && !storedText('token')
  if (isOver()) return forever()

  // Whoever has signed in or changed the post since then must get neither another's data nor another's session.
  if (session !== storedText('token')) throw lostAnswer()

  const answer = outcomeOf<Data>(reply, config, askedAt, quiet || !(isChange(config) || asker.isWaiting()))
  if (isChange(config)) await answer.then(() => asker.onChange(), asker.onChange)
  if (isOver()) return answer.catch(forever)
  if (!quiet && !asker.isWaiting()) {
    await answer.catch(() => {})
    asker.drop()
    return forever()
  }

  // The answer to an address look-up is handed on unread.
  if (!path.includes('getAddress') || !hasArrived(reply)) return answer
  answer.catch(() => {})
  return reply.raw as never
}

const isChange = ({ method = 'get' }: RequestConfig) => method === 'post' || method === 'put'

const hasArrived = ({ status }: Reply) => status >= 200 && status < 300

async function outcomeOf<Data>(reply: Reply, config: RequestConfig, askedAt: number, quiet: boolean) {
  const { status } = reply
  const code = (reply.body as ApiEnvelope | undefined)?.code
  const arrived = hasArrived(reply)
  if (arrived && !code) return reply.raw as ApiEnvelope<Data>
  if (arrived && code === 200) return reply.body as ApiEnvelope<Data>

  const failure = new RequestFailure(reply)
  // A broken request is reported whatever follows, a refusal only where it is shown.
  if (shell.http && !arrived) reactions.report(failure)
  if (status === 401 || code === 401) {
    reactions.signOut()
  } else if (quiet) {
    // The caller goes on without the answer.
  } else if ((isGatewayError(status) || isGatewayError(code)) && reactions.hasScreen()) {
    reactions.showOutage()
  } else {
    const message = arrived ? failure.message || '系统错误：未知异常' : errorText(reply, config.url.split('?')[0])
    if (message) reactions.showFailure(message, isChange(config), askedAt)
    if (shell.http && arrived) reactions.report(failure)
  }
  throw failure
}

const STATUS_TEXTS: Record<number, string> = {
  403: '拒绝访问',
  408: '请求超时',
  500: '哎呀，出错啦，休息一会再试试吧~',
  501: '服务未实现',
  505: 'HTTP版本不受支持',
}

function errorText({ status, body, error }: Reply, path: string) {
  if (status === 404 && storedText('tenantId') === import.meta.env.NOT_404) return ''
  if (shell.http) return error || '系统错误：未知异常'
  if (status === 404) return `请求地址出错: ${path}`
  return STATUS_TEXTS[status] ?? (error || (body as { error?: string })?.error || '哎呀，出错啦，休息一会再试试吧')
}

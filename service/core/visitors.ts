import type { IncomingMessage } from 'node:http'

/** A name can be made to lead here by whoever owns it; these belong to nobody. */
const PLAIN = /^(localhost|[\d.]+|\[[\da-f:]+\])(:\d+)?$/i

/**
 * The app and tools are welcome, other web pages of the same browser are not: they could reset the data, and under a name
 * that leads here read it, with the SMS codes. A page that only loads something need not say who it is, and learns nothing.
 */
export function isWelcome({ method, headers: { host = '', origin, upgrade } }: IncomingMessage) {
  const onlyLoads = !upgrade && ['GET', 'HEAD'].includes(method!)
  return PLAIN.test(host) && (onlyLoads || !origin || origin === `http://${host}`)
}

import { setTimeout } from 'node:timers/promises'
import { refuse } from './refusal'

/** What the service feigns, so that people and tests see how the app bears it. */
export const mode = {
  /** Milliseconds before every answer. */
  delay: 0,
  maintenance: false,
  /** Paths that begin like this fail; empty: none. */
  fail: '',
  /** Lists have no rows. */
  empty: false,
  /**
   * Answers are written as in another language: null for what a record lacks and for an empty list, numbers as texts.
   * Lists tell how many rows they have, but not in how many pages.
   */
  foreign: false,
  /** The newer version of the app that is offered. */
  update: '' as '' | 'optional' | 'forced',
}

export async function feign(path: string) {
  if (mode.delay) await setTimeout(mode.delay)
  if (mode.maintenance) refuse('系统维护中，请稍后再试', 503, 503)
  if (mode.fail && path.startsWith(mode.fail)) refuse('服务出错了，请稍后再试', 500)
}

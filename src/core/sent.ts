import { confirm } from './confirm'
import { renewLists, setFlag, takeRecord, tellNews } from './flags'
import { RequestFailure } from './http'
import type { Fate, Work } from './overlay'
import { storedText } from './storage'

/** What must not happen twice and perhaps has happened: its answer was lost, is still awaited, or was given up. */
const unsure = new Map<unknown, Work>(takeRecord<[string, Work][]>('unsure'))

/** Whoever loads the app anew, as for a new release, is still asked. A screen's own key means nothing after that. */
const named = () => [...unsure].filter(([key]) => typeof key === 'string')
window.addEventListener('pagehide', () => setFlag('unsure', named()))

/** It is known how it has ended. */
export function settle(work: Work) {
  for (const [key, last] of unsure) if (last === work) unsure.delete(key)
}

export const forgetSent = (key: unknown) => void unsure.delete(key)

/** Nobody is asked about what another enterprise has sent. A right may change the post, and the user's id with it. */
export const keysOf = (sent: unknown[]) => sent.map(what => JSON.stringify([storedText('tenantId'), what]))

export const lastSent = (keys: unknown[]) => keys.map(key => unsure.get(key)).find(last => last)

export const fateOf = async (last: Work): Promise<Fate> => (last.ask ? last.ask() : last.fate)

/**
 * Asks before something goes out once more; what is known to have failed needs no question. What stands beneath it comes
 * up to date, for whoever looks there first.
 */
export function sendAgain(last: Work, fate: Fate) {
  if (fate === 'failed') return true
  tellNews()
  const words = fate === 'done' ? '上一次提交已经成功。' : '上一次提交没有收到结果，可能已经成功。\n请先核对，'
  return confirm(`${words}确定再提交一次吗？`, { confirmButtonText: '再次提交' })
}

/** Runs what must not happen twice, and remembers it until it is known how it has ended. */
export async function remembered<Answer>(keys: unknown[], work: Work, act: (work: Work) => Promise<Answer>) {
  for (const key of keys) unsure.set(key, work)
  setFlag('refreshPage') // whoever goes back to check, because no answer comes, finds out there
  try {
    const answer = await act(work)
    settle(work)
    return answer
  } catch (failure) {
    if (isUnknown(failure)) renewLists()
    else settle(work)
    throw failure
  }
}

/** Nobody knows what has become of it. */
export const isUnknown = (failure: unknown) => failure instanceof RequestFailure && failure.isUnknown

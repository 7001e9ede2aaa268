import { shallowRef, watch } from 'vue'
import { tellLateSuccess } from './confirm'
import { tellNews } from './flags'
import type { Asker } from './http'
import { isAwaited, underWay } from './overlay'
import { forever } from './polling'
import { backAt, topDesk } from './router/desks'
import { isUnknown, settle } from './sent'

/** Changes whenever an answer goes down with the action that was given up. */
const lost = shallowRef({})

/**
 * Who sends a request: the action whose overlay shows, or the screen. Whoever has given the action up goes on to something
 * else, which no late answer may touch: only the screen learns what was changed.
 */
export function asker(isChange = false): Asker {
  const desk = topDesk()
  const overlay = underWay.value
  const work = overlay?.work
  if (work && isChange) work.fate = 'unknown'
  return {
    isBack: async () => void (overlay?.isOfApp || (await backAt(desk))),
    isWaiting: () => !work || isAwaited(work),
    drop: () => void (lost.value = {}),
    onChange(failure) {
      if (!work) return
      work.fate = !failure ? 'done' : isUnknown(failure) ? 'unknown' : 'failed'
      if (!work.isGivenUp) return
      if (work.fate === 'failed') return settle(work)
      if (failure || !work.isRemoval) tellNews()
      if (!failure && !work.goesOn) void tellLateSuccess()
    },
  }
}

/**
 * What was loaded shows either way, but an action that has awaited it ends here when it was given up. Whatever it has done
 * can be seen by then, and needs no question.
 */
export function forAction<Answer>(loaded: Promise<Answer>) {
  const work = underWay.value?.work
  return loaded.then(answer => {
    if (!work || isAwaited(work)) return answer
    if (work.fate === 'done') settle(work)
    return forever()
  })
}

/** What a screen shows is asked for anew when its answer has gone down with an action: nobody has given that up. */
export const lasting = <Answer>(question: () => Promise<Answer>) =>
  new Promise<Answer>((resolve, reject) => {
    const ask = () => question().then(resolve, reject).finally(stop)
    const stop = watch(lost, ask, { flush: 'sync' })
    void ask()
  })

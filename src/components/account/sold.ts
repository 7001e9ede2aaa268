import { useLoad } from '@/core/load'

/**
 * What a shop sells, as marks that are switched one by one and stored as a whole. `renew` shows anew what they are on, and
 * answers how to find what a mark has become, if it is still there.
 */
export function useSold(read: () => Promise<string[]>, renew?: () => Promise<(mark: string) => string | undefined>) {
  let shown: ReadonlySet<string>
  /** Also what was sent and then switched back: it may be stored, though its answer was lost. */
  let own = new Set<string>()
  const sold = useLoad<ReadonlySet<string>>(async () => new Set(await read()), {
    land(marks) {
      shown = marks
      own = new Set()
    },
  })

  /** Puts what was switched here on top of what is stored now. False if some of it is gone. */
  async function catchUp() {
    const marks = sold.value!
    const stored = new Set(await read())
    const markNow = await renew?.()
    const switched = new Set([...own, ...[...shown, ...marks].filter(mark => shown.has(mark) !== marks.has(mark))])
    const found = [...switched].flatMap(mark => {
      const now = markNow ? markNow(mark) : mark
      return now ? [[now, marks.has(mark)] as const] : []
    })
    shown = new Set(stored)
    own = new Set(found.map(([mark]) => mark))
    for (const [mark, isOn] of found) stored[isOn ? 'add' : 'delete'](mark)
    sold.value = stored
    return found.length === switched.size
  }
  return Object.assign(sold, { catchUp })
}

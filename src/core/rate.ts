/**
 * Runs the last call of a burst, `wait` ms after it. With a key field, calls whose first argument differs in that field
 * do not cancel each other.
 */
export function debounce<Args extends unknown[]>(
  action: (...args: Args) => void,
  wait: number,
  keyField?: keyof Args[0],
) {
  const pending = new Map<unknown, ReturnType<typeof setTimeout>>()
  return (...args: Args) => {
    const key = keyField && (args[0] as Args[0])[keyField]
    clearTimeout(pending.get(key))
    pending.set(
      key,
      setTimeout(() => action(...args), wait),
    )
  }
}

/** For saves and loaders: the first call runs, further ones within `period` ms are dropped. */
export function throttle<Args extends unknown[]>(action: (...args: Args) => void, period: number) {
  let free = 0
  return (...args: Args) => {
    // Not the wall clock: a phone that sets it back would lock the button.
    const now = performance.now()
    if (now < free) return
    free = now + period
    action(...args)
  }
}

/** Also at most once per period, but the last call that came too early runs when the period ends. */
export function throttleKeepingLast<Args extends unknown[]>(action: (...args: Args) => void, period: number) {
  let resting = false
  let early: Args | undefined

  function run(args: Args) {
    resting = true
    setTimeout(() => {
      resting = false
      const next = early
      early = undefined
      if (next) run(next)
    }, period)
    action(...args)
  }
  return (...args: Args) => {
    if (resting) early = args
    else run(args)
  }
}

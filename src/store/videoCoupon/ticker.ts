/** Preset comments run upwards, one a second, and begin anew before their end is reached. */
interface Ticker {
  /** Lines that have left at the top, and lines that there are so far. */
  step: number
  end: number
}

export const startTicker = (count: number): Ticker => ({ step: 0, end: count })

export function tick({ step, end }: Ticker, count: number): Ticker {
  const next = step + 1
  return { step: next, end: next >= end / 2 ? end + count : end }
}

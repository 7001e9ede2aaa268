/*
 * Checks which taps are let through when something new has appeared under the finger. Touches are
 * made by hand with their own time and place, and `top` decides what `elementFromPoint` finds. The
 * listeners are installed once and remember earlier taps, so the tests share that state.
 */
import { beforeAll, expect, it, vi } from 'vitest'
import { ignoreBlindTaps } from './blindTaps'

const [save, agree, row] = ['save', 'agree', 'row'].map(id => {
  const button = document.body.appendChild(document.createElement('button'))
  button.id = id
  return button
})
/** Whatever lies on top, wherever one looks. */
let top: Element = save
/**
 * Moves on by ten seconds in each test, which keeps its taps clear of those before.
 */
let start = 0
let arrive = () => {}

/** Whether the tap on what lies on top is let through. */
function tap(at: number, x = 100) {
  const end = new Event('touchend', { bubbles: true, cancelable: true })
  Object.defineProperties(end, { changedTouches: { value: [{ clientX: x, clientY: 100 }] }, timeStamp: { value: at } })
  // `dispatchEvent` answers false when a listener has prevented the default.
  return top.dispatchEvent(end)
}

beforeAll(() => {
  document.elementFromPoint = vi.fn(() => top)
  arrive = ignoreBlindTaps()
})

it.each<[string, Element, [at: number, x?: number], boolean]>([
  ['what the first tap opened is not pressed by the second', agree, [150], false],
  ['it is, once it could be seen', agree, [500], true],
  ['a quick tap elsewhere was aimed', row, [150, 200], true],
  ['the same button can be tapped quickly', save, [150], true],
])('%s', (_, opened, [after, x], passes) => {
  start += 10_000
  top = save
  tap(start)
  top = opened
  expect(tap(start + after, x)).toBe(passes)
})

it('goes on ignoring a finger that goes on hammering', () => {
  start += 10_000
  top = save
  tap(start)
  top = agree
  // An ignored tap starts the wait anew: 900 fails, being 300 after the last, while 1400 comes 500
  // after it.
  expect([300, 600, 900, 1400].map(after => tap(start + after))).toEqual([false, false, false, true])
})

it('nor is the list pressed that a save has only just stepped back to', () => {
  start += 10_000
  top = save
  tap(start)
  top = agree
  // Puts the arrival at 3000, so the tap at 3100 comes too soon although the last one is long
  // past.
  vi.spyOn(performance, 'now').mockReturnValue(start + 3000)
  arrive()
  expect([3100, 3600].map(after => tap(start + after))).toEqual([false, true])
})

it('a button that has changed its icon is still the same', () => {
  start += 10_000
  top = save.appendChild(document.createElement('svg'))
  tap(start)
  // The touched icon is gone; what counts as the same is the button around it.
  top.remove()
  top = save.appendChild(document.createElement('svg'))
  expect(tap(start + 150)).toBe(true)
})

/*
 * Checks that a pull is released through the touched element itself.
 */
import { expect, it, vi } from 'vitest'
import { followPull } from './followPull'

it('ends also when the touched row has been redrawn under the finger', () => {
  const release = vi.fn()
  const row = document.createElement('div')
  const touch = (clientY: number) => ({ target: row, touches: [{ clientY }] }) as unknown as TouchEvent
  const touches = followPull(() => document.body, vi.fn(), release)
  touches.onTouchstartPassive(touch(0))
  touches.onTouchmovePassive(touch(80))
  // The row was never put into the document, so the event bubbles to no ancestor: the row's own
  // listener must call `release`.
  row.dispatchEvent(new Event('touchend', { bubbles: true }))
  expect(release).toHaveBeenCalledOnce()
})

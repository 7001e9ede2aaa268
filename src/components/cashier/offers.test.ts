/*
 * Drives `useOffers` through a reactive till that stands in for the screen: the question answers
 * with the member's own name, so a choice is valid only if it equals that name.
 */
import { effectScope, nextTick, reactive } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { useOffers } from './offers'

/** A till whose member has one coupon, named like her. */
const till = reactive({ member: 'first', offered: [] as string[], chosen: '', autoChoose: false })
beforeEach(() => {
  vi.useFakeTimers()
  Object.assign(till, { member: 'first', offered: [], chosen: '', autoChoose: false })
  // The scope owns the watchers, as no component is mounted here.
  effectScope().run(() =>
    useOffers({
      member: () => till.member,
      changes: [],
      question: async () => [till.member],
      take: (answer = []) => (till.offered = answer),
      isGone: () => !!till.chosen && !till.offered.includes(till.chosen),
      drop: () => (till.chosen = ''),
      autoChoose: () => till.autoChoose,
    }),
  )
})

it('what is picked while the service chooses is checked once it has chosen or failed', async () => {
  till.autoChoose = true
  till.chosen = "somebody else's"
  await vi.advanceTimersByTimeAsync(300)
  // The answer has landed without this choice, but `autoChoose` still protects it.
  expect(till.chosen).toBe("somebody else's")
  // A choice that is gone now triggers another question, whose answer drops it 300 ms later.
  till.autoChoose = false
  await vi.advanceTimersByTimeAsync(300)
  expect(till.chosen).toBe('')
})

it('another member is not offered what the one before was', async () => {
  await vi.advanceTimersByTimeAsync(300)
  expect(till.offered).toEqual(['first'])
  till.member = 'second'
  await nextTick()
  expect(till.offered).toEqual([])
  await vi.advanceTimersByTimeAsync(300)
  expect(till.offered).toEqual(['second'])
})

/*
 * Checks the indicator around its thresholds and at both ends of its way.
 */
import { expect, it } from 'vitest'
import { FIRES, pulledBy, REST } from './pull'

// 130 px give 130 ** 0.9 - 35, about 44.9: above 40 but below `FIRES`. 140 px give about 50.4.
it.each([
  ['moved back above its start', -20, { arrow: false, ready: false, fires: false }],
  ['with its arrow', 78, { arrow: true, ready: false, fires: false }],
  ['ready, but not yet far enough', 130, { arrow: true, ready: true, fires: false }],
  ['far enough', 140, { arrow: true, ready: true, fires: true }],
])('%s', (_, way, { fires, ...look }) => {
  const pull = pulledBy(way)
  expect(pull).toMatchObject(look)
  expect(pull.y > FIRES).toBe(fires)
})

it('rests out of sight and never comes further than the farthest pull', () => {
  expect(pulledBy(0).y).toBe(REST)
  expect(pulledBy(900)).toEqual(pulledBy(200))
})

import { expect, it } from 'vitest'
import { wedges } from './wheel'

it('the first wedge points up, and the others follow anticlockwise', () => {
  /** Where the middle of a wedge's rim lies, each way from the middle of the wheel. */
  const sides = wedges(4).map(({ path }) => {
    const [, from, to] = path.replace(/A\S+ \S+ 0 0 0 /, 'L').split('L')
    const [x, y] = [0, 1].map(at => parseFloat(from.split(' ')[at]) + parseFloat(to.split(' ')[at]))
    return [Math.sign(Math.round(x)), Math.sign(Math.round(y))]
  })
  const [up, left, down, right] = [
    [0, -1],
    [-1, 0],
    [0, 1],
    [1, 0],
  ]
  expect(sides).toEqual([up, left, down, right])
})

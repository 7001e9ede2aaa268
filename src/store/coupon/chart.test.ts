/*
 * Checks that areaOptions matches a line to a series by its stack key where it has one and by
 * position otherwise, leaving unmatched series uncoloured.
 */
import { expect, it } from 'vitest'
import { areaOptions, fateLines, GREEN, ORANGE, type AreaOptions, type ChartLine } from './chart'

/**
 * Without a stack a line goes by its index, so the equal keys of the first two series don't
 * matter.
 */
const byPlace: ChartLine[] = [ORANGE, GREEN].map(colour => ({ name: colour, colour, figures: [] }))

it.each<[string, AreaOptions['series'], ChartLine[], (string | undefined)[]]>([
  ['their place', [{ stack: 'b' }, { stack: 'b' }, {}], byPlace, [ORANGE, GREEN, undefined]],
  ['their key', [{ stack: 'c' }, { stack: 'total' }, { stack: 'a' }], fateLines(), [GREEN, undefined, ORANGE]],
  ['nothing, where there are none', null, fateLines(), []],
])('lines are coloured by %s', (_, series, lines, colours) => {
  const drawn = areaOptions({ series }, lines, false).series as { color?: string }[]
  expect(drawn.map(({ color }) => color)).toEqual(colours.map(colour => colour && `rgb(${colour})`))
})

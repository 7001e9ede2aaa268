/** In the units of the drawing, whose middle is 0, 0. */
export const RADIUS = 117.5

/** By how many degrees the labels lean against their wedges. */
const LEAN: Record<number, number> = { 4: 2, 6: 1, 8: 2.5 }

/**
 * The wedges of a wheel: the first points straight up, the others follow anticlockwise. Each has its outline, and the
 * degrees by which its label is turned.
 */
export function wedges(count: number) {
  const width = 360 / count
  const point = (degrees: number) => {
    const angle = (degrees * Math.PI) / 180
    return `${(-RADIUS * Math.sin(angle)).toFixed(2)} ${(-RADIUS * Math.cos(angle)).toFixed(2)}`
  }
  return Array.from({ length: count }, (_, at) => ({
    path: `M0 0L${point((at - 0.5) * width)}A${RADIUS} ${RADIUS} 0 0 0 ${point((at + 0.5) * width)}Z`,
    turn: -at * width - (LEAN[count] ?? 0),
  }))
}

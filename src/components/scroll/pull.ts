/** Where the indicator of `PullRefresh` rests: above the frame, out of sight. Like all lengths here, in px. */
export const REST = -35
/** Let go beyond this, the list reloads. */
export const FIRES = 50
/** A finger that has come so far leaves the indicator where it is. */
export const FARTHEST = 200

/** The indicator under a finger that has come `way` down since the list was at its top. */
export function pulledBy(way: number) {
  const come = Math.min(Math.max(way, 0), FARTHEST)
  const y = come ** 0.9 + REST
  return { y, turn: come ** 1.2, arrow: y > 15, ready: y > 40 }
}

/** Settings from the time when a script moved the lists. Screens may still give them; the browser needs none of them. */
export interface Tuning {
  probeType?: number
  click?: boolean
  scrollX?: boolean
  scrollY?: boolean
  scrollbar?: unknown
  startY?: number
  bounce?: object
  preventDefaultException?: object
  mouseWheel?: boolean
  libraryOptions?: object
  autoUpdate?: boolean
  updateData?: unknown[]
  refreshData?: unknown[]
}

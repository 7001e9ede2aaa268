/** A part of the shop where guests sit. */
export interface DinnerArea {
  id: string
  areaName: string
  /** Tables in it. */
  tableCount: number
}

export interface DinnerTable {
  id: string
  /** Its name. */
  dinnerName: string
  areaName: string
}

/** The table that a bill is served at: a row of the table list, or made from an open order. */
export interface ChosenTable {
  id: string
  dinnerName: string
}

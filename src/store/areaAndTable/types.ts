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

export interface DinnerTableDetail extends DinnerTable {
  areaId: string
  /** Guests that it is meant for. */
  maxMealCount?: number
  /** Several parties at one table order and pay by a code each. */
  codes?: { qrCode: string; codeName?: string }[]
}

/** A code as it is written. Its text is whatever the printed code holds. */
export interface DinnerTableCode {
  code: string
  codeName: string
}

/** Names are written otherwise than they are read. */
export interface DinnerTableForm {
  /** Empty for a new table. */
  id: string
  areaId: string
  dinnerTableName: string
  maxMealCount: string
  codeList: DinnerTableCode[]
}

/** Many tables at once, each named with the prefix and the next number. */
export interface DinnerTableBatch {
  dinnerCount: string
  areaId: string
  maxMealCount: string
  dinnerPrefix: string
  dinnerStartNo: string
}

/** Whose codes are mailed: the shop's own one, those of an area (empty: all), or those of one table. */
export type QrCodeExportQuery =
  { email: string; codeType: 'shop' } | { areaId: string; tableId?: string; email: string; codeType: 'table' }

export interface AreaTableCount {
  areaCount: number
  tableCount: number
}

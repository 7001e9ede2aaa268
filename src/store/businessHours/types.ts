/** Ends are "09:00" each day, or "2-1 09:00" for holidays, which have no year and no leading zeros in their dates. */
export interface TimeRange {
  id: string
  startTime: string
  endTime: string
}

export interface ShopOpenTime {
  /** Open weekdays: 1 is Monday, 7 Sunday. */
  week?: { time: number }[]
  openTimes?: TimeRange[]
  /** When the shop stays closed all the same. */
  leavesTime?: TimeRange[]
}

/** Ranges as "start,end". */
export interface ShopTimeSave {
  weekList: number[]
  openTimeList: string[]
  leaveTimeList: string[]
}

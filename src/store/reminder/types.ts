/** A service for a member that a clerk must not forget. */
export interface ServiceReminder {
  id: string
  memberId: string
  memberName?: string
  mobileNo: string
  avatar?: string
  content: string
  /** Else it falls due once, on `reminderDate`. */
  repeat: boolean
  repeatType: RepeatType
  /** An interval in days; weekdays joined by commas; a day of the month or "monthEnd". */
  repeatValue?: string | number
  /** "HH:mm" */
  time: string
  /** "yyyy-MM-dd" */
  reminderDate?: string
  nextReminderTime: number
  finishTime?: number
  /** When a repeating one last fell due. */
  preReminderTime?: number
  createdDate: number
  /** "del", "finish"; anything else is open. */
  status: string
}

export type RepeatType = 'day' | 'week' | 'month'

export type ReminderForm = Pick<
  ServiceReminder,
  'memberId' | 'content' | 'repeat' | 'repeatType' | 'repeatValue' | 'time' | 'reminderDate'
> & { id?: string }

export interface ReminderQuery {
  type: 'normal' | 'finish' | 'overdue'
  /** Empty for all. */
  range: 'today' | 'yestoday' | 'threeDays' | 'week' | ''
}

export interface RepeatQuestion {
  repeatType: RepeatType
  time: string
  repeatValue?: string | number
  /** When it last fell due, or was made; absent for a new one. */
  startTime?: number
}

import { calendarDays, formatDate, getDateObj, spanText, type DateValue } from '@/core/date'
import type { ReminderForm, ReminderQuery, RepeatType, ServiceReminder } from './types'

/** How far away a reminder is, by the list in which it stands; the time, where that is today. */
export function distance(
  { nextReminderTime, finishTime }: Pick<ServiceReminder, 'nextReminderTime' | 'finishTime'>,
  list: ReminderQuery['type'],
  now: DateValue,
) {
  const time = list === 'finish' ? finishTime : nextReminderTime
  const days = list === 'normal' ? calendarDays(now, time) : calendarDays(time, now)
  if (!days) return formatDate(time, 'HH:mm')
  return spanText(days) + (list === 'normal' ? '后' : '前')
}

/** "将于3月2日9点5分提醒"; the year only where it is not this one, the minutes only where there are some. */
export function dueTip(date: DateValue, time: string, now: DateValue) {
  const isThisYear = getDateObj(date).getFullYear() === getDateObj(now).getFullYear()
  const [hour, minute] = time.split(':').map(Number)
  const day = formatDate(date, isThisYear ? 'M月d日' : 'yyyy年M月d日')
  return `将于${day}${hour}点${minute ? `${minute}分` : ''}提醒`
}

/** A reminder while it is filled in. Both kinds keep their fields while the other one shows. */
export interface ReminderDraft {
  content: string
  repeat: boolean
  /** "yyyy-MM-dd" and "HH:mm"; empty until they are chosen. */
  reminderDate: string
  onceTime: string
  repeatType: RepeatType
  /** Days between two, or the day of the month. */
  repeatValue: string | number
  /** In the order in which they were chosen. */
  weekdays: string[]
  repeatTime: string
}

export const newDraft = (): ReminderDraft => ({
  content: '',
  repeat: false,
  reminderDate: '',
  onceTime: '09:00',
  repeatType: 'day',
  repeatValue: '',
  weekdays: [],
  repeatTime: '09:00',
})

export function draftOf(reminder: ServiceReminder): ReminderDraft {
  const { content, repeat, repeatType, repeatValue = '', time, reminderDate = '' } = reminder
  const draft = { ...newDraft(), content, repeat, onceTime: '', repeatTime: '' }
  if (!repeat) return { ...draft, reminderDate, onceTime: time }
  if (repeatType !== 'week') return { ...draft, repeatType, repeatValue, repeatTime: time }
  return { ...draft, repeatType, weekdays: String(repeatValue).split(','), repeatTime: time }
}

export const repetition = ({ repeatType, repeatValue, weekdays }: ReminderDraft) =>
  repeatType === 'week' ? weekdays.join(',') : repeatValue

export const toForm = (draft: ReminderDraft, memberId: string): ReminderForm => ({
  memberId,
  content: draft.content,
  repeat: draft.repeat,
  repeatType: draft.repeatType,
  repeatValue: repetition(draft),
  time: draft.repeat ? draft.repeatTime : draft.onceTime,
  reminderDate: draft.reminderDate,
})

/*
 * Checks the reminder rules: how distances and due tips are worded, and the way from a draft to
 * the form and back. The moment to compare with is passed in as a constant.
 */
import { expect, it } from 'vitest'
import { distance, draftOf, dueTip, newDraft, toForm } from './rules'
import type { ReminderQuery, ServiceReminder } from './types'

const now = '2024-06-15 10:30'
/**
 * With a "T" and no offset the text is read as local time.
 */
const at = (time: string) => new Date(time.replace(' ', 'T')).getTime()

// Calendar days count, not spans of 24 hours: 00:05 on the 16th is under 14 hours after `now`, yet
// a day away.
it.each<[ReminderQuery['type'], string, string]>([
  ['normal', '2024-06-15 09:05', '09:05'],
  ['normal', '2024-06-16 00:05', '1天后'],
  ['normal', '2024-07-15 09:00', '4周后'],
  ['normal', '2025-06-15 09:00', '12月后'],
  ['overdue', '2024-06-14 23:59', '1天前'],
  ['finish', '2024-06-14 23:59', '1天前'],
])('in the list "%s", %s is %s', (list, time, text) =>
  expect(distance({ nextReminderTime: at(time), finishTime: at(time) }, list, now)).toBe(text),
)

it.each([
  ['2024-03-02', '09:05', '将于3月2日9点5分提醒'],
  ['2025-03-02', '14:00', '将于2025年3月2日14点提醒'],
])('tells of %s at %s', (date, time, tip) => expect(dueTip(date, time, now)).toBe(tip))

it('sends weekdays in the order in which they were chosen, and reads them back', () => {
  const draft = { ...newDraft(), content: '回访', repeat: true, repeatType: 'week' as const, weekdays: ['Wed', 'Mon'] }
  const form = toForm(draft, '7')
  expect(form).toMatchObject({ memberId: '7', repeatValue: 'Wed,Mon', time: '09:00', reminderDate: '' })
  // `draftOf` empties the time of the kind not in use, so the 09:00 of `newDraft` is gone.
  expect(draftOf(form as ServiceReminder)).toMatchObject({
    weekdays: ['Wed', 'Mon'],
    repeatTime: '09:00',
    onceTime: '',
  })
})

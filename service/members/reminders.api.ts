/*
 * Keeps the service reminders of a tenant: lists them by state and range, writes and edits them,
 * and finishes them. A reminder stays "normal" until it is finished; whether it is overdue is not
 * stored but worked out from its due time. Repeating ones get every due date from nextTime,
 * counted from a start that finishing moves forward.
 */
import { DAY, formatDate, getDateTime } from '@/core/date'
import type { ReminderForm, ServiceReminder } from '@/store/reminder/types'
import type { Session } from '../account/people'
import { get, getPage, post } from '../api'
import { add, newId, ofTenant, own } from '../core/data'
import { filled, flag, number, oneOf, optional, text } from '../core/fields'
import { refuse } from '../core/refusal'
import { memberOf } from './members'
import { nextTime, reminders, repeatValue } from './reminders'

/**
 * Formatting to a bare date cuts the time off, which gives the start of a day.
 */
const today = (days = 0) => getDateTime(formatDate(Date.now() + days * DAY, 'yyyy-MM-dd'))

/** Up to how many days away each range goes; the day itself is the first. */
const DAYS: Record<string, number> = { today: 1, yestoday: 1, threeDays: 3, week: 7, '': Infinity }

/** A reminder of today is still to do, however late it is. */
const lists: Record<string, (reminder: ServiceReminder, days: number) => boolean> = {
  // The end is left out: "week" runs from today's start up to the start of the seventh day after
  // it.
  normal: ({ status, nextReminderTime: due }, days) =>
    status === 'normal' && due >= today() && due < today() + days * DAY,
  // Counts back from the start of today, so "threeDays" is the three days before today.
  overdue: ({ status, nextReminderTime: due }, days) =>
    status === 'normal' && due < today() && due >= today() - days * DAY,
  // Today is one of the days here, hence the minus one: "threeDays" is today and the two days
  // before.
  finish: ({ status, finishTime = 0 }, days) => status === 'finish' && finishTime >= today() - (days - 1) * DAY,
}
// What is to do comes soonest first, the other lists latest first. Overdue ones have no finishTime
// and go by their due time.
getPage(
  '/api/queryServiceReminderByPage',
  {
    fields: {
      type: oneOf('normal', 'finish', 'overdue'),
      range: oneOf('', 'today', 'yestoday', 'threeDays', 'week'),
    },
  },
  ({ type, range }, { tenant }) =>
    reminders
      .filter(reminder => reminder.tenantId === tenant.id && lists[type](reminder, DAYS[range]))
      .sort((one, other) =>
        type === 'normal'
          ? one.nextReminderTime - other.nextReminderTime
          : (other.finishTime ?? other.nextReminderTime) - (one.finishTime ?? one.nextReminderTime),
      ),
)

/**
 * Finishing and editing both pass here, so a finished reminder can be neither finished again nor
 * changed.
 */
const open = (id: string, session: Session) => {
  const reminder = own(reminders, id, session)
  return reminder.status === 'normal' ? reminder : refuse('该提醒记录已完成！')
}

/** A repeating one leaves a finished copy behind and turns to its next date. */
post('/api/finishServiceReminder/', { fields: { id: filled } }, ({ id }, session) => {
  const reminder = open(id, session)
  const finished = { status: 'finish', finishTime: Date.now() }
  if (!reminder.repeat) return void Object.assign(reminder, finished)
  // Copied before the dates move, so the copy keeps the date that was due; the repeating one keeps
  // its id.
  reminders.push({ ...reminder, ...finished, id: newId() })
  reminder.preReminderTime = reminder.nextReminderTime
  // Counts from the date just finished and skips what is past: every 2 days, due on the 10th and
  // finished on the 15th, it comes next on the 16th.
  reminder.nextReminderTime = nextTime({ ...reminder, startTime: reminder.preReminderTime })
})
const repetition = { repeatType: oneOf('day', 'week', 'month'), repeatValue, time: filled }

const form = { memberId: filled, content: filled, repeat: flag, ...repetition, reminderDate: text }

/** A reminder as it is kept, with the member as she is called now. */
function written({ memberId, ...form }: ReminderForm, session: Session, startTime?: number) {
  const { memberName, mobileNo, avatar } = memberOf(memberId, session)
  const { repeat, repeatType, repeatValue = '', time, reminderDate } = form
  const nextReminderTime = repeat
    ? nextTime({ repeatType, repeatValue, time, startTime })
    : getDateTime(`${reminderDate} ${time}`)
  // Status, tenant and creation date are not set here, so an edit leaves them alone.
  return { ...form, memberId, memberName, mobileNo, avatar, nextReminderTime }
}

post<ReminderForm>('/api/addServiceReminder', { fields: { id: text, ...form } }, ({ id: _, ...form }, session) => {
  const createdDate = Date.now()
  add(reminders, { ...written(form, session), tenantId: session.tenant.id, status: 'normal', createdDate })
})
post('/api/editServiceReminder', { fields: { id: filled, ...form } }, ({ id, ...form }, session) => {
  const reminder = open(id, session)
  // Keeps the rhythm instead of starting anew: every 3 days since the 1st, edited on the 5th,
  // falls on the 7th and not the 8th.
  Object.assign(reminder, written(form, session, reminder.preReminderTime ?? reminder.createdDate))
})

get('/api/queryReminderInfo', { fields: { id: filled } }, ({ id }, session) => own(reminders, id, session))
get('/api/calcReminderTime', { fields: { ...repetition, startTime: optional(number) } }, question => nextTime(question))

const SUGGESTIONS = 5

get('/api/queryNearServiceList', {}, (_, { tenant }) => {
  const contents = reminders.filter(ofTenant(tenant.id)).map(({ content }) => content)
  // Reversed first, so that the Set keeps the latest place of a repeated text: A, B, A gives A, B.
  return [...new Set(contents.reverse())].slice(0, SUGGESTIONS).map(content => ({ content }))
})

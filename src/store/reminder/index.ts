import { defineStore } from 'pinia'
import { get, getList, getPage, post, postId } from '@/core/http'
import type { ReminderForm, ReminderQuery, RepeatQuestion, ServiceReminder } from './types'

export const useReminderStore = defineStore('reminder', {
  actions: {
    queryServiceReminderByPage: getPage<ReminderQuery, ServiceReminder>('/api/queryServiceReminderByPage'),
    finishServiceReminder: postId('/api/finishServiceReminder/'),
    addServiceReminder: post<ReminderForm>('/api/addServiceReminder'),
    editServiceReminder: post<ReminderForm>('/api/editServiceReminder'),
    queryReminderInfo: get<{ id: string }, ServiceReminder>('/api/queryReminderInfo'),
    /** When such a reminder falls due next: milliseconds, which stay a text where the service writes them as one. */
    calcReminderTime: get<RepeatQuestion, number | string | undefined>('/api/calcReminderTime', { quiet: true }),
    /** What reminders were lately about. */
    queryNearServiceList: getList<void, { content: string }>('/api/queryNearServiceList'),
  },
})

import { defineStore } from 'pinia'
import { getList, post, putId } from '@/core/http'
import type { ClerkForm, ClerkInfo, ClerkQuery } from './types'

export const useClerkStore = defineStore('clerk', {
  actions: {
    queryClerk: getList<ClerkQuery, ClerkInfo>('/api/queryClerk'),
    /** Places a person; with a `userId` the clerk is moved. */
    createClerk: post<ClerkForm>('/api/createClerk'),
    deleteClerk: putId('/api/delClerk/'),
  },
})

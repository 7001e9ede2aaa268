/*
 * Keeps the adverts that were queried last: each query replaces `list` and also hands the new one
 * to its caller.
 */
import { defineStore } from 'pinia'
import { getList } from '@/core/http'

const queryList = getList<object, object>('/sysapi/queryAdvertmentListOfAppPlatPosition')

export const useAdvertmentStore = defineStore('advertment', {
  state: () => ({ list: [] as object[] }),
  actions: {
    async queryAdvertment(query: object) {
      this.list = await queryList(query)
      return this.list
    },
  },
})

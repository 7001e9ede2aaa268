import { defineStore } from 'pinia'

/** The settings of scan-to-order. */
export const useGoodsSaleOrderConfigStore = defineStore('goodsSaleOrderConfig', {
  state: () => ({
    /** Clerks who are told of new orders. */
    checkedUserIds: [] as string[],
  }),
  actions: {
    setCheckedUserIds(ids: string[] = []) {
      this.checkedUserIds = ids
    },
  },
})

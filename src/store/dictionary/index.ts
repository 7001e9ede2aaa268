import { defineStore } from 'pinia'
import { getList } from '@/core/http'

export interface DictionaryItem {
  type: string
  code: string
  codeLabel: string
}

/** Lists of choices that the service keeps by type, such as "integral_channel". */
export const useDictionaryStore = defineStore('dictionary', {
  actions: {
    dictionariesByType: getList<{ type: string }, DictionaryItem>('/api/dictionary/findByType'),
  },
})

import { defineStore } from 'pinia'
import { get, getPage, post } from '@/core/http'
import type { EvaluateInfo, EvaluateQuery, OrderEvaluate } from './types'

/** What customers say of a shop. */
export const useEvaluateListStore = defineStore('evaluateList', {
  actions: {
    evaluateInfoByShopId: get<{ shopId: string }, EvaluateInfo | undefined>('/api/takeOutMeal/evaluateInfoByShopId'),
    addStarsGoodReputation: post<{ shopId: string; autoShow: boolean }>('/api/addStarsGoodReputation'),
    queryEvaluateList: getPage<EvaluateQuery, OrderEvaluate>('/api/takeOutMeal/evaluateList'),
    merchantReply: post<{ orderEvaluateId: string; replyText: string }>('/api/takeOutMeal/merchantReply'),
    merchantSetCommentVisible: post<{ id: string; visible: boolean }>('/api/takeOutMeal/merchantSetCommentVisible'),
    /** Pins a review, or lets a pinned one go. */
    commentTop: post<{ orderEvaluateId: string; shopId: string }>('/api/takeOutMeal/commentTop'),
  },
})

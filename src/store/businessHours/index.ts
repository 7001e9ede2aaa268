import { defineStore } from 'pinia'
import { get, post } from '@/core/http'
import type { ShopOpenTime, ShopTimeSave } from './types'

export const useBusinessHoursStore = defineStore('businessHours', {
  actions: {
    queryOpenTimeByShop: get<{ shopId: string }, ShopOpenTime | undefined>('/api/queryOpenTimeByShop'),
    /** Replaces the hours of the shop whose post is signed in. */
    addShopTime: post<ShopTimeSave>('/api/addShopTime'),
  },
})

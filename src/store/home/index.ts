import { defineStore } from 'pinia'
import { get } from '@/core/http'

/** Absent in a post of the enterprise. */
interface OfShop {
  shopId?: string
}

/** What came in today from one kind of customers. */
export interface CustomerFigures {
  /** Yuan. */
  sums: number
  /** Bills. */
  total: number
}

/** Today's figures; what "today" is, the service decides. */
export const useHomeStore = defineStore('home', {
  actions: {
    /** Yuan. */
    dailyTurnoverData: get<OfShop, number>('/api/dailyTurnoverData'),
    /** Type 1 are walk-in customers, 2 members. */
    individualTravelerData: get<OfShop & { type: 1 | 2 }, CustomerFigures | undefined>('/api/individualTravelerData'),
    cardConsumesMoney: get<OfShop, number>('/api/cardConsumesMoney'),
  },
})

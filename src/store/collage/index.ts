import { defineStore } from 'pinia'
import { get, post } from '@/core/http'

interface CampaignChange {
  /** Deletes it, or changes its place on the shelf. */
  type: 1 | 2
  id: string
  /** On the shelf or off it; what is sold out leaves it without a word. */
  value?: 0 | 1
}

/** Group buys; short-video activities are changed and advertised like them. */
export const useCollageStore = defineStore('collage', {
  actions: {
    modifyCollageGoods: post<CampaignChange>('/api/modifyCollageGoods'),
    /** Answers the address of the poster that the service draws. */
    sendPoster: get<{ collageGoodsId: string }, string>('/api/sendPoster'),
  },
})
